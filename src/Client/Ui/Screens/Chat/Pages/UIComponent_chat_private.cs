namespace Kazro.Client.Ui;

/// <summary>A player with whom there is a private conversation.</summary>
public sealed class UIComponent_chat_private : PartnerRow
{
    bool _nameGot;

    public override void Reset()
    {
        base.Reset();
        _nameGot = false;
    }

    public void Init(int userId)
    {
        ShowPlayer(userId, player =>
        {
            ShowName(player.Name);
            _nameGot = true;
        });
        uiObj_newMessage.Active = Singleton<MessageManager>.Get().IsPrivateHaveNewMessage(userId);
    }

    protected override void Choose()
    {
        if (!_nameGot) return;
        uiObj_newMessage.Active = false;
        UI_Chat.Shown?.uiPage_private.CallBack_choosePrivate(UserId, UserName);
    }
}

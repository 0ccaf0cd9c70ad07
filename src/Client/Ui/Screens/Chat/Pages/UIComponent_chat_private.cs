namespace Kazro.Client.Ui;

/// <summary>A player with whom there is a private conversation.</summary>
public sealed class UIComponent_chat_private : PartnerRow
{
    public void Init(int userId)
    {
        ShowPlayer(userId, player => ShowName(player.Name));
        uiObj_newMessage.Active = Singleton<MessageManager>.Get().IsPrivateHaveNewMessage(userId);
    }

    protected override void Choose()
    {
        uiObj_newMessage.Active = false;
        UI_Chat.Shown?.uiPage_private.CallBack_choosePrivate(UserId, UserName);
    }
}

namespace Kazro.Client.Ui;

/// <summary>A player near by, in the column of the bubble chat.</summary>
public sealed class UIComponent_privateChatPortrait : PartnerRow
{
    public Label uiLabel_clearanceLevel;

    public void Init(Player player)
    {
        ShowPlayer(player.UserID, player.Portrait_headId, player.Portrait_frameId);
        ShowName(player.Name);
        uiLabel_clearanceLevel.Text = GLMisc.GetClearanceLvName(player.ClearanceSubSystem.Level);
        uiObj_newMessage.Active = Singleton<MessageManager>.Get().IsBubbleHaveNewMessage(UserId);
    }

    protected override void Choose()
    {
        uiObj_newMessage.Active = false;
        if (UI_ChatBubble.Shown is { } window)
        {
            Singleton<MessageManager>.Get().RemoveBubbleNewMessageUserID(UserId);
            window.uiChatBubble_portraitList.CallBack_chooseBubble(UserId, UserName);
            window.CB_RefreshInput();
        }
        SetChoose(true);
    }
}

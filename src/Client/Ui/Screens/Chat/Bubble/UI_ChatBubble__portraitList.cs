namespace Kazro.Client.Ui;

/// <summary>The partners of the bubble chat, and whose conversation is shown.</summary>
public sealed class UI_ChatBubble__portraitList : Component
{
    public UICtrl_privateChatList uiCtrl_privateChatList;

    UICtrl_Bubble__message? _msgCtrl;
    (string Name, int Id) _nowChooseBubbleInfo = ("", 0);

    static MessageManager Chat => Singleton<MessageManager>.Get();

    public int GetNowTalkingUserId() => _nowChooseBubbleInfo.Id == 0 ? -1 : _nowChooseBubbleInfo.Id;

    public void Refresh(UICtrl_Bubble__message list, List<Player> nearPlayers)
    {
        _msgCtrl = list;
        list.ClearComponent();
        uiCtrl_privateChatList.RefreshData(nearPlayers, _nowChooseBubbleInfo.Id);
    }

    public void CallBack_chooseBubble(int userId, string userName)
    {
        _nowChooseBubbleInfo = (userName, userId);
        uiCtrl_privateChatList.CallBack_setChoosed(userId);
        _msgCtrl?.ResetPanelPosition();
        _msgCtrl?.RefreshData(Chat.GetBubbleMessage(userId), UI_Chat.EnumChatPage.Bubble);
    }

    public void SendInputMessage(string text)
    {
        if (_nowChooseBubbleInfo.Id != 0) Chat.SendBubbleMessage(_nowChooseBubbleInfo.Id, _nowChooseBubbleInfo.Name, text);
    }

    public void CallBack_newMessage(MessageData_client line)
    {
        if (_nowChooseBubbleInfo.Id == 0) return;
        if (line.Concerns(_nowChooseBubbleInfo.Id)) _msgCtrl?.CallBack_newMessage(line);
        if (line.SrcUserId != _nowChooseBubbleInfo.Id) uiCtrl_privateChatList.CallBack_ShowNewMessageFlag(line.SrcUserId);
    }
}

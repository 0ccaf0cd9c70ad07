namespace Kazro.Client.Ui;

/// <summary>Conversations with players who are no friends.</summary>
public sealed class UI_Chat__pagePrivate : ChatPage
{
    public UICtrl_Chat__pageFriend_private uiCtrl_privateList;
    public SceneObject uiObj_nobody;

    (string Name, int Id) _nowChoosePrivateInfo = ("", 0);
    /// <summary>With whom the player wants to talk when the page opens; 0 for the last one.</summary>
    int _expected;

    public override CHAT_TYPE? Channel => CHAT_TYPE.Person;

    public override int GetNowTalkingUserId() => _nowChoosePrivateInfo.Id == 0 ? -1 : _nowChoosePrivateInfo.Id;

    public void CallBack_choosePrivate(int userId, string userName)
    {
        _nowChoosePrivateInfo = (userName, userId);
        Chat.RemovePrivateNewMessageUserID(userId);
        uiCtrl_privateList.CallBack_setChoosed(userId);
        ShowLines(Chat.GetPeerMessage(userId), UI_Chat.EnumChatPage.Private);
    }

    /// <summary>
    /// The page is about to open for a talk with this player: nobody else's lines are shown, or marked as read.
    /// </summary>
    public void Expect(int userId) => _expected = userId;

    public void CallBack_enterPrivateChat(int userId, string userName)
    {
        uiObj_nobody.Active = false;
        uiCtrl_privateList.CallBack_enterPrivateChat(userId, userName);
    }

    public override void CallBack_newMessage(MessageData_client line)
    {
        if (_nowChoosePrivateInfo.Id != 0 && line.Concerns(_nowChoosePrivateInfo.Id))
        {
            base.CallBack_newMessage(line);
            return;
        }
        uiObj_nobody.Active = false;
        uiCtrl_privateList.CallBack_ShowNewMessageFlag(MessageManager.OtherParty(line));
    }

    public override void SendInputMessage(string text)
    {
        if (_nowChoosePrivateInfo.Id != 0) Chat.SendPeerMessage(_nowChoosePrivateInfo.Id, _nowChoosePrivateInfo.Name, text);
    }

    protected override void Fill()
    {
        // The partner may have become a friend meanwhile: only one whose row answers is chosen again.
        int chosen = _expected != 0 ? _expected : _nowChoosePrivateInfo.Id;
        _nowChoosePrivateInfo = ("", 0);
        ShowLines([], UI_Chat.EnumChatPage.Private);
        uiCtrl_privateList.RefreshData(chosen, _expected != 0);
        _expected = 0;
        uiObj_nobody.Active = uiCtrl_privateList.GetCount() == 0;
    }
}

namespace Kazro.Client.Ui;

/// <summary>The chat window's page of friends: talking with them, or finding new ones.</summary>
public sealed class UI_Chat__pageFriend : ChatPage
{
    const float _TIME_SEARCH_INTERVAL = 2;

    public SceneObject uiObj_btnFriendChat, uiObj_btnAddFriend, uiObj_FriendChat, uiObj_AddFriend, uiObj_noFriend;
    /// <summary>In the tab where friends are found: with none yet, that comes first.</summary>
    public FirstChoice firstFriend;
    public Label uiLabel_friendPointNumber;
    public Sprite uiSprite_friendIcon;
    public ItemTipTrigger uiTip_friendIcon;
    public UICtrl_Chat__pageFriend_friend uiCtrl_friendList;
    public InputField uiInput_search;
    public UICtrl_Chat__pageFriend_suggestFriend uiCtrl_suggestFriend;
    public UICtrl_Chat__pageFriend_waitAddFriend uiCtrl_waitAcceptFriend;

    double _lastSearchTime;
    (string Name, int Id) _nowChooseFriendInfo = ("", 0);

    /// <summary>The lines of friends come by a signal of their own.</summary>
    public override CHAT_TYPE? Channel => null;

    bool IsAdding => uiObj_AddFriend.Active;

    public override int GetNowTalkingUserId() => IsAdding || _nowChooseFriendInfo.Id == 0 ? -1 : _nowChooseFriendInfo.Id;

    public override void SendInputMessage(string text)
    {
        if (GetNowTalkingUserId() != -1) Chat.SendPeerMessage(_nowChooseFriendInfo.Id, _nowChooseFriendInfo.Name, text);
    }

    /// <summary>
    /// The page is about to open for a talk with this friend: nobody else's lines are shown, or marked as read.
    /// </summary>
    public void Expect(int userId) => _nowChooseFriendInfo = ("", userId);

    public void CallBack_chooseFriend(int userId, string userName)
    {
        _nowChooseFriendInfo = (userName, userId);
        if (IsAdding)
        {
            CB_switchFriendChat();  // clicks his row
            return;
        }
        Chat.RemoveFriendNewMessageUserID(userId);
        uiCtrl_friendList.CallBack_setChoosed(userId);
        ShowLines(Chat.GetPeerMessage(userId), UI_Chat.EnumChatPage.Friend);
    }

    public override void CallBack_newMessage(MessageData_client line)
    {
        if (IsAdding) return;
        if (line.SrcUserId != _nowChooseFriendInfo.Id) uiCtrl_friendList.CallBack_ShowNewMessageFlag(line.SrcUserId);
        if (line.Concerns(_nowChooseFriendInfo.Id)) base.CallBack_newMessage(line);
    }

    public void CallBack_newFriend(ProtoData_Friend_Info info)
    {
        uiCtrl_suggestFriend.RemoveRequestItem(info.friend_id);
        uiCtrl_waitAcceptFriend.RemoveRequestItem(info.friend_id);
        if (!IsAdding) ShowFriends();
    }

    public void BeginDay()
    {
        if (!IsAdding) ShowFriends();
    }

    public void CallBack_deleteFriend(int userId)
    {
        if (!IsAdding) ShowFriends();
    }

    public void CallBack_refreshSpecialInterest(int userId, int flag)
    {
        if (!IsAdding) uiCtrl_friendList.CallBack_refreshSpecialInterest(userId, flag == 1);
    }

    public void CallBack_recvFriendPoint(int userId)
    {
        if (!IsAdding) uiCtrl_friendList.CallBack_RecvFriendPoint(userId);
    }

    public void CallBack_refreshFriendRequest()
    {
        if (IsAdding) uiCtrl_waitAcceptFriend.RefreshData(update: true);
    }

    public void CB_switchFriendChat()
    {
        SetMode(isAdding: false);
        uiCtrl_friendList.ResetPanelPosition();
        ShowFriends();
    }

    public void CB_switchAddFriend()
    {
        SetMode(isAdding: true);
        ServerRequest.Send<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl(),
            body => StillThere()?.RefreshData(body));
        uiCtrl_waitAcceptFriend.RefreshData(update: false);
    }

    public void CB_serachFriend()
    {
        if (Clock.RealTime - _lastSearchTime < _TIME_SEARCH_INTERVAL) return;
        _lastSearchTime = Clock.RealTime;
        string id = uiInput_search.Value.Trim(' ');
        if (id.Length == 0) return;
        if (!id.All(char.IsAsciiDigit)) UI_FloatText.Tell(Name_FloatText.InputUserID);
        else
        {
            ServerRequest.Send<Proto_Friend__searchUser>(Proto_Friend__searchUser.GetUrl(),
                body => StillThere()?.RefreshData(body), id);
        }
    }

    protected override void Fill()
    {
        CB_switchFriendChat();
        uiTip_friendIcon.ItemCsvId = GlobalConfig.ITEM_CSV_ID_FRIENDCOIN;
        Belongings.ShowIcon(uiSprite_friendIcon, GlobalConfig.ITEM_CSV_ID_FRIENDCOIN);
    }

    protected override void Update()
    {
        if (GLMisc.IsTimeIntervalOk_careAboutKey(nameof(UI_Chat__pageFriend), 1))
        {
            uiLabel_friendPointNumber.Text =
                $"{GLMisc.GetMyItemNumber(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_FRIEND_GIFT_ID))}";
        }
    }

    /// <summary>The list of suggestions, unless the window has closed while the server answered.</summary>
    UICtrl_Chat__pageFriend_suggestFriend? StillThere() =>
        ReferenceEquals(UI_Chat.Shown?.uiPage_friend, this) ? uiCtrl_suggestFriend : null;

    void SetMode(bool isAdding)
    {
        GLMisc.SetButtonEnable(uiObj_btnFriendChat, isAdding, false);
        GLMisc.SetButtonEnable(uiObj_btnAddFriend, !isAdding, false);
        uiObj_AddFriend.Active = isAdding;
        uiObj_FriendChat.Active = _msgCtrl!.Object.Active = !isAdding;
        UI_Chat.Shown?.SetBottomInterActive(!isAdding);
    }

    void ShowFriends()
    {
        // Nobody is written to who is no friend any more.
        int chosen = _nowChooseFriendInfo.Id;
        _nowChooseFriendInfo = ("", 0);
        ShowLines([], UI_Chat.EnumChatPage.Friend);
        uiCtrl_friendList.RefreshData(Singleton<FriendManager>.Get().ListFriend, chosen);
        // Nor does the next in the list get what was being written to him.
        if (chosen != 0 && chosen != _nowChooseFriendInfo.Id) UI_Chat.Shown?.uiScript_input.uiInput.Value = "";
        uiObj_noFriend.Active = firstFriend.IsOn = uiCtrl_friendList.Rows.Count == 0;
    }
}

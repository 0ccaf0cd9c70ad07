namespace Kazro.Client.Ui;

/// <summary>The chat window: one message list and one input, which the page of the chosen channel uses.</summary>
public sealed class UI_Chat : UIBase
{
    /// <summary>The bubble chat has a window of its own.</summary>
    public enum EnumChatPage { World, System, Private, Guild, Friend, Team, Bubble, END }

    /// <summary>Where the message list lies, and as the last number how high it is.</summary>
    static readonly Vector4 _LIST_POSITION_HEIGHT_WORLD = new(180, -46, 0, 738),
        _LIST_POSITION_HEIGHT_FRIEND = new(357, -73, 0, 684), _LIST_POSITION_HEIGHT_GUILD = new(0, -46, 0, 738);

    public SceneObject uiObj_bottomInteractive, uiObj_ShareMenu;
    public ChatInput uiScript_input;
    public SceneObject uiObj_uiInputTitle_interActive, uiObj_uiInputTitle_noConnect;
    public Transform uiTrans_msgList;
    public UICtrl_Chat__message uiCtrl_Msg;
    /// <summary>By the number of their page.</summary>
    public SceneObject[] uiArrObj_switchButton = [];
    public UI_Chat__pageWorld uiPage_world;
    public UI_Chat__pageSystem uiPage_system;
    public UI_Chat__pagePrivate uiPage_private;
    public UI_Chat__pageGuild uiPage_guild;
    public UI_Chat__pageFriend uiPage_friend;
    public UI_Chat__pageTeam uiPage_team;

    ChatPage[] _pages = [];

    /// <summary>The window, while it is open.</summary>
    public static UI_Chat? Shown => UIMgr.GetUI<UI_Chat>(Name_UI.UI_Chat);

    public EnumChatPage NowPage { get; private set; } = EnumChatPage.END;

    ChatPage? Page => _pages.ElementAtOrDefault((int)NowPage);
    UI_Chat__pageFriend? FriendPage => Page as UI_Chat__pageFriend;

    /// <summary>Opens the window on the conversation with a player.</summary>
    public static void TalkTo(int userId, string userName)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat);
        UIMgr.CmdUI<UICmd_UI_Chat__OpenPeerChat>.Send(userId, userName);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pages = [uiPage_world, uiPage_system, uiPage_private, uiPage_guild, uiPage_friend, uiPage_team];
        _signals.Listen<Signal_Chat__NewMessage>(Route);
        _signals.Listen<Signal_Friend__NewMessage>(line =>
        {
            // On the private page, the partner may have become a friend meanwhile: the talk goes on.
            if (FriendPage is not null || line.Concerns(GetNowTalkingUserId())) Page?.CallBack_newMessage(line);
        });
        _signals.Listen<Signal_Friend__newFriend>(friend => FriendPage?.CallBack_newFriend(friend));
        _signals.Listen<Signal_Friend__Delete>(userId => FriendPage?.CallBack_deleteFriend(userId));
        _signals.Listen<Signal_Friend__RefreshSpecialAttention>(
            (userId, follows) => FriendPage?.CallBack_refreshSpecialInterest(userId, follows));
        _signals.Listen<Signal_Friend__Gift>(userId => FriendPage?.CallBack_recvFriendPoint(userId));
    }

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Chat__RefreshFriendRequest)(() => FriendPage?.CallBack_refreshFriendRequest()));
        registerDelegateFunc((UICmd_UI_Chat__switchPageFriend)CB_switchFriend);
        registerDelegateFunc((UICmd_UI_Chat__RefreshGroups)(static _ => { }));  // the window has no page for groups
        registerDelegateFunc((UICmd_UI_Chat__OpenPeerChat)cmd_openPeerChat);
        registerDelegateFunc((UICmd_UI_Chat__OpenGuildChat)CB_switchGuild);
        registerDelegateFunc((UICmd_UI_Chat__OpenTeamChat)CB_switchTeam);
    }

    internal override bool TakesBackKey()
    {
        if (!uiObj_ShareMenu.Active) return uiScript_input.TakesBackKey() || base.TakesBackKey();
        CB_chatMenuClose();
        return true;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        CB_switchWorld();
    }

    protected override void Update()
    {
        bool isConnected = Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate);
        GLMisc.SetActive(uiObj_uiInputTitle_interActive, isConnected);
        GLMisc.SetActive(uiObj_uiInputTitle_noConnect, !isConnected);
        base.Update();  // last: it may end the screen
    }

    /// <summary>Whose conversation is shown, -1 for none.</summary>
    public int GetNowTalkingUserId() => Page?.GetNowTalkingUserId() ?? -1;

    public void SetBottomInterActive(bool isShown) => uiObj_bottomInteractive.Active = isShown;

    public void RefreshPage() => Page?.Refresh(uiCtrl_Msg);

    /// <summary>Friends may be given something again.</summary>
    public void BeginDay() => FriendPage?.BeginDay();

    public void CB_switchWorld() => SwitchTo(EnumChatPage.World, _LIST_POSITION_HEIGHT_WORLD);
    public void CB_switchSystem() => SwitchTo(EnumChatPage.System, _LIST_POSITION_HEIGHT_WORLD);
    public void CB_switchPrivate() => SwitchTo(EnumChatPage.Private, _LIST_POSITION_HEIGHT_FRIEND);
    public void CB_switchFriend() => SwitchTo(EnumChatPage.Friend, _LIST_POSITION_HEIGHT_FRIEND);

    public void CB_switchGuild()
    {
        if (UI_Chat__pageGuild.IsInGuild() && SwitchTo(EnumChatPage.Guild, _LIST_POSITION_HEIGHT_GUILD))
            HintObject_Guild__newMemberOrBossOpen.RemoveRedDot();
    }

    public void CB_switchTeam()
    {
        if (UI_Chat__pageTeam.IsInTeam()) SwitchTo(EnumChatPage.Team, _LIST_POSITION_HEIGHT_GUILD);
    }

    public void CB_chatSend() => Send(isShare: false);

    public void CB_chatMenu() => uiObj_ShareMenu.Active = true;
    public void CB_chatMenuClose() => uiObj_ShareMenu.Active = false;
    public void CB_chatMenu__shareItem() => ChooseShare(Name_UI.UI_Package, UIMgr.CmdUI<UICmd_UI_Package__shareItem>.Send.Invoke);
    public void CB_chatMenu__shareBuddy() =>
        ChooseShare(Name_UI.UI_Character, UIMgr.CmdUI<UICmd_UI_Character__shareBuddy>.Send.Invoke);
    public void CB_chatMenu__shareTalent() =>
        ChooseShare(Name_UI.UI_Character, UIMgr.CmdUI<UICmd_UI_Character__shareTalent>.Send.Invoke);

    public void CallBack_insertEmoji(string code) => uiScript_input.InsertEmoji(code);

    public void CallBack_insertShareItem(ProtoData_Item? item) => Share(ChatHyperLinkData_item.GetSendString(item));

    public void CallBack_insertShareTalent(Buddy? buddy) => Share(ChatHyperLinkData_talent.GetSendString(buddy));

    public void CallBack_insertShareBuddy(Buddy? buddy, int level, int awaken, int attack, int life,
        int modelId, int cvAll, int cvNow) =>
        Share(ChatHyperLinkData_buddy.GetSendString(buddy, level, awaken, attack, life, modelId, cvAll, cvNow));

    /// <summary>False when the page is shown already.</summary>
    bool SwitchTo(EnumChatPage page, Vector4 list)
    {
        if (NowPage == page) return false;
        NowPage = page;
        for (int i = 0; i < _pages.Length; i++)
        {
            GLMisc.SetButtonEnable(uiArrObj_switchButton[i], i != (int)page, false);
            _pages[i].Object.Active = i == (int)page;
        }
        uiCtrl_Msg.Object.Active = true;
        uiTrans_msgList.LocalPosition = list.AsVector3();
        uiCtrl_Msg.SetHeight(list.W);
        SetBottomInterActive(page != EnumChatPage.System);
        Page!.Refresh(uiCtrl_Msg);
        return true;
    }

    void cmd_openPeerChat(int in_userId, string in_userName)
    {
        if (Singleton<FriendManager>.Get().IsFriend(in_userId))
        {
            uiPage_friend.Expect(in_userId);
            CB_switchFriend();
            uiPage_friend.CallBack_chooseFriend(in_userId, in_userName);
            return;
        }
        if (NowPage != EnumChatPage.Private) uiPage_private.Expect(in_userId);
        CB_switchPrivate();
        uiPage_private.CallBack_enterPrivateChat(in_userId, in_userName);
    }

    void Route(MessageData_client? line)
    {
        if (line is not null && Page is { Channel: { } channel } page && line.IsOn(channel)) page.CallBack_newMessage(line);
    }

    void ChooseShare(string screen, Action beginSharing)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
        beginSharing();
        CB_chatMenuClose();
    }

    void Share(string payload)
    {
        if (payload.Length == 0 || MessageManager.TellIfCutOff()) return;
        uiScript_input.uiInput.Value = ChatHyperLinkDataBase.Wrap(payload);
        Send(isShare: true);
    }

    void Send(bool isShare)
    {
        if (NowPage is EnumChatPage.Private or EnumChatPage.Friend && GetNowTalkingUserId() == -1)
        {
            UI_FloatText.Say("Code_UI_Chat__nobodyChosen");
            return;
        }
        if (uiScript_input.Take(isShare) is { } text) Page?.SendInputMessage(text);
    }
}

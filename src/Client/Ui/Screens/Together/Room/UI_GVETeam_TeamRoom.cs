namespace Kazro.Client.Ui;

/// <summary>The room where a co-op team gathers: the dungeon at the left, the members' seats at the right.</summary>
public sealed partial class UI_GVETeam_TeamRoom : UIBase
{
    public ItemTipTrigger uiTrigger_item;
    public Label uiLabel_dungeonName, uiLabel_roomId, uiLabel_diff, uiLabel_desc, uiLabel_consum;
    public Sprite uiSprite_consum;
    public Sprite[] arrSprite_traits = [];
    public SceneObject uiObj_btnStart, uiObj_btnReady, uiObj_btnCancel, uiObj_hint;
    public FirstChoice firstStart;
    /// <summary>Says what the start is waiting for.</summary>
    public Label uiLabel_state;
    public UICtrl_GVETeam_pageInvite uiCtrl_pageInivite;
    public UICtrl_GVETeam_rewardList uiCtrl_reward;
    public UICtrl_GVETeam_moreOperate uiCtrl_moreOp;
    public List<UICtrl_GVETeam_teamPlayer> listCtrl_teamPlayer = [];

    SocketListener? _gate;
    GVETeam_teamRoom? _roomData;
    bool _hasLeft;
    int _seat;

    /// <summary>The member whose buddy was pressed last.</summary>
    public int OpUserId { get; private set; }

    static MultiGroupPlayManager Rooms => Coop.Rooms;
    static MasterPlayer Master => Coop.Master;
    bool IsOpen => this.IsAlive() && UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_TeamRoom);
    bool IsGathering => !_hasLeft && Rooms.InTeam && !UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_Loading);
    GameData_Level? Level => _roomData is null ? null : LevelRows.Find(_roomData.dungeonId);

    public override void Init()
    {
        base.Init();
        Coop.Show(uiCtrl_moreOp.Object, false);
        uiObj_hint.Active = false;
    }

    public void CB_ready()
    {
        if (MayEnter()) Rooms.Proto_setReady(false);
    }

    public void CB_start()
    {
        if (MayEnter()) Rooms.Proto_setReady(true);
    }

    public void CB_cancelReady() => Rooms.SendReq_setActive();

    public void CB_chat()
    {
        uiObj_hint.Active = false;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat);
        UIMgr.CmdUI<UICmd_UI_Chat__OpenTeamChat>.Send();
    }

    public void Callback_leaveTeam()
    {
        if (_roomData is null) return;
        _hasLeft = true;
        Singleton<LevelDataManager>.Get().Clear();
        Rooms.SendReq_leaveTeamRoom(_roomData.roomId);
    }

    public void Callback_invite()
    {
        uiCtrl_pageInivite.Object.Active = true;
        uiCtrl_pageInivite.Init();
    }

    public void Callback_invite(int in_userId)
    {
        if (_roomData is not { team.Count: > 0 } || SeatOf(in_userId) != null) return;
        Rooms.SendReq_invitePlayer(in_userId);
        string link = ChatHyperLinkData_gveInvite.GetSendString(_roomData.roomId, _roomData.dungeonId);
        Singleton<MessageManager>.Get().SendPeerMessage(in_userId, "", ChatHyperLinkDataBase.Wrap(link));
    }

    public void Callback_adjustBuddy(int in_userId, Buddy? in_buddy, int seat)
    {
        OpUserId = in_userId;
        _seat = seat;
        if (Level is not { } level) return;
        bool locked = in_buddy is not null
            && $"{level.lockUserBuddyId}|{level.lockVirtualBuddyId}".Split('|').Contains($"{in_buddy.ID}");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character);
        UIMgr.GetUI<UI_Character>(Name_UI.UI_Character)?.CallBack_joinTeam(in_buddy, locked);
    }

    /// <summary>
    /// A buddy that sits elsewhere changes seats, the one of this seat leaves it, any other takes it; -1 when none was chosen.
    /// </summary>
    public void Callback_setTeam(int in_buddyId)
    {
        if (in_buddyId < 1)
        {
            TellOwnTeam();
            return;
        }
        if (Master.TeamSubSystem.Current is not { } team) return;
        Buddy?[] seats = [.. team.Standings];
        int other = Array.FindIndex(seats, buddy => buddy?.ID == in_buddyId);
        if (other == _seat && team.Count == 1)
        {
            UI_FloatText.Tell(Name_FloatText.CanNotMoveout);
            return;
        }
        if (other >= 0) seats[other] = seats[_seat];
        seats[_seat] = other == _seat ? null : Master.BuddySubSystem.GetBuddy(in_buddyId);
        team.Init(team.ID, 0, team.GetTeamName(), seats, null);
        Master.TeamSubSystem.SetTeamPool(team);
        UI_Team.SetTeam(team.ID, seats, TellOwnTeam);
    }

    protected override void OnCreated()
    {
        firstStart.Framed = UIMgr.LetHandsRest;  // who still presses something else begins nothing
        _gate = new();
        _gate.Listen<GATE_SC_TeamUpdate>(Cmd.GateScTeamUpdate, network_teamUpdate);
        _gate.Listen<GATE_SC_TeamDirty>(Cmd.GateScTeamDirty, network_adjustBuddy);
        _gate.Listen<SC_LOGIN>(Cmd.ScLogin, network_login);
        Signals.Subscribe<Signal_Chat__NewTeamMessage>(callBack_newMessage);
    }

    protected override void OnDestroyed()
    {
        _gate?.Dispose();
        Signals.Unsubscribe<Signal_Chat__NewTeamMessage>(callBack_newMessage);
        base.OnDestroyed();
    }

    // Nobody is to wait for a member who has walked away.
    protected override void showEndProcess()
    {
        base.showEndProcess();
        if (IsGathering) Callback_leaveTeam();
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GVETeam__enterRoom)cmd_setContent);

    void cmd_setContent(GVETeam_teamRoom? in_roomData)
    {
        if (in_roomData is null) return;
        _roomData = in_roomData;
        Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(in_roomData.dungeonId);
        refreshLeft(in_roomData);
        initTeamPlayer(in_roomData.team, in_roomData.maxPlayer);
        refreshButtons();
        ApplyUpdates();
    }

    void refreshLeft(GVETeam_teamRoom room)
    {
        uiLabel_roomId.Text = $"{room.roomId}";
        if (Singleton<ActivityManager>.Get().GetActivityData(room.dungeonId) is not { } activity)
        {
            uiLabel_dungeonName.Text = Localization.Get("UI_GVE_errorLevel");
            uiLabel_consum.Text = "-";
            uiLabel_desc.Text = "";
            uiTrigger_item.Init(0, 0);
            ShowTraits([]);
            return;
        }
        if (LevelRows.Find(activity.level_id) is not { } level) return;
        uiLabel_dungeonName.Text = level.name;
        uiLabel_desc.Text = level.desc;
        uiLabel_diff.Text = GLMisc.GetLevelDiffText(level.difficulty);
        (int itemId, int count) = activity.item_id1 >= 1
            ? (activity.item_id1, activity.item_num1)
            : (level.succ_itemid, level.succ_itemnum);
        if (itemId > 0 && Singleton<DataHub>.Get().GetData<GameData_Item>(itemId) is not null)
        {
            LevelLooks.ShowItem(uiSprite_consum, itemId);
            uiLabel_consum.Text = "x" + count;
            uiTrigger_item.Init(itemId, 0);
            refreshTopItemList([itemId]);
        }
        ShowTraits(level.enemyTrait.Split('|') is [{ Length: > 0 }, ..] traits ? traits : []);
        uiCtrl_reward.RefreshData(level.rewardTitleType, OfferedRewardList.EntriesOf(level, UI_Team.GetNowLevelTeam(level.ID)));
    }

    /// <summary>From the right.</summary>
    void ShowTraits(string[] traits)
    {
        for (int i = 1; i <= arrSprite_traits.Length; i++)
        {
            arrSprite_traits[^i].Object.Active = i <= traits.Length;
            arrSprite_traits[^i].Source = i <= traits.Length ? LevelLooks.Trait(traits[^i]) : null;
        }
    }

    /// <summary>One whom the activity refused at the start would keep all the others loading.</summary>
    static bool MayEnter() =>
        Rooms.CheckItemEnough() && ActivityEntry.IsOpen(Singleton<ActivityManager>.Get().GetActivityData(Rooms.NowDungeonId)!);

    void TellOwnTeam()
    {
        if (!IsOpen) return;
        Rooms.SendReq_setDirty(Master.UserID);
        Callback_refreshPlayerBuddy(Master.UserID);
    }

    // The gate is back after a lost connection, with which the seat was lost too.
    void network_login(SC_LOGIN body)
    {
        if (!IsGathering) return;
        UI_FloatText.Say("UI_GVE_lostRoom");
        Callback_leaveTeam();
    }

    void callBack_newMessage()
    {
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Chat)) uiObj_hint.Active = true;
    }
}

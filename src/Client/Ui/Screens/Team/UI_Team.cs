namespace Kazro.Client.Ui;

/// <summary>
/// Chooses one of six teams, fills its seats and names it; then the level is entered. A level's limits make a team of their own.
/// </summary>
public sealed partial class UI_Team : UIBase
{
    public const int PRETEAM_NUMBER = 6, CHARACTER_NUMBER = Team.Seats;
    const int WidestName = 12;
    const float PressLockSeconds = 0.5f;

    public SceneObject uiObj_inputNameIcon, uiObj_btnSweep;
    public UICtrl_TeamButton[] arrUICtrlTB_btnTeamList = [];
    public UICtrl_TeamPortrait[] arrUICtrlTP_portraitList = [];
    public InputField uiInput_name;

    Action<Buddy?[]?>? _callback;
    Action? _fightReplaceAction, _action;
    int _levelId, _nowSeat;
    ActivityType _type;
    ProtoData_Activity_ActivityData? _activity;
    readonly Team _nobody = new();
    float _pressLockedUntil;

    /// <summary>The seats shown.</summary>
    public Buddy?[] NowBuddyList => NowTeam.Standings;

    static TeamSystem Teams => Master.TeamSubSystem;
    /// <summary>Looked up each time: a new buddy makes the game fetch all teams anew.</summary>
    Team NowTeam => Teams.Current ?? _nobody;
    string ShownName => NameOf(Teams.Act);

    /// <summary>Opens the screen for an ordinary level; whoever asks is told the seats when it is left.</summary>
    public static void Open(int levelId, Action<Buddy?[]?>? left)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Team);
        UIMgr.CmdUI<UICmd_UI_Team__ProtoBack>.Send(levelId, null, null, ActivityType.End, null, left);
    }

    /// <summary>The level puts this buddy into the team.</summary>
    public static bool IsLocked(Buddy? buddy) =>
        buddy is not null && (Limits.LockOwnerBidList.Contains(buddy.ID) || Limits.LockVirtualBidList.Contains(buddy.ID));

    public override void Init()
    {
        base.Init();
        uiObj_btnSweep.Active = false;
    }

    // The server's current team is the player's own choice again.
    public override void BackExtCallBack()
    {
        process_select_status(false);  // the back key leaves the page, not the field
        _action?.Invoke();
        _callback?.Invoke(NowBuddyList);
        if (_callback is null) Limits.Clear();  // no page behind it prepares the level
        Proto_TeamSelect(Master, Teams.Act, null);
    }

    public void InitAllData() => Callback_ChooseTeam(Teams.Act);

    public void InitAllData_limitMod()
    {
        Callback_ChooseTeam(Teams.Act);
        GLMisc.SetButtonEnable(uiInput_name.Object, false, false);
        uiObj_inputNameIcon.Active = false;
    }

    public void Callback_ChooseTeam(int in_teamId)
    {
        if (in_teamId is < 1 or > PRETEAM_NUMBER) return;
        Teams.Choose(in_teamId);
        if (Teams.GetTeam(in_teamId) is null) MakePreset(in_teamId);
        if (Limits.LimitMod) Teams.MakeLevelTeam(Limits);
        CallBack_RefreshTeam();
    }

    public void CallBack_SetTeam(int seat)
    {
        _nowSeat = seat;
        Buddy? seated = NowBuddyList.ElementAtOrDefault(seat);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Character);
        UIMgr.GetUI<UI_Character>(Name_UI.UI_Character)?.CallBack_joinTeam(seated, IsLocked(seated));
    }

    /// <summary>A buddy that sits elsewhere changes seats, the one of this seat leaves it, any other takes it.</summary>
    public void CallBack_JoininTeam(int in_buddyId)
    {
        if (_nowSeat is < 0 or >= CHARACTER_NUMBER) return;
        Buddy? seated = NowBuddyList[_nowSeat];
        bool leaves = seated?.ID == in_buddyId;
        if (leaves && NowTeam.Count == 1)
        {
            UI_FloatText.Tell(Name_FloatText.CanNotMoveout);
            return;
        }
        int other = Array.FindIndex(NowBuddyList, buddy => buddy?.ID == in_buddyId);
        Buddy? joining = other >= 0 ? NowBuddyList[other] : Master.BuddySubSystem.GetBuddy(in_buddyId);
        NowTeam.AddBuddy(other, seated);
        NowTeam.AddBuddy(_nowSeat, leaves ? null : joining);
        CallBack_RefreshTeam();
        Proto_SetTeam(NowTeam, null);
    }

    public void CallBack_RefreshTeam()
    {
        if (!this.IsAlive() || !IsVisible) return;
        if (!Limits.LimitMod) uiObj_btnSweep.Active = LevelRows.Find(_levelId) is { canSweep: not 0 };
        uiInput_name.SetQuietly(ShownName);
        for (int i = 0; i < arrUICtrlTB_btnTeamList.Length; i++)
        {
            arrUICtrlTB_btnTeamList[i].Init(i + 1, NameOf(i + 1));
            arrUICtrlTB_btnTeamList[i].Callback_refresh(Teams.Act);
        }
        for (int seat = 0; seat < CHARACTER_NUMBER; seat++)
            arrUICtrlTP_portraitList[seat].Init(seat, NowBuddyList[seat], seat < Limits.LockNumber);
    }

    /// <summary>The name is taken when its field is left.</summary>
    public void process_select_status(bool selected)
    {
        if (selected || !IsVisible) return;
        string name = SceneSingleton<KZMain>.Get()!.CheckAndReplaceBlackWords(uiInput_name.Value);
        if (name.AsSpan().ContainsAny("*\n\r<[")) UI_FloatText.Tell(Name_FloatText.RegisterErrorEnter);
        else if (GLMisc.getStringLength(name) > WidestName) UI_FloatText.Tell(Name_FloatText.RegisterErrorLenght);
        else if (name.Length > 0 && name != ShownName)
        {
            NowTeam.SetTeamName(name);
            if (!Limits.LimitMod) Proto_SetTeam(NowTeam, null);
        }
        CallBack_RefreshTeam();
    }

    public void CB_submitName() => process_select_status(false);

    public void CB_fight()
    {
        if (_fightReplaceAction is not null)
        {
            _fightReplaceAction();
            return;
        }
        if (Now < _pressLockedUntil) return;
        _pressLockedUntil = Now + PressLockSeconds;
        if (Limits.LimitMod) Proto_SetTeam(NowTeam, Enter);
        else Proto_TeamSelect(Master, Teams.Act, Enter);

        void Enter() => GoIn(_levelId, _activity, () => Proto_GotoLevel(Master, NowBuddyList, _levelId));
    }

    public void CB_sweep() => UI_Sweep.TryOpen(_levelId, NowBuddyList, _activity);

    /// <summary>Shows the teams as the server has them.</summary>
    public void Proto_GetTeam(Player player)
    {
        if (player.UserID != Master.UserID)
        {
            SetUp();
            return;
        }
        ServerRequest.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl(), body =>
        {
            Teams.Init(body.LIST, body.CURRENT, null, null);
            if (this.IsAlive()) SetUp();
        });
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Team__ProtoBack)cmd_Protoback);

    void cmd_Protoback(
        int in_levelId, Action? in_fightReplaceAction, Action? in_action, ActivityType in_activityType,
        ProtoData_Activity_ActivityData? in_activity,
        Action<Buddy?[]?>? in_callback)
    {
        SetActivityData(in_levelId, in_action, in_activityType, in_activity);
        _fightReplaceAction = in_fightReplaceAction;
        _callback = in_callback;
        Limits.Callback_updateLevelLimit(in_levelId);
        SetUp();
        if (Limits.LimitMod) Proto_TeamSelect(Master, LevelTeam, null);
    }

    void SetUp()
    {
        if (Limits.LimitMod) InitAllData_limitMod();
        else InitAllData();
    }

    static string DefaultName(int teamId) => Localization.Get("UIComponent_chat_team") + teamId;
    static string NameOf(int teamId) => Teams.GetTeam(teamId)?.GetTeamName() is { Length: > 0 } name ? name : DefaultName(teamId);

    void MakePreset(int teamId)
    {
        Team team = new();
        team.Init(teamId, 0, DefaultName(teamId), [Master.BuddySubSystem.Main], null);
        Teams.SetTeamPool(team);
        Proto_SetTeam(team, null);
    }

    void Proto_SetTeam(Team team, Action? accepted)
    {
        Buddy?[] seats = [.. team.Standings];
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Team_Adjust>(Proto_Team_Adjust.GetUrl(), (body, text) =>
        {
            if (body.RESULT == 1)
            {
                // The teams may have been fetched anew just before the server heard of this.
                if (Teams.GetTeam(team.ID) is { } now && now != team) now.Init(team.ID, 0, team.GetTeamName(), seats, null);
                accepted?.Invoke();
                return;
            }
            Debug.LogError("Response error: " + text);
            Proto_GetTeam(Master);
        }, team.ID, team.GetTeamName(), Array.ConvertAll(seats, static buddy => buddy?.ID ?? 0));
    }
}

namespace Kazro.Client.Ui;

/// <summary>Has a mastered level cleared without playing it.</summary>
public sealed class UI_Sweep : UIBase
{
    const int BG_INCRE_Y = 32;

    public UI_LevelResult_HeadSlot[] uiArrScript_head = [];
    public UICtrl_SweepRewardList uiCtrl_rewardList;
    public Label uiLabel_cost, uiLabel_current, uiLabel_count, uiLabel_tips, uiLabel_noReward, uiLabel_state;
    public Sprite uiSprite_noRewardBg;
    public SceneObject uiObj_noReward, uiObj_btnSweep, uiObj_complete;
    [Optional] public List<UIBgAutoSize> autoSizeList = [];

    readonly List<Buddy> _buddyList = [];
    GameData_Level? _levelData;
    ProtoData_Activity_ActivityData? _activity;
    int _restCount, _totalCount, _deceaseCost;
    /// <summary>The seconds that the stamina's timer says, -1 when it says "full".</summary>
    long _shownWait;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static LevelDataManager Records => Singleton<LevelDataManager>.Get();
    int Cost => _levelData!.succ_itemnum + _deceaseCost;

    /// <summary>Opens the screen, or tells what is missing for a sweep: rank or stars.</summary>
    public static void TryOpen(int levelId, Buddy?[]? seats, ProtoData_Activity_ActivityData? activity)
    {
        if (LevelRows.Find(levelId) is not { canSweep: not 0 } level) return;
        GLMisc.GetLevelSweepTotalCount(levelId, out int lowest);
        if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(lowest) is { } rank
            && Master.ClearanceSubSystem.Level < lowest)
        {
            string text = LevelLooks.Text(Name_FloatText.ClearanceLow, $"[00eaff]{rank.name}[-]");
            UI_PopConfirm.Ask(text, "UI_Clearance_0__goto", static () => HelperGotoUI.Go(GlobalConfig.GOTO_CLEARANCE, true),
                "", static () => { });
        }
        else if (Records.GetLevelChallengeStar(levelId).Count < level.starCondition.Split('|').Length)
            UI_FloatText.Tell(Name_FloatText.StarNoEnough);
        else
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Sweep);
            UIMgr.CmdUI<UICmd_UI_Sweep__setContent>.Send(levelId, seats, activity);
        }
    }

    public override void Init()
    {
        base.Init();
        _buddyList.Clear();
        _levelData = null;
        _restCount = 0;
        foreach (UI_LevelResult_HeadSlot slot in uiArrScript_head) slot.Object.Active = false;
        uiCtrl_rewardList.Object.Active = uiObj_noReward.Active = true;
        uiLabel_noReward.Text = LevelLooks.Lines(Localization.Get("UI_Sweep_ago"));
        uiLabel_state.Text = Localization.Get("UI_Sweep_finish");
        uiSprite_noRewardBg.Height = uiLabel_noReward.Height + BG_INCRE_Y;
        foreach (UIBgAutoSize background in autoSizeList) background.refresh();
    }

    public void CB_close() => closeMe();

    public void CB_sweep()
    {
        // The button is back before a slow answer is: a sweep that runs isn't begun again.
        if (_restCount <= 0 || _levelData is not { } level || WaitNetShowMgr.IsWaiting
            || (level.succ_itemid > 0 && !level.CheckCost(Cost)))
        {
            return;
        }
        uiObj_noReward.Active = false;
        uiCtrl_rewardList.RefreshData(null, null, null);
        if (_activity is { } activity) sweepActivity(level, activity);
        else UI_Team.EnterLevel(level.ID, [.. _buddyList], null, ActivityType.Level, null, 1, true);
    }

    /// <summary>Called by the way into levels, once the server knows the team.</summary>
    public void Proto_Sweep()
    {
        if (_levelData is not { ID: var levelId }) return;
        ServerRequest.Send<Proto_Level_sweep>(Proto_Level_sweep.GetUrl(levelId), body =>
        {
            bool isOpen = this.IsAlive() && IsVisible;
            if (isOpen) Callback_SetSweepState(false, false);
            if (body.DATA is not { dungeonReward: { } reward } data) return;
            Credit(levelId, data.useItemList, reward);
            if (!isOpen) return;
            refreshLevelSweepCount();
            UI_LevelResult_HeadSlot.ShowAll(uiArrScript_head, _buddyList, reward.exp);
            uiCtrl_rewardList.RefreshData(GivenRewardList.Ordinary(reward.gold, reward.exp, reward.userRewardList),
                reward.vipRewardList, reward.effectRewardList);
        });
    }

    /// <summary>The counts begin anew.</summary>
    public void BeginDay()
    {
        if (_levelData is null) return;
        if (_activity is not null) _activity = Singleton<ActivityManager>.Get().GetActivityData(_activity.act_id) ?? _activity;
        refreshLevelSweepCount();
        Callback_SetSweepState(true, true);
    }

    /// <param name="b_outShow">No rewards are appearing now.</param>
    public void Callback_SetSweepState(bool b_outShow, bool b_isInit)
    {
        if (_levelData is null) return;
        bool isLeft = _restCount >= 1;
        if (!isLeft) uiLabel_state.Text = Localization.Get("UI_Sweep_limit");
        uiObj_btnSweep.Active = b_outShow && (isLeft || b_isInit);
        uiObj_complete.Active = !uiObj_btnSweep.Active;
        GLMisc.SetButtonEnable(uiObj_btnSweep, isLeft, false);
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Sweep__setContent)cmd_setContent);
    protected override void OnCreated() => _signals.Listen<Signal_Player__MasterDataChangeStamina>(refreshCurrent);

    protected override void Update()
    {
        base.Update();
        if (!this.IsAlive()) return;
        bool isFull = Master.Stamina >= Master.MaxStaminia;
        long left = Master.StaminiaAddTime - Singleton<GameOnlineManager>.Get().ApiServerTimeSec;
        long wait = isFull ? -1 : Math.Min(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_STAMINA_RESTORE_TIME), left);
        if (wait == _shownWait || (!isFull && (Master.StaminiaAddTime < 1 || left < 1))) return;
        _shownWait = wait;
        uiLabel_tips.Text = isFull ? Localization.Get("Code_UI_City__staminiaFull") : LevelLooks.Text("UI_Sweep_tips", wait);
    }

    void cmd_setContent(int in_levelId, Buddy?[]? in_BuddyList, ProtoData_Activity_ActivityData? in_activity)
    {
        if (in_BuddyList is null) return;
        _activity = in_activity;
        _buddyList.AddRange(in_BuddyList.OfType<Buddy>());
        _levelData = LevelRows.Find(in_levelId);
        if (_buddyList.Count == 0 || _levelData is null) return;
        _deceaseCost = GLMisc.GetConsumeDecreaseGain(in_levelId, null);
        UI_LevelResult_HeadSlot.ShowAll(uiArrScript_head, _buddyList, 0);
        uiLabel_cost.Text = LevelLooks.Text("UI_Sweep_cost", $"[00eaff]{Math.Max(0, Cost)}[-]");
        refreshCurrent(GLMisc.GetMyItemNumber(GlobalConfig.ITEM_CSV_ID_STAMINIA), 0);
        _totalCount = GLMisc.GetLevelSweepTotalCount(in_levelId, out _);
        refreshLevelSweepCount();
        Callback_SetSweepState(true, true);
    }

    static string RedIf(bool isShort, int number) => isShort ? $"[ff0000]{number}[-]" : $"{number}";

    void refreshCurrent(int newNum, int oldNum)
    {
        if (_levelData is not null)
            uiLabel_current.Text = LevelLooks.Text("UI_Sweep_current", RedIf(newNum < Cost, newNum), Master.MaxStaminia);
    }

    void refreshLevelSweepCount()
    {
        _restCount = _totalCount - Records.GetLevelSweepCount(_levelData!.ID);
        // Fights and sweeps share an activity's entries.
        if (_activity is { day_limit: > 0 }) _restCount = Math.Min(_restCount, _activity.day_limit - _activity.u_day_limit);
        uiLabel_count.Text = LevelLooks.Text("UI_Sweep_count", RedIf(_restCount < 1, _restCount), _totalCount);
    }

    /// <summary>All is the player's, whether he still looks or not.</summary>
    void Credit(int levelId, ProtoData_UseItem[]? used, Proto_DungeonRewardData reward)
    {
        PackageSystem package = Master.PackageSubSystem;
        package.UpdateData_numDecrease(used);
        package.UpdateData_numIncrease(reward.userRewardList);
        package.UpdateData_numIncrease(reward.effectRewardList);
        package.UpdateData_numIncrease(reward.vipRewardList);
        Records.UpdateLevelHistory(levelId, Records.GetLevelPassCount(levelId) + 1, Records.GetLevelSweepCount(levelId) + 1);
        Signals.Find<Signal_Level__Result>()?.Invoke(true, levelId, 0, (int)EnumLevelRank.SSS);
        if (_activity is not null) Signals.Find<Signal_Activity__Result>()?.Invoke(_activity.task_type, true);
        if (reward.gold > 0) Master.Gold += reward.gold;
        if (reward.exp > 0) _buddyList.ForEach(buddy => buddy.Exp += reward.exp);
    }

    void sweepActivity(GameData_Level level, ProtoData_Activity_ActivityData activity)
    {
        if (!ActivityEntry.Allows(activity)) return;
        ServerRequest.Send<Proto_Activity_Participate>(Proto_Activity_Participate.GetUrl(), body =>
        {
            Signals.Find<Signal_Activity__JoinTimeIncrease>()?.Invoke(activity.act_id, activity, body.ACTIVITY_DATA!);
            Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
            UI_Team.EnterLevel(level.ID, [.. _buddyList], null, (ActivityType)activity.type, activity, 1, true);
        }, activity.act_id);
    }
}

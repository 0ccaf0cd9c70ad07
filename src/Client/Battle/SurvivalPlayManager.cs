namespace Kazro.Client.Battle;

/// <summary>The player's state in the survival activity, and its talk with the server between two stages.</summary>
public sealed class SurvivalPlayManager : IDisposable
{
    const string _TOKEN_COMPLETE_SURVIVAL_LEVEL = "_TOKEN_COMPLETE_SURVIVAL_LEVEL";

    readonly List<int> _gotLevel = [];
    int[]? _rewardLevel;

    public int ActivityId { get; private set; }
    public int SeasonId { get; private set; }
    /// <summary>The stage to pass next.</summary>
    public int NowNeedPassLv { get; private set; }
    public int MaxLv { get; private set; }
    public int TodayCount { get; private set; }
    /// <summary>0 for any number of attempts.</summary>
    public int TodayMax { get; private set; }
    public int ResetCount { get; private set; }
    public int ResetMax { get; private set; }
    /// <summary>Unix seconds.</summary>
    public long SeasonBeginTime { get; private set; }
    public long SeasonEndTime { get; private set; }
    public ProtoData_Survival__rank[]? ArrRank { get; private set; }
    public bool OpenStatus => Misc.CheckTimeBetween(Misc.GetServerTime_dt(), SeasonBeginTime, SeasonEndTime);

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    public bool IsLvRewardGot(int in_lv) => _gotLevel.Contains(in_lv);
    public bool IsLvCanGetReward(int in_lv) => _rewardLevel?.Contains(in_lv) == true && !IsLvRewardGot(in_lv);

    public void UpdateGotRewardLv(int in_lv)
    {
        if (!IsLvRewardGot(in_lv)) _gotLevel.Add(in_lv);
    }

    public void RequestSurvivalInfo(int in_activityId, Action? in_success)
    {
        ActivityId = in_activityId;
        ServerRequest.Send<Proto_Survival__info>(Proto_Survival__info.GetUrl(), body =>
        {
            if (body is not { SURVIVAL: { } own, SEASON_CONF: { } season }) return;
            NowNeedPassLv = own.level + 1;
            TodayCount = own.today_count;
            ResetCount = own.reset_count;
            SeasonId = season.season_id;
            MaxLv = season.level_max;
            TodayMax = season.daily_max;
            ResetMax = season.reset_max;
            (SeasonBeginTime, SeasonEndTime) = (season.begin_time / 1000, season.end_time / 1000);
        }, in_activityId);
        ServerRequest.Send<Proto_Survival__rewardInfo>(Proto_Survival__rewardInfo.GetUrl(), body =>
        {
            _rewardLevel = body.REWARD_LEVEL;
            if (body.GOT_LEVEL is not null) _gotLevel.Clear();
            foreach (int stage in body.GOT_LEVEL ?? []) UpdateGotRewardLv(stage);
            in_success?.Invoke();
        }, in_activityId);
    }

    public void Proto_rank(int in_activityId, Action? in_callback) =>
        ServerRequest.Send<Proto_Survival__rank>(Proto_Survival__rank.GetUrl(), body =>
        {
            ArrRank = body.RANK_LIST;
            in_callback?.Invoke();
        }, in_activityId);

    public void Proto_reset(int in_activityId, Action? in_callback) =>
        ServerRequest.Send<Proto_Survival__reset>(Proto_Survival__reset.GetUrl(), body =>
        {
            Belongings.Package.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (body.SURVIVAL is { } own)
            {
                NowNeedPassLv = own.level + 1;
                ResetCount = own.reset_count;
            }
            _gotLevel.Clear();
            in_callback?.Invoke();
        }, in_activityId);

    /// <summary>Goes on to the next stage, in the same world.</summary>
    public void CallBack_lvBegin()
    {
        if (LevelSwitchMgr.GetLevelContext() is not { } run) return;
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Activity_Survival_result);
        Online.ApiRequest<Proto_Survival__begin>(Proto_Survival__begin.GetUrl(), (body, text) =>
        {
            if (!Belongings.Accepted(body, text))
            {
                RunRetry.Ask(CallBack_lvBegin, RunRetry.LeaveKey, Leave);
                return;
            }
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ShowLevelName);
            LevelSwitchMgr.RecreateLevelContext();
            Signals.Find<Signal_Play_Survival__StartNewLevel>()?.Invoke(NowNeedPassLv);
        }, run.ActivityId);
    }

    /// <summary>A stage has ended: reports it, claims its reward in the same post, and shows the result.</summary>
    public void CallBack_lvEnd(bool in_win)
    {
        if (LevelSwitchMgr.GetLevelContext() is not { } run) return;
        int stage = NowNeedPassLv;
        int seconds = run.LevelPassTime;
        int total = 0;
        bool isReported = false;
        string token = in_win && IsLvCanGetReward(stage) ? Online.CreateBatchHttpRequest(_TOKEN_COMPLETE_SURVIVAL_LEVEL) : "";
        Online.ApiRequest<Proto_Survival__end>(token, Proto_Survival__end.GetUrl(), Reported, run.ActivityId,
            in_win ? 1 : 0, stage, seconds);
        if (token.Length == 0) return;
        Claim(token);
        Online.SubmitBatchHttpRequest(token);

        void Reported(Proto_Survival__end body, string text)
        {
            if (!(isReported = Belongings.Accepted(body, text)))
            {
                if (body.RESULT == Code.StageUnknown) UI_PopConfirm.Tell(Localization.Get("FloatText__server10333"), Leave);
                else RunRetry.Ask(() => CallBack_lvEnd(in_win), RunRetry.LeaveKey, Leave);
                return;
            }
            Belongings.Package.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (in_win) Signals.Find<Signal_Play_Survival__PassLevel>()?.Invoke(NowNeedPassLv);
            NowNeedPassLv = body.LEVEL + 1;
            total = body.CURR_COST;
            if (token.Length == 0) Show(null);
        }

        void Claim(string batch) => Online.ApiRequest<Proto_Survival__getReward>(batch,
            Proto_Survival__getReward.GetUrl(), (body, text) =>
        {
            if (Belongings.Accepted(body, text))
            {
                Belongings.Package.UpdateData_numIncrease(body.REWARD);
                Show(body.REWARD);
            }
            else if (isReported) RunRetry.Ask(() => Claim(""), RunRetry.SkipKey, () => Show(null));
        }, run.ActivityId, stage);

        void Show(ProtoData_Item[]? reward)
        {
            LevelSwitchMgr.Open(Name_UI.UI_Activity_Survival_result);
            UIMgr.CmdUI<UICmd_UI_Activity_Survival_result__SetResult>.Send(ActivityId, in_win, stage, seconds, total, reward);
        }
    }

    public void Dispose() { }

    static void Leave() => LevelSwitchMgr.QuitLevel(true);
}

using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>
/// Draws: the player chooses a pool, agrees to the cost and signs a letter; the result has a screen of its own.
/// </summary>
public sealed class UI_Gacha : UIBase
{
    /// <summary>Kinds of pools: one that goes through stages, and one that is only such a stage.</summary>
    public const int StagePool = 1, StageOfPool = 2;
    const int TenDraws = 10;
    const float LongestWait = 2, WaitStep = 0.1f;

    public GachaPageHome uiCtrl_pageHome;
    public GachaPageSign uiCtrl_pageSign;
    public UICtrl_PopConfirm uiCtrl_popConfirm;

    /// <summary>The pools are there.</summary>
    [NotAuthored] public bool isInited;

    int _choosedPoolIndex, _lastPoolId;
    uint _bgmUint;
    float _waitTime;
    /// <summary>True while no draw is on its way.</summary>
    bool _waitForRespond = true;

    /// <summary>The screen, while it is open.</summary>
    public static UI_Gacha? Open => UIMgr.GetUI<UI_Gacha>(Name_UI.UI_Gacha);
    public static List<ProtoData_Gacha__getPoolList> Pools => Singleton<GachaDataManager>.Get().Pool;

    public ProtoData_Gacha__getPoolList? NowPool => Pools.ElementAtOrDefault(_choosedPoolIndex);
    public int PoolCount => Pools.Count;
    /// <summary>Of the draw that is being prepared: 1 or 10.</summary>
    public int GachaNumber { get; private set; } = 1;
    /// <summary>The buddies owned before a draw, by which its result tells the new ones.</summary>
    public HashSet<int> NowCollection { get; } = [];

    bool IsOpen => this.IsAlive() && IsVisible;

    public static ProtoData_Gacha__getPoolList? FindPool(int id) => Pools.Find(pool => pool.id == id);

    public static bool IsFree(ProtoData_Gacha__getPoolList pool) =>
        pool.freeflag == 1 && Singleton<GachaDataManager>.Get().PassedTime >= pool.freeLessTime;

    /// <summary>A new player's first draw.</summary>
    internal override bool IsPartOfStory => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.Debut;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc(
            (UICmd_UI_Gacha__selectPool)((poolId, showHome, finish) => BeginTask(SelectPool(poolId, showHome, finish))));

    public override void Init()
    {
        base.Init();
        ShowHome();
        uiCtrl_popConfirm.Init();
        uiCtrl_popConfirm.Object.Active = false;
        SceneSingleton<BankAudioMgr>.Get()
            ?.PlaySFX(BankAudioMgr.Bus.SFX_UI, "choujiang/Play_choujiang_yinyue", id => _bgmUint = id);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Gacha_result)) UIMgr.CmdUI<UICmd_BackUI>.Send(Name_UI.UI_Gacha_result);
        ClientCsvCacheSystem.Proto_RefreshGachaItemCsv(
            () => ClientCsvCacheSystem.Proto_RefreshGachaDetailCsv(() => AskForPools(false), false), false);
    }

    public override void BackRefreshUI()
    {
        ShowHome();
        AskForPools(true);
    }

    public override void Term()
    {
        base.Term();
        if (_bgmUint != 0) SceneSingleton<BankAudioMgr>.Get()?.StopSFX(_bgmUint);
    }

    void ShowHome()
    {
        uiCtrl_pageHome.Object.Active = true;
        uiCtrl_pageSign.Object.Active = false;
    }

    void ShowSignPage()
    {
        uiCtrl_pageHome.Object.Active = false;
        uiCtrl_pageSign.Object.Active = true;
        uiCtrl_pageSign.Init();
    }

    /// <summary>A draw may be free again, and a pool have closed.</summary>
    public void BeginDay() => AskForPools(true);

    void AskForPools(bool isUpdate) => GachaDataManager.Proto_GetGachaPoolList(() => refreshData(isUpdate), false);

    void refreshData(bool b_isUpdate)
    {
        if (!IsOpen) return;
        int index = Pools.FindIndex(pool => pool.id == _lastPoolId);
        bool isAnother = index < 0;
        if (isAnother) index = Pools.FindIndex(static pool => pool.stage_type != StageOfPool);
        if (index >= 0)
        {
            _choosedPoolIndex = index;
            _lastPoolId = Pools[index].id;
        }
        // When the pool shown has closed, its picture and its prices go with it.
        if (b_isUpdate && !isAnother) uiCtrl_pageHome.UpdatePools();
        else uiCtrl_pageHome.Refresh();
        refreshTopItem();
        isInited |= !b_isUpdate;
    }

    public void Callback_switchPool(int in_index)
    {
        if (in_index < 0 || in_index >= PoolCount) return;
        _choosedPoolIndex = in_index;
        _lastPoolId = Pools[in_index].id;
        uiCtrl_pageHome.Callback_choosePool();
        refreshTopItem();
    }

    void refreshTopItem() => refreshTopItemList((NowPool, uiCtrl_pageHome.CurStagePool) switch
    {
        ({ stage_type: not StagePool } pool, _) => [.. new[] { pool.one_lottery_itemid, pool.ten_lottery_itemid }.Distinct()],
        (not null, { } stage) => [stage.ten_lottery_itemid],
        _ => [GlobalConfig.ITEM_CSV_ID_LUCKYVOUCHER, GlobalConfig.ITEM_CSV_ID_MYSTERYVOUCHER],
    });

    IEnumerator SelectPool(int poolId, bool showHome, Action? finish)
    {
        uiCtrl_pageHome.Object.Active = showHome;
        for (; !isInited && _waitTime < LongestWait; _waitTime += WaitStep) yield return Wait.Seconds(WaitStep);
        UpdateCollection();
        _choosedPoolIndex = Math.Max(0, Pools.FindIndex(pool => pool.id == poolId));
        uiCtrl_pageHome.Callback_gotoPool(_choosedPoolIndex);
        finish?.Invoke();
    }

    public void UpdateCollection()
    {
        foreach (Buddy buddy in Singleton<PlayerManager>.Get().Master.BuddySubSystem.Collection ?? [])
            NowCollection.Add(buddy.ID);
    }

    public void Callback_detail()
    {
        if (NowPool is not { } pool) return;
        if (pool.stage_type != StagePool)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Gacha_detail);
            UIMgr.CmdUI<UICmd_UI_GachaDetail__setContent>.Send(pool.one_lottery_id1, pool.detail_id);
            return;
        }
        List<CSV_GachaStage> stages = ClientCsvCacheSystem.GetAll_gachaStageByGachaPoolId(pool.id);
        if (stages.Count == 0) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Gacha_stage_detail);
        UIMgr.CmdUI<UICmd_UI_GachaDetail_stage__setContent>.Send(
            [.. stages.Select(static stage => FindPool(stage.poolId)).OfType<ProtoData_Gacha__getPoolList>()
                .Select(static own => new VecInt2(own.one_lottery_id1, own.detail_id))]);
    }

    static bool checkOpenTime(ProtoData_Gacha__getPoolList pool) =>
        Misc.GetServerTime_tsMs() / 1000 is var now && pool.start_date / 1000 <= now && now <= pool.end_date / 1000;

    /// <summary>What the draw that is being prepared costs.</summary>
    (int Item, int Count) CostOf(ProtoData_Gacha__getPoolList chosen)
    {
        ProtoData_Gacha__getPoolList pool = chosen.stage_type == StagePool ? uiCtrl_pageHome.CurStagePool ?? chosen : chosen;
        if (GachaNumber != 1) return (pool.ten_lottery_itemid, pool.ten_lottery_itemnum);
        if (IsFree(pool)) return (pool.free_itemid, pool.free_itemnum);
        return (pool.one_lottery_itemid, pool.one_lottery_itemnum);
    }

    /// <summary>A draw button was pressed: asks whether the cost is agreed, unless a story has fixed the draw.</summary>
    public void Callback_gacha(int in_count)
    {
        if (in_count < 1 || NowPool is not { } pool) return;
        GachaNumber = in_count;
        if (!checkOpenTime(pool))
        {
            UI_FloatText.Tell("UI_Gacha__hasClose");
            AskForPools(true);
            return;
        }
        if (DramaAgent.FixTutorialGachaPool != 0)
        {
            ShowSignPage();
            return;
        }
        (int itemId, int count) = CostOf(pool);
        if (Belongings.Row(itemId) is { } item)
        {
            uiCtrl_popConfirm.RefreshItem(item.name,
                count == 0 ? Localization.Get("UI_Gacha__signFree") : GLMisc.Format(Localization.Get("UI_Gacha__signTip"), count),
                itemId);
        }
        uiCtrl_popConfirm.Object.Active = true;
    }

    internal override bool TakesBackKey()
    {
        if (!uiCtrl_popConfirm.Object.Active) return false;
        uiCtrl_popConfirm.CB_cancel();
        return true;
    }

    /// <summary>Goes on to the draw, or offers what is missing for it.</summary>
    public void Callback_gotoPageSign()
    {
        if (GachaNumber == 0 || NowPool is not { } pool) return;
        (int itemId, int count) = CostOf(pool);
        if (!Belongings.Lacks(itemId, count)) ShowSignPage();
    }

    /// <summary>Goes to the draw without asking whether it can be paid.</summary>
    public void GotoPageSignDirectly(int in_count)
    {
        GachaNumber = in_count;
        if (in_count == 0 || PoolCount == 0) return;
        if (NowPool is null) _choosedPoolIndex = 0;
        ShowSignPage();
    }

    /// <summary>The letter is signed, or the signature skipped: draws.</summary>
    public void Callback_sign(bool b_ignoreGachaStartAnim)
    {
        if (!_waitForRespond || NowPool is not { } pool) return;
        _waitForRespond = false;
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        bool isOne = GachaNumber == 1;
        if (DramaAgent.FixTutorialGachaPool is >= 1 and int fixedPool)
        {
            DramaAgent.FixTutorialGachaPool = 0;
            online.ApiRequest<Proto_Gacha__lotterySpecial>(Proto_Gacha__lotterySpecial.GetUrl(), (body, answer) =>
            {
                if (Belongings.Accepted(body, answer))
                    TakeDraw(fixedPool, body.GET_ITEMLIST, body.USE_ITEMLIST, body.RULEDATA, b_ignoreGachaStartAnim);
                else Refused(false);
            }, fixedPool, isOne);
            return;
        }
        online.ApiRequest<Proto_Gacha__lottery>(Proto_Gacha__lottery.GetUrl(), (body, answer) =>
        {
            if (body.RESULT == Code.SignAgain || !Belongings.Accepted(body, answer))
            {
                Refused(body.RESULT == Code.SignAgain);
                return;
            }
            Signals.Find<Signal_Gacha__lottery>()?.Invoke(pool.type, isOne ? 1 : TenDraws);
            TakeDraw(pool.id, body.GET_ITEMLIST, body.USE_ITEMLIST, body.RULEDATA, b_ignoreGachaStartAnim);
        }, pool.id, isOne);
    }

    void TakeDraw(int poolId, ProtoData_Item[]? got, ProtoData_UseItem[]? paid,
        ProtoData_Gacha__lottery_ruleData[]? rules, bool skipsScene)
    {
        Belongings.GetThenPay(got, paid);
        if (!IsOpen) return;
        _waitForRespond = true;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(skipsScene ? Name_UI.UI_Gacha_result_noAnim : Name_UI.UI_Gacha_result);
        UIMgr.CmdUI<UICmd_UI_GachaResult__setContent>.Send([.. got ?? []]);
        if (rules is not null && FindPool(poolId) is { } drawn) drawn.ruledata = [.. rules];
    }

    void Refused(bool maySignAgain)
    {
        if (!IsOpen) return;
        _waitForRespond = true;
        if (maySignAgain) uiCtrl_pageSign.Init();
        else BackRefreshUI();
    }
}

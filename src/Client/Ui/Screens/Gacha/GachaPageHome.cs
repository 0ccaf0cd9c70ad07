namespace Kazro.Client.Ui;

/// <summary>
/// The first page of the draws: the chosen pool with its prices and what it guarantees, and the strip of all pools.
/// </summary>
public sealed class GachaPageHome : Component
{
    const int _GUARD_OFFSET_Y = 76, GuardX = -893, LastGuardY = -181;

    public TextureWidget uiTexture_pool;
    public SceneObject uiObj_btnSignOne, uiObj_btnSignTen, uiObj_btnDetail, uiObj_freeRecover, uiObj_curStage, uiObj_stageBg;
    public Transform uiTrans_guardList;
    public Sprite uiSprite_itemOne, uiSprite_itemTen;
    public Label uiLabel_name, uiLabel_desc, uiLabel_costOne, uiLabel_costTen, uiLabel_curStage,
        uiLabel_date, uiLabel_freeRecover;
    /// <summary>Copied for each rule.</summary>
    public UINode_Gacha_guard uiNode_guard;
    public UICtrl_PoolList uiCtrl_poolList;

    readonly List<UINode_Gacha_guard> _listNode_guard = [];
    int _stage = 1;
    /// <summary>Seconds from the coming of the pool list until the free draw.</summary>
    long _freeRecoverTime;
    long _shownSeconds;

    /// <summary>Of a pool with stages: the pool of the stage that it is at.</summary>
    public ProtoData_Gacha__getPoolList? CurStagePool { get; private set; }

    static ProtoData_Gacha__getPoolList? Pool => UI_Gacha.Open?.NowPool;
    static float PassedTime => Singleton<GachaDataManager>.Get().PassedTime;

    public void CB_signOne() => UI_Gacha.Open?.Callback_gacha(1);
    public void CB_signTen() => UI_Gacha.Open?.Callback_gacha(10);
    public void CB_detail() => UI_Gacha.Open?.Callback_detail();

    public void Refresh()
    {
        uiCtrl_poolList.RefreshData(UI_Gacha.Pools);
        Callback_choosePool();
    }

    /// <summary>The pool list has come anew, and the same pool is chosen.</summary>
    public void UpdatePools()
    {
        if (Pool is not { } pool) return;
        uiCtrl_poolList.RefreshData(UI_Gacha.Pools);
        MarkPool(pool);
        if (pool.stage_type == UI_Gacha.StagePool) UpdateStageInfo();
        else UpdateCount();
    }

    public void Callback_gotoPool(int in_gotoIndex)
    {
        UI_Gacha.Open?.Callback_switchPool(in_gotoIndex);
        uiCtrl_poolList.CenterAtStep(in_gotoIndex);
    }

    public void Callback_choosePool()
    {
        if (Pool is not { } pool) return;
        uiTexture_pool.Texture = null;
        UIMgr.LoadUITexture(Name_UI.UI_Gacha, pool.icon_name, uiTexture_pool, false);
        uiLabel_name.Text = pool.name;
        uiLabel_desc.Text = pool.desc.Replace('^', '\n');
        uiLabel_date.Text = pool.flag != 1 ? "" : Localization.Get("UI_Gacha__openDate")
            + $"{Misc.Timestamp2FormattedString(pool.end_date / 1000, "yyyy/M/d HH:mm")}  "
                + $"{Localization.Get("UI_Gacha__limitDate")}";
        bool hasStages = pool.stage_type == UI_Gacha.StagePool;
        uiObj_btnSignOne.Active = !hasStages;
        uiObj_btnSignTen.Active = true;
        uiObj_btnDetail.Active = true;
        uiObj_curStage.Active = hasStages;
        if (hasStages) UpdateStageInfo();
        else refreshCommonPool(pool);
    }

    void refreshCommonPool(ProtoData_Gacha__getPoolList pool)
    {
        CurStagePool = null;
        MarkPool(pool);
        ShowCost(uiSprite_itemTen, uiLabel_costTen, pool.ten_lottery_itemid, $"x{pool.ten_lottery_itemnum}");
        ShowGuards(pool.ruledata);
    }

    public void UpdateStageInfo()
    {
        if (Pool is not { } pool) return;
        List<CSV_GachaStage> stages = ClientCsvCacheSystem.GetAll_gachaStageByGachaPoolId(pool.id);
        (_stage, CurStagePool) = getGachaStage(stages, pool.stagecount, UI_Gacha.FindPool);
        uiLabel_curStage.Text = _stage < stages.Count ? GLMisc.Format(Localization.Get("UI_Gacha__curStage"), _stage)
            : Localization.Get("UI_Gacha__commonPool");
        uiObj_stageBg.Active = uiLabel_curStage.Text is not ("" or " ");
        MarkPool(pool);
        if (CurStagePool is { } own)
            ShowCost(uiSprite_itemTen, uiLabel_costTen, own.ten_lottery_itemid, $"x{own.ten_lottery_itemnum}");
        else
        {
            uiSprite_itemTen.Source = null;
            uiLabel_costTen.Text = "";
        }
        ShowGuards(CurStagePool?.ruledata);
    }

    /// <summary>The first stage whose draws aren't used up, counted from 1, and its pool. The last one stays for good.</summary>
    public static (int Stage, ProtoData_Gacha__getPoolList? Pool) getGachaStage(
        List<CSV_GachaStage> stages, int drawn, Func<int, ProtoData_Gacha__getPoolList?> findPool)
    {
        int number = 1;
        ProtoData_Gacha__getPoolList? pool = null;
        foreach (CSV_GachaStage stage in stages)
        {
            if ((pool = findPool(stage.poolId) ?? pool) is null) continue;
            if (drawn < stage.count || number >= stages.Count) break;
            number++;
            drawn -= stage.count;
        }
        return (number, pool);
    }

    void MarkPool(ProtoData_Gacha__getPoolList pool)
    {
        uiCtrl_poolList.Callback_chooseComponent(Math.Max(0, UI_Gacha.Pools.IndexOf(pool)));
        UpdateFreeTime();
        refreshFreeButton();
    }

    public void UpdateFreeTime()
    {
        _freeRecoverTime = Pool?.freeLessTime ?? _freeRecoverTime;
        _shownSeconds = 0;
    }

    void refreshFreeButton()
    {
        if (Pool is not { } pool) return;
        uiObj_freeRecover.Active = pool.freeflag != 0 && PassedTime < _freeRecoverTime;
        if (pool.freeflag == 0 || uiObj_freeRecover.Active)
            ShowCost(uiSprite_itemOne, uiLabel_costOne, pool.one_lottery_itemid, $"x{pool.one_lottery_itemnum}");
        else
        {
            ShowCost(uiSprite_itemOne, uiLabel_costOne, pool.free_itemid,
                pool.free_itemnum < 1 ? $"[ffd800]{Localization.Get("Code_UI_Shop__free")}[-]" : $"x{pool.free_itemnum}");
        }
    }

    static void ShowCost(Sprite icon, Label label, int itemId, string text)
    {
        if (Belongings.ShowIcon(icon, itemId)) label.Text = text;
    }

    protected override void Update()
    {
        if (_freeRecoverTime < 1) return;
        if (PassedTime < _freeRecoverTime != uiObj_freeRecover.Active) refreshFreeButton();
        long left = _freeRecoverTime - (long)PassedTime;
        if (left > 0 && left != _shownSeconds && uiObj_freeRecover.Active)
            uiLabel_freeRecover.Text = Misc.SecondsFormattedString(_shownSeconds = left);
    }

    static bool IsUsedUp(ProtoData_Gacha__lottery_ruleData rule) =>
        rule.type == UINode_Gacha_guard.OneTimeRule && rule.curCount >= rule.totalCount;

    void ShowGuards(ProtoData_Gacha__lottery_ruleData?[]? rules)
    {
        foreach (UINode_Gacha_guard guard in _listNode_guard) Objects.DestroyNow(guard.Object);
        _listNode_guard.Clear();
        foreach (ProtoData_Gacha__lottery_ruleData? rule in rules ?? [])
            if (rule is not null && !IsUsedUp(rule)) addGuardRule(rule);
        reposGuard();
    }

    void addGuardRule(ProtoData_Gacha__lottery_ruleData rule)
    {
        UINode_Gacha_guard guard = Objects.Copy(uiNode_guard, uiTrans_guardList);
        guard.Object.Active = true;
        guard.Init(rule, _stage);
        _listNode_guard.Add(guard);
    }

    /// <summary>After a draw each row shows how far its own rule has come.</summary>
    public void UpdateCount()
    {
        ProtoData_Gacha__lottery_ruleData?[] rules = Pool?.ruledata ?? [];
        for (int i = 0; i < rules.Length; i++)
        {
            if (rules[i] is not { } rule || _listNode_guard.Find(guard => guard.RuleId == rule.id) is not { } row) continue;
            if (!IsUsedUp(rule)) row.Init(rule, i + 1);
            else if (_listNode_guard.Remove(row)) Objects.DestroyNow(row.Object);
        }
        reposGuard();
    }

    void reposGuard()
    {
        for (int i = 0; i < _listNode_guard.Count; i++)
        {
            GLMisc.SetLocalXY(_listNode_guard[i].Transform, GuardX,
                LastGuardY + (_listNode_guard.Count - 1 - i) * _GUARD_OFFSET_Y);
        }
    }
}

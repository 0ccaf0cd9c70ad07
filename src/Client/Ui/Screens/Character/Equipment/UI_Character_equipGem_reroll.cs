using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>Rolls the lines of a gem anew, once or until they are as wished. A roll is only an offer until it is kept.</summary>
public sealed class UI_Character_equipGem_reroll : CharacterPage
{
    const float BatchInterval = 2;
    /// <summary>In place of a line that is still to be rolled.</summary>
    const int Unknown = -1;

    public Sprite uiSprite_gem, uiSprite_cost;
    public ItemTipTrigger uiScript_costTip;
    public Label uiLabel_name, uiLabel_level, uiLabel_cost, uiLabel_intro, uiLabel_count;
    public SceneObject uiObj_btnOnce, uiObj_btnBatch, uiObj_btnAbandon, uiObj_btnReserve, uiObj_btnStop, uiObj_btnSetting,
        uiObj_btnPre, uiObj_btnNext;
    public AttributeLine[] uiArrScript_now = [], uiArrScript_result = [];

    ProtoData_Item? _oriItem;
    /// <summary>The lines on offer.</summary>
    int[]? _newLines;
    int[] _arrAttribute = [];
    int _nowCount = 1, _restCount;
    bool _isRerolling;
    TaskHandle? batchOfReroll;

    public static UI_Character_equipGem_reroll? Opened =>
        UIMgr.GetUI<UI_Character_equipGem_reroll>(Name_UI.UI_Character_equipGem_reroll);

    /// <summary>No roll waits to be kept or given up.</summary>
    public bool IsComfirm { get; private set; } = true;

    static int CostItem => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMID);
    static int Cost => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_ITEMNUM);

    /// <summary>Whether each wished attribute has a line of its own.</summary>
    public static bool checkIsMeetGoal(int[] goals, int[] lines, int level)
    {
        List<int> rolled = [.. lines.Select(line => GLMisc.GetEquipGemLineAttributeBonus(line, level).x)];
        return Array.TrueForAll(goals, goal => goal == UI_Character_equipGem_setting.Any || rolled.Remove(goal));
    }

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Character_equipGem_reroll__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiScript_costTip.Reset();
    }

    // Covered, it would go on spending unseen.
    public override void HideUIContent()
    {
        if (_isRerolling) EndBatch();
        base.HideUIContent();
    }

    public override void BackRefreshUI() => refresh();

    // As the bar's own way back: it asks before an offer is lost.
    internal override bool TakesBackKey()
    {
        if (IsComfirm) return false;
        CloseBar?.CB_back();
        return true;
    }

    public void RefreshRerollSetting()
    {
        _arrAttribute = [.. UI_Character_equipGem_setting.GetAttGoalType];
        _nowCount = UI_Character_equipGem_setting.GetRerollCount;
        uiLabel_count.Text = $"{_nowCount}";
    }

    public void CB_RerollOnce()
    {
        if (!_isRerolling && _oriItem is not null && checkIsPress() && CanPay()) Reroll(_oriItem);
    }

    public void CB_RerollBatch()
    {
        if (!_isRerolling && _oriItem is not null)
            UI_PopConfirm.Ask(Text("UI_Character_v2_equipGem__reRollResult__confirm"), rerollBatchConfirm);
    }

    public void CB_Stop()
    {
        if (_isRerolling) EndBatch();
    }

    public void CB_Reserve()
    {
        if (IsComfirm || _newLines is null || _oriItem is not { itemId: var uid } || !checkIsPress()) return;
        ServerRequest.Send<Proto_Equip__GemRerollConfirm>(Proto_Equip__GemRerollConfirm.GetUrl(), body =>
        {
            if (body.ITEM is { } kept) Bag.UpdateData_gemAttribute(uid, kept.attr1, kept.attr2, kept.attr3);
            Opened?.Settle();
            CompositeValueNotify.UpdateValue();
        }, uid);
    }

    public void CB_Abandon()
    {
        if (checkIsPress()) Settle();
    }

    public void CB_Setting()
    {
        if (_oriItem is null) return;
        Open(Name_UI.UI_Character_equipGem_setting);
        UIMgr.CmdUI<UICmd_UI_Character_equipGem_setting__setContent>.Send(_oriItem);
    }

    public void CB_preGem() => Turn(-1);
    public void CB_nextGem() => Turn(1);
    public void CB_Close() => closeMe();

    void Turn(int step) => cmd_setContent(EquipKinds.Neighbour(EquipKinds.Gems(EquipKinds.GemTypeOf(_oriItem)), _oriItem, step));

    void cmd_setContent(ProtoData_Item? in_oldItem)
    {
        if (in_oldItem is null) return;
        _oriItem = Bag.GetItem(in_oldItem.itemId) ?? in_oldItem;
        refresh();
        RefreshRerollSetting();
    }

    void Settle()
    {
        IsComfirm = true;
        _newLines = null;
        refresh();
    }

    static bool CanPay()
    {
        if (Bag.GetItemNumber(CostItem) >= Cost) return true;
        UI_FloatText.Tell(Name_FloatText.ItemNumNotEnough, Row<GameData_Item>(CostItem)?.name ?? "");
        return false;
    }

    static void Reroll(ProtoData_Item gem) => ServerRequest.Send<Proto_Equip__GemReroll>(Proto_Equip__GemReroll.GetUrl(), body =>
    {
        Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
        if (Opened is { } page && page._oriItem?.itemId == gem.itemId && body.GEM is { } roll)
            page.Offer([roll.attr1, roll.attr2, roll.attr3]);
        Signals.Find<Signal_Equip__gemReroll>()?.Invoke(gem.cItemId);
    }, gem.itemId);

    void Offer(int[] lines)
    {
        PlayEffect("eff_UI_xilian", uiSprite_gem.Transform);
        foreach (AttributeLine line in uiArrScript_result)
            if (line.Object.Active) PlayEffect("eff_UI_zhuanjie", line.Transform);
        UISound.Play("ui/Play_zengfu_chuan");
        _newLines = lines;
        if (!_isRerolling || _restCount < 1 || checkIsMeetGoal(_arrAttribute, lines, _oriItem!.level)) EndBatch();
        else refresh();
    }

    void rerollBatchConfirm()
    {
        if (_isRerolling) return;
        _isRerolling = true;
        _restCount = _nowCount;
        refresh();
        batchOfReroll = BeginTask(Batch());
    }

    // Each answer is awaited: the next roll would replace one that meets the goals.
    IEnumerator Batch()
    {
        while (_isRerolling && IsVisible && _restCount > 0 && CanPay())
        {
            _restCount--;
            Reroll(_oriItem!);
            for (float begin = Now; Now - begin < BatchInterval || WaitNetShowMgr.IsWaiting;) yield return null;
        }
        EndBatch();
    }

    /// <summary>From now on the player decides about what has come last.</summary>
    void EndBatch()
    {
        UIMgr.LetHandsRest();  // who goes on quickly, or still wants to stop it, answers nothing
        _isRerolling = false;
        IsComfirm = false;
        refresh();
        EndTask(batchOfReroll);
        batchOfReroll = null;
    }

    void refresh()
    {
        if (_oriItem is not { } gem) return;
        uiSprite_gem.Source = UIAtlasMgr.Item?.GetSprite(gem.Csv?.icon);
        uiLabel_name.Text = gem.Csv?.name ?? "";
        uiLabel_level.Text = $"{Localization.Get("Code_UI__Level")}{gem.level:00}";
        uiLabel_intro.Text = _isRerolling ? Text("UI_Character_v2_equipGem__reRollResult__intro") : "";

        uiObj_btnOnce.Active = uiObj_btnBatch.Active = uiObj_btnPre.Active = uiObj_btnNext.Active = !_isRerolling && IsComfirm;
        uiObj_btnAbandon.Active = uiObj_btnReserve.Active = !_isRerolling && !IsComfirm;
        uiObj_btnStop.Active = _isRerolling;
        GLMisc.SetButtonEnable(uiObj_btnSetting, !_isRerolling, false);

        ShowHeld(uiLabel_cost, Bag.GetItemNumber(CostItem), Cost);
        uiSprite_cost.Source = UIAtlasMgr.Item?.GetSprite(Row<GameData_Item>(CostItem)?.icon);
        uiScript_costTip.Init(CostItem, 0);

        setGemAttribute(uiArrScript_now, gem.arrAttr, gem.level);
        setGemAttribute(uiArrScript_result,
            _newLines ?? Array.ConvertAll(gem.arrAttr, static line => line > 0 ? Unknown : 0), gem.level);
    }

    // One line stands in the middle, two at the ends.
    static void setGemAttribute(AttributeLine[] column, int[] lines, int level)
    {
        lines = Array.FindAll(lines, static line => line is > 0 or Unknown);
        int[] rows = lines.Length switch { 1 => [1], 2 => [0, 2], _ => [0, 1, 2] };
        for (int row = 0; row < column.Length; row++)
        {
            int at = Array.IndexOf(rows, row);
            if (at < 0 || at >= lines.Length) column[row].Object.Active = false;
            else if (GLMisc.GetEquipGemLineAttributeBonus(lines[at], level) is { x: >= 0 } bonus) column[row].Show(bonus);
            else column[row].ShowUnknown();
        }
    }
}

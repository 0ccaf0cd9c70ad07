namespace Kazro.Client.Ui;

/// <summary>Awakens a buddy stage by stage, and shows what each stage gives and costs.</summary>
public sealed class UI_Character_awake : CharacterPage
{
    public const int AWAKEN_MAX_LEVEL = 5;

    public BuddyFigure uiScript_figure;
    public AwakeLevelBar[] uiArrScript_bar = [];
    public UIComponent_item[] uiArrScript_material = [];
    public Label[] uiArrLabel_cost = [];
    public SceneObject uiObj_skinUnlock, uiObj_cost, uiObj_btnUpAwaken, uiObj_maxAwaken;
    public Label uiLabel_maxAwaken;
    public RiseBanner uiScript_rise;

    Buddy? _buddy;
    int _nowAwake;

    public static UI_Character_awake? Opened => UIMgr.GetUI<UI_Character_awake>(Name_UI.UI_Character_awake);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Character_awake__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiScript_figure.ShowModel(false);
    }

    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_figure.ShowModel(false);
    }

    public override void BackRefreshUI()
    {
        uiScript_figure.Reveal();
        refresh();
    }

    public void Callback_switchAwake(int in_awake)
    {
        if (_buddy is null || in_awake == _nowAwake) return;
        _nowAwake = in_awake;
        foreach (AwakeLevelBar bar in uiArrScript_bar) bar.SwitchBar(in_awake);
        refreshLeft(_buddy);
    }

    public void CB_upAwaken()
    {
        if (_buddy is not { } buddy || !checkIsPress()) return;
        ServerRequest.Send<Proto_Buddy__awaken>(Proto_Buddy__awaken.GetUrl(), body =>
        {
            Bag.UpdateData_numDecrease(body.USE_ITEMLIST);
            buddy.UpdateAwakenLevel(body.CUR_AWAKEN);
            Opened?.ShowAwakened();
            Signals.Find<Signal_Player__UpgradeAwaken>()?.Invoke();
            CompositeValueNotify.UpdateValue();
        }, buddy.ID);
    }

    void ShowAwakened()
    {
        if (uiScript_figure.Model is { } model) PlayEffect("eff_UI_juexing", model.Transform, Layers.FrontmostUI);
        UISound.Play("ui/Play_ui_clearanceLevelup");
        uiScript_figure.Cheer();
        if (_buddy is { Awaken: var stage })
            uiScript_rise.Show("Character_awakened", GLMisc.GetAwakenName(stage - 1), GLMisc.GetAwakenName(stage));
        cmd_setContent(_buddy);
    }

    void cmd_setContent(Buddy? in_buddy)
    {
        if (in_buddy is null) return;
        _buddy = in_buddy;
        _nowAwake = Math.Min(in_buddy.Awaken + 1, AWAKEN_MAX_LEVEL);
        refresh();
    }

    void refresh()
    {
        if (_buddy is null) return;
        uiScript_figure.Show(_buddy, GLMisc.GetLastAwakenData(_buddy.ID));  // what it can become
        refreshLeft(_buddy);
        for (int i = 0; i < uiArrScript_bar.Length; i++) uiArrScript_bar[i].Init(_buddy, i + 1, _nowAwake);
    }

    void refreshLeft(Buddy buddy)
    {
        uiObj_maxAwaken.Active = buddy.Awaken >= AWAKEN_MAX_LEVEL;
        uiObj_skinUnlock.Active = !uiObj_maxAwaken.Active;
        uiLabel_maxAwaken.Text = Text("UI_Awaken__max");

        GameData_BuddyAwaken? stage = buddy.Awaken < _nowAwake ? GLMisc.GetAwakenData(buddy.ID, _nowAwake) : null;
        uiObj_cost.Active = stage is not null;
        uiObj_btnUpAwaken.Active = _nowAwake == buddy.Awaken + 1;
        if (stage is not null) setItemCost([(stage.item1, stage.num1), (stage.item2, stage.num2), (stage.item3, stage.num3)]);
    }

    void setItemCost((int Item, int Count)[] costs)
    {
        for (int i = 0; i < costs.Length; i++)
        {
            (int item, int count) = costs[i];
            uiArrScript_material[i].Object.Active = uiArrLabel_cost[i].Object.Active = item > 0;
            if (item < 1) continue;
            uiArrScript_material[i].Init(item);
            uiArrScript_material[i].uiObj_bottom.Active = false;
            ShowHeld(uiArrLabel_cost[i], Bag.GetItemNumber(item), count);
        }
        uiArrScript_material[0].GetComponentAbove<Grid>()?.ArrangeSoon();
        uiArrLabel_cost[0].GetComponentAbove<Grid>()?.ArrangeSoon();
        GLMisc.SetButtonEnable(uiObj_btnUpAwaken,
            Array.TrueForAll(costs, static cost => Bag.GetItemNumber(cost.Item) >= cost.Count), false);
    }
}

namespace Kazro.Client.Ui;

/// <summary>What the experience costs that is missing to the next level of the season pass.</summary>
public sealed class UI_Tooltip_buySeasonCardExp : UIBase
{
    public Label uiLabel_expNeed, uiLabel_costUse, uiLabel_costHave;
    public Sprite uiSprite_costUse;
    public ItemTipTrigger uiScript_costTip;

    Action? _action;
    int _costUse;
    GameData_Item? _costItemData;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_Tooltip_buySeasonCardExp__setContent)cmdSetContent);

    void cmdSetContent(CSV_Passport? in_nowLevelData, CSV_Passport? in_nextLevelData, int in_nowLevelExp, Action in_action)
    {
        if (in_nextLevelData is null) return;
        _action = in_action;
        int need = in_nextLevelData.exp - in_nowLevelExp;
        if (need < 1) return;
        uiLabel_expNeed.Text = $"{need}";
        if (GLMisc.ParseIntFromStr(in_nextLevelData.buy_level, ' ') is not [var item, var price]) return;
        _costItemData = Belongings.Row(item);
        if (Belongings.ShowIcon(uiSprite_costUse, item)) uiScript_costTip.Init(item, 0);
        uiLabel_costHave.Text = Belongings.HeldText(item);
        _costUse = price * need;
        uiLabel_costUse.Text = $"{_costUse}";
    }

    public override void BackRefreshUI()
    {
        if (_costItemData is not null) uiLabel_costHave.Text = Belongings.HeldText(_costItemData.ID);
    }

    public void CB_exchange()
    {
        if (_action is null || _costItemData is null) return;
        if (Belongings.Lacks(_costItemData.ID, _costUse)) return;
        _action();
        closeMe();
    }

    public void CB_close() => closeMe();
}

namespace Kazro.Client.Ui;

/// <summary>A button that leads into a level, with what that costs.</summary>
public sealed class PricedWay : Component
{
    public Sprite uiSprite_icon;
    public Label uiLabel_cost;
    public ItemTipTrigger uiScript_tip;

    /// <summary>Hidden without a level.</summary>
    public void Show(GameData_Level? level)
    {
        Object.Active = level is not null;
        if (level is null) return;
        uiScript_tip.Object.Active = level.succ_itemid > 0;
        uiScript_tip.Init(level.succ_itemid, 0);
        LevelLooks.ShowItem(uiSprite_icon, level.succ_itemid);
        uiLabel_cost.Text = "x" + level.CostFor(null);
    }
}

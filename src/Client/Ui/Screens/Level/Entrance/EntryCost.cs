namespace Kazro.Client.Ui;

/// <summary>What entering a level costs; when a bonus lowers that, the old price is struck through.</summary>
public sealed class EntryCost : Component
{
    const int LABEL_COST_OFFSET = 10;

    public Sprite uiSprite_icon, uiSprite_strike;
    public Label uiLabel_cost, uiLabel_reduced;
    public ItemTipTrigger uiScript_tip;

    public void Show(GameData_Level level, Buddy?[]? seats, int mutip)
    {
        Object.Active = level.succ_itemid > 0;
        LevelLooks.ShowItem(uiSprite_icon, level.succ_itemid);
        uiScript_tip.Init(level.succ_itemid, 0);
        bool isReduced = GLMisc.GetConsumeDecreaseGain(level.ID, seats) < 0;
        uiLabel_cost.Text = $"{(isReduced ? "[828282]" : "[000000]")}{LevelLooks.Times(level.succ_itemnum * mutip)}[-]";
        uiLabel_reduced.Text = isReduced ? LevelLooks.Times(level.CostFor(seats) * mutip) : "";
        uiSprite_strike.Object.Active = isReduced;
        uiSprite_strike.Width = uiLabel_cost.Width;
        GLMisc.SetLocalX(uiLabel_reduced.Transform,
            uiLabel_cost.Transform.LocalPosition.X + uiLabel_cost.Width + LABEL_COST_OFFSET);
    }
}

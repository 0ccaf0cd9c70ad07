namespace Kazro.Client.Ui;

/// <summary>A goal in the overview of the growth fund.</summary>
public sealed class UIComponent_growthFund : UIComponentBase
{
    public Label uiLabel_reach, uiLabel_cond;
    public Sprite uiSprite_line;
    public UIComponent_item[] uiComponent_items = [];

    public override void Reset() { }

    public void Init(ProtoData_GrowthFund__info in_goal, bool isEnd)
    {
        uiSprite_line.Object.Active = !isEnd;
        if (FundGoals.RowOf(in_goal) is { } row) FundGoals.Show(row, uiLabel_reach, uiLabel_cond, uiComponent_items);
        else Object.Active = false;
    }
}

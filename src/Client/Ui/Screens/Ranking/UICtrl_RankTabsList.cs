namespace Kazro.Client.Ui;

/// <summary>The tabs of the leaderboards.</summary>
public sealed class UICtrl_RankTabsList() : PooledList<UIComponent_rankTabSlot>(nameof(UIComponent_rankTabSlot))
{
    public void RefreshData(List<CSV_Rank> boards)
    {
        ClearComponent();
        foreach (CSV_Rank board in boards) Add(null)?.Init(board);
    }

    public void ChoseTab(int in_type)
    {
        foreach (UIComponent_rankTabSlot tab in _listComponent) tab.CallBack_Choose(tab.Type == in_type);
    }

    protected override Vector2 PlaceOf(int index) => new(0, -112 * index);
}

public sealed class UIComponent_rankTabSlot : TappedRow
{
    public SceneObject uiObj_Choosed, uiObj_Unchoose;
    public Label uiLabel_nameChoosed, uiLabel_nameUnchoosed;

    public int Type { get; private set; } = -1;

    public override void Reset()
    {
        base.Reset();
        CallBack_Choose(false);
        Type = -1;
        uiLabel_nameChoosed.Text = "";
        uiLabel_nameUnchoosed.Text = "";
    }

    public void Init(CSV_Rank board)
    {
        Type = board.type;
        uiLabel_nameChoosed.Text = board.name;
        uiLabel_nameUnchoosed.Text = board.name;
    }

    public void CallBack_Choose(bool chosen)
    {
        uiObj_Choosed.Active = chosen;
        uiObj_Unchoose.Active = !chosen;
    }

    public override void CB_Click() => UI_Rank.Open?.CallBack_chooseType(Type);
}

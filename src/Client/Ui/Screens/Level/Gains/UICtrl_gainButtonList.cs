namespace Kazro.Client.Ui;

/// <summary>A button for each sort of bonus that the team has in the level.</summary>
public sealed class UICtrl_gainButtonList()
    : PooledList<UIComponent_dungeonGain_levelButton>(Name_UIComponent.UIComponent_dungeonGain_levelButton)
{
    public void RefreshData(List<int>? types)
    {
        ClearComponent();
        foreach (int type in types ?? []) Add(type)?.Init(type);
    }

    protected override Vector2 PlaceOf(int index) => new(66 * index, 0);
}

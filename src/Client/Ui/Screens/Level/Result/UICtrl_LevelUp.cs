namespace Kazro.Client.Ui;

/// <summary>A row of skills' icons.</summary>
public sealed class UICtrl_LevelUp() : PooledList<UIComponent_levelUp>(Name_UIComponent.UIComponent_levelUp)
{
    public void RefreshData(List<Skill?>? skills)
    {
        ClearComponent();
        foreach (Skill? skill in skills ?? [])
            if (skill?.Data is { } row) Add(row.ID)?.Init(skill);
    }

    protected override Vector2 PlaceOf(int index) => new(101 * index - 195, 0);
}

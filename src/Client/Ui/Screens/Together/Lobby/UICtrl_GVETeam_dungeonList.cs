namespace Kazro.Client.Ui;

/// <summary>The types of co-op dungeons, one below the other; the chosen one is unfolded.</summary>
public sealed class UICtrl_GVETeam_dungeonList() : ScrolledList<UIComponent_DungeonType>(nameof(UIComponent_DungeonType))
{
    const float _OFFSET_Y = -10;

    public void RefreshData(RowGroups<GameData_Level>? levels)
    {
        Fill(levels, static type => type.Key, static (block, type) => block.Init(type.Key, type.Value));
        Place();
    }

    public void Callback_chooseDungeonType(int in_type)
    {
        foreach (UIComponent_DungeonType block in _listComponent) block.Callback_choose(in_type);
        Place();
    }

    public void Callback_chooseDungeonId(int in_type, int in_levelId) =>
        _listComponent.Find(block => block.Type == in_type)?.Callback_selectDungeonById(in_levelId);

    /// <summary>Of the first; the others follow by their heights.</summary>
    protected override Vector2 PlaceOf(int index) => new(8, 40);

    void Place()
    {
        Vector2 place = PlaceOf(0);
        foreach (UIComponent_DungeonType block in _listComponent)
        {
            GLMisc.SetLocalXY(block.Transform, place.X, place.Y);
            place.Y += _OFFSET_Y - WidgetBounds.Of(block.Transform, block.Transform).Size.Y;
        }
        uiScrollView.UpdateBars();
    }
}

namespace Kazro.Client.Ui;

/// <summary>The chapters that the player has reached. The chosen one is unfolded and pushes those below it down.</summary>
public sealed class UICtrl_ChapterList() : PooledList<UIComponent_chapterSlot>(Name_UIComponent.UIComponent_chapterSlot)
{
    const float _CHAPTER_SLOT_OFFSET_Y = -110, _CHAPTER_SLOT_START_Y = 332, _CHAPTER_SLOT_START_X = -18;

    public Panel uiPanel;

    /// <param name="in_chapterList">For each chapter, a level of each of its dungeons.</param>
    public void RefreshData(List<List<GameData_Level>>? in_chapterList)
    {
        ClearComponent();
        if (in_chapterList is not [[_, ..], ..]) return;
        foreach (List<GameData_Level> chapter in in_chapterList)
            if (chapter.Count > 0) Add(null)?.Init(this, chapter);
    }

    /// <param name="in_defaultDungeon">-1 for the chapter's last.</param>
    public void CallBack_chooseChapter(int in_chapterId, int in_defaultDungeon)
    {
        foreach (UIComponent_chapterSlot row in _listComponent) row.SetChoosed(row.ChapterId == in_chapterId, in_defaultDungeon);
        for (int i = 0; i < _listComponent.Count; i++) _listComponent[i].Transform.LocalPosition = new Vector3(PlaceOf(i), 0);
        if (WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y <= uiPanel.ClipRegion.W) ResetPanelPosition();
    }

    public override void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);

    protected override Vector2 PlaceOf(int index) =>
        new(_CHAPTER_SLOT_START_X,
            _CHAPTER_SLOT_START_Y
                + _listComponent.Take(index).Sum(static row => _CHAPTER_SLOT_OFFSET_Y + row.GetDungeonOffsetY()));
}

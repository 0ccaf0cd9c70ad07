namespace Kazro.Client.Ui;

/// <summary>A chapter of the list, with its dungeons below it while it is unfolded.</summary>
public sealed class UIComponent_chapterSlot : UIComponentBase
{
    const float _DUNGEON_SLOT_OFFSET_Y = -70, _DUNGEON_SLOT_START_Y = -90, _DUNGEON_SLOT_START_X = 25;

    /// <summary>Each has a label for the name.</summary>
    public SceneObject uiObj_bgUnchoose, uiObj_bgChoosed;
    public Transform uiTrans_dungeonSlotAddNode;
    public DungeonSlot DungeonSlotBase;
    public SceneObject uiObj_redDot;

    readonly List<DungeonSlot> _listDungeon = [];
    UICtrl_ChapterList? _owner;

    public int ChapterId { get; private set; } = -1;
    public bool IsChoosed => uiTrans_dungeonSlotAddNode.Object.Active;

    public override void Reset()
    {
        foreach (DungeonSlot slot in _listDungeon) Objects.DestroyNow(slot.Object);
        _listDungeon.Clear();
        SetChoosed(false, -1);
        SetName("");
        _owner = null;
        ChapterId = -1;
    }

    /// <param name="rows">A level of each dungeon.</param>
    public void Init(UICtrl_ChapterList? in_owner, List<GameData_Level>? rows)
    {
        if (in_owner == null || rows is not [var first, ..]) return;
        _owner = in_owner;
        ChapterId = first.chapterId;
        if (first.chapterName.Split('|') is [_, var title]) SetName(title);
        foreach (GameData_Level row in rows)
        {
            DungeonSlot slot = Objects.Copy(DungeonSlotBase, uiTrans_dungeonSlotAddNode);
            slot.Object.Name = $"Dungeon{row.dungeonId}";
            slot.Object.Active = true;
            slot.Transform.LocalPosition = new Vector3(_DUNGEON_SLOT_START_X,
                _DUNGEON_SLOT_START_Y + _DUNGEON_SLOT_OFFSET_Y * _listDungeon.Count, 0);
            slot.Init(this, row);
            _listDungeon.Add(slot);
        }
        ShowRedDot();
    }

    public void CB_click()
    {
        _owner.OrNull()?.CallBack_chooseChapter(ChapterId, -1);
        Interface.Selected = null;  // who uses keys goes on to its levels
    }

    public float GetDungeonOffsetY() => IsChoosed ? _DUNGEON_SLOT_OFFSET_Y * _listDungeon.Count : 0;

    /// <param name="in_defaultDungeon">-1 for the last.</param>
    public void SetChoosed(bool in_choosed, int in_defaultDungeon)
    {
        uiObj_bgUnchoose.Active = !in_choosed;
        uiObj_bgChoosed.Active = uiTrans_dungeonSlotAddNode.Object.Active = in_choosed;
        foreach (DungeonSlot slot in _listDungeon) slot.SetChoosed(false);
        if (in_choosed && _listDungeon.Count > 0)
            CallBack_chooseDungeon(in_defaultDungeon == -1 ? _listDungeon[^1].Data!.dungeonId : in_defaultDungeon);
    }

    public void CallBack_chooseDungeon(int in_dungeonId)
    {
        foreach (DungeonSlot slot in _listDungeon)
            if (slot.Data!.dungeonId != in_dungeonId) slot.SetChoosed(false);
            else if (!slot.IsChoosed) slot.SetChoosed(true);
    }

    /// <summary>The player has looked at a dungeon: it isn't new any more.</summary>
    public void MarkSeen(int dungeonId)
    {
        if (_listDungeon.Find(slot => slot.Data!.dungeonId == dungeonId && slot.uiObj_redDot.Active) is not { } seen) return;
        seen.uiObj_redDot.Active = false;
        HintObject_Dungeon.RemoveChapterId(dungeonId);
        ShowRedDot();
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    void ShowRedDot() => uiObj_redDot.Active = _listDungeon.Exists(static slot => slot.uiObj_redDot.Active);

    void SetName(string name) =>
        uiObj_bgUnchoose.GetComponentBelow<Label>(true)!.Text = uiObj_bgChoosed.GetComponentBelow<Label>(true)!.Text = name;
}

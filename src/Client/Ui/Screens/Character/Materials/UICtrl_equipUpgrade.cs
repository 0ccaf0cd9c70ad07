namespace Kazro.Client.Ui;

/// <summary>The list of materials, and which of them are chosen.</summary>
public sealed class UICtrl_equipUpgrade : DynamicList<UIComponent_equipUpgrade, ProtoData_Item>
{
    public const int Columns = 4;
    const int LiveLines = 6, CellWidth = 175, LineHeight = 200;
    static readonly Vector3 EffectOffset = new(0, -25, 0);

    /// <summary>Unique id and count of each material, in the order in which they were chosen.</summary>
    readonly List<VecLongInt> _listChooseItem = [];
    /// <summary>The same by entry of the list: a large stack lies in several cells.</summary>
    readonly Dictionary<int, int> _chosenOfEntry = [];

    public List<VecLongInt> GetNowChoose() => _listChooseItem;

    public int ChosenOf(int index) => _chosenOfEntry.GetValueOrDefault(index);

    protected override void initItemListData(List<ProtoData_Item> listData) => _listItemData.AddRange(listData);

    protected override void callback_refreshItem(UIComponent_equipUpgrade in_component, ProtoData_Item in_data, int in_index) =>
        in_component.Init(this, in_data, in_index);

    protected override int findIndex(int in_uniId) => -1;

    public override void init(List<ProtoData_Item> listData)
    {
        _NUMBER_PER_LINE = Columns;
        _MAX_ITEM_SHOW_LINE = LiveLines;
        _REFRESH_THRESHOLD = LineHeight;
        _FIX_OFFSET = LineHeight;
        _SHOW_SIZE = 4;
        base.init(listData);
    }

    public void RefreshData(List<ProtoData_Item> in_listItem)
    {
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
        ClearComponent();
        _listChooseItem.Clear();
        _chosenOfEntry.Clear();
        init(in_listItem);
        for (int i = 0; i < Math.Min(in_listItem.Count, Columns * LiveLines); i++)
        {
            if (GLMisc.GetUIComponent<UIComponent_equipUpgrade>(Name_UIComponent.UIComponent_equipUpgrade,
                uiTrans_addTo) is not { } cell)
            {
                continue;
            }
            cell.Object.Name = $"{Name_UIComponent.UIComponent_equipUpgrade}_{i}";
            cell.Init(this, in_listItem[i], i);
            GLMisc.SetLocalXY(cell.Transform, CellWidth * (i % Columns), -LineHeight * (i / Columns));
            _listComponent.Add(cell);
        }
    }

    public void GoToBeginning()
    {
        uiScrollView.ResetPosition();
        updateDynamicItem(_cb_initItem);
    }

    public bool HasCell(long itemId) => _listComponent.Exists(cell => cell.Entry?.itemId == itemId);

    public long GetItemIdOfIndex(int in_index) => CellOf(in_index)?.Entry?.itemId ?? 0;

    public void CallBack_ItemChooseAdd(int in_index)
    {
        if (CellOf(in_index) is { } cell) Choose(cell, cell.ChooseNum + 1);
    }

    /// <summary>Chooses unique id x, z pieces of it, as far as cells show them.</summary>
    public void CallBack_addNewChoose(List<VecLongIntInt>? in_listAdd)
    {
        if (in_listAdd is null) return;
        if (in_listAdd.Count + _listChooseItem.Count > UIScript_equipChoose.MAX_UPGRADE_CHOOSE)
        {
            Debug.LogError($"choose error:{in_listAdd.Count}|{_listChooseItem.Count}");
            return;
        }
        foreach (VecLongIntInt add in in_listAdd)
            if (_listComponent.Find(cell => cell.Entry?.itemId == add.x && cell.ChooseNum == 0
                && cell.Entry.itemNum >= add.z) is { } cell)
            {
                Choose(cell, add.z);
            }
    }

    /// <summary>Also what has been scrolled away.</summary>
    public void TakeBack(Predicate<VecLongInt> isUnwanted)
    {
        _listChooseItem.RemoveAll(isUnwanted);
        foreach (int entry in _chosenOfEntry.Keys)
            if (!_listChooseItem.Exists(chosen => chosen.x == _listItemData[entry].itemId)) _chosenOfEntry.Remove(entry);
        foreach (UIComponent_equipUpgrade cell in _listComponent) cell.ShowChosen();
    }

    /// <summary>Sets how many pieces of a cell are chosen: never more than it holds, and none of a fifth material.</summary>
    public void Choose(UIComponent_equipUpgrade cell, int count)
    {
        if (cell.Entry is not { } entry || count < 0 || count > entry.itemNum) return;
        VecLongInt? chosen = _listChooseItem.Find(one => one.x == entry.itemId);
        if (chosen is null && _listChooseItem.Count >= UIScript_equipChoose.MAX_UPGRADE_CHOOSE) return;
        if (chosen is null) _listChooseItem.Add(chosen = new VecLongInt(entry.itemId, 0));
        chosen.y += count - cell.ChooseNum;
        if (chosen.y < 1) _listChooseItem.Remove(chosen);
        _chosenOfEntry[cell.Index] = count;
        cell.ShowChosen();
    }

    public void PlayConsumeEffect()
    {
        foreach (UIComponent_equipUpgrade cell in _listComponent)
            if (cell.ChooseNum > 0 && CharacterPage.PlayEffect("eff_UI_daojuxiaoshi", uiTrans_addTo) is { } effect)
                effect.Body.LocalPosition = cell.Transform.LocalPosition + EffectOffset;
    }

    UIComponent_equipUpgrade? CellOf(int index) => _listComponent.Find(cell => cell.Index == index);
}

namespace Kazro.Client.Ui;

/// <summary>
/// The grid of the bag. It shows copies of the held records, one for each stack, and keeps which of them are chosen.
/// </summary>
public sealed class UICtrl_Package_item : Component
{
    public const int NUMBER_LINE_IN_WINDOW = 3, MAX_PREFAB_LINE = NUMBER_LINE_IN_WINDOW + 1, _NUMBER_PER_LINE = 5;
    const int ColumnStepX = 239, LineStepY = -286;

    public Panel uiPanel;
    public Transform uiTrans_addTo;
    /// <summary>Says why a page shows nothing.</summary>
    public SceneObject uiObj_empty;

    /// <summary>The player has picked a sort key: what is worn no longer comes first.</summary>
    [NotAuthored] public bool IsManualSort;

    /// <summary>Keys of the chosen stacks.</summary>
    readonly HashSet<string> _listChoosed = [];
    EnumPackageMode _mode;

    public EnumItemPageType NowPageType { get; private set; }
    /// <summary>How often a page was built.</summary>
    public int Builds { get; private set; }
    /// <summary>The page as it lies, with its empty slots.</summary>
    public IReadOnlyList<ProtoData_Item> Records => Grid.Records;

    SlotGrid<UIComponent_packageItem> Grid =>
        field ??= new(uiPanel, uiTrans_addTo, Name_UIComponent.UIComponent_packageItem, Vector2.Zero,
            new Vector2(ColumnStepX, LineStepY), Fill);

    public void RefreshData(
        EnumItemPageType inItemPageType, EnumPackageMode in_mode, EnumItemSort in_sortType, bool in_asce,
        bool in_clearChoose, bool in_resetPanel)
    {
        if (in_resetPanel) ResetPanelPosition();
        if (in_clearChoose) _listChoosed.Clear();
        NowPageType = inItemPageType;
        _mode = in_mode;
        Builds++;
        List<ProtoData_Item> stacks = [.. Belongings.Package.ListPlayerItem.Where(held => held.Csv?.itemSort == (int)NowPageType)
            .SelectMany(Belongings.Stacks)];
        GLMisc.SortItemOrder(stacks, in_sortType, in_asce);
        if (!IsManualSort && stacks is [{ Csv: { } first }, ..] && UIComponent_item.IsEquipType(first.itemType))
            stacks = WornFirst(stacks);
        if (_mode == EnumPackageMode.Decompose)
        {
            stacks = [.. stacks.OrderBy(static item => item.locked == 1)
                .ThenBy(static item => !UIComponent_packageItem.IsItemCanDecompose(item))];
        }
        // A stack that was used up is not chosen when it comes again.
        _listChoosed.IntersectWith(stacks.Select(static item => item.ClientUse));
        uiObj_empty.Active = stacks.Count == 0;
        Grid.Show(stacks);
    }

    static List<ProtoData_Item> WornFirst(List<ProtoData_Item> stacks)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        ILookup<bool, ProtoData_Item> byWorn = stacks.ToLookup(item => GLMisc.IsEquipWeared(master, item.itemId));
        return [.. byWorn[true].Reverse(), .. byWorn[false]];
    }

    void Fill(UIComponent_packageItem row, ProtoData_Item record, int slot)
    {
        row.Object.Name = $"{Name_UIComponent.UIComponent_packageItem}_{slot}({record.cItemId})";
        row.uiScript_item.Object.Name = $"Item_{record.cItemId}";
        row.Init(record);
        row.uiScript_item.Index = slot;
        row.uiScript_item.SetChoosed(_listChoosed.Contains(record.ClientUse));
        row.SetMode(_mode);
    }

    protected override void Update() => Grid.Follow();

    public void SetMode(EnumPackageMode in_mode)
    {
        _mode = in_mode;
        foreach (UIComponent_packageItem row in Grid.Cells) row.SetMode(in_mode);
    }

    /// <summary>Chooses a stack, or lets it go. False when no more can be chosen.</summary>
    public bool TryChoose(UIComponent_item in_component, int in_maxChoose)
    {
        if (!Grid.Cells.Exists(row => row.uiScript_item == in_component) || in_component.Item is not { } record) return false;
        if (!in_component.IsChoosed() && GetNowChoose().Count >= in_maxChoose) return false;
        in_component.SetChoosed(!_listChoosed.Remove(record.ClientUse) && _listChoosed.Add(record.ClientUse));
        return true;
    }

    /// <summary>Server ids as they lie, each with the count of its chosen stacks.</summary>
    public List<VecLongInt> GetNowChoose() =>
    [
        .. Grid.Records.Where(item => _listChoosed.Contains(item.ClientUse)).GroupBy(static item => item.itemId)
            .Select(static stacks => new VecLongInt(stacks.Key, stacks.Sum(static item => item.itemNum))),
    ];

    public void SetLock(long in_itemId, int in_lock)
    {
        foreach (ProtoData_Item record in Grid.Records)
            if (record.itemId == in_itemId) record.locked = in_lock;
        Grid.Refill();
    }

    /// <summary>Shows a held item as it is now, where it lies.</summary>
    public void RefreshItem(ProtoData_Item in_item)
    {
        if (Belongings.Package.GetItem(in_item.itemId) is not { } held) return;
        List<ProtoData_Item> records = Grid.Records;
        for (int i = 0; i < records.Count; i++)
            if (records[i].itemId == held.itemId)
                records[i] = new ProtoData_Item(held) { itemNum = records[i].itemNum, ClientUse = records[i].ClientUse };
        Grid.Refill();
    }

    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
    public void ClearComponent() => Grid.Clear();
}

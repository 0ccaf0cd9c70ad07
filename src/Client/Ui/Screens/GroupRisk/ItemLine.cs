namespace Kazro.Client.Ui;

/// <summary>Base of the lists that show items in one line.</summary>
/// <param name="isCentred">The line has its middle where otherwise it begins.</param>
public abstract class ItemLine(float step, bool isCentred = false) : Component
{
    public Transform uiTrans_addTo;
    [Optional] public ScrollView? uiScrollView;
    /// <summary>Says why there is nothing.</summary>
    [Optional] public SceneObject? uiObj_nothing;

    readonly List<UIComponent_item> _listComponent = [];

    public IReadOnlyList<UIComponent_item> Cells => _listComponent;

    public void ClearComponent()
    {
        foreach (UIComponent_item cell in _listComponent) GLMisc.ReleaseUIComponent(cell);
        _listComponent.Clear();
    }

    public void RefreshData(IEnumerable<ProtoData_Item?>? in_listItem)
    {
        ClearComponent();
        uiScrollView?.ResetPosition();
        foreach (ProtoData_Item item in (in_listItem ?? []).OfType<ProtoData_Item>())
        {
            if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, uiTrans_addTo) is not { } cell)
                continue;
            cell.Object.Name = $"{Name_UIComponent.UIComponent_item}_{_listComponent.Count}({KeyOf(item)})";
            cell.Init(item);
            cell.BottomTextWhite();
            _listComponent.Add(cell);
        }
        float first = isCentred ? (1 - _listComponent.Count) * step / 2 : 0;
        for (int i = 0; i < _listComponent.Count; i++) GLMisc.SetLocalXY(_listComponent[i].Transform, first + i * step, 0);
        uiObj_nothing?.Active = _listComponent.Count == 0;
    }

    /// <summary>What a cell is named after.</summary>
    protected virtual long KeyOf(ProtoData_Item item) => item.itemId;
}

namespace Kazro.Client.Ui;

/// <summary>Portraits or frames, in groups one below the other.</summary>
public sealed class UICtrl_portraitList : Component
{
    const float _NODE_START = -22, _NODE_OFFSET = -15, NodeX = -608;

    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;
    public UINode_Portrait_item uiNode_template;

    readonly List<UINode_Portrait_item> _listNode = [];

    public IEnumerable<UIComponent_Clearance_portrait> Items => _listNode.SelectMany(static node => node.Items);

    public void RefreshData(RowGroups<CSV_portrait> groups)
    {
        foreach (UINode_Portrait_item node in _listNode) Objects.DestroyNow(node.Object);
        _listNode.Clear();
        uiScrollView.ResetPosition();
        float y = _NODE_START;
        foreach ((int sort, List<CSV_portrait> rows) in groups)
        {
            UINode_Portrait_item node = Objects.Copy(uiNode_template, uiTrans_addTo);
            _listNode.Add(node);
            node.Init(sort, rows);
            GLMisc.SetLocalXY(node.Transform, NodeX, y);
            if (node.Object.Active) y = _NODE_START - WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y + _NODE_OFFSET;
        }
    }
}

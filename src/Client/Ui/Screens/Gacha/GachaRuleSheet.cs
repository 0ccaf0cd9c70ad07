namespace Kazro.Client.Ui;

/// <summary>What the two rule screens share: a column with a pool's description, and below it the rate of every item.</summary>
public abstract class GachaRuleSheet : UIBase
{
    const int ENTRY_OFFSET = -30, RATE_NODE_OFFSET = 284, RateX = 83, FirstRateY = -93, RateStepY = -58;
    const int TextEntry = 1, PictureEntry = 2, FramesPerCheck = 6;

    public Panel uiPanel_content;
    public Transform uiTrans_addTo, uiTrans_rateNode;
    /// <summary>Tells that more lies below.</summary>
    [Optional] public SceneObject? uiObj_more;
    public SceneObject uiObj_rate;
    /// <summary>Copied for each entry.</summary>
    public UINode_Gacha_text uiNode_text;
    public UINode_Gacha_pic uiNode_pic;
    public UINode_Gacha_rate uiNode_rate;

    readonly List<Component> _listNode = [];
    float _contentSizeY;

    /// <summary>By kind, then the rarer and the likelier first.</summary>
    public static IEnumerable<CSV_GachaItem> InShownOrder(IEnumerable<CSV_GachaItem> rows) =>
        rows.OrderBy(static row => row.itemType).ThenByDescending(static row => row.itemRare)
            .ThenByDescending(static row => row.rate).ThenBy(static row => row.itemId);

    /// <summary>Shows a description and the rates of a pool, in place of what is there.</summary>
    protected void ShowRules(int poolId, int detailId)
    {
        clearAllNode();
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel_content, 0);
        tryParseDesc(detailId);
        showGachaRate(poolId);
        _contentSizeY = Height;
        checkMore();
    }

    float Height => Math.Max(0, WidgetBounds.Of(uiTrans_addTo, uiTrans_addTo).Size.Y);
    float NextY => _listNode.Count == 0 ? 0 : ENTRY_OFFSET - Height;

    void clearAllNode()
    {
        for (int i = _listNode.Count - 1; i >= 0; i--)
        {
            (_listNode[i] as UINode_Gacha_pic)?.ClearComponent();
            Objects.DestroyNow(_listNode[i].Object);
        }
        _listNode.Clear();
        uiObj_rate.Active = false;
    }

    T Add<T>(T template, Transform parent, float x, float y) where T : Component
    {
        T node = Objects.Copy(template, parent);
        GLMisc.SetLocalXY(node.Transform, x, y);
        node.Object.Active = true;
        _listNode.Add(node);
        return node;
    }

    void tryParseDesc(int detailId)
    {
        List<CSV_GachaDetail> entries = ClientCsvCacheSystem.GetAll_gachaDetailByDetailId(detailId);
        foreach (CSV_GachaDetail entry in entries)
        {
            if (entry.type == TextEntry)
                Add(uiNode_text, uiTrans_addTo, 0, NextY).Init(entry.title, entry.content, entry != entries[^1]);
            else if (entry.type == PictureEntry)
                Add(uiNode_pic, uiTrans_addTo, 0, NextY).Init(entry.title, entry.content, entry != entries[^1]);
        }
    }

    void showGachaRate(int poolId)
    {
        List<CSV_GachaItem> rows = ClientCsvCacheSystem.GetAll_gachaPoolItem(poolId);
        if (rows.Count == 0 || Belongings.Row(rows[0].itemId) is null) return;
        GLMisc.SetLocalY(uiObj_rate.Transform, NextY + RATE_NODE_OFFSET);
        uiObj_rate.Active = true;
        foreach ((int i, CSV_GachaItem row) in InShownOrder(rows).Index())
            Add(uiNode_rate, uiTrans_rateNode, RateX, FirstRateY + RateStepY * i).Init(row);
    }

    protected override void Update()
    {
        base.Update();
        if (Clock.Frame % FramesPerCheck == 0) checkMore();
    }

    void checkMore()
    {
        if (uiObj_more != null) uiObj_more!.Active = _contentSizeY >= uiPanel_content.ViewSize.Y - uiPanel_content.ClipOffset.Y;
    }

    /// <summary>Draws the line below an entry, whose top is at a fixed height of its own space, or leaves it out.</summary>
    internal static void PlaceLine(Transform entry, SceneObject line, bool hasLine, int gap)
    {
        const int _LINE_POS_START_Y = 334;
        line.Active = false;
        if (!hasLine) return;
        GLMisc.SetLocalY(line.Transform, _LINE_POS_START_Y - WidgetBounds.Of(entry, entry).Size.Y - gap);
        line.Active = true;
    }
}

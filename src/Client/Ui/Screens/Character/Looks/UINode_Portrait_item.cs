namespace Kazro.Client.Ui;

/// <summary>A group of portraits or frames below its title.</summary>
public sealed class UINode_Portrait_item : Component
{
    const int _NUMBER_PER_LINE = 5, _BG_WIDTH_INCRE = 22;
    const string _SORT_TITLE_TEXT = "Code_UI_Portrait_";
    static readonly Vector2 First = new(-7, -42), HeadStep = new(247, -268), FrameStep = new(249, -296);

    public Label uiLabel_title;
    public Sprite uiSprite_titleBg;
    public Transform uiTrans_addTo;

    readonly List<UIComponent_Clearance_portrait> _listComponent = [];

    public IReadOnlyList<UIComponent_Clearance_portrait> Items => _listComponent;

    /// <summary>A group with nothing to list is hidden.</summary>
    public void Init(int in_sort, List<CSV_portrait> rows)
    {
        Object.Active = true;
        uiLabel_title.Text = Localization.Get(_SORT_TITLE_TEXT + in_sort);
        uiSprite_titleBg.Width = uiLabel_title.Width + _BG_WIDTH_INCRE;
        foreach (CSV_portrait row in rows)
        {
            bool isSecret = row.res.Split('|') is [_, "1", ..], isFrame = rows[0].type != 0;
            if (isSecret && !GLMisc.CheckPortraitIsOwn(row.id)) continue;
            string layout = isFrame
                ? Name_UIComponent.UIComponent_Clearance_frame
                : Name_UIComponent.UIComponent_Clearance_portrait;
            if (GLMisc.GetUIComponent<UIComponent_Clearance_portrait>(layout, uiTrans_addTo) is not { } item) continue;
            item.Object.Name = $"{layout}_{row.id}";
            item.Init(row);
            (int line, int column) = Math.DivRem(_listComponent.Count, _NUMBER_PER_LINE);
            Vector2 place = First + new Vector2(column, line) * (isFrame ? FrameStep : HeadStep);
            GLMisc.SetLocalXY(item.Transform, place.X, place.Y);
            _listComponent.Add(item);
        }
        Object.Active = _listComponent.Count > 0;
    }
}

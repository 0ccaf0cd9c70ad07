namespace Kazro.Client.Ui;

/// <summary>Items that a pool's description shows in pictures.</summary>
public sealed class UINode_Gacha_pic : Component
{
    const int _NUMBER_PER_LINE = 7, ITEMTYPE_BG_INCRE = 36, Step = 246, LineGap = 50;

    public SceneObject uiObj_line;
    public Label uiLabel_title;
    public Sprite uiSprite_titleBg;
    public Transform uiTrans_itemList;

    readonly List<UIComponent_item> _listComponent = [];

    /// <param name="in_itemList">Item ids with "|" between them.</param>
    public void Init(string in_title, string in_itemList, bool b_hasLine)
    {
        uiLabel_title.Text = in_title;
        uiSprite_titleBg.Width = uiLabel_title.Width + ITEMTYPE_BG_INCRE;
        ClearComponent();
        foreach (int id in GLMisc.ParseIntFromStr(in_itemList, '|'))
        {
            int place = _listComponent.Count;
            if (_listComponent.AddPooled(Name_UIComponent.UIComponent_item, uiTrans_itemList) is not { } cell) continue;
            cell.Object.Name += $"({id})";
            cell.Init(id);
            cell.uiObj_bottom.Active = false;
            GLMisc.SetLocalXY(cell.Transform, Step * (place % _NUMBER_PER_LINE), -Step * (place / _NUMBER_PER_LINE));
        }
        GachaRuleSheet.PlaceLine(Transform, uiObj_line, b_hasLine, LineGap);
    }

    public void ClearComponent() => _listComponent.ReleaseAll();
}

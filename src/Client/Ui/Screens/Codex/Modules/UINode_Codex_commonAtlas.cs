namespace Kazro.Client.Ui;

/// <summary>A heading, if any, over lines of five items or monsters.</summary>
public sealed class UINode_Codex_commonAtlas : Component
{
    const int _LINE_ITEM_COUNT = 5;
    const float CellWidth = 258, ItemHeight = 253, MonsterHeight = 345, _ITEM_LIST_OFFSET_Y = 39;

    public Label uiLabel_title;
    public Transform uiTrans_itemList;

    public void Init(StructAtlasData in_data)
    {
        uiLabel_title.Text = CodexText.Plain(Localization.Get(in_data.title));
        if (in_data.title.Length == 0) uiTrans_itemList.LocalPosition += new Vector3(0, _ITEM_LIST_OFFSET_Y, 0);
        if (in_data.arrId.Length == 0) return;
        float height = in_data.type == EnumCodexAtlasType.Item ? ItemHeight : MonsterHeight;
        foreach ((int index, string id) in CodexText.Entries(in_data.arrId).Index())
        {
            GLMisc.SetLocalXY(AddCell(in_data.type, GLMisc.ToInt(id))?.Transform, CellWidth * (index % _LINE_ITEM_COUNT),
                -height * (index / _LINE_ITEM_COUNT));
        }
    }

    UIComponentBase? AddCell(EnumCodexAtlasType type, int id)
    {
        switch (type)
        {
            case EnumCodexAtlasType.Item
                when GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, uiTrans_itemList) is { } item:
                item.Init(id);
                item.uiObj_bottom.Active = false;
                return item;
            case EnumCodexAtlasType.Enemy when GLMisc.GetUIComponent<UIComponent_monster>(Name_UIComponent.UIComponent_monster,
                uiTrans_itemList) is { } monster:
                monster.Init(id);
                return monster;
            default:
                return null;
        }
    }
}

namespace Kazro.Client.Ui;

/// <summary>Tells which items an action lacks; also shows any titled row of rewards.</summary>
public sealed class UI_Tooltip_noItem : UIBase
{
    const int _START_X = -500, _OFFSET_X = 250;
    const float ItemScale = 0.9f;

    public Label uiLabel_title, uiLabel_have;
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Tooltip_noItem__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_Tooltip_reward__setContent)cmd_rewardSetContent);
    }

    public void CB_yes() => closeMe();

    void cmd_setContent(int[]? in_need, GameData_Item?[]? in_items)
    {
        uiLabel_title.Text = uiLabel_have.Text = "";
        if (in_items is not { Length: > 0 } || in_need?.Length != in_items.Length) return;
        string list = " "
            + string.Concat(in_items.Select((item, i) => item is null ? "" : $"{(i > 0 ? ", " : "")}{item.name} x{in_need[i]}"));
        uiLabel_title.Text = GLMisc.Format(Localization.Get(Name_FloatText.NoItem), list);
        if (in_items is [{ } only])
            uiLabel_have.Text = $"{Localization.Get("UI_LevelResult__have")} x{GLMisc.GetMyItemNumber(only.ID)}";
        for (int i = 0; i < in_items.Length; i++)
        {
            if (in_items[i] is not { } item) continue;
            if (Add(Belongings.Record(item.ID, in_need[i], item.star, item.level)) is not { } cell) return;
            cell.uiObj_bottom.Active = false;
        }
        RewardRow.Place(uiTrans_addTo, in_items.Length);
    }

    void cmd_rewardSetContent(string in_title, List<ProtoData_Item>? in_items)
    {
        uiLabel_title.Text = in_title;
        uiLabel_have.Text = "";
        if (in_items is not { Count: > 0 }) return;
        foreach (ProtoData_Item? item in in_items)
        {
            if (item is null) continue;
            if (Add(item) is not { } cell) return;
            cell.BottomTextWhite();
        }
        RewardRow.Place(uiTrans_addTo, in_items.Count);
    }

    UIComponent_item? Add(ProtoData_Item item)
    {
        if (GLMisc.GetUIComponent<UIComponent_item>(Name_UIComponent.UIComponent_item, uiTrans_addTo) is not { } cell)
            return null;
        cell.Object.Name = $"{Name_UIComponent.UIComponent_item}_{item.cItemId}";
        cell.Transform.LocalPosition = new Vector3(_START_X + (uiTrans_addTo.Children.Count - 1) * _OFFSET_X, 0, 0);
        cell.Transform.LocalScale = new Vector3(ItemScale);
        cell.Init(item);
        return cell;
    }
}

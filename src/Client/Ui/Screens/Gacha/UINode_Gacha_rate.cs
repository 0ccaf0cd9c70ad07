using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>How likely one item of a pool is.</summary>
public sealed class UINode_Gacha_rate : Component
{
    public Label uiLabel_type, uiLabel_rare, uiLabel_name, uiLabel_rate;

    public void Init(CSV_GachaItem? in_itemData)
    {
        if (in_itemData is null || Belongings.Row(in_itemData.itemId) is not { } item) return;
        uiLabel_type.Text = Localization.Get($"Code_UI_Item_Type{in_itemData.gachaType}");
        uiLabel_name.Text = item.name;
        uiLabel_rare.Text = GLMisc.GetRareText(in_itemData);
        uiLabel_rate.Text = (in_itemData.rate / 100m).ToString("0.00", CultureInfo.InvariantCulture) + "%";
    }
}

namespace Kazro.Client.Ui;

/// <summary>What the screens of bag, shop, draws and market all do with the player's things.</summary>
static class Belongings
{
    public static PackageSystem Package => Singleton<PlayerManager>.Get().Master.PackageSubSystem;

    public static GameData_Item? Row(int itemId) => Singleton<DataHub>.Get().GetData<GameData_Item>(itemId);

    /// <summary>A record that is only shown.</summary>
    public static ProtoData_Item Record(int itemId, int count, int star = 1, int level = 1) =>
        new(itemId, count, star, level, 0, 0, 0, 0, 0);

    /// <summary>False, and the icon stays as it is, for an item that the table lacks.</summary>
    public static bool ShowIcon(Sprite icon, int itemId)
    {
        if (Row(itemId) is not { } row) return false;
        icon.Source = UIAtlasMgr.Item?.GetSprite(row.icon);
        return true;
    }

    public static string HeldText(int itemId) => $"{Localization.Get("UI_Tooltip__ownNum")} {HeldCount(itemId)}";

    // Each core and each gem is an entry of its own.
    public static int HeldCount(int itemId) => Row(itemId) is { } row && UIComponent_item.IsEquipType(row.itemType)
        ? Package.ListPlayerItem.Count(item => item.cItemId == itemId)
        : GLMisc.GetMyItemNumber(itemId);

    /// <summary>True when the player holds less than is needed; he is then shown how to get it.</summary>
    public static bool Lacks(int itemId, long need)
    {
        if (GLMisc.GetMyItemNumber(itemId) >= need || Row(itemId) is not { } row) return false;
        EasyBuy.ShowItemNotEnoughNotify([(int)Math.Min(need, int.MaxValue)], [row]);
        return true;
    }

    public static void PayThenGet(ProtoData_UseItem[]? paid, ProtoData_Item[]? got)
    {
        Package.UpdateData_numDecrease(paid);
        Package.UpdateData_numIncrease(got);
    }

    public static void GetThenPay(ProtoData_Item[]? got, ProtoData_UseItem[]? paid)
    {
        Package.UpdateData_numIncrease(got);
        Package.UpdateData_numDecrease(paid);
    }

    public static void ShowReceived(ProtoData_Item[]? items, string titleKey = "UI_ItemReward__title")
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ItemReward);
        UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get(titleKey), items);
    }

    /// <summary>Whether the server agreed; the player has been told why not.</summary>
    public static bool Accepted(Proto_Base body, string answer)
    {
        if (body.RESULT != 1) Debug.LogError("Response error: " + answer);
        return body.RESULT == 1;
    }

    /// <summary>
    /// Copies of a held record, each with as many as fit into one slot, and known by its server id and its number among them.
    /// </summary>
    public static IEnumerable<ProtoData_Item> Stacks(ProtoData_Item held)
    {
        int size = Math.Max(1, held.Csv?.overlap ?? 1), left = held.itemNum, number = 0;
        do yield return new ProtoData_Item(held) { itemNum = Math.Min(left, size), ClientUse = $"{held.itemId}_{number++}" };
        while ((left -= size) > 0);
    }
}

using Kazro.Tables;

namespace Kazro.Server;

// The bag.
static partial class Seasoning
{
    /// <summary>Enough of all that can be spent, and two of every piece of equipment.</summary>
    static void FillBag(Call call) =>
        Items.Give(call,
            call.Tables.All<GameData_Item>().Values.Select(
                row => new Reward(row.ID, Math.Min(Plenty(row.itemType), row.maxquantity / 2))));

    /// <summary>More than a thousand pieces of equipment, and the points to buy any on the market.</summary>
    static void Hoard(Call call) =>
        Items.Give(call,
            call.Tables.All<GameData_Item>().Values.Where(row => ItemType.IsEquipment(row.itemType))
                .Select(row => new Reward(row.ID, 32))
                .Append(new Reward(call.Tables.Config("GLOBAL_CONFIG_ANOTHER_GOLD"), 20_000)));

    static int Plenty(int type) => type switch
    {
        ItemType.Gold => 2_000_000,
        ItemType.Stamina or ItemType.Exp or ItemType.Task or ItemType.Buddy or ItemType.Skin or ItemType.Portrait => 0,
        _ when ItemType.IsCurrency(type) => 20_000,
        _ when ItemType.IsEquipment(type) => 2,
        _ => 200,
    };
}

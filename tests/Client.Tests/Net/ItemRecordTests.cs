/*
 * Checks how item and shop records find their table rows. Author encodes rows into bytes kept in
 * _tables, and the asset source set by the constructor hands those bytes out by path, so lookups
 * run on encoded tables. Dispose clears static state that would otherwise outlive the test.
 */
using System.Reflection;

namespace Kazro.Client.Tests.Net;

public sealed class ItemRecordTests : IDisposable
{
    readonly Dictionary<string, byte[]> _tables = [];

    public ItemRecordTests()
    {
        GameLoop.Start(new HeadlessPlatform());
        Assets.Source = (path, _) => _tables.TryGetValue(path, out byte[]? bytes) ? new TextAsset(bytes) : null;
    }

    public void Dispose()
    {
        Singleton<DataHub>.Destroy();
        Assets.Source = null;
    }

    [Fact]
    public void The_row_follows_the_table_id()
    {
        Author(new GameData_Item { ID = 1 }, new GameData_Item { ID = 2 });
        var item = new ProtoData_Item(1, 3, 0, 0, 0, 0, 0, 0, 0);
        Assert.Equal(1, item.Csv!.ID);

        // Csv has to follow the id as it is now, so a row remembered from the first read would
        // fail here.
        item.cItemId = 2;
        Assert.Equal(2, item.Csv!.ID);
        Assert.Same(item.Csv, new ProtoData_Item(item).Csv);

        item.cItemId = 9;
        Assert.Null(item.Csv);
    }

    [Fact]
    public void The_shop_leaves_out_skins_that_the_player_cannot_wear()
    {
        Author(Item(1, EnumItemType.Gift), Item(2, EnumItemType.Skin), Item(3, EnumItemType.Skin), Item(4, EnumItemType.Skin));
        Author(Skin(1, 10), Skin(2, 10), Skin(3, 11), Skin(4, 99));
        Author(new GameData_ModelAvatar { ID = 10, disposition = 0b0010 },
            new GameData_ModelAvatar { ID = 11, disposition = 0b0101 });
        var shop = (Dictionary<int, CSV_shop>)typeof(ClientCsvCacheSystem).GetField("_dictShop",
            BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!;
        foreach (int id in (int[])[1, 2, 3, 4, 5]) shop[id] = new CSV_shop { id = id, item_id = id };

        var reply = new Proto_Shop_getAll
        {
            SHOP_ITEM_LIST = [.. new[] { 6, 5, 4, 3, 2, 1 }.Select(id => new ProtoData_Shop { id = id })],
        };
        // 33 has to act like 1, as C# takes an int's shift count modulo 32: bit 1 is set in
        // 0b0010, so offer 2 stays, and clear in 0b0101, so 3 goes.
        int[] offers = [.. reply.GetShopItemWithoutIllegalSkin(1 + 32).Select(x => x.id)];
        // The dictionary is static, so it is emptied before the assertion can throw; the offers
        // are already copied into an array.
        shop.Clear();

        // 6 isn't in the shop's table, 5 is no item, the skin of 4 has no row, that of 3 is for dispositions 0 and 2
        Assert.Equal([4, 2, 1], offers);
    }

    static GameData_Item Item(int id, EnumItemType type) => new() { ID = id, itemType = (int)type };

    static GameData_ItemEffect Skin(int item, int avatar) => new() { ID = item, type = 6, value = avatar };

    /// <summary>
    /// Writes the whole table, so a second call for the same row type replaces the rows of the
    /// first.
    /// </summary>
    void Author<T>(params T[] rows) where T : DataBase
    {
        var writer = new TableWriter();
        foreach (T row in rows) row.Encode(writer);
        _tables["Bytes/" + typeof(T).Name] = writer.ToArray();
    }
}

using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Engine;
using Kazro.Tables;
using Xunit;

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

        item.cItemId = 2;
        Assert.Equal(2, item.Csv!.ID);
        Assert.Same(item.Csv, new ProtoData_Item(item).Csv);

        item.cItemId = 9;
        Assert.Null(item.Csv);
    }

    void Author<T>(params T[] rows) where T : DataBase
    {
        var writer = new TableWriter();
        foreach (T row in rows) row.Encode(writer);
        _tables["Bytes/" + typeof(T).Name] = writer.ToArray();
    }
}

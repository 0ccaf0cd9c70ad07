namespace Kazro.Client.Tests.Data;

public sealed class DataHubTests : IDisposable
{
    readonly Dictionary<string, byte[]> _files = [];
    readonly List<string> _log = [];
    readonly DataHub _hub;

    public DataHubTests()
    {
        GameLoop.Start(new HeadlessPlatform());
        Assets.Source = (path, _) => _files.TryGetValue(path, out byte[]? bytes) ? new TextAsset(bytes) : null;
        Log.Written += Listen;
        _hub = Singleton<DataHub>.Get();
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Singleton<DataHub>.Destroy();
        Assets.Source = null;
    }

    void Listen(LogLevel level, string text) => _log.Add(text);

    void Author(params (int ID, string name)[] rows)
    {
        var writer = new TableWriter();
        foreach ((int id, string name) in rows) new GameData_BtParameter { ID = id, name = name }.Encode(writer);
        _files["Bytes/GameData_BtParameter"] = writer.ToArray();
    }

    [Fact, Logs("Same key")]
    public void The_first_row_of_a_key_holds_and_each_later_one_is_logged()
    {
        Author((7, "first"), (3, "other"), (7, "second"));

        Assert.Equal("first", _hub.GetData<GameData_BtParameter>(7)!.name);
        Assert.Null(_hub.GetData<GameData_BtParameter>(8));
        _hub.GetKeyList<GameData_BtParameter>(out List<int> keys);
        Assert.Equal([7, 3], keys);
        Assert.Contains("Same key (7) already existed in file: Bytes/GameData_BtParameter", Assert.Single(_log));
    }

    [Fact]
    public void A_reload_makes_new_rows_and_leaves_the_old_lists_alone()
    {
        Author((1, "old"));
        _hub.GetDataList(out List<GameData_BtParameter> before);
        _hub.GetDataList(out List<GameData_BtParameter> again);
        WeakData<GameData_BtParameter> weak = _hub.GetWeakData<GameData_BtParameter>(1)!;

        Author((1, "new"));
        _hub.ReloadAll();
        _hub.GetDataList(out List<GameData_BtParameter> after);

        Assert.Same(before, again);
        Assert.Equal("old", Assert.Single(before).name);
        Assert.Equal("new", Assert.Single(after).name);
        Assert.Equal("new", weak.Reload()!.name);
    }

    [Fact]
    public void A_missing_or_damaged_table_is_an_error_until_it_is_there()
    {
        Assert.Throws<FileNotFoundException>(() => _hub.GetData<GameData_BtParameter>(1));
        _files["Bytes/GameData_BtParameter"] = [1, 0, 0];
        Assert.Contains("Bytes/GameData_BtParameter: row 1",
            Assert.Throws<InvalidDataException>(() => _hub.GetData<GameData_BtParameter>(1)).Message);
        _files["Bytes/GameData_BtParameter"] = [];
        Assert.Equal(0, _hub.GetDataCount<GameData_BtParameter>());
    }

    [Fact]
    public void A_restart_forgets_the_tables()
    {
        Author((1, "old"));
        Assert.NotNull(_hub.GetData<GameData_BtParameter>(1));
        Singleton<DataHub>.Destroy();
        Author((1, "new"));

        Assert.Equal("new", Singleton<DataHub>.Get().GetData<GameData_BtParameter>(1)!.name);
    }
}

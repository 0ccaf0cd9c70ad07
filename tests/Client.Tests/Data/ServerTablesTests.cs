/*
 * Checks how ClientCsvCacheSystem keeps tables that come from the server, with a TestGame standing
 * for the running client. A test starts a refresh, waits for the web request, answers it with JSON
 * and then reads the table through the getters. The address ends with the version the client
 * holds, which shows what was stored earlier. Tests that combine server rows with packaged data
 * first put that data in place with Author.
 */
namespace Kazro.Client.Tests.Data;

public sealed class ServerTablesTests : IDisposable
{
    readonly TestGame _game = new();
    /// <summary>
    /// Counts the calls of the continuation that Refresh hands over, so a test can tell a refresh
    /// that went through from one that stopped.
    /// </summary>
    int _continued;

    /// <summary>
    /// Field initialisers run before this body, so the game is already set up when the cache
    /// manager is initialised.
    /// </summary>
    public ServerTablesTests() => Singleton<PlayerDataCacheManager>.Get().Init();

    public void Dispose() => _game.Dispose();

    /// <summary>Refreshes a table and answers; gives the address that was asked.</summary>
    string Refresh(Action<Action?, bool> table, string answer, bool fromLogin = false)
    {
        // Taken before the call, so that the wait below ends with a new request and not with one
        // left from an earlier refresh.
        int requests = _game.Web.Requests.Count;
        table(() => _continued++, fromLogin);
        _game.Until(() => _game.Web.Requests.Count > requests);
        string address = _game.Web.Last.Address;
        _game.Web.Last.Answer(answer);
        // The answer is worked on in the game's frames, so a few must pass before the caller looks
        // at the table.
        _game.Frames(3);
        return address;
    }

    /// <summary>
    /// With three dollar signs only triple braces are filled in; single and double ones stay part
    /// of the JSON.
    /// </summary>
    static string Rows(int version, string rows) => $$$"""{"RESULT":1,"DATA":{"version":{{{version}}},"gameData":[{{{rows}}}]}}""";

    /// <summary>
    /// Writes the rows one after another, with no count before them, and puts them where the
    /// content of that type is looked up. Reload comes last, as the hub has to read the new bytes.
    /// </summary>
    void Author<T>(params T[] rows) where T : class, DataBase, new()
    {
        var writer = new TableWriter();
        foreach (T row in rows) row.Encode(writer);
        _game.Content["Bytes/" + typeof(T).Name] = new TextAsset(writer.ToArray());
        Singleton<DataHub>.Get().Reload<T>();
    }

    [Fact]
    public void A_table_is_fetched_when_the_server_has_another_version()
    {
        // Nothing is stored yet, so version 0 is asked for. The null row is skipped, and of the
        // two rows with id 2 the first stays, whose missing name reads as an empty text.
        Assert.EndsWith("/ShopItem/0",
            Refresh(ClientCsvCacheSystem.Proto_RefreshShopCsv, Rows(12, """{"id":1,"name":"it's","limit":"3"},null,{"id":2},{"id":2,"name":"later"}""")));
        Assert.Equal(["it's", ""], ClientCsvCacheSystem.GetAll_shop().Select(row => row.name));
        Assert.Equal("3", ClientCsvCacheSystem.Get_shop(1)!.mlimit);

        // The same version: nothing is stored, whatever comes with it.
        Assert.EndsWith("/ShopItem/12", Refresh(ClientCsvCacheSystem.Proto_RefreshShopCsv, Rows(12, """{"id":9}""")));
        Assert.Equal(2, ClientCsvCacheSystem.GetAll_shop().Count);

        // A lower version without rows keeps the old ones; with an empty list the table is empty.
        Refresh(ClientCsvCacheSystem.Proto_RefreshShopCsv, """{"RESULT":1,"DATA":{"version":5}}""");
        Assert.Equal(2, ClientCsvCacheSystem.GetAll_shop().Count);
        // The address shows 5: the answer without rows left the old rows in place, yet its version
        // was taken over.
        Assert.EndsWith("/ShopItem/5", Refresh(ClientCsvCacheSystem.Proto_RefreshShopCsv, Rows(6, "")));
        Assert.Empty(ClientCsvCacheSystem.GetAll_shop());
        // Four refreshes went through, one continuation for each, including the one that stored
        // nothing.
        Assert.Equal(4, _continued);
    }

    [Fact]
    public void Level_bonuses_are_listed_by_priority_in_stored_order()
    {
        // The rows get ids 1 to 4 with priorities 5, 1, 5 and 3. Sorted by priority that is 2, 4,
        // 1, 3, where 1 and 3 share priority 5 and keep their stored order.
        Refresh(ClientCsvCacheSystem.Proto_RefreshDungeonGainCsv,
            Rows(1, string.Join(',', new[] { 5, 1, 5, 3 }.Select((priority, i) => $$"""{"id":{{i + 1}},"level_id":7,"priority":{{priority}}}"""))));

        Assert.Equal([2, 4, 1, 3], ClientCsvCacheSystem.GetList_dungeonGainByLevelId(7)!.Select(row => row.ID));
        // An unknown level gives null here, whereas the lookup on the next line gives an empty
        // list; callers must treat the two differently.
        Assert.Null(ClientCsvCacheSystem.GetList_dungeonGainByLevelId(8));
        Assert.Empty(ClientCsvCacheSystem.GetAll_gachaDetailByDetailId(8));
    }

    [Fact]
    public void Guild_boss_rewards_are_numbered_by_their_position()
    {
        // The null row in the middle is dropped but still uses up position 2, so the third entry
        // gets id 3.
        Refresh(ClientCsvCacheSystem.Proto_RefreshGuildBossRewardCsv, Rows(1, """{"boss_id":1},null,{"boss_id":1}"""));
        Assert.Equal([1, 3], ClientCsvCacheSystem.GetAll_guildBossReward().Select(row => row.id));
    }

    [Fact, Logs("ext is no number")]
    public void Drawn_items_take_their_kind_from_the_item_table()
    {
        // Four items cover the cases: 1 has type 33 and a numeric ext, 2 has no effect row, 3 has
        // another type in spite of its effect, and 4 has an ext that is no number.
        Author(new GameData_Item { ID = 1, itemType = 33, rare = 2 }, new GameData_Item { ID = 2, itemType = 33, rare = 2 },
            new GameData_Item { ID = 3, itemType = 5, rare = 2 }, new GameData_Item { ID = 4, itemType = 33, rare = 2 });
        Author(new GameData_ItemEffect { ID = 1, ext = "4" }, new GameData_ItemEffect { ID = 3, ext = "4" },
            new GameData_ItemEffect { ID = 4, ext = "none" });

        Refresh(ClientCsvCacheSystem.Proto_RefreshGachaItemCsv,
            Rows(1, string.Join(',', Enumerable.Range(1, 5).Select(i => $$"""{"id":{{i}},"itemid":{{i}},"poolid":1}"""))));

        // Item 1 takes 4 from ext, 2 and 3 fall back to their own rare of 2, and 4 ends with 0 and
        // a log line. Row 5 names an item that doesn't exist and is left out.
        Assert.Equal([(1, 4), (2, 2), (3, 2), (4, 0)],
            ClientCsvCacheSystem.GetAll_gachaPoolItem(1).Select(row => (row.itemId, row.itemRare)));
        Assert.Equal(1, _continued);
    }

    [Fact]
    public void The_servers_tuning_values_override_the_packaged_ones()
    {
        Author(new GameData_GlobalConf { ID = 1, name = "A", value = 1 },
            new GameData_GlobalConf { ID = 2, name = GlobalConfigKey.GLOBAL_CONFIG_BUDDY_STATE_1, valueStr = "1001__1002_x" });
        // The packaged values must be loaded before the refresh, which then lays the server's
        // values over them by name.
        GlobalConfig.Init();
        Refresh(ClientCsvCacheSystem.Proto_RefreshBussinessGlobalConfigCsv,
            Rows(1, """{"id":1,"enum_name":"A","value":2},{"id":2,"enum_name":"B","valueStr":"new"}"""));

        Assert.Equal((2, "new", 0), (GlobalConfig.Get("A"), GlobalConfig.GetStr("B"), GlobalConfig.Get("C")));
        // The server sent nothing for this key, so the packaged text still counts. Splitting
        // 1001__1002_x at the underscores drops the empty piece, and x becomes 0.
        Assert.Equal([1001, 1002, 0], GlobalConfig.OpendBuddyId);
    }

    [Theory, Logs("Response error")]
    [InlineData(true)]
    [InlineData(false)]
    public void A_failure_stores_nothing_and_ends_the_login(bool fromLogin)
    {
        List<int> failures = [];
        void fail(int result, string reason) => failures.Add(result);
        Signals.Subscribe<Signal_Login__Fail>(fail);

        // The answer carries a version and a row as well, so the negative RESULT alone has to keep
        // them from being stored.
        Refresh(ClientCsvCacheSystem.Proto_RefreshRankCsv, """{"RESULT":-10025,"DATA":{"version":3,"gameData":[{"id":1}]}}""", fromLogin);

        Assert.Equal(0, _continued);
        // During login the failure goes out as a signal with the server's code; otherwise it is
        // only logged, as the next line checks.
        Assert.Equal(fromLogin ? [-10025] : [], failures);
        Assert.Equal(!fromLogin, _game.LogText.Contains("Response error: "));
        Assert.Empty(Singleton<PlayerDataCacheManager>.Get().Load<CSV_Version_rank>());
    }
}

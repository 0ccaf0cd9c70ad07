using System.Diagnostics;
using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Kazro.Client.Tests.Data;

public sealed class LocalDatabaseTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("kazro").FullName;
    readonly PlayerDataCacheManager _cache;
    readonly List<string> _log = [];

    string File => Path.Combine(_folder, "kz_local.db");

    public LocalDatabaseTests()
    {
        GameLoop.Start(new HeadlessPlatform { Files = new Folders(_folder, _folder, _folder) });
        Log.Written += Listen;
        _cache = new PlayerDataCacheManager();
        _cache.Init();
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        _cache.Dispose();
        Singleton<PlayerManager>.Destroy();
        Directory.Delete(_folder, true);
    }

    void Listen(LogLevel level, string text) => _log.Add(text);

    static void SignIn(int user) => Singleton<PlayerManager>.Get().Master.UserID = user;

    [Fact]
    public void Rows_come_back_as_saved_through_a_close()
    {
        Assert.Empty(_cache.Load<GSET>());
        _cache.Save(new GSET2 { float_field1 = 0.1f, float_field5 = 5, int_field1 = 1, int_field4 = 4, int_field5 = -5 });
        _cache.Save(new CSV_business { showDate = "2024/01/05", start_date = 1L << 40, name = "it's; \"here\" 🎉\n" });
        _cache.Save([new LUSI { server_id = 1 }, new LUSI { server_id = 2 }]);
        _cache.Append(new LUSI { server_id = 3 });
        _cache.Close();

        GSET2 set = Assert.Single(_cache.Load<GSET2>());
        Assert.Equal((0.1f, 5, 1, 4, -5), (set.float_field1, set.float_field5, set.int_field1, set.int_field4, set.int_field5));
        CSV_business business = Assert.Single(_cache.Load<CSV_business>());
        Assert.Equal(("2024/01/05", 1L << 40, "it's; \"here\" 🎉\n"), (business.showDate, business.start_date, business.name));
        Assert.Equal([1, 2, 3], _cache.Load<LUSI>().Select(row => row.server_id));
    }

    [Fact]
    public void Each_account_has_its_tables_also_before_and_between_logins()
    {
        _cache.Append(new RD_Shop { shopId = 1 });  // a red dot on the title screen, before anyone is signed in
        SignIn(42);
        _cache.Append(new RD_Shop { shopId = 2 });
        SignIn(43);
        _cache.Append(new RD_Shop { shopId = 3 });
        SignIn(42);

        Assert.Equal([2], _cache.Load<RD_Shop>().Select(row => row.shopId));
        using var database = new SqliteConnection($"Data Source={File};Pooling=False");
        database.Open();
        using SqliteCommand command = database.CreateCommand();
        command.CommandText = "SELECT group_concat(name, ' ') FROM sqlite_master WHERE type = 'table'";
        Assert.Equal("RD_Shop_-1 RD_Shop_42 RD_Shop_43", command.ExecuteScalar());
    }

    [Fact]
    public void Rows_are_deleted_when_any_of_the_columns_has_its_value()
    {
        _cache.Append([new MRCML { srcUserId = 42 }, new MRCML { destUserId = 42 }, new MRCML { srcUserId = 7 }]);
        _cache.Delete<MRCML>(["srcUserId", "destUserId"], ["42", "42"]);
        Assert.Equal(7, Assert.Single(_cache.Load<MRCML>()).srcUserId);
    }

    [Fact]
    public void A_save_that_fails_keeps_the_old_rows()
    {
        _cache.Save(new MRFL { name = "old" });
        Assert.ThrowsAny<Exception>(() => _cache.Save<MRFL>([new MRFL { name = "new" }, null!]));
        Assert.Equal("old", Assert.Single(_cache.Load<MRFL>()).name);
    }

    [Fact]
    public void Clearing_the_server_tables_spares_the_seasons()
    {
        _cache.Save(new CSV_Version { portraitVersion = 3 });
        _cache.Save(new CSV_shop { id = 1 });
        _cache.Save(new CSV_Season { season_id = 1 });
        _cache.Save(new CSV_Version_season { version = 5 });

        _cache.ClearCsvCache();

        Assert.Empty(_cache.Load<CSV_Version>());
        Assert.Empty(_cache.Load<CSV_shop>());
        Assert.Single(_cache.Load<CSV_Season>());
        Assert.Equal(5, Assert.Single(_cache.Load<CSV_Version_season>()).version);
    }

    [Fact]
    public void Tables_of_another_version_are_migrated_or_fetched_again()
    {
        var access = new LocalDBAccess();
        access.CreateConnection(File);
        access.CreateTable("LUSI_0", ["update_at", "gone"], ["INT8", "TEXT"]);
        access.Insert("LUSI_0", ["77", "x"]);
        access.CreateTable("CSV_Rank_0", ["id"], ["INT"]);
        access.Insert("CSV_Rank_0", ["1"]);
        access.CloseConnection();
        _cache.Save(new CSV_Version_rank { version = 9 });

        LUSI row = Assert.Single(_cache.Load<LUSI>());
        Assert.Equal((0, 77), (row.server_id, row.update_at));
        Assert.Empty(_cache.Load<CSV_Rank>());
        Assert.Empty(_cache.Load<CSV_Version_rank>());
    }

    [Fact, Logs("is damaged")]
    public void A_damaged_file_is_set_aside_and_a_deleted_one_made_anew()
    {
        _cache.Save(new LUSI { server_id = 1 });
        _cache.Close();
        byte[] bytes = System.IO.File.ReadAllBytes(File);
        Array.Fill<byte>(bytes, 0xAB, 4096, bytes.Length - 4096);  // the header and the schema are still whole
        System.IO.File.WriteAllBytes(File, bytes);

        _cache.Init();
        Assert.Empty(_cache.Load<LUSI>());
        Assert.Single(_log);
        Assert.Equal(bytes, System.IO.File.ReadAllBytes(File + ".damaged"));

        _cache.Save(new LUSI { server_id = 2 });
        _cache.ClearCache();
        Assert.False(System.IO.File.Exists(File));
        Assert.Empty(_cache.Load<LUSI>());
    }

    [Fact, Logs("SQLite Error")]
    public void A_file_that_cannot_be_opened_is_tried_again()
    {
        _cache.Close();
        System.IO.File.Delete(File);
        Directory.CreateDirectory(File);
        _cache.Init();
        Assert.Empty(_cache.Load<LUSI>());
        Directory.Delete(File);

        _cache.Save(new LUSI { server_id = 1 });
        Assert.Single(_cache.Load<LUSI>());
    }

    [Fact, Logs("can't be written")]
    public void When_the_file_cannot_be_written_all_goes_on_in_memory()
    {
        _cache.Save(new LUSI { server_id = 1 });
        var access = (LocalDBAccess)typeof(PlayerDataCacheManager).GetField("_access", (BindingFlags)~0)!.GetValue(_cache)!;
        access.ExecuteReader("PRAGMA query_only = ON");
        _cache.Append(new LUSI { server_id = 2 });
        _cache.Save(new LUGN { notice_updated_at = 3 });
        Assert.Equal([1, 2], _cache.Load<LUSI>().Select(row => row.server_id));
        Assert.Single(_cache.Load<LUGN>());
    }

    [Fact]
    public void A_killed_process_loses_at_most_the_save_under_way()
    {
        _cache.Close();
        for (int round = 0; round < 3; round++)
        {
            using Process child = Process.Start(new ProcessStartInfo("dotnet",
                [typeof(LocalDatabaseTests).Assembly.Location, _folder])
            {
                RedirectStandardOutput = true,
            })!;
            int saved = 0;
            while (saved < 20 + 7 * round) saved = int.Parse(child.StandardOutput.ReadLine()!);
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) saved = int.TryParse(line, out int number) ? number : saved;
            child.WaitForExit();

            _cache.Init();
            List<MRFL> rows = _cache.Load<MRFL>();
            Assert.Equal(SavingProcess.Rows, rows.Count);
            Assert.InRange(rows.Select(row => row.user_id).Distinct().Single(), saved, saved + 1);
            _cache.Close();
        }
        Assert.Empty(_log);
    }
}

/// <summary>The process that is killed: saves the same rows with a rising number and tells each save that is done.</summary>
static class SavingProcess
{
    public const int Rows = 50;

    static void Main(string[] arguments)
    {
        GameLoop.Start(new HeadlessPlatform { Files = new Folders(arguments[0], arguments[0], arguments[0]) });
        using var cache = new PlayerDataCacheManager();
        cache.Init();
        // Far more than it lives to see, but it ends even when whoever should kill it is gone.
        for (int number = 1; number < 100_000; number++)
        {
            cache.Save<MRFL>([.. Enumerable.Range(0, Rows)
                .Select(i => new MRFL { order_id = i, user_id = number, name = new string('x', 100) })]);
            Console.WriteLine(number);
        }
    }
}

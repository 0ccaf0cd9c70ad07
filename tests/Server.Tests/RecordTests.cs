using System.Reflection;
using Kazro.Client.Net;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>What is saved of players and of everybody stays, and stays apart.</summary>
public sealed class RecordTests : IDisposable
{
    readonly TestServer _server = new();

    string File => Path.Combine(_server.Folder, "data", "server.db");

    public void Dispose() => _server.Dispose();

    [Fact]
    public void No_two_records_share_a_name()
    {
        MethodInfo name = typeof(Database).GetMethod(nameof(Database.NameOf), BindingFlags.NonPublic | BindingFlags.Static)!;
        IEnumerable<Type> records = typeof(IRecord).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IRecord)));
        Assert.Empty(records.GroupBy(NameOf).Where(alike => alike.Count() > 1).SelectMany(alike => alike));

        object NameOf(Type record) => name.MakeGenericMethod(record).Invoke(null, null)!;
    }

    [Fact]
    public void A_commission_outlasts_a_won_level_and_an_old_file_in_which_both_had_one_name()
    {
        TestPlayer mika = TestPlayer.Create(_server, "Mika");
        mika.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl);
        mika.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
        mika.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(TestContent.Level, 1));
        mika.Send<Proto_Level_result>(Proto_Level_result.GetUrl, 2, TestContent.Level, null!);
        long commission = Assert.Single(Posted()).dele_id;

        foreach (string name in (string[])["Commissions", "LevelWins"])
        {
            _server.Server.Stop();
            using (SqliteConnection file = Open(File))
            {
                string rename = $"UPDATE parts SET part = 'Board' WHERE part = '{name}'";
                using SqliteCommand age = new("ALTER TABLE parts DROP COLUMN checksum; " + rename, file);
                Assert.Equal(1, age.ExecuteNonQuery());
            }
            _server.ComeBack();
            Assert.Equal(commission, Assert.Single(Posted()).dele_id);
            _server.Server.Run(world => Assert.Single(world.Database.Common.Part<LevelPlaces.Board>().wins));
        }

        ProtoData_TaskDelegate__postedList[] Posted() =>
            mika.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!;
    }

    [Fact]
    public void Who_comes_after_the_end_leaves_the_file_to_the_next_server()
    {
        LocalServer stopped = _server.Server;
        _server.Restart();
        Assert.Throws<Refusal>(() => stopped.Run(static _ => { }));
    }

    /// <summary>Tries every eighth sector in turn.</summary>
    [Theory, Logs("is damaged")]
    [InlineData("zeros")]
    [InlineData("ones")]
    [InlineData("noise")]
    [InlineData("the sector before")]
    public void A_damaged_sector_costs_nothing_that_the_spare_has(string pattern)
    {
        const int Sector = 512;
        TestPlayer.Create(_server, "Mika");
        _server.Server.Stop();
        byte[] whole = System.IO.File.ReadAllBytes(File);
        List<string> expected = Content(File);
        string trial = Path.Combine(Directory.CreateDirectory(Path.Combine(_server.Folder, "trial")).FullName, "server.db");
        for (int at = 0; at < whole.Length; at += 8 * Sector + Sector)
        {
            byte[] bytes = [.. whole];
            Span<byte> sector = bytes.AsSpan(at, Sector);
            if (pattern == "zeros") sector.Clear();
            else if (pattern == "ones") sector.Fill(0xFF);
            else if (pattern == "noise") new Random(at).NextBytes(sector);
            else whole.AsSpan(Math.Max(0, at - Sector), Sector).CopyTo(sector);
            System.IO.File.WriteAllBytes(trial, bytes);
            System.IO.File.Copy(File + ".spare", trial + ".spare", overwrite: true);
            new Database(Path.GetDirectoryName(trial)!, new GameTables(null, Engine.Log.Warning), Engine.Log.Warning).Dispose();
            Assert.Equal(expected, Content(trial));
        }
        _server.ComeBack();
    }

    [Fact, Logs("is damaged", "can't be renewed")]
    public async Task Damage_while_the_server_runs_costs_what_came_after_the_spare()
    {
        TestPlayer mika = TestPlayer.Create(_server, "Mika");
        _server.Restart();
        int gold = mika.Count(TestContent.Gold);
        using (SqliteConnection file = Open(File))
        {
            using SqliteCommand damage = new("UPDATE parts SET json = replace(json, '1', '7') WHERE part = 'Inventory'", file);
            damage.ExecuteNonQuery();
        }
        Assert.Equal(-1004, mika.Try<Proto_Package_getAll>(Proto_Package_getAll.GetUrl).RESULT);  // clients fetch everything anew
        mika.SignIn();
        Assert.Equal(gold, mika.Count(TestContent.Gold));
        using HttpClient web = new();
        Assert.Contains("page:restored", await web.GetStringAsync(_server.Server.DirectoryAddress + "/version/check"));
    }

    static SqliteConnection Open(string path)
    {
        SqliteConnection file = new($"Data Source={path};Pooling=false");
        file.Open();
        return file;
    }

    static List<string> Content(string path)
    {
        using SqliteConnection file = Open(path);
        const string Rows = "SELECT owner || part || json FROM parts UNION ALL SELECT id || hex(credential) FROM accounts";
        using SqliteCommand all = new(Rows, file);
        using SqliteDataReader reader = all.ExecuteReader();
        List<string> rows = [];
        while (reader.Read()) rows.Add(reader.GetString(0));
        return rows;
    }
}

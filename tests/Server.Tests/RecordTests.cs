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
        IEnumerable<Type> records = typeof(IRecord).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRecord)));
        Assert.Empty(records.GroupBy(NameOf).Where(alike => alike.Count() > 1).SelectMany(alike => alike));

        static object NameOf(Type record) => typeof(Database).GetMethod(nameof(Database.NameOf), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(record).Invoke(null, null)!;
    }

    [Fact]
    public void A_commission_outlasts_a_won_level_and_a_file_in_which_both_had_one_name()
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
            using (SqliteConnection file = new($"Data Source={File};Pooling=false"))
            {
                file.Open();
                using SqliteCommand rename = new($"UPDATE parts SET part = 'Board' WHERE part = '{name}'", file);
                Assert.Equal(1, rename.ExecuteNonQuery());
            }
            _server.ComeBack();
            Assert.Equal(commission, Assert.Single(Posted()).dele_id);
            _server.Server.Run(world => Assert.Single(world.Database.Common.Part<LevelPlaces.Board>().wins));
        }

        ProtoData_TaskDelegate__postedList[] Posted() =>
            mika.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!;
    }
}

using System.Text.RegularExpressions;
using Kazro.Client.Net;
using Kazro.Tables;
using Microsoft.Data.Sqlite;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>A table can't be read for a while. Afterwards a veteran has what he would have without that.</summary>
public sealed partial class MissingTableTests(MissingTableTests.Veteran veteran) : IClassFixture<MissingTableTests.Veteran>
{
    [Theory, Logs("which no table has", "is damaged", "cells under")]
    [InlineData("GameData_BuddyExp")]
    [InlineData("GameData_GlobalConf")]
    [InlineData("GameData_GuildBoss")]
    [InlineData("GameData_Item")]
    [InlineData("GameData_Level")]
    [InlineData("GameData_Task")]
    [InlineData("GameData_TaskType")]
    [InlineData("ActivitySortReward")]
    [InlineData("Passport")]
    [InlineData("Season")]
    [InlineData("XbossReward")]
    public void Nothing_is_lost_for_want_of_a_table(string table)
    {
        Assert.Equal(veteran.Expected, veteran.PlayWithout(table, static file => file.Delete()));
        Assert.Equal(veteran.Expected, veteran.PlayWithout(table, static file =>
        {
            using FileStream half = file.OpenWrite();
            half.SetLength(half.Length / 2);
        }));
    }

    /// <summary>He has something of everything that a server could take for gone, and something to come.</summary>
    public sealed partial class Veteran : IDisposable
    {
        const int Tower = 831, Arena = 841, Level = 1101, Trophy = 141;

        readonly TestServer _server = new(AuthoredTables.Write, "veteran");
        readonly TestPlayer _me;
        readonly string _saved;
        long _commission;

        public Veteran()
        {
            _me = new TestPlayer(_server, "veteran");
            _me.SignIn();
            _server.Server.Run(Prepare);
            _server.Server.Stop();
            _saved = Path.Combine(_server.Folder, "saved.db");
            File.Copy(Data, _saved);
            Expected = PlayWithout("Crowd", static _ => { });
        }

        public string[] Expected { get; }

        string Data => Path.Combine(_server.Folder, "data", "server.db");

        public void Dispose()
        {
            _server.ComeBack();
            _server.Dispose();
        }

        void Prepare(World world)
        {
            const int Done = 20;
            Call call = new(world, _me.Id);
            Programmes.PassInfo(call);
            Programmes.Progress progress = call.Player.Part<Programmes.Progress>();
            (progress.passExp, progress.betterPass, progress.score) = (500, true, 100);
            ServerData_Season tower = Seasons.Of(call, Tower)!;
            call.Player.Part<Survival.Climbs>().climbs[Tower] =
                new Survival.Climb { season = tower.season_id, seasonBegins = tower.begin_time, level = 7, rewarded = [1] };
            Levels.History history = call.Player.Part<Levels.History>();
            (history.playing, history.won) = (Level, true);
            Mails.Send(call, call.Player, "gift", new Reward(Trophy, 3));
            call.Database.Common.Part<Trade.Market>().goods.Add(new Trade.Good
            {
                seller = _me.Id,
                price = 100,
                bought = world.Seconds,
                item = new Item { cItemId = Trophy, itemNum = 1 },
            });
            call.Database.Common.Part<Seasons.SeasonBoards>().list.Add(new Seasons.SeasonBoard
            {
                activity = Arena,
                season = Seasons.Of(call, Arena)!.season_id,
                ends = world.Milliseconds,
                scores = { [_me.Id] = int.MaxValue },
            });
            const int Boss = 1, Health = 100_000;
            call.Database.Common.Part<BossFights.FightBook>().fights.Add(new BossFights.Fight
            {
                id = Numbers.Next(call),
                guild = Guilds.Mine(call).id,
                boss = Boss,
                day = world.Day,
                health = Health,
                harm = { [_me.Id] = Health },
            });
            call.Database.Common.Part<Delegations.Board>().list.Add(new Delegations.Commission
            {
                id = _commission = Numbers.Next(call),
                owner = _me.Id,
                task = call.Tables.All<GameData_TaskDele>().Keys.First(),
                status = Done,
                executorPaid = true,
            });
        }

        /// <summary>What he has after a day with that damage and another without.</summary>
        public string[] PlayWithout(string table, Action<FileInfo> damage)
        {
            FileInfo file = new(Path.Combine(_server.Folder, "content", "server", table));
            byte[] whole = File.ReadAllBytes(file.FullName);
            File.Copy(_saved, Data, overwrite: true);
            damage(file);
            _server.Clock.Ahead = TimeSpan.FromDays(1);
            Play();
            File.WriteAllBytes(file.FullName, whole);
            Play();
            _server.Clock.Ahead += TimeSpan.FromDays(1);
            Play();
            return Records();
        }

        void Play()
        {
            _server.ComeBack();
            _me.SignIn();
            _me.Try<Proto_Task_getList>(Proto_Task_getList.GetUrl);
            _me.Try<Proto_SeasonPassCard__getAllReward>(Proto_SeasonPassCard__getAllReward.GetUrl);
            _me.Try<Proto_Survival__info>(Proto_Survival__info.GetUrl, Tower);
            _me.Try<Proto_IntegralActivity__data>(Proto_IntegralActivity__data.GetUrl, Arena);
            _me.Try<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl);
            _me.Try<Proto_TaskDelegate__getOwnerReward>(() => Proto_TaskDelegate__getOwnerReward.GetUrl(_commission));
            _server.Server.Run(world => BossFights.Settle(new Call(world, _me.Id)));
            _server.Server.Run(world => Levels.SendVictory(new Call(world, _me.Id)));
            _me.Try<Proto_Mail_ReceiveAll>(Proto_Mail_ReceiveAll.GetUrl);
            _server.Server.Stop();
        }

        string[] Records()
        {
            using SqliteConnection file = new($"Data Source={Data};Pooling=false");
            file.Open();
            using SqliteCommand all = new($"SELECT part || json FROM parts WHERE owner = {_me.Id} ORDER BY part", file);
            using SqliteDataReader reader = all.ExecuteReader();
            List<string> records = [];
            while (reader.Read()) records.Add(Incidental().Replace(reader.GetString(0), ""));
            return [.. records];
        }

        /// <summary>Numbers and times differ from run to run.</summary>
        [GeneratedRegex(@"""(itemId|id|acquire_id|lastAcquired|created_at|since|loginTime|offTime)"":\d+,?")]
        private static partial Regex Incidental();
    }
}

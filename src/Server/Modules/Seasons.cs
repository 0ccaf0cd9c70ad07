/*
 * Keeps one scoreboard per running season, shared by all players, while the bonus runs that were
 * bought lie with each player. Reading or scoring on a board goes through BoardOf, which first
 * settles the seasons that have ended and then finds or opens the current board. So no timer is
 * needed here: an ended season is paid by the next call that comes this way. Settling ranks the
 * board, mails the prizes by place and removes the board. The crowd is not stored but simulated
 * whenever a ranking is built.
 */
using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The seasons of the arena and the tower: points and places, the bonus that is bought, and the mails that they bring.
/// </summary>
static class Seasons
{
    /// <summary>
    /// The second number caps a run's points when the activity has no boss row.
    /// </summary>
    const int Shown = 100, MostForAClear = 100_000;
    /// <summary>So many whole clears the best of the crowd has at a season's end.</summary>
    const int ClearsOfTheBest = 90;

    /// <summary>The seasons whose places aren't paid yet.</summary>
    public sealed class SeasonBoards : IRecord
    {
        static string IRecord.Name => "SeasonBoards";

        /// <summary>
        /// Lies in the database's common part; a board leaves the list once its places are paid.
        /// </summary>
        public List<SeasonBoard> list = [];
    }

    public sealed class SeasonBoard
    {
        public int activity, season;
        public long begins, ends;
        /// <summary>
        /// From player id to points.
        /// </summary>
        public Dictionary<int, int> scores = [];
    }

    /// <summary>By activity, for how many more runs the points are multiplied.</summary>
    public sealed class SeasonBonuses : IRecord
    {
        static string IRecord.Name => "SeasonBonuses";

        /// <summary>
        /// Counted by activity and not by season, so runs that are left over aren't tied to the
        /// season in which they were bought.
        /// </summary>
        public Dictionary<int, int> runs = [];
    }

    /// <summary>A place on a season's board. Those of the crowd have the number 0.</summary>
    public sealed record Entry(int Player, string Name, int Score);

    /// <summary>
    /// The names must equal the keys in the JSON lists, since the serializer heeds case by default;
    /// a key that is missing gives 0.
    /// </summary>
    sealed record Prize(int item_id, int item_num, int star, int level);

    /// <summary>The seasons as they are now: one without an end of its own lasts a month, and comes anew.</summary>
    public static List<ServerData_Season> Now(Call call) => call.Tables.Rows<ServerData_Season>().ConvertAll(row =>
    {
        if (row.end_time > 0) return row;
        DateTime today = DateTime.UnixEpoch.AddDays(call.World.Day);
        ServerData_Season now = row.Copy();
        // Changes the copy, so that the row keeps its end of 0 and is reckoned anew next month. On
        // the 17th, 1 - 17 = -16 days leads back to the 1st.
        now.begin_time = call.World.BeginOf(today.AddDays(1 - today.Day));
        now.end_time = Tally.End(call.World, Period.Month);
        return now;
    });

    /// <summary>
    /// The beginning belongs to the season, the end doesn't. Null when the activity has no season
    /// at this moment.
    /// </summary>
    public static ServerData_Season? Of(Call call, int activity) => Now(call).Find(row =>
        row.act_id == activity && row.begin_time <= call.World.Milliseconds && call.World.Milliseconds < row.end_time);

    public static object Info(Call call)
    {
        int activity = call.Number("actid");
        SeasonBoard? board = BoardOf(call, activity);
        // Without a season the season's number, place and score are 0, but the bonus runs are
        // still shown.
        return new
        {
            DATA = new
            {
                seasonid = board?.season ?? 0,
                sort = Ranking(call, board).FindIndex(entry => entry.Player == call.Player.Id) + 1,
                score = board?.scores.GetValueOrDefault(call.Player.Id) ?? 0,
                num = call.Player.Part<SeasonBonuses>().runs.GetValueOrDefault(activity),
            },
        };
    }

    public static object Places(Call call) => new
    {
        LIST = Ranking(call, call.Number("actid")).Take(Shown)
            .Select((entry, i) => new { sort = i + 1, name = entry.Name, score = entry.Score }),
    };

    public static List<Entry> Ranking(Call call, int activity) => Ranking(call, BoardOf(call, activity));

    public static object BuyBonus(Call call)
    {
        int activity = call.Number("actid");
        // Refuses before a run is counted when there is no season whose price could be taken.
        ServerData_Season season = Of(call, activity)
            ?? throw new Refusal(Code.NotAllowed, $"activity {activity} has no season now");
        Dictionary<int, int> runs = call.Player.Part<SeasonBonuses>().runs;
        runs[activity] = runs.GetValueOrDefault(activity) + 1;
        return new { USE_ITEMLIST = Items.Take(call, (season.itemid, season.itemnum)) };
    }

    /// <summary>A run has earned points; never more than a whole clear is worth.</summary>
    public static void Score(Call call, int activity, int points)
    {
        // A run without points returns here, so it uses up no bonus run.
        if (points <= 0 || BoardOf(call, activity) is not { } board) return;
        // The cap comes before the bonus: with a worth of 1,000 and a multiple of 2, a run of
        // 1,500 points brings 2,000.
        points = Math.Min(points, WorthOf(call, activity));
        Dictionary<int, int> runs = call.Player.Part<SeasonBonuses>().runs;
        if (runs.GetValueOrDefault(activity) > 0)
        {
            runs[activity]--;
            // At least 1, so that a multiple of 0 doesn't wipe out the points.
            points *= Math.Max(1, call.Tables.Config("GLOBAL_CONFIG_SCORE_MULTIPLE"));
        }
        int before = board.scores.GetValueOrDefault(call.Player.Id);
        // An overflow throws before the new score is stored, rather than turning it negative.
        int now = board.scores[call.Player.Id] = checked(before + points);
        // Pays the thresholds that this run has crossed, and so each once: going from 900 to 2,100
        // pays those at 1,000 and 2,000, but not one at 900.
        foreach (ServerData_ActivityAccuReward row in call.Tables.Rows<ServerData_ActivityAccuReward>())
            if (row.seasonid == board.season && before < row.score && row.score <= now)
                Mails.Send(call, call.Player, "points", PrizesIn(row.mail_itemlist));
    }

    /// <summary>For a board on which the best run counts, not the sum.</summary>
    public static void KeepBest(Call call, int activity, int score)
    {
        // Neither the cap, the bonus nor the threshold mails apply here.
        if (BoardOf(call, activity) is { } board)
            board.scores[call.Player.Id] = Math.Max(score, board.scores.GetValueOrDefault(call.Player.Id));
    }

    /// <summary>Pays everybody for his place in the seasons that have ended.</summary>
    public static void Settle(Call call)
    {
        if (call.Tables.Rows<ServerData_ActivitySortReward>().Count == 0) return;  // they wait for their prizes
        List<SeasonBoard> boards = call.Database.Common.Part<SeasonBoards>().list;
        // FindAll returns a list of its own, so boards can be removed from the original within the
        // loop.
        foreach (SeasonBoard board in boards.FindAll(board => board.ends <= call.World.Milliseconds))
        {
            // Ranks the board itself: the overload that takes an activity would come back here
            // through BoardOf and never end. The crowd holds places too, so a player behind two of
            // them is paid as third.
            foreach ((int index, (int id, _, _)) in Ranking(call, board).Index())
            {
                // The index counts from 0 and the range from 1, both ends included: index 9 is
                // place 10 and still fits a range of 1 to 10.
                ServerData_ActivitySortReward? row = call.Tables.Rows<ServerData_ActivitySortReward>()
                    .Find(row => row.seasonid == board.season && row.rank_range_begin <= index + 1 && index < row.rank_range_end);
                // The crowd gets no mail, nor does a place without a prize row.
                if (id == 0 || row is null) continue;
                ServerData_Mail words = new()
                {
                    title = row.mail_title,
                    content = row.mail_content.Replace("{0}", $"{index + 1}"),
                    sender_name = row.mail_sender,
                    read_display = 1,
                };
                Mails.Send(call, call.Database.Player(id), words, PrizesIn(row.mail_itemlist));
            }
            // Removed after its mails are sent, so that the next call doesn't pay it again.
            boards.Remove(board);
        }
    }

    static SeasonBoard? BoardOf(Call call, int activity)
    {
        // Must come first, so that ended boards are paid before a new one is opened.
        Settle(call);
        if (Of(call, activity) is not { } season) return null;
        List<SeasonBoard> boards = call.Database.Common.Part<SeasonBoards>().list;
        // An ended board may still be waiting for its prize rows; the check of its end keeps new
        // points off it.
        SeasonBoard? board = boards.Find(board => board.activity == activity && board.ends > call.World.Milliseconds);
        if (board is null)
        {
            boards.Add(board = new SeasonBoard
            {
                activity = activity,
                season = season.season_id,
                begins = season.begin_time,
                ends = season.end_time
            });
        }
        // Such a board keeps its scores and takes over the number and times of the season that
        // runs now.
        if (board.begins > call.World.Milliseconds)  // the clock has been ahead: its points count now
        {
            board.season = season.season_id;
            board.begins = season.begin_time;
            board.ends = season.end_time;
        }
        return board;
    }

    /// <summary>The crowd gets on day by day.</summary>
    static List<Entry> Ranking(Call call, SeasonBoard? board)
    {
        if (board is null) return [];
        // The share of the season that is over, from 0 to 1; a board that is being settled has 1,
        // so the crowd stands at its final scores.
        double passed = Math.Clamp((double)(call.World.Milliseconds - board.begins) / (board.ends - board.begins), 0, 1);
        bool isClimb = Activities.Get(call, board.activity).type == Activities.Climb;
        // Drops ids without a player and scores of 0. At equal scores players stand before the
        // crowd, as the sort is stable.
        return
        [
            .. board.scores.Keys.Select(call.Database.FindPlayer).OfType<Player>()
                .Select(player => new Entry(player.Id, player.Profile.name, board.scores[player.Id]))
                .Concat(Crowd.Of(call, board.activity).Select(one => new Entry(0, one.Name, Simulate(one.Skill))))
                .Where(entry => entry.Score > 0).OrderByDescending(entry => entry.Score),
        ];

        // Halfway through, skill 0.5 at a worth of 1,000 has 0.5 * 90 * 1,000 * 0.125 = 5,625
        // points.
        int Simulate(double skill) => isClimb
            ? Survival.Simulate(call, board.season, skill, passed)
            : (int)(passed * ClearsOfTheBest * WorthOf(call, board.activity) * Math.Pow(skill, 3));
    }

    static int WorthOf(Call call, int activity) =>
        call.Tables.Rows<ServerData_ActivityBoss>().Find(row => row.actid == activity)?.param ?? MostForAClear;

    /// <summary>
    /// Expects a JSON array such as [{"item_id":5,"item_num":2,"star":0,"level":1}]; text that
    /// isn't valid JSON, an empty one included, throws.
    /// </summary>
    static IEnumerable<Reward> PrizesIn(string list) =>
        JsonSerializer.Deserialize<Prize[]>(list)!.Select(
            prize => new Reward(prize.item_id, prize.item_num, prize.star, prize.level));
}

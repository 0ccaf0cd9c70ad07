/*
 * Builds a ranking afresh for a request from the stored players and the simulated crowd, and
 * derives places and titles from it. The list of places and the wearing of a title take the same
 * path: the sorted ranking, the caller's 1-based position in it, then the title row whose range
 * holds that position. Place 0 means that the caller is not on the board. The profile keeps the id
 * of the title that is worn, and the hits that Note gathers feed the damage board.
 */
using System.Text.RegularExpressions;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Rankings of players and the titles that their places give.</summary>
static class Ranks
{
    const int Shown = 100, NoTitle = -1, TopLevel = 60;

    enum Board { Power = 1, Consumption = 2, Damage = 3 }

    /// <summary>What the boards count beside a player's rating.</summary>
    public sealed class Feats : IRecord
    {
        static string IRecord.Name => "Feats";

        public int staminaSpent, hardestHit;
    }

    /// <summary>
    /// Player is 0 for one of the crowd, who has no account.
    /// </summary>
    sealed record Entry(int Player, string Name, int Score);

    /// <summary>Takes the hardest hit from the report of a won level.</summary>
    public static void Note(Call call, string report)
    {
        Feats feats = call.Player.Part<Feats>();
        // Takes the first match. Without one, or with a number too large for an int, TryParse
        // fails and the record stays; a lower hit doesn't replace a higher one.
        if (int.TryParse(Regex.Match(report, """mpd":(\d+)""").Groups[1].Value, out int hit)) feats.hardestHit = Math.Max(feats.hardestHit, hit);
    }

    /// <summary>
    /// The order of the arms matters: power comes from the buddies even for a simulated player,
    /// while his other scores come from his current buddy's level, so level 30 gives skill 0.5.
    /// </summary>
    static int Score(Player player, Board board) => board switch
    {
        Board.Power => Buddies.Rating(player),
        _ when player.Profile.simulated => Simulate(board, (double)player.Buddies.Current.lvl / TopLevel),
        Board.Damage => player.Part<Feats>().hardestHit,
        _ => player.Part<Feats>().staminaSpent,
    };

    /// <summary>
    /// Skill 0.5 gives 12,500 power, 3,200 damage or 2,060 for the last arm.
    /// </summary>
    static int Simulate(Board board, double skill) => (int)(board switch
    {
        Board.Power => 1_500 + 44_000 * skill * skill,
        Board.Damage => 200 + 24_000 * Math.Pow(skill, 3),
        _ => 60 + 16_000 * Math.Pow(skill, 3),
    });

    /// <summary>
    /// Scores of 0 are dropped except on the power board. The sort is stable, so at equal scores
    /// players stand before the crowd.
    /// </summary>
    static List<Entry> Ranking(Call call, int type) =>
    [
        .. call.Database.FindPlayers("", 1000).ConvertAll(call.Database.Player)
        .Select(player => new Entry(player.Id, player.Profile.name, Score(player, (Board)type)))
            .Concat(Crowd.Of(call, type).Select(one => new Entry(0, one.Name, Simulate((Board)type, one.Skill))))
            .Where(entry => entry.Score > 0 || (Board)type == Board.Power).OrderByDescending(entry => entry.Score),
    ];

    /// <summary>
    /// FindIndex gives -1 for a missing player, which becomes place 0.
    /// </summary>
    static int PlaceIn(Call call, List<Entry> ranking) => ranking.FindIndex(entry => entry.Player == call.Player.Id) + 1;

    static IEnumerable<GameData_SortReward> Titles(Call call, int type) =>
        call.Tables.All<GameData_SortReward>().Values.Where(row => row.sortid == type);

    public static object List(Call call)
    {
        int type = call.Number("type");
        List<Entry> ranking = Ranking(call, type);
        int place = PlaceIn(call, ranking);
        // The caller's own score is reckoned apart from the ranking, so it is shown even at place
        // 0. A segment's score is that of its last place, or 0 when the ranking is shorter.
        return new
        {
            DATA = new { sort = place, call.Player.Profile.name, score = Score(call.Player, (Board)type) },
            SORT_LIST = ranking.Take(Shown)
                .Select((entry, i) => new { sort = i + 1, name = entry.Name, score = entry.Score, userId = entry.Player }),
            SEG_LIST = Titles(call, type).Select(row => new
            {
                id = row.ID,
                row.sortid,
                begin = row.rank_range_begin,
                end = row.rank_range_end,
                score = ranking.ElementAtOrDefault(row.rank_range_end - 1)?.Score ?? 0,
            }),
            TITLE_LIST = TitleOf(call, type, place) == null ? [] : new[] { new { type, sort = place, status = 1 } },
        };
    }

    /// <summary>
    /// Both ends of the range count. Place 0 finds nothing as long as ranges begin at 1.
    /// </summary>
    static GameData_SortReward? TitleOf(Call call, int type, int place) =>
        Titles(call, type).FirstOrDefault(row => row.rank_range_begin <= place && place <= row.rank_range_end);

    /// <summary>Wears the title of a ranking, or none for -1.</summary>
    public static object? UseTitle(Call call)
    {
        int type = call.Number("type");
        Profile profile = call.Player.Profile;
        // The ranking is built anew, so the title must be held at this moment; a refusal is thrown
        // before the profile changes.
        profile.titleId = type == NoTitle
            ? NoTitle
            : TitleOf(call, type, PlaceIn(call, Ranking(call, type)))?.ID
                ?? throw new Refusal(Code.NotAllowed, $"no title of ranking {type} is held");
        call.Push(gate => gate.NameChanged(call.Player.Id, profile.name, profile.titleId));
        call.Push(gate => gate.TitlesChanged());
        return null;
    }

    /// <summary>
    /// Looks at no more than the first 200 ids and drops those without a player; a title without a
    /// row gives type 0.
    /// </summary>
    public static object Worn(Call call) => new
    {
        LIST = call.Numbers("userIds").Take(200).Select(call.Database.FindPlayer).OfType<Player>()
            .Select(player => new
            {
                type = call.Tables.Find<GameData_SortReward>(player.Profile.titleId)?.sortid ?? 0,
                sort = 0,
                status = 1,
                userId = player.Id,
                player.Profile.titleId
            }),
    };
}

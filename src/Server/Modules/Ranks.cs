using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Rankings of players and the titles that their places give.</summary>
static class Ranks
{
    enum Board { Power = 1, Consumption = 2, Damage = 3 }

    static int Score(Player player, int type) => (Board)type switch
    {
        Board.Power => Buddies.Rating(player),
        Board.Damage => player.Part<Clearance.Rank>().skill,
        _ => player.Part<Tally>().counts.Where(count => count.Key.StartsWith("shop:", StringComparison.Ordinal)).Sum(count => count.Value[1]),
    };

    static List<(Player Player, int Score)> Ranking(Call call, int type) =>
        [.. call.Database.FindPlayers("", 200).ConvertAll(call.Database.Player).Select(player => (player, Score(player, type)))
            .OrderByDescending(entry => entry.Item2)];

    static IEnumerable<GameData_SortReward> Titles(Call call, int type) => call.Tables.All<GameData_SortReward>().Values.Where(row => row.sortid == type);

    public static object List(Call call)
    {
        int type = call.Number("type");
        List<(Player Player, int Score)> ranking = Ranking(call, type);
        int place = ranking.FindIndex(entry => entry.Player.Id == call.Player.Id) + 1;
        return new
        {
            DATA = new { sort = place, call.Player.Profile.name, score = Score(call.Player, type) },
            SORT_LIST = ranking.Take(100).Select((entry, i) => new { sort = i + 1, entry.Player.Profile.name, score = entry.Score, userId = entry.Player.Id }),
            SEG_LIST = Titles(call, type).Select(row =>
                new { id = row.ID, row.sortid, begin = row.rank_range_begin, end = row.rank_range_end,
                score = ranking.ElementAtOrDefault(row.rank_range_end - 1).Score }),
            TITLE_LIST = TitleOf(call, type, place) == null ? [] : new[] { new { type, sort = place, status = 1 } },
        };
    }

    static GameData_SortReward? TitleOf(Call call, int type, int place) =>
        Titles(call, type).FirstOrDefault(row => row.rank_range_begin <= place && place <= row.rank_range_end);

    /// <summary>Wears the title of a ranking, or takes it off when it is worn.</summary>
    public static object? UseTitle(Call call)
    {
        int type = call.Number("type");
        GameData_SortReward title = TitleOf(call, type, Ranking(call, type).FindIndex(entry => entry.Player.Id == call.Player.Id) + 1)
            ?? throw new Refusal(Code.NotAllowed, $"no title of ranking {type} is held");
        Profile profile = call.Player.Profile;
        profile.titleId = profile.titleId == title.ID ? -1 : title.ID;
        call.Push(gate => gate.NameChanged(call.Player.Id, profile.name, profile.titleId));
        call.Push(gate => gate.TitlesChanged());
        return null;
    }

    public static object Worn(Call call) => new
    {
        LIST = call.Numbers("userIds").Take(200).Select(call.Database.FindPlayer).OfType<Player>()
            .Select(player => new { type = call.Tables.Find<GameData_SortReward>(player.Profile.titleId)?.sortid ?? 0, sort = 0, status = 1, userId = player.Id,
            player.Profile.titleId }),
    };
}

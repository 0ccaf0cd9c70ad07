using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// Where a run stands among all wins of its level: the last of each other player, and those of a simulated crowd.
/// </summary>
static class LevelPlaces
{
    /// <summary>On a server of his own a player would else always be the best.</summary>
    const int Crowd = 200;

    public sealed record Run(int combo, int hits, int seconds, int score);

    /// <summary>By level, then by player.</summary>
    public sealed class Board : IRecord
    {
        static string IRecord.Name => "LevelWins";

        public Dictionary<int, Dictionary<int, Run>> wins = [];
    }

    public static object Of(Call call, GameData_Level level, bool won)
    {
        Run run = new(call.Number("attackCnt"), call.Number("sufferCnt"), call.Number("finishTime"), call.Number("totalScore"));
        Dictionary<int, Dictionary<int, Run>> board = call.Database.Common.Part<Board>().wins;
        Dictionary<int, Run> wins = board.GetValueOrDefault(level.ID) ?? [];
        List<Run> others = [.. wins.Where(win => win.Key != call.Player.Id).Select(win => win.Value),
            .. Simulate(call.Tables, level)];
        if (won) (board[level.ID] = wins)[call.Player.Id] = run;
        return new
        {
            attackRank = 1 + others.Count(other => other.combo > run.combo),
            sufferRank = 1 + others.Count(other => other.hits < run.hits),
            timeRank = 1 + others.Count(other => other.seconds < run.seconds),
            scoreRank = 1 + others.Count(other => other.score > run.score),
            totalNum = 1 + others.Count,
        };
    }

    /// <summary>Players from clumsy to masterly, about the level's standard time; the same ones every time.</summary>
    static IEnumerable<Run> Simulate(GameTables tables, GameData_Level level)
    {
        int forCombo = tables.Config("GLOBAL_CONFIG_LEVEL_COMBO_SCORE");
        int forHit = tables.Config("GLOBAL_CONFIG_LEVEL_HIT_SCORE");
        int forSecond = tables.Config("GLOBAL_CONFIG_LEVEL_CLEAR_TIME_SCORE");
        for (int i = 0; i < Crowd; i++)
        {
            double skill = (double)i / Crowd;
            int combo = (int)(4 + 70 * skill * skill);
            int hits = (int)(40 * (1 - skill) * (1 - skill));
            int seconds = (int)(level.timeStandard * (1.1 - 0.8 * skill));
            yield return new Run(combo, hits, seconds,
                Math.Max(0, combo * forCombo - hits * forHit + Math.Max(0, level.timeStandard - seconds) * forSecond));
        }
    }
}

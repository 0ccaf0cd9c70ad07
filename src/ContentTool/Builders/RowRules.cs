using System.Reflection;
using System.Text.RegularExpressions;
using Kazro.Client.Battle;
using Kazro.Client.Helpers;
using Kazro.Client.Players;
using Kazro.Client.Ui;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>What rows must keep to, since the game would take another value without a word.</summary>
static partial class RowRules
{
    const int RewardsOfCard = 2;

    public static void Check(List<TableCsv> tables, Notes notes)
    {
        tables.Refuse<GameData_Task>(notes, static row => row.rewardShow.Split('|').Length > RewardsOfCard,
            $"rewardShow: a card shows {RewardsOfCard} rewards");
        // The steps of a battle add up to a little less than a second.
        tables.Refuse<GameData_Buff>(notes,
            static row => row.cycle > 0 && float.IsInteger(MathF.Round(row.cycle / DCombatFramePlayer.StepSeconds, 2)),
            "cycle: a whole number of steps is reached one step late, and the last time not at all: write 0.98 for a second");

        Dictionary<int, int> payments = tables.All<GameData_ItemExchange>().ToDictionary(static each => each.Row.ID,
            static each => each.Row.useItemId);
        tables.Refuse<GameData_Item>(notes, row => payments.TryGetValue(row.exchangeId, out int paid) && paid != row.ID,
            "exchangeId: names the exchange that the item pays for");

        int second = tables.All<GameData_GlobalConf>()
            .LastOrDefault(static each => each.Row.name == GlobalConfigKey.GLOBAL_CONFIG_LEVEL_CLEAR_TIME_SCORE).Row?.value ?? 0;
        tables.Refuse<GameData_Level>(notes, row => GLMisc.ToInt(row.rankScore.Split('|')[0]) > row.timeStandard * second,
            "rankScore: the best rank asks for more points than its whole timeStandard is worth");

        foreach (var dungeon in tables.All<GameData_Level>().Where(static each => each.Row.dungeonId > 0)
            .GroupBy(static each => (each.Row.dungeonId, each.Row.type, each.Row.difficulty)))
        {
            foreach ((GameData_Level row, string file, int line) in dungeon.Skip(UI_Chapter.NODE_COUNT))
            {
                notes.Faults.Add(new ContentFault(file, line,
                    $"level {row.ID}: the map of a dungeon has {UI_Chapter.NODE_COUNT} places").Message);
            }
        }
        foreach (TableCsv table in tables) CheckPositions(table);
    }

    static void CheckPositions(TableCsv table)
    {
        foreach (FieldInfo column in table.Row.GetFields())
        {
            if (column.FieldType != typeof(string) || !(column.Name is "signPos" || column.Name.EndsWith("Position"))) continue;
            for (int i = 0; i < table.Rows.Count; i++)
                if (column.GetValue(table.Rows[i]) is string { Length: > 0 } text && !Position().IsMatch(text))
                    table.Error(table.Lines[i], $"{column.Name}: \"{text}\" is no position");
        }
    }

    /// <summary>Groups of two or three numbers.</summary>
    [GeneratedRegex(@"^(-?\d+([ _]-?\d+){1,2}(\||$))+$")]
    private static partial Regex Position();
}

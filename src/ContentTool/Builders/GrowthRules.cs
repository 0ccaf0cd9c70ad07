/*
 * Checks that values which depend on a level don't get worse as it rises, and that skills have
 * values for the highest level they can reach. Check is the entry: it runs Climb for the tables
 * that Ladders lists, reading columns by name through reflection, then CheckBonuses and
 * CheckReach, which work on typed rows and get an awakening's skill levels from BonusesOf. A bad
 * row doesn't stop the checks: faults are collected on the table or in the notes, so one run
 * reports them together.
 */
using System.Reflection;
using Kazro.Client.Helpers;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>No step up of anything that grows may make it worse.</summary>
static class GrowthRules
{
    /// <summary>
    /// Split cuts this at spaces, so the first piece has to end with one: without it two names
    /// would run together and the lookup of the field would fail.
    /// </summary>
    const string Attributes =
        "hp attack critical toughness dodge hit lightDef darkDef chaosDef hpFactor attackFactor lightDefFactor "
            + "darkDefFactor chaosDefFactor sp dp rp qp dpInc";

    /// <param name="Of">The column that says what grows; without one the whole table is one thing.</param>
    /// <param name="Rises">Columns that never fall from a level to the next.</param>
    /// <param name="Falls">Columns that never rise.</param>
    sealed record Ladder(Type Row, string Of, string Level, string Rises, string Falls = "");

    /// <summary>
    /// Climb looks these columns up by name in the row type and unboxes them as int, so a name must
    /// be that of a public int field there.
    /// </summary>
    static readonly Ladder[] Ladders =
    [
        new(typeof(GameData_SkillLevel), "skillId", "skillLevel", "", "cd sp dp rp qp"),
        new(typeof(GameData_BuddyAwaken), "buddyID", "level", Attributes + " skillOpenLevel", "rpDec qpDec cd"),
        new(typeof(GameData_CharacterLevel), "characterID", "level", Attributes, "rpDec qpDec cd"),
        new(typeof(GameData_EquipCoreLevel), "itemId", "level", "breakLevel ownexp"),
        new(typeof(GameData_EquipGemLevel), "itemId", "level", "ownexp"),
        new(typeof(GameData_Guild), "", "lvl", "max_s max_v bossCount"),
        new(typeof(GameData_ClearanceLevel), "", "ID", "burnLimit"),
    ];

    public static void Check(List<TableCsv> tables, Notes notes)
    {
        // A ladder whose table is not in the list is passed over without a fault.
        foreach (Ladder ladder in Ladders)
            if (tables.Find(table => table.Row == ladder.Row) is { } table) Climb(table, ladder);
        CheckBonuses(tables, notes);
        CheckReach(tables, notes);
    }

    static void Climb(TableCsv table, Ladder ladder)
    {
        int Number(int row, string column) =>
            column.Length == 0 ? 0 : (int)ladder.Row.GetField(column)!.GetValue(table.Rows[row])!;
        var lasts = new Dictionary<int, int>();
        // Rows are walked by rising level, whatever their order in the table, and lasts holds the
        // row last seen of each owner. So a row is held against the one before it of the same
        // owner, even if levels between them are missing, and an owner's first row against
        // nothing. Equal values pass.
        foreach (int row in Enumerable.Range(0, table.Rows.Count).OrderBy(row => Number(row, ladder.Level)))
        {
            int owner = Number(row, ladder.Of);
            if (lasts.TryGetValue(owner, out int before))
            {
                foreach (string column in Split(ladder.Rises)) Hold(column, Number(row, column) < Number(before, column));
                foreach (string column in Split(ladder.Falls)) Hold(column, Number(row, column) > Number(before, column));
            }
            lasts[owner] = row;

            void Hold(string column, bool isWorse)
            {
                if (isWorse)
                    table.Error(table.Lines[row], $"{column}: level {Number(row, ladder.Level)} is worse than the one below");
            }
        }
    }

    /// <summary>An awakening stage's levels of skills are totals, too.</summary>
    static void CheckBonuses(List<TableCsv> tables, Notes notes)
    {
        foreach (var stages in tables.All<GameData_BuddyAwaken>().GroupBy(static each => each.Row.buddyID))
        {
            Dictionary<int, int> had = [];
            foreach ((GameData_BuddyAwaken row, string file, int line) in stages.OrderBy(static each => each.Row.level))
            {
                Dictionary<int, int> has = BonusesOf(row);
                // A skill that the new stage doesn't mention counts as 0, so a stage must repeat
                // what the one before gave: after 2 levels for skill 5, a stage that gives it 1,
                // or leaves it out, is a fault.
                foreach ((int skill, int levels) in had)
                    if (has.GetValueOrDefault(skill) < levels)
                    {
                        notes.Faults.Add(new ContentFault(file, line,
                            $"skillBonus: skill {skill} loses a level that it had").Message);
                    }
                had = has;
            }
        }
    }

    /// <summary>
    /// Awakening and talents lift a skill beyond what can be bought; a level counts twice there, for its values and for itself.
    /// </summary>
    static void CheckReach(List<TableCsv> tables, Notes notes)
    {
        ILookup<int, int> awakenings = tables.All<GameData_BuddyAwaken>().SelectMany(static each => BonusesOf(each.Row))
            .ToLookup(static bonus => bonus.Key, static bonus => bonus.Value);
        ILookup<int, int> talents = tables.All<GameData_Talent>().ToLookup(static each => each.Row.Skill_id,
            static each => each.Row.skillLv);
        foreach (var levels in tables.All<GameData_SkillLevel>().GroupBy(static each => each.Row.skillId))
        {
            // Only rows with awakenLevel above 0 count as bought. If there are none,
            // DefaultIfEmpty makes the maximum 0 where Max alone would throw.
            int bought = levels.Where(static each => each.Row.awakenLevel > 0).Select(static each => each.Row.skillLevel)
                .DefaultIfEmpty().Max();
            // Stages hold totals, so only the highest counts, while talents are summed. With 10
            // levels bought, a best stage of 2 and two talents of 1, the skill needs values up to
            // 10 + 2 * (2 + 2) = 18.
            int wanted = bought + 2 * (awakenings[levels.Key].DefaultIfEmpty().Max() + talents[levels.Key].Sum());
            (GameData_SkillLevel row, string file, int line) = levels.MaxBy(static each => each.Row.skillLevel);
            if (row.skillLevel < wanted)
            {
                notes.Faults.Add(new ContentFault(file, line,
                    $"skill {row.skillId} can reach level {wanted}, but has no values for it").Message);
            }
        }
    }

    /// <summary>
    /// If one cell names a skill twice, the later pair counts.
    /// </summary>
    static Dictionary<int, int> BonusesOf(GameData_BuddyAwaken row)
    {
        Dictionary<int, int> bonuses = [];
        foreach (VecInt2 bonus in GLMisc.ParseMultiVec2FromStr(row.skillBonus)) bonuses[bonus.x] = bonus.y;
        return bonuses;
    }

    static string[] Split(string columns) => columns.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}

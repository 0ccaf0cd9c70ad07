using System.Text.RegularExpressions;
using Kazro.Client.Players;

namespace Kazro.ContentTool;

/// <summary>Tells which items nobody can get, and which nobody can do anything with.</summary>
static partial class ItemWays
{
    /// <summary>
    /// Kinds of items that are used as they are: stamina, experience, boxes, buddies, equipment and its food, portraits, skins,
    /// shards.
    /// </summary>
    static readonly string[] UsedAsTheyAre = ["3", "4", "5", "6", "14", "17", "18", "19", "20", "21", "31", "32", "33"];

    const string ConfigKey = "GLOBAL_CONFIG_", BuddyShard = "33";

    /// <param name="code">The folder of all sources: only a setting that one of them asks for is a use.</param>
    public static IEnumerable<string> Remarks(List<SourceFile> files, List<Sheet.Cell> cells, string code)
    {
        HashSet<int> settings = SettingsRead(cells, code);
        cells = cells.FindAll(cell => cell.Table != "GlobalConf" || settings.Contains(cell.Line));
        HashSet<string> sources = Named(Source()), uses = Named(Use());
        foreach (SourceFile tree in files.Where(static file => file.Path.StartsWith("trees/", StringComparison.Ordinal)))
            sources.UnionWith(GivenByStory().Matches(tree.ReadText()).Select(static match => match.Groups[1].Value));
        foreach (IGrouping<int, Sheet.Cell> line in cells.Where(static cell => cell.Table == "Item")
            .GroupBy(static cell => cell.Line))
        {
            Dictionary<string, string> item = line.DistinctBy(static cell => cell.Column).ToDictionary(static cell => cell.Column,
                static cell => cell.Text);
            string id = item["ID"], name = $"item {id} {item.GetValueOrDefault("name")}";
            if (!sources.Contains(id)) yield return name + " has no source";
            if (!uses.Contains(id) && !UsedAsTheyAre.Contains(item.GetValueOrDefault("itemType")))
                yield return name + " has no use";
        }

        // Of each group of numbers the first is the item; in a formula, any result may be one.
        HashSet<string> Named(Regex columns) =>
            [.. cells.Where(cell => columns.IsMatch($"{cell.Table}.{cell.Column}"))
                .SelectMany(static cell => cell.Text.Split(cell.Text[0] == '=' ? [',', ')'] : ['|']))
                .Select(static group => group.Split(' ', ',')[0]),];
    }

    /// <summary>
    /// What a gift is said to hold is what the server gives, and shards are worth something also to who has their buddy.
    /// </summary>
    public static IEnumerable<string> Faults(List<Sheet.Cell> cells)
    {
        Dictionary<int, string> items = IdsOf("Item");
        Dictionary<string, string> gifts = IdsOf("Gift")
            .Join(cells.Where(static cell => cell is { Table: "Gift", Column: "itemlist" }), static gift => gift.Key,
                static cell => cell.Line, static (gift, cell) => (gift.Value, cell.Text)).ToDictionary();
        foreach (Sheet.Cell tip in cells.Where(static cell => cell is { Table: "Item", Column: "extraTip" }))
            if (gifts.TryGetValue(items[tip.Line], out string? held) && tip.Text != "0|" + held)
                yield return tip.Fault($"the gift holds {held}");

        List<Sheet.Cell> rows = cells.FindAll(static cell => cell.Table == "Item");
        HashSet<int> yielding = [.. rows.Where(static cell => cell is { Column: "decomposeGet", Text: not ("" or "0") })
            .Select(static cell => cell.Line)];
        foreach (Sheet.Cell shard in rows.Where(static cell => cell is { Column: "itemType", Text: BuddyShard }))
            if (!yielding.Contains(shard.Line)) yield return shard.Fault("a buddy's shards need a decomposeGet");

        Dictionary<int, string> IdsOf(string table) =>
            cells.Where(cell => cell.Table == table && cell.Column.Equals("ID", StringComparison.OrdinalIgnoreCase))
                .ToDictionary(static cell => cell.Line, static cell => cell.Text);
    }

    /// <summary>The lines of GlobalConf whose keys some code reads. The file that only lists them doesn't count.</summary>
    static HashSet<int> SettingsRead(List<Sheet.Cell> cells, string code)
    {
        HashSet<string> words = [.. SourceFile.All(code)
            .Where(static file => file.Path.EndsWith(".cs", StringComparison.Ordinal) && file.Name != nameof(GlobalConfigKey))
            .SelectMany(static file => Word().Matches(file.ReadText())).Select(static word => word.Value)];
        return [.. cells.Where(cell => cell is { Table: "GlobalConf", Column: "name" }
            && (words.Contains(cell.Text) || words.Contains(cell.Text.Replace(ConfigKey, "")))).Select(static cell => cell.Line)];
    }

    [GeneratedRegex(@"\b[A-Z]\w+\b")]
    private static partial Regex Word();

    [GeneratedRegex("""
        [rR]eward(Show\d?|Type|Item|_\d|_day\d+)?$ | itemlist$ | \.item_id$ | decomposeGet | ^(GachaItem|SignIn)\.itemid | ^Start\.id
        | ^ItemExchange\.itemId | ^BusinessTaskReward\.item | ^RandomPlay\.cItemId | _itemid$(?<=free_itemid)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Source();

    [GeneratedRegex("""
        (?i:cost|consume|break|pay_|useItem)\w*(?i:id|item)\d?$ | \.cost(Item)?$ | ^BuddyAwaken\.item | (lottery|succ)_itemid | ^ItemEffect\.ID
        | ^(Respawn|SurvivalReset|TalentLayer)\.itemId | ^TalentTab\.\w+_item_id | ^GlobalConf\.(?!ID)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Use();

    [GeneratedRegex("<Add_(?:task_)?item item_id=\"(\\d+)")]
    private static partial Regex GivenByStory();
}

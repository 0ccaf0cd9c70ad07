namespace Kazro.Client.Battle;

/// <summary>
/// Whom the actor preview puts on stage. Characters are named by alias or id: "ren,aoi" against "noise_slime*3,5002".
/// </summary>
/// <param name="Seed">With one, the battle is the same each time and stands still: whoever has asked for it steps it.</param>
/// <param name="Costs">Skills cool and cost, as in the game.</param>
public sealed record PreviewCast(string Players, string Targets, int? Seed = null, bool Costs = false)
{
    public List<int> PlayerIds => IdsOf(Players);
    public List<int> TargetIds => IdsOf(Targets);

    static List<int> IdsOf(string names)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Character> rows);
        List<int> ids = [];
        foreach (string[] entry in names.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static entry => entry.Split('*')))
        {
            int count = entry is [_, var times] && int.TryParse(times, out int many) ? Math.Max(0, many) : 1;
            if (rows.Find(row => row.alias == entry[0] || $"{row.ID}" == entry[0]) is { } row)
                ids.AddRange(Enumerable.Repeat(row.ID, count));
            else Log.Missing("character", entry[0]);
        }
        return ids;
    }
}

namespace Kazro.Client.Helpers;

// Classes of buddies, and the traits in which each class is to be had.
public static partial class GLMisc
{
    static readonly RowGroups<int> _dictClassMap = [];

    /// <summary>The traits of a class, one entry a buddy; none for a class without buddies.</summary>
    public static List<int>? GetTraitListByClassId(int in_classId) => _dictClassMap.Of(in_classId);

    public static List<int> GetClassListByTraitId(int in_traitId) =>
        [.. _dictClassMap.Where(entry => entry.Value.Contains(in_traitId)).Select(entry => entry.Key)];

    public static List<int> GetAllClassList() => [.. _dictClassMap.Keys];

    /// <summary>Adds the traits of buddies that the player meets, such as those of other players.</summary>
    public static void RefreshDictClassMap(IEnumerable<Buddy?>? in_arrBuddy)
    {
        foreach (Buddy? buddy in in_arrBuddy ?? [])
            if (buddy?.BindChar?.Data is { } character && Row<GameData_Buddy>(buddy.ID) is { } row
                && _dictClassMap.Of(row.classid)?.Contains(character.attackType) != true)
            {
                _dictClassMap.Append(row.classid, character.attackType);
            }
    }

    /// <summary>Again when the server has said which buddies there are.</summary>
    internal static void IndexClasses()
    {
        _dictClassMap.Clear();
        foreach (GameData_Buddy buddy in UI_Character.GetAllBuddyData())
            if (Row<GameData_Character>(buddy.character[0]) is { } character)
                _dictClassMap.Append(buddy.classid, character.attackType);
    }

    public static int GetBuddyClassID(int buddyid) => Row<GameData_Buddy>(buddyid)?.classid ?? 0;
}

namespace Kazro.Client.Players;

/// <summary>
/// What one look through a player's bag tells about all his buddies: the best things that nobody wears.
/// There is one, made anew for each question unless it is kept for several.
/// </summary>
sealed class BagSurvey
{
    /// <summary>Gems fit every class.</summary>
    public const int AnyClass = 0;

    static readonly BagSurvey _survey = new();
    static int _keepers;

    readonly Dictionary<(EnumItemType Type, int Class), int> _bestRare = [];
    readonly HashSet<long> _worn = [];
    Player? _owner;
    bool _hasExpItem;

    /// <summary>Until the result is disposed, the bag is looked through only once.</summary>
    public static Keeper Keep()
    {
        if (_keepers++ == 0) _survey._owner = null;
        return default;
    }

    public static BagSurvey Of(Player owner)
    {
        if (_keepers == 0 || _survey._owner != owner) _survey.Look(owner);
        return _survey;
    }

    public bool HasExpItem => _hasExpItem;

    /// <summary>The highest rarity among the things of a kind that fit a class and that nobody wears.</summary>
    public int BestRare(EnumItemType type, int classId) => _bestRare.GetValueOrDefault((type, classId));

    void Look(Player owner)
    {
        _owner = owner;
        _bestRare.Clear();
        _worn.Clear();
        _hasExpItem = false;
        foreach (Buddy buddy in owner.BuddySubSystem.Collection ?? []) _worn.UnionWith(buddy.EquipWear.AllWear);
        foreach (ProtoData_Item item in owner.PackageSubSystem.ListPlayerItem)
        {
            if (item.Csv is not { } row) continue;
            var type = (EnumItemType)row.itemType;
            _hasExpItem |= type == EnumItemType.ExpItem;
            int? fits = type switch
            {
                EnumItemType.CoreAttack or EnumItemType.CoreLife => GLMisc.GetEquipCoreDataOfItemCsvId(row.ID)?.classId,
                EnumItemType.Force => GLMisc.GetEquipForceDataOfItemCsvId(row.ID)?.classId,
                EnumItemType.GemTriangle or EnumItemType.GemSquare => AnyClass,
                _ => null,
            };
            if (fits is not { } classId || _worn.Contains(item.itemId)) continue;
            _bestRare[(type, classId)] = Math.Max(BestRare(type, classId), row.rare);
        }
    }

    public readonly struct Keeper : IDisposable
    {
        public void Dispose() => _keepers--;
    }
}

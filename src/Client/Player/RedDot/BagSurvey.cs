namespace Kazro.Client.Players;

/// <summary>
/// What one look through a player's bag tells about all his buddies: the best things that each could wear.
/// There is one, made anew for each question unless it is kept for several.
/// </summary>
sealed class BagSurvey
{
    /// <summary>Gems fit every class.</summary>
    const int AnyClass = 0;

    static readonly BagSurvey _survey = new();
    static int _keepers;

    /// <summary>What nobody wears, by kind and class.</summary>
    readonly Dictionary<(EnumItemType Type, int Class), List<ProtoData_Item>> _free = [];
    readonly Dictionary<(EnumItemType Type, int Class), ProtoData_Item?> _freeCores = [];
    readonly Dictionary<(Buddy Buddy, EnumItemType Type), ProtoData_Item?> _bestCores = [];
    readonly Dictionary<(Buddy Buddy, EnumItemType Type), List<ProtoData_Item>> _bestGems = [];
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

    /// <summary>The highest rarity among the things of a kind that fit a buddy and that nobody wears.</summary>
    public int BestRare(EnumItemType type, Buddy buddy) =>
        Free(type, ClassOf(buddy)).Select(static item => item.Csv!.rare).DefaultIfEmpty().Max();

    /// <summary>The best core of those that nobody wears and the buddy's own, which he keeps when none is better.</summary>
    public ProtoData_Item? BestCore(Buddy buddy, EnumItemType type)
    {
        if (_bestCores.TryGetValue((buddy, type), out ProtoData_Item? best)) return best;
        (EnumItemType Type, int Class) kind = (type, ClassOf(buddy));
        // Of cores that give the same, the last is taken.
        if (!_freeCores.TryGetValue(kind, out ProtoData_Item? free))
        {
            free = GLMisc.GetMaxBonusCore([.. Free(type, kind.Class).OrderBy(static core => core.Csv!.rare)]);
            _freeCores.Add(kind, free);
        }
        EquipWear wear = buddy.EquipWear;
        ProtoData_Item? own = GLMisc.GetItem(_owner, type == EnumItemType.CoreAttack ? wear.CoreAttack : wear.CoreLife);
        ProtoData_Item?[] both = free?.Csv?.rare > own?.Csv?.rare ? [own, free] : [free, own];
        best = GLMisc.GetMaxBonusCore([.. both.OfType<ProtoData_Item>()]);
        _bestCores.Add((buddy, type), best);
        return best;
    }

    /// <summary>Likewise the gems for the best core of their kind; none without one.</summary>
    public List<ProtoData_Item> BestGems(Buddy buddy, EnumItemType type)
    {
        if (!_bestGems.TryGetValue((buddy, type), out List<ProtoData_Item>? best))
            _bestGems.Add((buddy, type), best = ChooseGems(buddy, type));
        return best;
    }

    List<ProtoData_Item> ChooseGems(Buddy buddy, EnumItemType type)
    {
        ProtoData_Item? attack = BestCore(buddy, EnumItemType.CoreAttack), life = BestCore(buddy, EnumItemType.CoreLife);
        if ((type == EnumItemType.GemTriangle ? attack : life) is null) return [];
        // They add to a buddy with these cores and without gems: else each choice could make another one better.
        CharacterAttribute? all = buddy.BindChar.OrNull()?.GetAttributes();
        CharacterAttribute worn = buddy.EquipWear.GetAttributes();
        CharacterAttribute cores = GLMisc.GetEquipAttributes(_owner, attack?.itemId ?? 0, life?.itemId ?? 0, 0, []);
        foreach (CharacterAttribKey key in (ReadOnlySpan<CharacterAttribKey>)[CharacterAttribKey.HP, CharacterAttribKey.Attack])
            all?.Set(key, all.Get(key) - worn.Get(key) + cores.Get(key));
        // The first of equals is taken.
        long[] own = type == EnumItemType.GemTriangle ? buddy.EquipWear.GemTriangle : buddy.EquipWear.GemSquare;
        return GLMisc.GetMaxBonusGems(all, own.Select(uid => GLMisc.GetItem(_owner, uid)).Concat(Free(type, AnyClass)));
    }

    List<ProtoData_Item> Free(EnumItemType type, int classId) => _free.GetValueOrDefault((type, classId)) ?? [];

    static int ClassOf(Buddy buddy) => Singleton<DataHub>.Get().GetData<GameData_Buddy>(buddy.ID)?.classid ?? 0;

    void Look(Player owner)
    {
        _owner = owner;
        _free.Clear();
        _freeCores.Clear();
        _bestCores.Clear();
        _bestGems.Clear();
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
            if (!_free.TryGetValue((type, classId), out List<ProtoData_Item>? kind)) _free.Add((type, classId), kind = []);
            kind.Add(item);
        }
    }

    public readonly struct Keeper : IDisposable
    {
        public void Dispose() => _keepers--;
    }
}

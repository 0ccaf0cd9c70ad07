namespace Kazro.Client.Players;

/// <summary>What a buddy wears, by unique ids: two cores, a force item, and three gems for each core.</summary>
public sealed class EquipWear(Buddy buddy)
{
    public const int NUMBER_GEM_TRIANGLE = 3;
    public const int NUMBER_GEM_SQUARE = 3;
    const int _INDEX_CORE_ATTACK = 0;
    const int _INDEX_CORE_LIFE = 1;
    const int _INDEX_FORCE = 2;
    const int _GEM_START_INDEX = 3;

    const int AttackCore = 1, LifeCore = 2;
    const int Triangle = 1, Square = 2;

    readonly Buddy _ownerBuddy = buddy;
    readonly long[] _allWear = new long[_GEM_START_INDEX + NUMBER_GEM_TRIANGLE + NUMBER_GEM_SQUARE];

    /// <summary>Attack core, life core, force item, triangle gems, square gems; 0 where nothing is worn.</summary>
    public long[] AllWear => _allWear;
    public long CoreAttack => _allWear[_INDEX_CORE_ATTACK];
    public long CoreLife => _allWear[_INDEX_CORE_LIFE];
    public long Force => _allWear[_INDEX_FORCE];
    public long[] Gem => [.. Gems];
    public long[] GemTriangle => [.. Gems[..NUMBER_GEM_TRIANGLE]];
    public long[] GemSquare => [.. Gems[NUMBER_GEM_TRIANGLE..]];

    /// <summary>The gems without a copy.</summary>
    internal ReadOnlySpan<long> Gems => _allWear.AsSpan(_GEM_START_INDEX);

    /// <summary>New skills that the equipment grants.</summary>
    public Skill? CoreSkill => SkillOfCore(CoreAttack);
    public Skill? CoreCondSkill => SkillOfCore(CoreLife);

    public Skill? ForceSkill
    {
        get
        {
            if (ItemOf(Force) is not { } item || GLMisc.GetEquipForceDataOfItemCsvId(item.cItemId) is not { } row) return null;
            Skill? skill = SkillOf(row.skillId);
            skill?.SetRawLevel(item.level);
            return skill;
        }
    }

    public void Refresh(ProtoData_buddyInfo? in_info)
    {
        if (in_info is null) return;
        ReadOnlySpan<long> worn = [in_info.core1, in_info.core2, in_info.force, in_info.gem1, in_info.gem2, in_info.gem3,
            in_info.gem5, in_info.gem6, in_info.gem7];
        worn.CopyTo(_allWear);
    }

    public long GetGemWear(int in_gemType, int in_gemPosition) => _allWear[SlotOf(in_gemType, in_gemPosition)];

    /// <summary>The position where a gem is worn, 0 when it isn't.</summary>
    public int GetGemPosition(long in_itemId) => Gems.IndexOf(in_itemId) switch
    {
        < 0 => 0,
        var place => GlobalConfig.Get((place % NUMBER_GEM_TRIANGLE) switch
        {
            0 => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION1,
            1 => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION2,
            _ => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION3,
        }),
    };

    public CharacterAttribute GetAttributes()
    {
        var sum = new CharacterAttribute();
        AddAttributes(sum);
        return sum;
    }

    /// <summary>Adds what the equipment gives into a set.</summary>
    public void AddAttributes(CharacterAttribute sum) =>
        GLMisc.AddEquipAttributes(sum, _ownerBuddy.OwnerPlayer, CoreAttack, CoreLife, Gems);

    /// <summary>A core was put on, or taken off by 0, which takes its gems off as well.</summary>
    public void UpdateData_coreWear(long in_coreId, int in_coreType)
    {
        if (in_coreType is AttackCore or LifeCore)
        {
            bool attack = in_coreType == AttackCore;
            _allWear[attack ? _INDEX_CORE_ATTACK : _INDEX_CORE_LIFE] = in_coreId;
            if (in_coreId < 1) GemsOf(attack ? Triangle : Square).Clear();
        }
        Instigate();
    }

    public void UpdateData_gemWear(long in_gemId, int in_gemType, int in_gemPosition)
    {
        _allWear.AsSpan().Replace(in_gemId, 0);  // it moves: nothing is worn twice
        _allWear[SlotOf(in_gemType, in_gemPosition)] = in_gemId;
        Instigate();
    }

    /// <summary>Puts on up to three gems of a type at once, in place of those worn.</summary>
    public void UpdateData_gemWearBatch(List<ProtoData_Item>? in_itemList, int in_gemType)
    {
        if (in_itemList is null) return;
        Span<long> gems = GemsOf(in_gemType);
        for (int i = 0; i < gems.Length; i++) gems[i] = in_itemList.ElementAtOrDefault(i)?.itemId ?? 0;
        Instigate();
    }

    public void UpdateData_gemUnwear(long in_gemId)
    {
        int slot = Array.IndexOf(_allWear, in_gemId);
        if (slot >= 0) _allWear[slot] = 0;
        Instigate();
    }

    public void UpdateData_forceWear(long in_forceId)
    {
        _allWear[_INDEX_FORCE] = in_forceId;
        Instigate();
    }

    /// <summary>What the player no longer has is worn no longer.</summary>
    public void UpdateData_numberChange(long in_id, int in_num)
    {
        if (in_num == 0) _allWear.AsSpan().Replace(in_id, 0);
    }

    public void UpdateData_newWear(long in_equipId, int in_position) { }

    static void Instigate() => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();

    /// <summary>Positions are known by configured numbers; an unknown one is the first.</summary>
    static int SlotOf(int gemType, int gemPosition)
    {
        int first = gemType == Square ? _GEM_START_INDEX + NUMBER_GEM_TRIANGLE : _GEM_START_INDEX;
        if (gemPosition == GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION2)) return first + 1;
        return gemPosition == GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION3) ? first + 2 : first;
    }

    Span<long> GemsOf(int gemType) =>
        gemType == Square
            ? _allWear.AsSpan(_GEM_START_INDEX + NUMBER_GEM_TRIANGLE, NUMBER_GEM_SQUARE)
            : _allWear.AsSpan(_GEM_START_INDEX, NUMBER_GEM_TRIANGLE);

    ProtoData_Item? ItemOf(long uid) => uid >= 1 ? GLMisc.GetItem(_ownerBuddy.OwnerPlayer, uid) : null;

    Skill? SkillOfCore(long uid) =>
        ItemOf(uid) is { } item && GLMisc.GetEquipCoreDataOfItemCsvId(item.cItemId) is { } core ? SkillOf(core.skillId) : null;

    static Skill? SkillOf(int id) =>
        id != 0 && Singleton<DataHub>.Get().GetData<GameData_Skill>(id) is { } row ? new Skill(row) : null;
}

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

    readonly Buddy _ownerBuddy = buddy;
    readonly long[] _allWear = new long[_GEM_START_INDEX + NUMBER_GEM_TRIANGLE + NUMBER_GEM_SQUARE];

    /// <summary>Attack core, life core, force item, triangle gems, square gems; 0 where nothing is worn.</summary>
    public long[] AllWear => _allWear;
    public long CoreAttack => _allWear[_INDEX_CORE_ATTACK];
    public long CoreLife => _allWear[_INDEX_CORE_LIFE];
    public long Force => _allWear[_INDEX_FORCE];
    public long[] Gem => [];
    public long[] GemTriangle => [];
    public long[] GemSquare => [];
    /// <summary>New skills that the equipment grants.</summary>
    public Skill? CoreSkill => null;
    public Skill? CoreCondSkill => null;
    public Skill? ForceSkill => null;

    public void Refresh(ProtoData_buddyInfo? in_info) { }
    public long GetGemWear(int in_gemType, int in_gemPosition) => 0;
    public int GetGemPosition(long in_itemId) => 0;
    public CharacterAttribute GetAttributes() => new();

    public void UpdateData_coreWear(long in_coreId, int in_coreType) { }
    public void UpdateData_gemWear(long in_gemId, int in_gemType, int in_gemPosition) { }
    public void UpdateData_gemWearBatch(List<ProtoData_Item>? in_itemList, int in_gemType) { }
    public void UpdateData_gemUnwear(long in_gemId) { }
    public void UpdateData_forceWear(long in_forceId) { }
    public void UpdateData_numberChange(long in_id, int in_num) { }
    public void UpdateData_newWear(long in_equipId, int in_position) { }
}

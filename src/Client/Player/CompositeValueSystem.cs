namespace Kazro.Client.Players;

/// <summary>The player's rating: that of the buddies that he has placed on positions, weighted by these.</summary>
public sealed class CompositeValueSystem(Player owner)
{
    const int Main = 0, Sub = 1;

    /// <summary>Id, type and buddy of each position, by ascending id.</summary>
    readonly List<VecInt3> _listCompositeValuePosition = [];

    public Player OwnerPlayer { get; } = owner;

    /// <summary>The rating, or what it would be with a buddy some levels higher.</summary>
    public int GetCompositeValue(int in_bonusBuddyId, int in_bonusBuddyLevel) =>
        !OwnerPlayer.IsMaster()
            ? OwnerPlayer.OnlineCompositeValue
            : Weigh(in_bonusBuddyId, in_bonusBuddyLevel, CompositeValueCalculator.GetCompositeValue);

    public int GetCompositeValue_attack(int in_bonusBuddyId, int in_bonusBuddyLevel) =>
        Weigh(in_bonusBuddyId, in_bonusBuddyLevel, CompositeValueCalculator.GetCompositeValue_attack);

    public int GetCompositeValue_hp(int in_bonusBuddyId, int in_bonusBuddyLevel) =>
        GetCompositeValue(in_bonusBuddyId, in_bonusBuddyLevel) - GetCompositeValue_attack(in_bonusBuddyId, in_bonusBuddyLevel);

    /// <summary>The attack that the rating gives to each fighter.</summary>
    public int GetCompositeValueBonus_attack(int in_bonusBuddyId, int in_bonusBuddyLevel) =>
        (int)(Share(GlobalConfigKey.COMPOSITE_VALUE_ATTACK_BONUS) * GetCompositeValue(in_bonusBuddyId, in_bonusBuddyLevel));

    /// <summary>The health that the rating gives to each fighter.</summary>
    public int GetCompositeValueBonus_hp(int in_bonusBuddyId, int in_bonusBuddyLevel) =>
        (int)(Share(GlobalConfigKey.COMPOSITE_VALUE_HP_BONUS) * GetCompositeValue(in_bonusBuddyId, in_bonusBuddyLevel));

    public void RefreshFromProto(ProtoData_CompositeValue__position[]? in_protoData)
    {
        if (in_protoData is null) return;
        _listCompositeValuePosition.Clear();
        _listCompositeValuePosition.AddRange(in_protoData.OfType<ProtoData_CompositeValue__position>()
            .OrderBy(position => position.id).Select(position => new VecInt3(position.id, position.type, position.bid)));
    }

    public bool IsBuddyInPosition(int in_buddyId) => PositionOf(in_buddyId) is not null;
    public int GetPositionOfBuddyId(int in_buddyId) => PositionOf(in_buddyId)?.x ?? -1;
    public int GetFirstFreePosition() => GetPositionOfBuddyId(0);

    /// <summary>How many positions are taken, and how many there are.</summary>
    public VecInt2 GetPositionStatus() =>
        new(_listCompositeValuePosition.Count(position => position.z > 0), _listCompositeValuePosition.Count);

    /// <summary>Whether the buddies, from position 1 on, are placed as in the list.</summary>
    public bool IsPositionSame(List<int>? in_listBuddyId) => in_listBuddyId is not null
        && _listCompositeValuePosition.TrueForAll(position =>
        position.x < 1 || position.x > in_listBuddyId.Count || position.z == in_listBuddyId[position.x - 1]);

    public void UpdateData_buddyDown(int in_buddyId)
    {
        foreach (VecInt3 position in _listCompositeValuePosition)
            if (position.z == in_buddyId) position.z = 0;
    }

    public void UpdateData_buddyUp(int in_buddyId, int in_positionId)
    {
        foreach (VecInt3 position in _listCompositeValuePosition)
            if (position.x == in_positionId) position.z = in_buddyId;
    }

    /// <summary>Places the buddies from position 1 on.</summary>
    public void UpdateData_buddyUp(List<int> in_listBuddyId)
    {
        in_listBuddyId.ForEach(UpdateData_buddyDown);  // or one that stood behind the list would count twice
        for (int i = 0; i < in_listBuddyId.Count; i++) UpdateData_buddyUp(in_listBuddyId[i], i + 1);
    }

    int Weigh(int bonusBuddyId, int bonusLevel, Func<Buddy, int, int> rating)
    {
        float sum = 0;
        foreach (Buddy buddy in OwnerPlayer.BuddySubSystem.Collection ?? [])
        {
            float weight = PositionOf(buddy.ID)?.y switch
            {
                Main => Share(GlobalConfigKey.COMPOSITE_VALUE_MAIN),
                Sub => Share(GlobalConfigKey.COMPOSITE_VALUE_SUB),
                _ => 0,
            };
            if (weight != 0) sum += weight * rating(buddy, buddy.ID == bonusBuddyId ? bonusLevel : 0);
        }
        return (int)sum;
    }

    VecInt3? PositionOf(int buddyId) => _listCompositeValuePosition.Find(position => position.z == buddyId);

    static float Share(string key) => GlobalConfig.Get(key) / 10_000f;
}

namespace Kazro.Client.Players;

/// <summary>The player's rating: that of the buddies that he has placed on positions, weighted by these.</summary>
public sealed class CompositeValueSystem(Player owner)
{
    public Player OwnerPlayer { get; } = owner;

    public int GetCompositeValue(int in_bonusBuddyId, int in_bonusBuddyLevel) => 0;
    public int GetCompositeValue_attack(int in_bonusBuddyId, int in_bonusBuddyLevel) => 0;
    public int GetCompositeValue_hp(int in_bonusBuddyId, int in_bonusBuddyLevel) => 0;
    public int GetCompositeValueBonus_attack(int in_bonusBuddyId, int in_bonusBuddyLevel) => 0;
    public int GetCompositeValueBonus_hp(int in_bonusBuddyId, int in_bonusBuddyLevel) => 0;

    public void RefreshFromProto(ProtoData_CompositeValue__position[]? in_protoData) { }
    public bool IsBuddyInPosition(int in_buddyId) => false;
    public int GetPositionOfBuddyId(int in_buddyId) => -1;
    public int GetFirstFreePosition() => -1;
    /// <summary>How many positions are taken, and how many there are.</summary>
    public VecInt2 GetPositionStatus() => VecInt2.zero;
    public bool IsPositionSame(List<int>? in_listBuddyId) => false;
    public void UpdateData_buddyDown(int in_buddyId) { }
    public void UpdateData_buddyUp(int in_buddyId, int in_positionId) { }
    public void UpdateData_buddyUp(List<int> in_listBuddyId) { }
}

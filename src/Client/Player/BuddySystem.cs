namespace Kazro.Client.Players;

/// <summary>The buddies of a player.</summary>
public class BuddySystem(Player owner) : IDisposable
{
    public Player OwnerPlayer { get; } = owner;
    /// <summary>In the server's order; none before the first list.</summary>
    public Buddy[]? Collection { get; private set; }
    /// <summary>The buddy whose character is in the world.</summary>
    public Buddy? Current { get; private set; }
    /// <summary>The buddy that others see.</summary>
    public Buddy? Main { get; private set; }
    /// <summary>The player's own character.</summary>
    public Buddy? Star { get; private set; }

    public Buddy? GetBuddy(int id) => null;
    public void Refresh(ProtoData_buddyInfo[]? buddyList, int buddyID) { }
    public void ChangeBuddy(int buddyID) { }
    public void SetMainBuddy(int buddyID) { }
    public void ProtoParse_talent(ProtoData_TalentGetList[]? in_talentList) { }
    /// <summary>An item that can be worn is held in another number now.</summary>
    public void UpdateEquipWear_change(long in_id, int in_num) { }
    public void Dispose() { }
}

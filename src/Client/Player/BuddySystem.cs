namespace Kazro.Client.Players;

/// <summary>The buddies of a player.</summary>
public class BuddySystem(Player owner) : IDisposable
{
    /// <summary>Type of the player's own character.</summary>
    const int StarType = 0;

    Dictionary<int, Buddy> _buddyPool = [];

    public Player OwnerPlayer { get; } = owner;
    /// <summary>In the server's order; none before the first list.</summary>
    public Buddy[]? Collection { get; private set; }
    /// <summary>The buddy whose character is in the world.</summary>
    public Buddy? Current { get; private set; }
    /// <summary>The buddy that others see.</summary>
    public Buddy? Main { get; private set; }
    /// <summary>The player's own character.</summary>
    public Buddy? Star { get; private set; }

    public Buddy? GetBuddy(int id) => _buddyPool.GetValueOrDefault(id);

    /// <summary>Takes the server's list; buddies that stay keep their objects and characters.</summary>
    public void Refresh(ProtoData_buddyInfo[]? buddyList, int buddyID)
    {
        if (buddyList is null) return;  // nothing said of them: they aren't gone
        var buddies = new List<Buddy>();
        foreach (ProtoData_buddyInfo info in buddyList)
        {
            if (Singleton<DataHub>.Get().GetData<GameData_Buddy>(info.buddyid) is not { } row) continue;
            if (!_buddyPool.Remove(row.ID, out Buddy? buddy)) buddy = new Buddy(row, OwnerPlayer);
            buddy.Refresh(info);
            if (row.type == StarType) Star = buddy;
            buddies.Add(buddy);
        }
        foreach (Buddy gone in _buddyPool.Values) gone.Dispose();
        _buddyPool = [];
        foreach (Buddy buddy in buddies) _buddyPool[buddy.ID] = buddy;
        Collection = [.. buddies];
        SetMainBuddy(buddyID);
    }

    public void ChangeBuddy(int buddyID)
    {
        Buddy? next = GetBuddy(buddyID);
        if (next == Current) return;
        if (OwnerPlayer.IsMaster()) HandOver(Current?.BindChar, next?.BindChar);
        Current = next;
    }

    public void SetMainBuddy(int buddyID)
    {
        ChangeBuddy(buddyID);
        Main = Current;
    }

    public void ProtoParse_talent(ProtoData_TalentGetList[]? in_talentList)
    {
        foreach (Buddy buddy in Collection ?? []) buddy.ProtoParse_talent(in_talentList);
    }

    /// <summary>An item that can be worn is held in another number now.</summary>
    public void UpdateEquipWear_change(long in_id, int in_num)
    {
        foreach (Buddy buddy in Collection ?? []) buddy.EquipWear.UpdateData_numberChange(in_id, in_num);
    }

    public void Dispose()
    {
        foreach (Buddy buddy in _buddyPool.Values) buddy.Dispose();
        _buddyPool.Clear();
        Current = Main = Star = null;
        Collection = null;
    }

    /// <summary>One character leaves the world, and the other takes its place.</summary>
    static void HandOver(Character? old, Character? next)
    {
        bool shown = old != null && old.Active;
        if (shown) old!.Deactivate(false);
        if (next == null) return;
        if (shown) next.Activate(true, ModelType.City);
        else next.Deactivate(false);
        if (old == null) return;
        next.SetLocation(old.Position, old.Rotation);
        CharacterManager manager = Singleton<CharacterManager>.Get();
        if (manager.Target == old) manager.SetTargetCharacter(next);
    }
}

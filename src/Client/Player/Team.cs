namespace Kazro.Client.Players;

/// <summary>Up to three buddies in their seats, substitutes, and who leads.</summary>
public class Team : IDisposable
{
    public const int Seats = 3;
    const int None = int.MaxValue;

    readonly List<Buddy> _substitutes = [];
    /// <summary>The seated buddies and then the substitutes, with the leader in the first place.</summary>
    readonly List<Buddy> _members = [];
    string _name = "";
    int _captain;

    public int ID { get; private set; }
    public Buddy?[] Standings { get; } = new Buddy?[Seats];
    public Buddy[] Substitutes => [.. _substitutes];
    public int Count => _members.Count;
    public Buddy? this[int index] => index >= 0 && index < _members.Count ? _members[index] : null;
    public Buddy? Captain => this[0];
    /// <summary>Whose character is in the world, by place among the members.</summary>
    public int ActiveIndex { get; set; } = None;
    public Buddy? Active => this[ActiveIndex];

    public string GetTeamName() => _name;
    public void SetTeamName(string name) => _name = name;
    public bool IsCaption(int id) => _captain == id;

    public void Init(int teamId, int captain, string name, Buddy?[] standings, List<Buddy>? substitutes)
    {
        ID = teamId;
        _captain = captain;
        _name = name;
        foreach (Buddy? buddy in Standings)
            if (buddy?.IsVirtual == true) buddy.Dispose();
        standings.AsSpan(0, Math.Min(Seats, standings.Length)).CopyTo(Standings);
        if (substitutes is not null)
        {
            _substitutes.Clear();
            _substitutes.AddRange(substitutes);
        }
        RefreshMembers();
    }

    public void SetCaptain(int id)
    {
        _captain = id;
        RefreshMembers();
    }

    public void AddBuddy(int pos, Buddy? buddy)
    {
        if (!IsSeat(pos)) return;
        Standings[pos] = buddy;
        RefreshMembers();
    }

    /// <summary>Empties a buddy's seat; those behind it move up.</summary>
    public void RemoveBuddy(int buddyID)
    {
        int seat = Array.FindIndex(Standings, buddy => buddy?.ID == buddyID);
        if (seat >= 0)
        {
            Standings.AsSpan(seat + 1).CopyTo(Standings.AsSpan(seat));
            Standings[^1] = null;
        }
        RefreshMembers();
    }

    /// <summary>Swaps a seated buddy with a substitute.</summary>
    public void SubstituteBuddy(int standingPos, int subsBuddyID)
    {
        if (IsSeat(standingPos))
        {
            Buddy? next = _substitutes.Find(buddy => buddy.ID == subsBuddyID), seated = Standings[standingPos];
            Standings[standingPos] = next;
            if (next is not null) _substitutes.Remove(next);
            if (seated is not null) _substitutes.Add(seated);
        }
        RefreshMembers();
    }

    /// <summary>Brings a member's character into the world in place of the active one's.</summary>
    public void Activate(int index, bool dontDestroyAvatarModels, ModelType type)
    {
        if (index >= _members.Count) return;
        Character? old = Active?.BindChar;
        if (old != null) old.Deactivate(dontDestroyAvatarModels);
        ActiveIndex = index;
        Character? next = Active?.BindChar;
        if (next != null)
        {
            next.Activate(true, type);
            if (old != null) next.SetLocation(old.Position, old.Rotation);
        }
        Signals.Find<Signal_Player__TeamActivate>()?.Invoke(this, Active);
    }

    public void Deactivate(bool dontDestroyAvatarModels)
    {
        foreach (Buddy buddy in _members)
            if (buddy.BindChar != null) buddy.BindChar.Deactivate(dontDestroyAvatarModels);
        ActiveIndex = None;
    }

    /// <summary>Buddies made for this team alone end with it.</summary>
    public virtual void Dispose()
    {
        foreach (Buddy buddy in _members)
            if (!IsOwned(buddy)) buddy.Dispose();
        _members.Clear();
        _substitutes.Clear();
        Array.Clear(Standings);
        _captain = 0;
        ActiveIndex = None;
    }

    internal bool HasOwnBuddies => !_members.TrueForAll(IsOwned);

    static bool IsOwned(Buddy buddy) => buddy.OwnerPlayer?.BuddySubSystem.GetBuddy(buddy.ID) == buddy;

    static bool IsSeat(int pos) => pos is >= 0 and < Seats;

    void RefreshMembers()
    {
        _members.Clear();
        int leader = 0;
        foreach (Buddy? buddy in Standings)
        {
            if (buddy is null) continue;
            if (buddy.ID == _captain) leader = _members.Count;
            _members.Add(buddy);
        }
        _members.AddRange(_substitutes);
        if (leader > 0) (_members[0], _members[leader]) = (_members[leader], _members[0]);
    }
}

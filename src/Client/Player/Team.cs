namespace Kazro.Client.Players;

/// <summary>Up to three buddies in their seats, substitutes, and who leads.</summary>
public class Team : IDisposable
{
    public const int Seats = 3;
    const int None = int.MaxValue;

    public int ID { get; private set; }
    public Buddy?[] Standings { get; } = new Buddy?[Seats];
    public Buddy[] Substitutes => [];
    /// <summary>How many buddies there are, the leader first.</summary>
    public int Count => 0;
    public Buddy? this[int index] => null;
    public Buddy? Captain => this[0];
    /// <summary>Whose character is in the world, by place among the members.</summary>
    public int ActiveIndex { get; set; } = None;
    public Buddy? Active => this[ActiveIndex];

    public string GetTeamName() => "";
    public void SetTeamName(string name) { }
    public bool IsCaption(int id) => false;

    public void Init(int teamId, int captain, string name, Buddy?[] standings, List<Buddy>? substitutes) => ID = teamId;
    public void SetCaptain(int id) { }
    public void AddBuddy(int pos, Buddy? buddy) { }
    public void RemoveBuddy(int buddyID) { }
    public void SubstituteBuddy(int standingPos, int subsBuddyID) { }
    /// <summary>Brings a member's character into the world in place of the active one's.</summary>
    public void Activate(int index, bool dontDestroyAvatarModels, ModelType type) { }
    public void Deactivate(bool dontDestroyAvatarModels) { }
    public virtual void Dispose() { }
}

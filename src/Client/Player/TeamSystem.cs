namespace Kazro.Client.Players;

/// <summary>The saved teams of a player, and which of them fights.</summary>
public class TeamSystem : IDisposable
{
    public const int TeamCount = 7;

    public Player? OwnerPlayer { get; private set; }
    /// <summary>The team that the player has chosen to act with.</summary>
    public int Act { get; set; } = 1;
    /// <summary>The team that fights: the chosen one, or the one that the level demands.</summary>
    public Team? Current => null;

    public int GetCurrent() => 1;
    public void SetCurrent(int index) { }
    public Team? GetTeam(int index) => null;
    public void SetTeamPool(Team? team) { }

    /// <param name="player">Whose teams these are, none for the signed-in player.</param>
    /// <param name="buddyInfoList">The buddies of another player.</param>
    public void Init(ProtoData_TeamBuddy[]? list, int currentId, Player? player, ProtoData_buddyInfo[]? buddyInfoList) => OwnerPlayer = player;

    public virtual void Dispose() { }
}

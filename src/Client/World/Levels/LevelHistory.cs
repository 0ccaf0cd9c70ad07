namespace Kazro.Client.World;

/// <summary>What the player has achieved in one level.</summary>
public sealed class LevelHistory
{
    /// <summary>Status of a level that was won.</summary>
    public const int Won = 2;

    public int Id;
    public int Status;
    public int Rank;
    public int Count;
    public int SweepCount;
    /// <summary>Challenge stars won, each once.</summary>
    public List<int> ListChallengeStar = [];
}

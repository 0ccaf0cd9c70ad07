namespace Kazro.Client.Battle;

/// <summary>What a player wants of the co-op room that he makes.</summary>
/// <param name="RnkLimit">The lowest rank that may join.</param>
public record struct GVETeam_roomCreator(int DungeonType, int DungeonDiff, int RnkLimit, bool IsPublic, string? Pwd);

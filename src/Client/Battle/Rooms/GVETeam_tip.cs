namespace Kazro.Client.Battle;

/// <summary>An invitation into a co-op room, with who has sent it.</summary>
public record struct GVETeam_tip(long roomId, int userId, int token, string name);

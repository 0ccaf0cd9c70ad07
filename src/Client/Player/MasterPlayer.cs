namespace Kazro.Client.Players;

/// <summary>The signed-in player.</summary>
public sealed class MasterPlayer : Player;

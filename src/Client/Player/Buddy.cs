namespace Kazro.Client.Players;

/// <summary>A playable character that a player owns and develops.</summary>
public class Buddy;

namespace Kazro.Client.Players;

/// <summary>Up to three buddies who fight together.</summary>
public class Team;

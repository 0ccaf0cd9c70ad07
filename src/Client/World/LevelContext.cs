namespace Kazro.Client.World;

/// <summary>The record of the level run being played.</summary>
public class LevelContext;

namespace Kazro.Client.World;

/// <summary>How well a level was played, best first.</summary>
public enum EnumLevelRank { SSS = 1, SS, S, A, B, C, D, None }

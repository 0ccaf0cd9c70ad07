namespace Kazro.Client.Players;

/// <summary>Kinds of timed activities; End stands for what is none.</summary>
public enum ActivityType { Level = 1, WorldBoss, Survival, GroupRisk, Integral, End }

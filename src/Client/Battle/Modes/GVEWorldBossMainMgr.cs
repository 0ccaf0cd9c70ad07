namespace Kazro.Client.Battle;

/// <summary>Manages the world of a boss that teams fight together.</summary>
public sealed class GVEWorldBossMainMgr : Component;

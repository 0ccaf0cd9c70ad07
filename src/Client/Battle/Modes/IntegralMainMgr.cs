namespace Kazro.Client.Battle;

/// <summary>Runs a level of the score season. It differs from others only in how it is entered and rewarded.</summary>
public sealed class IntegralMainMgr : LevelMainMgr;

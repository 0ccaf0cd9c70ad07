namespace Kazro.Client.World;

/// <summary>Goes into levels and out of them.</summary>
public static class LevelSwitchMgr
{
    /// <summary>The run being played, or none.</summary>
    public static LevelContext? GetLevelContext() => null;

    /// <summary>Reports how the run went.</summary>
    public static void Proto_level_result(LevelContext mo_levelContext, Action? in_cbAction) { }

    public static void DoLevelEnd(bool in_win) { }
    public static void QuitLevel(bool returnToCity) { }

    /// <summary>Forgets where the player was when he entered the last level.</summary>
    public static void ClearLevelEnterQuitInfo() { }
}

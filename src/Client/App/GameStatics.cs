namespace Kazro.Client.App;

/// <summary>The one list of what the game keeps in static fields. Whoever runs several games in one process calls it between them.</summary>
public static class GameStatics
{
    /// <summary>Ends the game and the engine, and leaves both as before the first start.</summary>
    public static void Reset()
    {
        LoginProcess.Reset();
        Singleton<StateManager>.Get().PopAllState();
        GameLoop.EndScenes();
        SingletonPool.DestroyAll();
        SceneSingleton<GameMain>.Set(null);
        SceneSingleton<KZMain>.Set(null);
        GameLoop.Shutdown();
        GameTimer.Clear(true);
        GameTimer.ClearAllNameTimer();
        SmoothUpdator.Clear();
        SessionVarify.Reset();
        UI_AutoMove.Forget();
        UI_Banner._isExpand = true;
        UI_Dialog.EnableAutoSkipDialog = false;
        UI_Guild.Forget();
        UI_Character_equipGem_setting.Forget();
        UI_Rename._lastRenameTime = 0;
        UI_TradeFilter.ResetParam();
        GLMisc.ForgetTimeIntervals();
        GLMisc.ClearCacheKeyMapData();
        UI_LevelResult_pageWinReward2.ShowNewBuddyItemId = -1;
        EnvInfo.Local = null;
        KZMain.BootModeOverride = null;
        ActorPreviewMainMgr.Cast = null;
        StandaloneArenaMainMgr.RestartLastPK = false;
        GLMisc.SaveInfoPath = null;
    }
}

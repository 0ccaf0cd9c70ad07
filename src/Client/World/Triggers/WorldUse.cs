namespace Kazro.Client.World;

/// <summary>What triggers and interactive objects do alike when the player uses them.</summary>
static class WorldUse
{
    /// <summary>Of the story trigger under the player that waits for a key; -1 for none.</summary>
    public static int TriggerPriority =>
        SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldTriggerArray.OrNull()?.GetNowPlayerAffectedTriggerPriority()
        ?? -1;

    /// <summary>The key that talks does something here and now.</summary>
    public static bool IsOffered => Math.Max(TriggerPriority, InterActiveObject.GetEnabledPriority()) >= 0
        && SceneSingleton<BehaviourMgr>.Get()?.IsOkToStartNewDrama(true) == true;

    public static void OpenScreen(string screen, string level)
    {
        if (UIMgr.IsUIOpenedOrPrepareOpen(screen)) return;
        if (screen == Name_UI.UI_LevelEntrance) UI_LevelEntrance.TryEnterLevel(GLMisc.ToInt(level));
        else UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
    }

    /// <summary>False while another runs.</summary>
    public static bool StartStory(string selector, bool waitAWhile)
    {
        if (SceneSingleton<BehaviourMgr>.Get() is not { } stories || !stories.IsOkToStartNewDrama(waitAWhile)) return false;
        stories.CreateDramaSelectorAgent(selector);
        return true;
    }

    public static void OfferLevel(int levelId)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Team);
        UIMgr.CmdUI<UICmd_UI_Team__ProtoBack>.Send(levelId, null, null, ActivityType.End, null, null);
    }
}

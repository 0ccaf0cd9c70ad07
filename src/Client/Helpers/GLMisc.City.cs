namespace Kazro.Client.Helpers;

// The city where the player was, the way to its places, and small operations without a place of their own.
public static partial class GLMisc
{
    const int DefaultCity = 1;
    const int MaleBuddy = 1, FemaleBuddy = 2;
    const float SecondsToFadeOut = 0.3f, SecondsToFadeIn = 0.2f;

    /// <summary>Real time at which each key was last let through.</summary>
    static readonly Dictionary<string, float> _dictInterval = [];

    /// <summary>Remembers the city for the next sign-in and for the way back from a level.</summary>
    public static void SavePlayerCityPosition()
    {
        if (SceneSingleton<WorldSceneMgr>.Get().OrNull() is not { } worlds) return;
        if (Row<GameData_World>(worlds.CurrentWorldID) is { type: (int)WorldType.City } city)
            Singleton<PlayerDataCacheManager>.Get().Save(new PLCP { world_id = city.ID });
    }

    /// <summary>Whether a city was remembered; gives the first one otherwise.</summary>
    public static bool LoadPlayerCity(out int ot_worldId)
    {
        PLCP? row = Singleton<PlayerDataCacheManager>.Get().Load<PLCP>().FirstOrDefault();
        ot_worldId = row?.world_id ?? DefaultCity;
        return row is not null;
    }

    /// <summary>Brings the player to a point of the map, behind a fade when it lies in this world.</summary>
    public static void CityTeleport(GameData_Teleport? in_data)
    {
        if (in_data is null || SceneSingleton<WorldSceneMgr>.Get().OrNull() is not { } worlds) return;
        if (in_data.portWorldId != worlds.CurrentWorldID || worlds.CurrentWorldMode == WorldMode.WorldB)
        {
            worlds.LoadWorld(in_data.portWorldId, Vector3.Zero, Quaternion.Identity, in_data.portMarkerName, WorldMode.WorldA);
            return;
        }
        Signal<Signal_World__ModeChangeRequest>.Instance?.Invoke(WorldMode.WorldA, WorldChangeMode.Mode2, true);
        UIMgr.ShowFadeOut(SecondsToFadeOut, () =>
        {
            Character? character = Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main?.BindChar;
            if (character != null) worlds.CurrentWorldMarkerArray?[in_data.portMarkerName]?.Locate(character!);
            UIMgr.ShowFadeIn(SecondsToFadeIn, null);
        });
    }

    /// <summary>Seconds since the battle began, 0 without one.</summary>
    public static float GetFrameTime() => SceneSingleton<DCombatFramePlayer>.Get().OrNull()?.FrameTime ?? 0;

    /// <summary>Lets something through once in a while: true when more than so many seconds have passed since the last true for the key.</summary>
    public static bool IsTimeIntervalOk_careAboutKey(string in_key, float in_intervalSec)
    {
        float now = (float)Clock.RealTime;
        if (_dictInterval.TryGetValue(in_key, out float last) && now - last <= in_intervalSec) return false;
        _dictInterval[in_key] = now;
        return true;
    }

    /// <summary>For looks only: a battle draws from a generator of its own.</summary>
    public static int GetRandomInclusive(int in_v1, int in_v2) => Random.Shared.Next(Math.Min(in_v1, in_v2), Math.Max(in_v1, in_v2) + 1);

    /// <summary>How far a cycle of so many seconds has come, the same for everything that asks.</summary>
    public static float GetGeneralTimeLerpPrecent(float in_loopLengthSeconds)
    {
        double cycles = Clock.RealTime / (in_loopLengthSeconds > 0 ? in_loopLengthSeconds : 1);
        return (float)(cycles - Math.Floor(cycles));
    }

    /// <summary>0, 1 and, for a step that is done, 2: as behaviour trees count.</summary>
    public static int ConvertTaskStepStatusToBehaviour(int in_status) => in_status is 0 or 1 ? in_status : 2;
    public static int ConvertBehaviourToTaskStepStatus(int in_status) => in_status is 0 or 1 ? in_status : 30;

    /// <summary>Models of all kinds have one name.</summary>
    public static string GetModelPostfix(int in_type) => "";

    public static int GetBuddyClassID(int buddyid) => Row<GameData_Buddy>(buddyid)?.classid ?? 0;

    /// <summary>The picture of the main character, before the player has one.</summary>
    public static string GetMasterPortraitName(bool in_male) =>
        Row<GameData_Buddy>(in_male ? MaleBuddy : FemaleBuddy) is { } buddy ? Row<GameData_Character>(buddy.character[0])?.icon ?? "" : "";
}

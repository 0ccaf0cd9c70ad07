namespace Kazro.Client.Helpers;

// The city where the player was, and the way to its places.
public static partial class GLMisc
{
    const int DefaultCity = 1;
    const float SecondsToFadeOut = 0.3f, SecondsToFadeIn = 0.2f;

    /// <summary>Remembers the city for the next sign-in and for the way back from a level.</summary>
    public static void SavePlayerCityPosition()
    {
        if (SceneSingleton<WorldSceneMgr>.Get() is not { } worlds) return;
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
        if (in_data is null || SceneSingleton<WorldSceneMgr>.Get() is not { } worlds) return;
        if (in_data.portWorldId != worlds.CurrentWorldID || worlds.CurrentWorldMode == WorldMode.WorldB)
            worlds.LoadWorld(in_data.portWorldId, Vector3.Zero, Quaternion.Identity, in_data.portMarkerName, WorldMode.WorldA);
        else FadeToMarker(worlds, in_data.portMarkerName, WorldMode.WorldA);
    }

    internal static void FadeToMarker(WorldSceneMgr worlds, string marker, WorldMode mode)
    {
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(mode, WorldChangeMode.Mode2, true);
        UIMgr.SetTravelling(true);
        UIMgr.ShowFadeOut(SecondsToFadeOut, () =>
        {
            // The place that he leaves learns of it only with the next steps of the physics.
            SceneSingleton<GameMain>.Get()!.CallLater(SecondsToFadeIn / 2, () =>
            {
                if (worlds != null) worlds.OfferNearest();
                UIMgr.SetTravelling(false);
            });
            Character? character = Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main?.BindChar;
            if (character != null) worlds.CurrentWorldMarkerArray?[marker]?.Locate(character!);
            UIMgr.ShowFadeIn(SecondsToFadeIn, null);
        });
    }
}

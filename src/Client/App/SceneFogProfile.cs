namespace Kazro.Client.App;

/// <summary>The fog and ambient light of each scene, by its name.</summary>
public sealed class SceneFogProfile : DataAsset
{
    [Authored]
    public sealed class SceneFogSetting
    {
        public AmbientMode ambientMode;
        public Color ambientLight = Color.White;
        public bool fog;
        public Color fogColor = Color.White;
        public float fogDensity;
        public float fogEndDistance;
        public FogMode fogMode;
        public float fogStartDistance;
    }

    [Authored] string[]? _sceneNames;
    [Authored] SceneFogSetting[]? _fogSettings;

    SceneFogSetting? _saved;

    /// <summary>Keeps what the engine shows now, for <see cref="RestoreFog()"/>.</summary>
    public void SaveFog() => SaveFog(_saved = new SceneFogSetting());

    public static void SaveFog(SceneFogSetting setting)
    {
        AtmosphereSettings now = Atmosphere.Now;
        setting.ambientMode = now.AmbientMode;
        setting.ambientLight = now.SkyLight;
        setting.fog = now.Fog != FogMode.Off;
        setting.fogColor = now.FogColor;
        setting.fogDensity = now.FogDensity;
        setting.fogEndDistance = now.FogEnd;
        setting.fogMode = now.Fog;
        setting.fogStartDistance = now.FogStart;
    }

    public void RestoreFog()
    {
        if (_saved is not null) RestoreFog(_saved);
    }

    public static void RestoreFog(SceneFogSetting setting) => Atmosphere.Now = new AtmosphereSettings
    {
        AmbientMode = setting.ambientMode,
        SkyLight = setting.ambientLight,
        Fog = setting.fog ? setting.fogMode : FogMode.Off,
        FogColor = setting.fogColor,
        FogDensity = setting.fogDensity,
        FogEnd = setting.fogEndDistance,
        FogStart = setting.fogStartDistance,
    };

    /// <summary>Shows the fog of a scene; one that isn't listed changes nothing.</summary>
    public void Apply(string scene)
    {
        int at = IndexOf(scene);
        if (at >= 0 && at < _fogSettings!.Length) RestoreFog(_fogSettings[at]);
    }

    public void ClearFogSettings()
    {
        _sceneNames = null;
        _fogSettings = null;
    }

    /// <summary>Makes what the engine shows now the setting of a scene.</summary>
    public void AddFogSetting(string scene)
    {
        int at = IndexOf(scene);
        if (at < 0)
        {
            _sceneNames = [.. _sceneNames ?? [], scene];
            _fogSettings = [.. _fogSettings ?? [], new SceneFogSetting()];
            at = _fogSettings.Length - 1;
        }
        SaveFog(_fogSettings![at]);
    }

    int IndexOf(string scene) => _sceneNames is null || _fogSettings is null ? -1 : Array.IndexOf(_sceneNames, scene);
}

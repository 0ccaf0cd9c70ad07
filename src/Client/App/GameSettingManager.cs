namespace Kazro.Client.App;

/// <summary>
/// The player's settings and what they change. They belong to the device. Screens change them by signals, at once in
/// effect; only <see cref="Save"/> makes them outlive the program.
/// </summary>
public sealed partial class GameSettingManager : IDisposable
{
    const int LevelBits = 15, EcoBit = 16, HighFrameRateBit = 32;
    const int AssistBit = 1, ShowPlayerBit = 2, SyntheticalBit = 4;
    const int ControlTypes = 3;

    GSET? _settings;
    GSET2? _moreSettings;
    readonly SignalListener _signals = new();

    public GraphicProfile.Level CurrentGraphicLevel { get; private set; }
    /// <summary>Saves power: looks and moves like the lowest tier, whichever is chosen.</summary>
    public bool EcoMode { get; private set; }
    /// <summary>What the player wants; <see cref="HFR"/> tells whether the tier allows it.</summary>
    public bool HighFrameRate { get; private set; } = true;
    public bool MainVolMute { get; private set; }
    public float MainVol { get; private set; } = 1;
    public float BGMVol { get; private set; } = 1;
    public float NormalChannelVol { get; private set; } = 1;
    public float VoiceChannelVol { get; private set; } = 1;
    public float UIChannelVol { get; private set; } = 1;
    /// <summary>The camera turns towards targets by itself.</summary>
    public bool CameraAutoAssist { get; private set; } = true;
    public bool ShowPlayer { get; private set; } = true;
    public bool ShowSyntheticalValue { get; private set; } = true;
    /// <summary>How much faster than usual the player turns the camera: -0.5 to 0.5.</summary>
    public float CameraManualRotFactor { get; private set; }
    /// <summary>How much farther than usual the camera stays away: -0.5 to 1.5.</summary>
    public float CameraDistanceFactor { get; private set; }
    /// <summary>The scheme of the battle buttons, 0 to 2.</summary>
    public int PlayerControlType { get; private set; }

    public int GraphicBit => (int)CurrentGraphicLevel | (EcoMode ? EcoBit : 0) | (HighFrameRate ? HighFrameRateBit : 0);
    public int ControlBit =>
        (CameraAutoAssist ? AssistBit : 0) | (ShowPlayer ? ShowPlayerBit : 0) | (ShowSyntheticalValue ? SyntheticalBit : 0);

    /// <summary>The tier that suits this device.</summary>
    public GraphicProfile.Level RecommendGraphicLevel { get; private set; }
    /// <summary>The graphics device is in no list.</summary>
    public bool UnknownDevices { get; private set; }

    public void Init()
    {
        Subscribe();
        TestGraphicLevel();
        LoadSettings();
        FindDistortionShader();
        ApplyGraphicSetting();
        Debug.Log($"{GameLoop.Platform.Device.GraphicsDevice}: {this}");
        if (Audio is not { } audio) return;
        audio.SetMainVolume(MainVol);
        audio.SetBGMVolume(BGMVol);
        audio.SetSFXVolume(BankAudioMgr.Bus.SFX_Normal, NormalChannelVol);
        audio.SetSFXVolume(BankAudioMgr.Bus.SFX_Voice, VoiceChannelVol);
        audio.SetSFXVolume(BankAudioMgr.Bus.SFX_UI, UIChannelVol);
    }

    /// <summary>The nearest distance of the camera that it may have.</summary>
    public static float WithinReach(float cameraDistance) => Math.Clamp(cameraDistance, -0.5f, 1.5f);

    /// <summary>Doesn't save.</summary>
    public void Term()
    {
        _signals.Dispose();
        DestroyPreviewScene();
        ReleaseMainRT();
    }

    public void Dispose() { }

    /// <summary>Takes the graphics lists of new content.</summary>
    public void RefreshAssets()
    {
        TestGraphicLevel();
        ApplyGraphicSetting();
    }

    public void Save()
    {
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        if (_settings is null || _moreSettings is null) return;
        UpdateSettingCache(_settings);
        _moreSettings.float_field1 = CameraDistanceFactor;
        cache.InTransaction(() =>
        {
            cache.Save(_settings);
            cache.Save(_moreSettings);
        });
    }

    /// <summary>One line for whoever looks for faults.</summary>
    public override string ToString() =>
        $"{(EcoMode ? "Eco" : $"{CurrentGraphicLevel}/{RecommendGraphicLevel}")}|HFR:{HFR}|HDR:{HDR}|MSAA:{_tier.Msaa}/{Samples}"
        + $"|PP:{_tier.PostProcessing}|PPAA:{_tier.SmoothsEdges}|DIST:{_tier.Distortion}|REFL:{MirrorReflect}"
        + $"|SCR:{HeightMainRT}p)";

    static KZMain? Main => SceneSingleton<KZMain>.Get();
    static BankAudioMgr? Audio => SceneSingleton<BankAudioMgr>.Get();

    void LoadSettings()
    {
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        _settings = cache.Load<GSET>().FirstOrDefault();
        if (_settings is not null) TakeSettings(_settings);
        else UpdateSettingCache(_settings = new GSET());

        _moreSettings = cache.Load<GSET2>().FirstOrDefault();
        if (_moreSettings is not null) CameraDistanceFactor = _moreSettings.float_field1;
        else _moreSettings = new GSET2 { float_field1 = CameraDistanceFactor };
    }

    void TakeSettings(GSET row)
    {
        CurrentGraphicLevel = (GraphicProfile.Level)(row.graphic_bit & LevelBits);
        if (CurrentGraphicLevel > GraphicProfile.Level.Level4) CurrentGraphicLevel = GraphicProfile.Level.Unknown;
        EcoMode = (row.graphic_bit & EcoBit) != 0;
        HighFrameRate = (row.graphic_bit & HighFrameRateBit) != 0;
        MainVol = row.vol_main;
        BGMVol = row.vol_bgm;
        NormalChannelVol = row.vol_normal_eff;
        VoiceChannelVol = row.vol_voice_eff;
        UIChannelVol = row.vol_ui_eff;
        CameraAutoAssist = (row.control_bit & AssistBit) != 0;
        ShowPlayer = (row.control_bit & ShowPlayerBit) != 0;
        ShowSyntheticalValue = (row.control_bit & SyntheticalBit) != 0;
        CameraManualRotFactor = row.control_camera_rot_factor;
        PlayerControlType = row.player_control_type;
    }

    void UpdateSettingCache(GSET row)
    {
        row.graphic_bit = GraphicBit;
        row.vol_main = MainVol;
        row.vol_bgm = BGMVol;
        row.vol_normal_eff = NormalChannelVol;
        row.vol_voice_eff = VoiceChannelVol;
        row.vol_ui_eff = UIChannelVol;
        row.control_bit = ControlBit;
        row.control_camera_rot_factor = CameraManualRotFactor;
        row.player_control_type = PlayerControlType;
    }

    void Subscribe()
    {
        _signals.Listen<Signal_Setting__GraphicLevelChange>(callBack_graphicLevel);
        _signals.Listen<Signal_Setting__HighFrameRateChange>(callBack_highFrameRate);
        _signals.Listen<Signal_Setting__MainVolMute>(callBack_mainVolMute);
        _signals.Listen<Signal_Setting__MainVolChange>(callBack_mainVol);
        _signals.Listen<Signal_Setting__BGMVolChange>(callBack_bgmVol);
        _signals.Listen<Signal_Setting__AudioChannelVolChange>(callBack_channelVol);
        _signals.Listen<Signal_Setting__CameraAutoAssist>(callBack_cameraAssist);
        _signals.Listen<Signal_Setting__ShowPlayer>(callBack_showPlayer);
        _signals.Listen<Signal_Setting__CameraManualRotFactorChange>(callBack_cameraRotFactor);
        _signals.Listen<Signal_Setting__CameraDistanceFactorChange>(callBack_cameraDistance);
        _signals.Listen<Signal_Setting__PlayerControlTypeChange>(callBack_controlType);
        _signals.Listen<Signal_Setting__ShowSyntheticalValue>(callBack_syntheticalValue);
        _signals.Listen<Signal_Setting__OrientationChange>(callBack_screenSize);
    }

    void callBack_graphicLevel(GraphicProfile.Level level, bool eco)
    {
        if (eco == EcoMode && level == CurrentGraphicLevel) return;
        CurrentGraphicLevel = level;
        EcoMode = eco;
        ApplyGraphicSetting();
    }

    void callBack_highFrameRate(bool value)
    {
        if (value == HighFrameRate) return;
        HighFrameRate = value;
        ApplyHighFrameRate();
    }

    void callBack_mainVolMute(bool enable)
    {
        MainVolMute = enable;
        Audio?.SetMainVolume(enable ? 0 : MainVol);
    }

    void callBack_mainVol(float vol)
    {
        MainVol = vol;
        Audio?.SetMainVolume(MainVolMute ? 0 : vol);
    }

    void callBack_bgmVol(float vol)
    {
        BGMVol = vol;
        Audio?.SetBGMVolume(vol);
    }

    void callBack_channelVol(BankAudioMgr.Bus bus, float vol)
    {
        if (bus == BankAudioMgr.Bus.SFX_Normal) NormalChannelVol = vol;
        if (bus == BankAudioMgr.Bus.SFX_Voice) VoiceChannelVol = vol;
        if (bus == BankAudioMgr.Bus.SFX_UI) UIChannelVol = vol;
        Audio?.SetSFXVolume(bus, vol);
    }

    void callBack_cameraAssist(bool value) => CameraAutoAssist = value;

    void callBack_showPlayer(bool value)
    {
        ShowPlayer = value;
        if (Singleton<CitySyncManager>.Valid()) Singleton<CitySyncManager>.Get().CheckShowPlayers();
    }

    void callBack_cameraRotFactor(float value) => CameraManualRotFactor = Math.Clamp(value, -0.5f, 0.5f);
    void callBack_cameraDistance(float value) => CameraDistanceFactor = WithinReach(value);
    void callBack_controlType(int value) => PlayerControlType = value is >= 0 and < ControlTypes ? value : 0;
    void callBack_syntheticalValue(bool value) => ShowSyntheticalValue = value;

    // The targets are as large as the window; the interface has followed it already.
    void callBack_screenSize(DeviceOrientation orientation) => ApplyGraphicSetting();
}

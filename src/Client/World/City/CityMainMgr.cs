namespace Kazro.Client.World;

/// <summary>Runs the city: brings the player's character there, lets him walk about, and steps whoever else is around.</summary>
public sealed class CityMainMgr : WorldMgrBase
{
    /// <summary>Nobody fights here: physics may take its time.</summary>
    const float FixedStep = 0.066666f;

    /// <summary>Metres that the camera comes nearer with each notch of the wheel.</summary>
    const float WheelStep = 0.25f;
    const float WheelSmooth = 0.1f;

    /// <summary>How much farther than set the wheel has moved the camera. It holds until the program ends.</summary>
    static float _wheelDistance;

    CrowdAgent? _rvoAgent;
    readonly SignalListener _signals = new();

    static Character? MasterCharacter => Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main?.BindChar.OrNull();

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__LStickMove>(Callback_LStickMove);
        _signals.Listen<Signal_Input__RStickMove>(Callback_RStickMove);
        _signals.Listen<Signal_Setting__CameraDistanceFactorChange>(static _ => MoveCamera(_wheelDistance = 0));
        Clock.FixedStep = FixedStep;
    }

    protected override void Term()
    {
        _signals.Dispose();
        MoveCamera(0);  // fights have a distance of their own
        if (Singleton<PlayerManager>.Valid()) MasterCharacter?.Deactivate(false);
    }

    protected override void Update()
    {
        Singleton<CitySyncManager>.Get().Update();
        if (Input.Wheel.Y != 0 && TargetInput.CanInput() && !UIMgr.IsOpenedUIsHasHideJoystick()
            && SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is { IsRunning: true })
        {
            float set = Singleton<GameSettingManager>.Get().CameraDistanceFactor;
            _wheelDistance = GameSettingManager.WithinReach(set + _wheelDistance - Input.Wheel.Y * WheelStep) - set;
            MoveCamera(_wheelDistance);
        }
    }

    // Before the camera follows: it must see where the characters really are.
    protected override void LateUpdate()
    {
        if (_rvoAgent is not null && MasterCharacter is { } master)
        {
            Vector3 place = master.Position;
            _rvoAgent.Position = new Vector2(place.X, place.Z);
            _rvoAgent.Elevation = place.Y;
        }
        if (Singleton<CharacterManager>.Get().Target.OrNull() is { } target) GLMisc.RectifyHeight(target.ActiveModel);
        Singleton<CityNPCManager>.Get().RectifyNpcHeight(Clock.Frame % CityNPCManager.Groups);
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        WorldSceneInitParam arrival = initParam ?? new WorldSceneInitParam();
        GameData_World? row = Singleton<DataHub>.Get().GetData<GameData_World>(id);
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(arrival.startMode, WorldChangeMode.Mode2, true);
        if (MasterCharacter is not { } character) return;
        character.Activate(true, ModelType.City);
        Place(character, arrival, row?.playerMarker ?? "");
        SceneSingleton<CityRandomPlayMgr>.Get()?.EnterWorld(id);
        if (row is { playerSync: not 0 }) Singleton<CitySyncManager>.Get().EnterWorld(id);
        LevelSwitchMgr.ClearLevelEnterQuitInfo();
        Singleton<CharacterManager>.Get().SetTargetCharacter(character);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        MoveCamera(_wheelDistance);
        if (character.ActiveModel is { } model)
        {
            _rvoAgent = GLMisc.GetRVOAgent(model);
            model.AddEffectLookup("ShowStep", "Prefab/Effect/eff_step_dust");
            model.AddCallbackLookup("ShowStep",
                static _ => SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_Normal, "city/Play_step"));
        }
        // The crowd walks around the player.
        if (_rvoAgent is not null) _rvoAgent.IsLocked = true;
        GLMisc.SavePlayerCityPosition();
        Singleton<MultiGroupPlayManager>.Get().HandleInviteTip();
    }

    static void MoveCamera(float farther) => Signals.Find<Signal_World__CameraLagChange>()?.Invoke(farther, WheelSmooth);

    static void Place(Character character, WorldSceneInitParam arrival, string playerMarker)
    {
        WorldMarkerArray? markers = SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldMarkerArray;
        if (arrival.toMarker.Length > 0 && markers?[arrival.toMarker] is { } wanted) wanted.Locate(character);
        else if (arrival.bornPos != Vector3.Zero) character.SetLocation(arrival.bornPos, arrival.bornRotation);
        else markers?[playerMarker]?.Locate(character);
    }
}

namespace Kazro.Client.Story;

// Camera, light and scenery.
public partial class DramaAgent
{
    const string _DRAMA_CAMERA_NODE_NAME = "CamDrama/", _LIGHT_NODE_NAME = "LightDrama/", _EFFECT_PATH = "Prefab/Effect/";
    const float CameraRests = 0.5f;

    Vector3 _nowCamFromPos, _nowCamToPos;
    Quaternion _nowCamFromRotation = Quaternion.Identity, _nowCamToRotation = Quaternion.Identity;
    /// <summary>0 while the camera isn't on its way.</summary>
    double _nowCamSwitchStartTime;
    float _nowCamSwitchTotalTime;
    Light? _dramaLight;
    CommonEffect? _pvEffect;
    readonly PreloadedScene _nextScene = new();

    static KZMain? Main => SceneSingleton<KZMain>.Get();
    static Camera? MainCamera => Main?.MainCamera.OrNull();
    static WorldSceneMgr? Worlds => SceneSingleton<WorldSceneMgr>.Get();
    static WorldCameraCradle? Rig => SceneSingleton<WorldCameraCradle>.Get();

    static void Hang(Camera camera, Transform on)
    {
        camera.Transform.SetParent(on, keepWorld: false);
        camera.Transform.LocalPosition = Vector3.Zero;
        camera.Transform.LocalRotation = Quaternion.Identity;
    }

    void ReturnCamera()
    {
        if (MainCamera is { } camera && Rig?.CameraCradle is { } cradle) Hang(camera, cradle);
    }

    /// <summary>Puts the camera on a node, which may move.</summary>
    public void Camera_playAnim(string param0, string param1)
    {
        if (MainCamera is not { } camera || Objects.Find(_DRAMA_CAMERA_NODE_NAME + param0) is not { } node) return;
        _nowCamSwitchStartTime = 0;
        Hang(camera, node.Transform);
        if (node.GetComponent<AnimationPlayer>() is not { } motion) return;
        motion.IsOn = true;
        motion.Play(param1);
    }

    public TreeStatus Camera_move_pre(int param0, float param1, float param2)
    {
        Rig?.ChangeRouter(param0, param1, param2);
        return TreeStatus.Success;
    }

    public TreeStatus Camera_move() => DoneIf(Rig?.IsCameraStill(CameraRests) == true);

    /// <summary>Lets the camera glide onto a node; onto its own place for an empty name.</summary>
    public TreeStatus Camera_switch_pre(string param0, float param1)
    {
        Transform? target = param0.Length == 0 ? Rig?.CameraCradle : Objects.Find(_DRAMA_CAMERA_NODE_NAME + param0)?.Transform;
        if (MainCamera is not { } camera || target is null) return TreeStatus.Failure;
        _nowCamFromPos = camera.Transform.Position;
        _nowCamFromRotation = camera.Transform.Rotation;
        _nowCamToPos = target.Position;
        _nowCamToRotation = target.Rotation;
        _nowCamSwitchStartTime = Clock.RealTime;
        _nowCamSwitchTotalTime = param1;
        Hang(camera, target);
        if (target.Object.GetComponent<AnimationPlayer>() is { } motion) motion.IsOn = false;
        camera.Transform.Position = _nowCamFromPos;
        camera.Transform.Rotation = _nowCamFromRotation;
        return TreeStatus.Success;
    }

    public TreeStatus Camera_switch() => DoneIf(_nowCamSwitchStartTime == 0);

    void MoveCamera()
    {
        if (_nowCamSwitchStartTime == 0 || MainCamera is not { } camera) return;
        float t = _nowCamSwitchTotalTime > 0 && !IsInHurry
            ? Math.Clamp((float)(Clock.RealTime - _nowCamSwitchStartTime) / _nowCamSwitchTotalTime, 0, 1)
            : 1;
        camera.Transform.Position = Vector3.Lerp(_nowCamFromPos, _nowCamToPos, t);
        camera.Transform.Rotation = Quaternion.Lerp(_nowCamFromRotation, _nowCamToRotation, t);
        if (t >= 1) _nowCamSwitchStartTime = 0;
    }

    /// <summary>Lights the scene by a light of the story; by the world's own again for an empty name.</summary>
    public void Light_switch(string in_lightName)
    {
        bool isOwn = in_lightName.Length > 0;
        if (isOwn)
        {
            if (Objects.Find(_LIGHT_NODE_NAME + in_lightName)?.GetComponentBelow<Light>(true) is not { } light) return;
            _dramaLight = light;
        }
        if (_dramaLight != null) _dramaLight!.Object.Active = isOwn;
        if (Worlds?.CurrentWorldActiveLight.OrNull() is { } sun) sun.Object.Active = !isOwn;
    }

    /// <summary>Loads a scene unseen, to take the place of the present one later.</summary>
    public void PreloadScene(string Param) => _nextScene.Load(Param, () =>
    {
        if (_nowBlockType == (int)EnumBehaviourBlockType.BlockTillSceneLoaded) Resolve(Resolved);
    });

    public void ReplaceActiveArtScene() => _nextScene.ReplaceActiveArtScene();

    public void DeactivateActiveArtScene() => Worlds?.DeactivateActiveArtScene();

    /// <summary>1 goes to the inner layer, anything else to the outer one.</summary>
    public void World_switch(int world_type)
    {
        WorldMode mode = world_type == 1 ? WorldMode.WorldB : WorldMode.WorldA;
        if (Worlds?.CurrentWorldMode != mode)
            Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(mode, WorldChangeMode.Mode2, false);
    }

    public void World_Warp([Names("GameData_World")] int in_WorldID, string Marker_name)
    {
        Worlds?.LoadWorld(in_WorldID, Vector3.Zero, Quaternion.Identity, Marker_name, WorldMode.WorldA);
        if (in_WorldID == LoginProcess.FIRST_SCENE)
            ServerRequest.Send<Proto_FirstBattleOver>(Proto_FirstBattleOver.GetUrl(), static _ => { });
    }

    /// <param name="param0">Milliseconds.</param>
    public void WorldSwitchEffect_play(int param0) => Worlds?.AddWorldSwitchEffect(param0 / 1000f);

    public TreeStatus play_anim_prefab_pre(string anim_name, int anim_time)
    {
        if (SceneSingleton<GVEWorldBossMainMgr>.Valid() || SceneSingleton<EffectMgr>.Get() is not { } effects)
            return TreeStatus.Success;
        _pvEffect = effects.PlayEffect(_EFFECT_PATH + anim_name, null, null);
        if (Worlds?.CurrentWorldType != WorldType.OnlineWorldBoss) return TreeStatus.Success;
        UI_open(Name_UI.UI_SkipPv);
        UIMgr.CmdUI<UICmd_UI_SkipPv__setClick>.Send((Action)(() =>
        {
            _pvEffect.OrNull()?.Term();
            Singleton<DCombatGroupManager>.Get().SpawnNow();
        }));
        return TreeStatus.Success;
    }

    public TreeStatus play_anim_prefab()
    {
        if (_pvEffect != null) return TreeStatus.Running;
        UI_close(Name_UI.UI_SkipPv);
        return TreeStatus.Success;
    }

    void callBack_effectDestroy(CommonEffect effect)
    {
        if (effect == _pvEffect) _pvEffect = null;
    }
}

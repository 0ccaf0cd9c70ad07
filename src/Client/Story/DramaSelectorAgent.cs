namespace Kazro.Client.Story;

/// <summary>
/// A short tree that places and objects start: it looks at the player's state, says something, or begins a story.
/// </summary>
public sealed class DramaSelectorAgent : StoryAgent
{
    float _pvEffectEndTime;

    public bool End => _end;

    static Character? Target =>
        SceneSingleton<WorldTargetInput>.Valid() ? Singleton<CharacterManager>.Get().Target.OrNull() : null;

    protected override void OnDestroyed()
    {
        if (!_end) UI_Dialog.EnableAutoSkipDialog = false;
    }

    protected override void Update()
    {
        if (_end || RunTree() == TreeStatus.Running) return;
        _end = true;
        RaiseEnd(this);
        UI_Dialog.EnableAutoSkipDialog = false;
    }

    public void DramaAgent_active([Names("tree")] string param0) =>
        SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(param0, null);

    public void Play_soundEffect([Names("sound")] string effect_name, float v_volume = 1, float v_pitch = 1) =>
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_Voice, effect_name);

    /// <param name="anim_time">Milliseconds.</param>
    public TreeStatus play_anim_prefab_pre(string anim_name, int anim_time)
    {
        if (SceneSingleton<EffectMgr>.Get() is not { } effects) return TreeStatus.Success;
        effects.PlayEffect("Prefab/Effect/" + anim_name, null, null);
        _pvEffectEndTime = Now + anim_time / 1000f;
        return TreeStatus.Success;
    }

    public TreeStatus play_anim_prefab() => DoneIf(Now > _pvEffectEndTime);

    public static void Param_clearAll() => Tasks.Param_clearAll();

    public void Player_faceToPosition(Vector3 param0) => Target?.Face(param0, (int)SmoothType.Immediate);

    /// <summary>Degrees between where the player looks and the point: 0 ahead, 180 behind.</summary>
    public float Player_faceToPositionAngle(Vector3 param0)
    {
        if (Target is not { } target) return 0;
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, target.Rotation), way = (param0 - target.Position) with { Y = 0 };
        return way == Vector3.Zero
            ? 0
            : float.RadiansToDegrees(
                MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(ahead), Vector3.Normalize(way)), -1, 1)));
    }

    /// <summary>Not in use any more, but trees still ask for them.</summary>
    public bool Task_isRunning(int param0) => true;
    public bool Task_isFinish(int param0) => true;
    public void StopBubble() { }
}

namespace Kazro.Client.Battle;

/// <summary>
/// Base of what runs a world, in the manager scene of its type. It lives as long as the world; its steps begin when it switches
/// its object on, once the world is loaded.
/// </summary>
public abstract partial class WorldMgrBase : Component
{
    /// <summary>Farther out than that the stick makes the character run.</summary>
    const float RunPush = 0.8f;

    bool _ended;

    protected static WorldCameraCradle Cradle => SceneSingleton<WorldCameraCradle>.Get()!;
    protected static WorldTargetInput TargetInput => SceneSingleton<WorldTargetInput>.Get()!;

    /// <summary>Subscribes to signals and prepares the mode.</summary>
    protected abstract void Init();
    /// <summary>Undoes <see cref="Init"/>.</summary>
    protected abstract void Term();

    protected sealed override void OnCreated()
    {
        SceneSingleton<WorldTargetInput>.Set(Object.AddComponent<WorldTargetInput>());
        SceneSingleton<WorldCameraCradle>.Set(Object.AddComponent<WorldCameraCradle>());
        Init();
        Object.Active = false;
    }

    protected sealed override void OnDestroyed()
    {
        _ended = true;
        Term();
    }

    /// <summary>Plays a story, then goes on; at once without a name, or when there is no such story.</summary>
    protected static void ShowDrama(string dramaName, Action? cb)
    {
        DramaAgent? story = dramaName.Length == 0
            ? null
            : SceneSingleton<BehaviourMgr>.Get()?.CreateDramaAgent(dramaName, _ => cb?.Invoke());
        if (story == null) cb?.Invoke();
    }

    /// <summary>The movement stick outside battles: a light push turns the character, a far one lets it walk or run.</summary>
    protected static void Callback_LStickMove(int index, ControlAxisDegree circle, Vector2 dir)
    {
        if (TargetInput.GetPlayerTarget(index) is not { } character) return;
        Vector3 way = Cradle.AxisToDirInWorld(dir);
        if (circle == ControlAxisDegree.Circle1)
        {
            if (character.ActiveModel is { } model && !model.IsStopped()) character.Stop();
            return;
        }
        if (circle == ControlAxisDegree.Circle2)
        {
            character.Turn(way, (int)SmoothType.Fast);
            return;
        }
        if (dir.Length() > RunPush) character.Run(way, (int)SmoothType.Faster);
        else character.Walk(way, (int)SmoothType.Fast);
        // The view goes back to its own pitch.
        Signals.Find<Signal_World__CameraRotXChange>()?.Invoke(0);
    }

    /// <summary>The other stick turns the camera, as fast as the player likes it.</summary>
    protected static void Callback_RStickMove(int index, Vector2 dir)
    {
        if (Interface.KeysMoveSelection) dir = default;  // on a page it moves the text
        float factor = 1 + Singleton<GameSettingManager>.Get().CameraManualRotFactor;
        Cradle.ChangeManualRotation(new Vector2(dir.Y, dir.X) * factor);
    }
}

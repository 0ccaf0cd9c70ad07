using System.Collections;

namespace Kazro.Client.World;

// A world goes from one of its modes to the other, at once or behind the picture of an old television set.
public sealed partial class WorldSceneMgr
{
    const float BeforeEffect = 0.2f, BeforeChange = 0.2f, EffectTime = 0.5f;

    [Optional] public Shader? worldChangeShader;
    public float screenSaturation = 0.6f;
    [Optional] public Texture? chromaticAberrationPattern;
    public float chromaticAberrationMagnitude = 0.4f;
    [Optional] public Texture? noisePattern;
    public float noiseMagnitude = 0.1f;
    [Optional] public Texture? staticPattern;
    [Optional] public Texture? staticMask;
    public float staticVertical;
    public float staticMagnitude = 0.325f;

    TaskHandle? _changeWorldModeTask;

    void Callback_WorldModeChange(WorldMode mode, WorldChangeMode changeMode, bool immediate)
    {
        if (immediate)
        {
            _currentWorld?.ChangeWorldMode(mode, changeMode);
            return;
        }
        GameMain.StopTask(_changeWorldModeTask);
        _changeWorldModeTask = GameMain.RunTask(ChangeWorldModeAsync(mode, changeMode));
    }

    IEnumerator ChangeWorldModeAsync(WorldMode mode, WorldChangeMode changeMode)
    {
        Signals.Find<Signal_EffectAudioPlay>()?.Invoke(Object);
        yield return Wait.Seconds(BeforeEffect);
        AddWorldSwitchEffect(EffectTime);
        yield return Wait.Seconds(BeforeChange);
        _currentWorld?.ChangeWorldMode(mode, changeMode);
        _changeWorldModeTask = null;
    }

    /// <summary>Disturbs the world's picture for so many seconds.</summary>
    public void AddWorldSwitchEffect(float timeLast)
    {
        if (_currentWorld is null) return;
        List<ScreenNoise> effects = [];
        foreach (ArtScene? scene in _currentWorld.artScenes)
        {
            if (scene?.LastCamera is not { } camera) continue;
            GLMisc.RemoveImageEffect<ScreenNoise>(camera);
            GLMisc.AddImageEffect<ScreenNoise>(camera, effect =>
            {
                effect.shader = worldChangeShader;
                effect.screenSaturation = screenSaturation;
                effect.chromaticAberrationPattern = chromaticAberrationPattern;
                effect.chromaticAberrationMagnitude = chromaticAberrationMagnitude;
                effect.noisePattern = noisePattern;
                effect.noiseMagnitude = noiseMagnitude;
                effect.staticPattern = staticPattern;
                effect.staticMask = staticMask;
                effect.staticVertical = staticVertical;
                effect.staticMagnitude = staticMagnitude;
                effects.Add(effect);
            });
        }
        // The world may be gone before the effect is over.
        GameTimer.Create(timeLast, (_, _) =>
        {
            foreach (ScreenNoise effect in effects)
                if (effect != null) effect.staticVertical = 0.2f + Random.Shared.NextSingle() * 0.6f;
        }, () =>
        {
            foreach (ScreenNoise effect in effects) Objects.DestroyNow(effect);
        });
    }

    public void DeactivateActiveArtScene() => _currentWorld?.ActiveArtScene?.Activate(false);

    /// <summary>Shows a scene, which has been loaded before, in place of the one that is seen.</summary>
    public void ReplaceActiveArtScene(string sceneName)
    {
        if (_currentWorld is not { } world) return;
        int index = world.ActiveArtSceneIndex;
        ArtScene? old = world.artScenes[index];
        ArtScene made = world.artScenes[index] = CreateArtScene(world, sceneName);
        if (old is not null)
        {
            old.TakeCameraBack();
            old.Activate(false);
            Scenes.Unload(old.scene);
        }
        made.Activate(true);
    }
}

namespace Kazro.Client.Presentation;

/// <summary>Something beside its picture that an effect does while it lives, on the effect's clock.</summary>
public abstract class EffectSegment : Component
{
    public abstract void Init(CommonEffect effect);
    public abstract void Tick(float deltaTime);

    /// <summary>Ends what the segment does outside the effect, which is destroyed.</summary>
    protected abstract void Stop();

    /// <summary>The effect is laid aside for its next use: camera and loops don't wait for its end.</summary>
    public virtual void Park() => Stop();

    protected override void OnDestroyed() => Stop();

    /// <summary>The main camera sees the effect's place.</summary>
    public bool IsVisible()
    {
        if (SceneSingleton<GameMain>.Get()?.MainCamera is not { } camera || camera == null) return false;
        Vector3 seen = camera.WorldToViewport(Transform.Position);
        return seen is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
    }
}

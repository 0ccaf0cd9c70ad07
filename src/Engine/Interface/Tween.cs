using System.Numerics;

namespace Kazro.Engine;

public enum TweenStyle { Once, Loop, PingPong }
public enum Ease { Linear, Out, In, InOut, OutBack, Bounce }

/// <summary>Base of what changes a value over time, on unscaled time: subclasses turn a factor from 0 to 1 into it.</summary>
public abstract class Tween : Component
{
    /// <summary>Seconds.</summary>
    [Authored] public float Duration { get; set; } = 0.2f;
    [Authored] public float Delay { get; set; }
    [Authored] public Ease Ease { get; set; } = Ease.Out;
    [Authored] public TweenStyle Style { get; set; }

    /// <summary>Once a run, when it has reached the end of its direction.</summary>
    public AuthoredEvent Finished = new();

    /// <summary>0 to 1, before the curve.</summary>
    public float Factor { get; set; }

    public void PlayForward() => IsOn = true;
    public void PlayReverse() => IsOn = true;
    /// <summary>To where the current direction begins, ready to run again.</summary>
    public void ResetToBeginning() => Factor = 0;

    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>The object's tween of a kind, added when missing, from where it stands now.</summary>
    protected static T On<T>(SceneObject o, float seconds) where T : Tween, new()
    {
        T tween = o.GetComponent<T>() ?? o.AddComponent<T>();
        tween.Duration = seconds;
        return tween;
    }
}

public sealed class TweenPosition : Tween
{
    public Vector3 From, To;
    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalPosition = Vector3.Lerp(From, To, factor);
    public static TweenPosition Begin(SceneObject o, float seconds, Vector3 to) { var t = On<TweenPosition>(o, seconds); t.From = o.Transform.LocalPosition; t.To = to; t.PlayForward(); return t; }
}

public sealed class TweenScale : Tween
{
    public Vector3 From = Vector3.One, To = Vector3.One;
    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalScale = Vector3.Lerp(From, To, factor);
    public static TweenScale Begin(SceneObject o, float seconds, Vector3 to) { var t = On<TweenScale>(o, seconds); t.From = o.Transform.LocalScale; t.To = to; t.PlayForward(); return t; }
}

/// <summary>Turns an object; angles in degrees.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 From, To;
    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalRotation = Rotations.FromEuler(Vector3.Lerp(From, To, factor));
    public static TweenRotation Begin(SceneObject o, float seconds, Vector3 to) { var t = On<TweenRotation>(o, seconds); t.From = o.Transform.LocalEulerAngles; t.To = to; t.PlayForward(); return t; }
}

/// <summary>Fades the panel or widget on the object.</summary>
public sealed class TweenAlpha : Tween
{
    public float From, To = 1;
    protected override void OnUpdate(float factor, bool isFinished) { if (GetComponent<Element>() is { } e) e.Alpha = From + (To - From) * factor; }
    public static TweenAlpha Begin(SceneObject o, float seconds, float to) { var t = On<TweenAlpha>(o, seconds); t.From = o.GetComponent<Element>()?.Alpha ?? 1; t.To = to; t.PlayForward(); return t; }
}

public sealed class TweenColor : Tween
{
    public Color From = Color.White, To = Color.White;
    protected override void OnUpdate(float factor, bool isFinished) { if (GetComponent<Widget>() is { } w) w.Color = Color.Lerp(From, To, factor); }
    public static TweenColor Begin(SceneObject o, float seconds, Color to) { var t = On<TweenColor>(o, seconds); t.From = o.GetComponent<Widget>()?.Color ?? to; t.To = to; t.PlayForward(); return t; }
}

public sealed class TweenSize : Tween
{
    public Vector2 From, To;
    protected override void OnUpdate(float factor, bool isFinished) { if (GetComponent<Widget>() is { } w) w.Size = Vector2.Lerp(From, To, factor); }
    public static TweenSize Begin(SceneObject o, float seconds, Vector2 to) { var t = On<TweenSize>(o, seconds); t.From = o.GetComponent<Widget>()?.Size ?? to; t.To = to; t.PlayForward(); return t; }
}

using System.Numerics;

namespace Kazro.Engine;

public sealed class TweenPosition : Tween
{
    public Vector3 From, To;
    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalPosition = Vector3.Lerp(From, To, factor);

    /// <summary>Moves an object from where it is to another local position.</summary>
    public static TweenPosition Begin(SceneObject o, float seconds, Vector3 to)
    {
        TweenPosition tween = On<TweenPosition>(o, seconds);
        (tween.From, tween.To) = (o.Transform.LocalPosition, to);
        tween.PlayForward();
        return tween;
    }
}

public sealed class TweenScale : Tween
{
    public Vector3 From = Vector3.One, To = Vector3.One;
    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalScale = Vector3.Lerp(From, To, factor);

    public static TweenScale Begin(SceneObject o, float seconds, Vector3 to)
    {
        TweenScale tween = On<TweenScale>(o, seconds);
        (tween.From, tween.To) = (o.Transform.LocalScale, to);
        tween.PlayForward();
        return tween;
    }
}

/// <summary>Turns an object; angles in degrees.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 From, To;
    protected override void OnUpdate(float factor, bool isFinished) =>
        Transform.LocalRotation = Rotations.FromEuler(Vector3.Lerp(From, To, factor));
}

/// <summary>Fades the panel or widget on the object, and with it all below.</summary>
public sealed class TweenAlpha : Tween
{
    public float From, To = 1;
    protected override void OnUpdate(float factor, bool isFinished)
    {
        if (GetComponent<Element>() is { } element) element.Alpha = Math.Clamp(From + (To - From) * factor, 0, 1);
    }
}

/// <summary>Changes the colour of the widget on the object; its opacity is left to others.</summary>
public sealed class TweenColor : Tween
{
    public Color From = Color.White, To = Color.White;
    protected override void OnUpdate(float factor, bool isFinished)
    {
        if (GetComponent<Widget>() is { } widget) widget.Color = Color.Lerp(From, To, factor).WithAlpha(widget.Alpha);
    }

    public static TweenColor Begin(SceneObject o, float seconds, Color to)
    {
        TweenColor tween = On<TweenColor>(o, seconds);
        (tween.From, tween.To) = (o.GetComponent<Widget>()?.Color ?? to, to);
        tween.PlayForward();
        return tween;
    }
}

namespace Kazro.Client.Ui;

/// <summary>Fades the material of a model or plane.</summary>
public sealed class TweenMatAlpha : Tween
{
    public float from = 1, to = 1;

    Material? _mat;
    Color _color;

    public float alpha
    {
        get => _color.A;
        set
        {
            _color = _color.WithAlpha(value);
            if (_mat != null) _mat!.Color = _color;
        }
    }

    protected override void OnCreated()
    {
        if (GetComponentBelow<Renderer>(true) is not { Materials.Count: > 0 } renderer) return;
        _mat = renderer.OwnMaterials()[0];
        _color = _mat.Color;
    }

    protected override void OnUpdate(float factor, bool isFinished) => alpha = float.Lerp(from, to, factor);

    /// <summary>Fades an object from where it is; at once when there is no time for it.</summary>
    public static TweenMatAlpha Begin(SceneObject go, float duration, float alpha)
    {
        TweenMatAlpha tween = On<TweenMatAlpha>(go, duration);
        (tween.from, tween.to) = (tween.alpha, alpha);
        if (duration > 0) tween.PlayForward();
        else
        {
            tween.Factor = 1;
            tween.IsOn = false;
        }
        return tween;
    }
}

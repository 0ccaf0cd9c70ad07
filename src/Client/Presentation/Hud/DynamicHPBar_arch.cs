namespace Kazro.Client.Presentation;

/// <summary>One layer of a boss's bar.</summary>
public sealed class DynamicHPBar_arch : Component
{
    static readonly Color Behind = new(0.45f, 0.45f, 0.5f, 1);

    public Sprite uiSprite_bg, uiSprite_fade, uiSprite_hp;

    BarSlide _slide = new();

    public bool IsUpdateComplete() => !_slide.Slides;

    public void UpdateHpPhase(float phase)
    {
        if (_slide.Set(phase))
        {
            uiSprite_hp.FillAmount = _slide.Target;
            uiSprite_fade.FillAmount = _slide.Trail;
        }
    }

    /// <summary>Draws it over the other layer, or under it and darker: neighbours can have nearly one colour.</summary>
    public void SetInFront(bool inFront)
    {
        (uiSprite_bg.Depth, uiSprite_fade.Depth, uiSprite_hp.Depth) = inFront ? (4, 5, 6) : (1, 2, 3);
        uiSprite_hp.GradientTop = uiSprite_hp.GradientBottom = inFront ? Color.White : Behind;
    }

    public void Put(float x, float y, float scale)
    {
        Transform.LocalPosition = new Vector3(x, y, 0);
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override void Update()
    {
        if (_slide.Step()) uiSprite_fade.FillAmount = _slide.Trail;
    }
}

namespace Kazro.Client.Presentation;

/// <summary>The player's HP bar.</summary>
public sealed class DynamicFadeHPBar : Component
{
    public Sprite uiSPrite_bar, uiSPrite_fade;

    BarSlide _slide = new();

    public float NowPhase => _slide.Target;

    public void UpdatePhase(float phase)
    {
        if (_slide.Set(phase))
        {
            uiSPrite_bar.FillAmount = _slide.Target;
            uiSPrite_fade.FillAmount = _slide.Trail;
        }
    }

    protected override void Update()
    {
        if (_slide.Step()) uiSPrite_fade.FillAmount = _slide.Trail;
    }
}

namespace Kazro.Client.Presentation;

/// <summary>A bar of any shape, cut to its length by two panels, with a slash at its end while the trail follows.</summary>
public sealed class DynamicHPBar : Component
{
    public Panel uiPanel_hp, uiPanel_fade;
    public SceneObject uiObj_fadeSlash;
    public float HpMaxPanelClipWidth, HpMinPanelClipWidth, HpMaxSlashX, HpMaxSlashY, HpMinSlashX, HpMinSlashY;

    BarSlide _slide = new();

    public void UpdateHpPhase(float phase)
    {
        if (!_slide.Set(phase)) return;
        Cut(uiPanel_hp, _slide.Target);
        Cut(uiPanel_fade, _slide.Trail);
        Transform slash = uiObj_fadeSlash.Transform;
        slash.LocalPosition = new Vector3(Vector2.Lerp(new(HpMinSlashX, HpMinSlashY), new(HpMaxSlashX, HpMaxSlashY),
            _slide.Target), slash.LocalPosition.Z);
        uiObj_fadeSlash.Active = true;
    }

    protected override void OnCreated() => uiObj_fadeSlash.Active = false;

    protected override void Update()
    {
        if (!_slide.Step()) return;
        Cut(uiPanel_fade, _slide.Trail);
        uiObj_fadeSlash.Active = _slide.Slides;
    }

    void Cut(Panel panel, float phase) =>
        panel.ClipRegion = panel.ClipRegion with { Z = float.Lerp(HpMinPanelClipWidth, HpMaxPanelClipWidth, phase) };
}

namespace Kazro.Client.Ui;

/// <summary>Keeps effects inside the clip region of the panel on its object.</summary>
public sealed class ParticleClipper : Component
{
    const float ClipInterval = 0.5f;
    static readonly ShaderParameter _Area = "_Area";

    Panel? _panel;
    float _next;

    protected override void OnStarted()
    {
        _panel = GetComponent<Panel>();
        Clip();
        Signals.Subscribe<Signal_EffectEnable>(ClipNew);
    }

    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_EffectEnable>(ClipNew);

    // It would stand out of the list until the next look.
    void ClipNew(CommonEffect effect) { if (Misc.IsAncestorOf(Transform, effect.Transform)) Clip(); }

    protected override void Update()
    {
        _next += Clock.Delta;
        if (_next < ClipInterval) return;
        _next = 0;
        Clip();
    }

    void Clip()
    {
        if (_panel == null) return;
        Vector4 area = AreaOf(_panel!);
        foreach (Renderer renderer in Object.GetComponentsBelow<Renderer>())
            foreach (Material material in renderer.OwnMaterials())
            {
                if (material == null) continue;
                if (!material.HasKeyword("AREA_ON")) material.SetKeyword("AREA_ON", true);
                material.SetVector(_Area, area);
            }
    }

    /// <summary>The clip region as left, bottom, right and top, seen from the root of the interface.</summary>
    static Vector4 AreaOf(Panel panel)
    {
        Vector4 region = panel.FinalClipRegion;
        (Vector3 at, float scale) = SceneSingleton<UIMgr>.Get() is { } ui
            ? (panel.Transform.Position - ui.Transform.Position, ui.Transform.LocalScale.X)
            : (panel.Transform.Position, 1);
        var center = new Vector2(at.X + region.X * scale, at.Y + region.Y * scale);
        Vector2 half = new Vector2(region.Z, region.W) * scale / 2;
        return new Vector4(center - half, center.X + half.X, center.Y + half.Y);
    }
}

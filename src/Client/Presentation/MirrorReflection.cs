namespace Kazro.Client.Presentation;

/// <summary>Sits on a mirror's surface: tells its camera when somebody is about to look at it.</summary>
public sealed class MirrorReflection : Component
{
    [NotAuthored] public MirrorCamera? mirrorCamera;

    Renderer? _renderer;

    protected override void OnCreated()
    {
        _renderer = GetComponent<Renderer>();
        if (_renderer != null) _renderer!.BeforeDrawn += OnBeforeDrawn;
    }

    protected override void OnDestroyed()
    {
        if (_renderer is not null) _renderer.BeforeDrawn -= OnBeforeDrawn;
    }

    void OnBeforeDrawn(Renderer renderer, Camera camera)
    {
        if (mirrorCamera != null) mirrorCamera!.RenderMirror();
    }
}

namespace Kazro.Client.World;

/// <summary>Stops its object's clips while nobody sees what they move.</summary>
public sealed class AnimatorPause : Component
{
    readonly List<Renderer> _renderers = [];
    AnimationPlayer? _animation;

    protected override void OnStarted()
    {
        _animation = GetComponent<AnimationPlayer>();
        Object.GetComponentsBelow(_renderers, inactiveToo: true);
    }

    protected override void LateUpdate()
    {
        if (_animation != null) _animation!.IsOn = _renderers.Exists(static renderer => renderer != null && renderer.IsVisible);
    }
}

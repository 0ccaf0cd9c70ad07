namespace Kazro.Client.Presentation;

/// <summary>Marks where floating texts hang.</summary>
public sealed class HUDRoot : Component
{
    public static SceneObject? go { get; private set; }

    protected override void OnCreated() => go = Object;
}

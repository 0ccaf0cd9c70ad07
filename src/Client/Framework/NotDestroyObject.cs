namespace Kazro.Client.Framework;

/// <summary>Keeps its object, with all below it, through loads that replace the world.</summary>
public sealed class NotDestroyObject : Component
{
    protected override void OnCreated() => Scenes.KeepThroughLoads(Object);
}

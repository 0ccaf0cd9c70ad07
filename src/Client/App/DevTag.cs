namespace Kazro.Client.App;

/// <summary>Hides an object that is only for developers.</summary>
public sealed class DevTag : Component
{
    protected override void OnCreated() => Object.Active = false;
}

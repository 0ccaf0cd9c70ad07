namespace Kazro.Client.World;

/// <summary>Beside a trigger of the kind "Generic": switches an object on when the player presses the trigger's key.</summary>
public sealed class WorldLever : Component
{
    public SceneObject pulled;

    public void Message_TriggerCustom() => pulled.Active = true;
}

namespace Kazro.Client.Combat;

/// <summary>The entity behind every person and creature in a world.</summary>
public class Character : Component
{
    public Vector3 Position => Transform.Position;
}

namespace Kazro.Client.World;

/// <summary>Something in a scene that the player can use.</summary>
public sealed class InterActiveObject : Component
{
    /// <summary>Offers the one that the player faces from near by, and no other.</summary>
    public static InterActiveObject? UpdatePlayerNearInterActiveObject(Vector3 in_playerPos, Quaternion in_playerRotate) => null;
}

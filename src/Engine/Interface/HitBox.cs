namespace Kazro.Engine;

/// <summary>Where an object of the interface takes touches. A box collider in every respect, but no part of the physics world.</summary>
public sealed class HitBox : BoxCollider
{
    /// <summary>Follows the size of the widget on its object.</summary>
    public bool FollowsWidget = true;
}

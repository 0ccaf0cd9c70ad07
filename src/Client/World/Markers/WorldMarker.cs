namespace Kazro.Client.World;

/// <summary>A named place with a direction: where players arrive, monsters appear and stories happen.</summary>
[Gives("marker")]
public class WorldMarker : Component
{
    Transform? _cachedTransform;

    public Transform CachedTrans => _cachedTransform ??= Transform;
    public string Name => Object.Name;

    public void Locate(Transform? transform)
    {
        if (transform != null) transform!.SetPositionAndRotation(CachedTrans.Position, CachedTrans.Rotation);
    }

    public void Locate(Character character) => character.Relocate(CachedTrans.Position, CachedTrans.Rotation);
}

namespace Kazro.Client.World;

/// <summary>The markers of one game scene by name.</summary>
public class WorldMarkerArray : SceneComponentArray<WorldMarker>
{
    readonly Dictionary<string, WorldMarker> _dict = [];

    public WorldMarker? this[string name] => _dict.GetValueOrDefault(name);

    // Of two with one name the later one counts.
    protected override void Init()
    {
        foreach (WorldMarker marker in array) _dict[marker.Name] = marker;
    }

    protected override void Term() { }
}

namespace Kazro.Client.World;

/// <summary>How the player arrives in a world.</summary>
public sealed class WorldSceneInitParam
{
    /// <summary>The marker at which he arrives; empty for none.</summary>
    public string toMarker = "";
    /// <summary>The place where he arrives; zero for none.</summary>
    public Vector3 bornPos;
    public Quaternion bornRotation = Quaternion.Identity;
    public WorldMode startMode = WorldMode.WorldA;
}

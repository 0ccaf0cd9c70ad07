namespace Kazro.Client.World;

/// <summary>One way for the camera to follow the player's character.</summary>
public sealed class WorldCameraRouter : Component
{
    public RouterSchema schema;
    public List<CameraPath> paths = [];
    /// <summary>Settings of the scheme, with ";" between them.</summary>
    public string extraParam = "";
    /// <summary>Turned by that much from where the scheme looks.</summary>
    public Vector3 rotation;
    public Vector3 offset;
    /// <summary>Metres behind the place that it looks at.</summary>
    public float pathLag = 5;
    public bool applySettingLag = true;
    public float posSmoothTime = 0.3f;
    public float rotSmoothTime = 0.3f;
    public bool checkChange;
}

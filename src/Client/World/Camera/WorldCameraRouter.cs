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
    /// <summary>The player's setting moves the camera farther away.</summary>
    public bool applySettingLag = true;
    /// <summary>0 keeps the time with which the router was chosen.</summary>
    public float posSmoothTime = 0.3f;
    public float rotSmoothTime = 0.3f;
    /// <summary>Tells while the followed character moves, so that a held stick is read anew.</summary>
    public bool checkChange;

    CameraSchemaFunc _schemaFunc = null!;

    public float Lag => pathLag + (applySettingLag ? Singleton<GameSettingManager>.Get().CameraDistanceFactor : 0);

    protected override void OnCreated()
    {
        _schemaFunc = ObjectCache<CameraSchemaFunc>.Get(schema.ToString())!;
        _schemaFunc.Init(this, paths);
        _schemaFunc.ParseParam(extraParam);
    }

    protected override void OnDestroyed() => _schemaFunc.Dispose();

    public void SetActive(bool active) => _schemaFunc.SetActive(active);
    public void SetActivePath(int index) => _schemaFunc.SetActivePath(index);
    public void SetDeltaTime(float deltaTime) => _schemaFunc.DeltaTime = deltaTime;
    public void SetManualRotation(Vector2 manualRotation) => _schemaFunc.ManualRotation = manualRotation;

    /// <summary>Works out where the camera should be.</summary>
    /// <param name="pos">The place that it looks at, and <paramref name="dir"/> the way it looks: both go on from the last
    /// time.</param>
    public void CalcCameraCradle(Transform target, float lag, ref Vector3 pos, ref Vector3 dir,
        ref Vector3 dest, ref Quaternion rot)
    {
        _schemaFunc.CalcPhase1(target, ref pos, ref dir);
        _schemaFunc.CalcPhase2(target, lag, rotation, offset, ref pos, ref dir, ref dest, ref rot);
        _schemaFunc.CalcPhase3(target, ref dest, ref rot);
    }
}

namespace Kazro.Client.Presentation;

/// <summary>Keeps a part of the interface over an object of the world, on whole units.</summary>
public sealed class UIFollowObject : Component
{
    SceneObject? _followedObj;
    Camera? _followedObjCam, _uiCam;

    public void Init(SceneObject in_followObj, Camera in_followObjCam, Camera in_uiCam)
    {
        _followedObj = in_followObj;
        _followedObjCam = in_followObjCam;
        _uiCam = in_uiCam;
    }

    protected override void Update()
    {
        if (_followedObj == null || _followedObjCam == null || _uiCam == null) return;
        Transform.Position = _uiCam!.ViewportToWorld(_followedObjCam!.WorldToViewport(_followedObj!.Transform.Position));
        Transform.LocalPosition = new Vector3(MathF.Round(Transform.LocalPosition.X), MathF.Round(Transform.LocalPosition.Y), 0);
    }
}

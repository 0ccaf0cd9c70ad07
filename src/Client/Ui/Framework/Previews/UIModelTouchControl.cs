namespace Kazro.Client.Ui;

/// <summary>Turns, lifts and zooms what a preview shows.</summary>
public sealed class UIModelTouchControl : Component
{
    const float _FACTOR_SCALE = 20, DegreesPerUnit = -0.5f;

    public Transform uiTrans_cameraRoot, uiTrans_dragRoot;
    public float YMax, YMin;
    /// <summary>The nearest place of the camera is the larger one of the two.</summary>
    public float ScaleMax, ScaleMin;

    public void CallBack_drag(float in_delta_x, float in_delta_y)
    {
        if (MathF.Abs(in_delta_x) > MathF.Abs(in_delta_y)) Turn(uiTrans_dragRoot, in_delta_x);
        else
        {
            uiTrans_cameraRoot.LocalPosition =
                uiTrans_cameraRoot.LocalPosition with { Y = Limit(uiTrans_cameraRoot.LocalPosition.Y - in_delta_y, YMin, YMax) };
        }
    }

    public void CallBack_scale(float in_scaleChange) =>
        uiTrans_cameraRoot.LocalPosition = uiTrans_cameraRoot.LocalPosition
            with
        { Z = Limit(uiTrans_cameraRoot.LocalPosition.Z - _FACTOR_SCALE * in_scaleChange, ScaleMax, ScaleMin) };

    public void Reset()
    {
        uiTrans_dragRoot.LocalRotation = Quaternion.Identity;
        uiTrans_cameraRoot.LocalPosition = Vector3.Zero;
    }

    static float Limit(float value, float low, float high) => value < low ? low : value > high ? high : value;

    internal static void Turn(Transform root, float way) =>
        root.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, DegreesPerUnit * way * MathF.PI / 180);
}

namespace Kazro.Client.Ui;

/// <summary>
/// What the model previews share: taking back what stands on a root, and putting a model there as its framing says.
/// </summary>
static class ModelStage
{
    public const float Fade = 0.3f;

    /// <summary>Gives every model on the root back to where models come from, also while its picture is off.</summary>
    public static void Clear(Transform root)
    {
        if (SceneSingleton<ModelMgr>.Get() is not { } models) return;
        foreach (CommonModel model in root.Object.GetComponentsBelow<CommonModel>(inactiveToo: true)) models.Terminate(model, 0);
    }

    public static CommonModel? GetModel(GameData_Model row, ModelType type) =>
        SceneSingleton<ModelMgr>.Get()?.GetModel(row.resPath, type, true, null).OrNull();

    /// <summary>Hangs the model on the root and frames it; its first action has been chosen.</summary>
    public static void Place(CommonModel model, Transform root, GameData_ModelImage framing, Camera? camera)
    {
        Transform place = model.Transform;
        Misc.SetParent(place, root, false);
        model.EnableRootMotion = false;
        model.Show(true);
        if (camera != null) camera!.FieldOfView = framing.fov;
        place.LocalScale = new Vector3(framing.flScale);
        place.LocalPosition = new Vector3(framing.flOffsetX, framing.flOffsetY, framing.flOffsetZ);
        place.LocalEulerAngles = new Vector3(framing.flRotateX, framing.flRotateY, framing.flRotateZ);
    }

    public static Vector3 LightAngles(GameData_ModelImage framing) =>
        new(framing.flPortraitLightX, framing.flPortraitLightY, framing.flPortraitLightZ);

    /// <summary>Turns the light with the model: its direction belongs to the portrait.</summary>
    public static void LightFrom(Transform? light, CommonModel model, GameData_ModelImage framing)
    {
        if (light == null) return;
        Vector3 direction = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(LightAngles(framing)));
        Quaternion turned = model.Transform.Rotation;
        light!.LocalRotation = turned * Rotations.Look(Vector3.Transform(direction, Quaternion.Inverse(turned)), Vector3.UnitY);
    }

    /// <summary>Plays an effect of screens on a root, in place of what plays there.</summary>
    public static void SetEffect(Transform? root, string? name)
    {
        if (root == null) return;
        GLMisc.ClearUiEffect(root);
        if (!string.IsNullOrEmpty(name) && GLMisc.PlayUIEffect(name, root!, false) is { } effect)
            Misc.SetLayer(effect.Object, root!.Object.Layer);
    }

    public static void SetLayer(Component? of, int layer) { if (of != null) Misc.SetLayer(of!.Object, layer); }
}

namespace Kazro.Client.Presentation;

/// <summary>Draws models into named pictures for portraits, each when it is asked for.</summary>
public sealed class ModelImageMgr : Component
{
    /// <summary>The picture kept for the icon of a mastered stage.</summary>
    public const int _NAME_CLEARANCE_ICON_TEXTURE = 66;

    const int Side = 1600;

    /// <summary>One model in its picture.</summary>
    public sealed class ModelImage(GameData_ModelImage data, CommonModel model, RenderTexture tex, int textureName)
    {
        public readonly GameData_ModelImage data = data;
        public readonly CommonModel model = model;
        public readonly RenderTexture tex = tex;
        public readonly int textureName = textureName;
        /// <summary>The light's direction as the model sees it: it turns along when the model is dragged.</summary>
        public Quaternion lightRot { get; private set; } = Quaternion.Identity;

        public void SetPortrait()
        {
            Transform place = model.Transform;
            place.LocalScale = new Vector3(data.flScale);
            place.LocalPosition = new Vector3(data.flOffsetX, data.flOffsetY, data.flOffsetZ);
            place.LocalEulerAngles = new Vector3(data.flRotateX, data.flRotateY, data.flRotateZ);
            Vector3 light = Vector3.Transform(Vector3.UnitZ,
                Rotations.FromEuler(new Vector3(data.flPortraitLightX, data.flPortraitLightY, data.flPortraitLightZ)));
            lightRot = Rotations.Look(Vector3.Transform(light, Quaternion.Inverse(place.Rotation)));
        }

        public void ResetModelRotate() => SetPortrait();

        public void OnDragModel(float in_delta_x, float in_delta_y) =>
            model.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY,
                float.DegreesToRadians(-0.5f * in_delta_x));
    }

    public Transform modelRoot = null!;
    public Camera modelCamera = null!;
    public Light modelLight = null!;

    readonly Dictionary<long, ModelImage> _imagePool = [];

    protected override void OnCreated()
    {
        modelCamera.IsOn = false;
        modelLight.LayerMask = 0;
    }

    public static long GetMIKey(int miID, int textureName) => ((long)textureName << 32) + miID;
    public static long GetMIKey(ModelImage mi) => GetMIKey(mi.data.ID, mi.textureName);
    public static string GetRTName(int textureName) => $"mi_{textureName}";
    public static RenderTexture GetTexture(int textureName) =>
        Singleton<GameSettingManager>.Get().CreateRenderTexture(GetRTName(textureName), Side, Side, false, 2);

    public ModelImage? Create(GameData_ModelImage miData, int modelID, ModelType modelType, int textureName,
        string? in_defaultAnimName)
    {
        long key = GetMIKey(miData.ID, textureName);
        if (!_imagePool.TryGetValue(key, out ModelImage? image)
            && Singleton<DataHub>.Get().GetData<GameData_Model>(modelID) is { } row
            && GLExt.GetModel(SceneSingleton<ModelMgr>.Get()!, row.resPath, modelType, true, null) is { } model)
        {
            Misc.SetParent(model.Transform, modelRoot, false);
            model.EnableRootMotion = false;
            if (string.IsNullOrEmpty(in_defaultAnimName)) model.PlayDefault(false, 0.3f);
            else model.PlayActionNow(in_defaultAnimName, true, 0.3f, 0);
            model.Show(true);
            Misc.SetLayer(model.Object, Layers.Hidden);
            image = new ModelImage(miData, model, GetTexture(textureName), textureName);
            image.SetPortrait();
            _imagePool.Add(key, image);
        }
        modelCamera.FieldOfView = miData.fov;
        return image;
    }

    public void Render(ModelImage? mi)
    {
        if (mi is null || mi.model == null) return;
        if (!mi.model.Object.IsActiveInTree) mi.model.Object.Active = true;
        modelCamera.FieldOfView = mi.data.fov;
        Misc.SetLayer(mi.model.Object, Layers.UICharacter);
        modelLight.LayerMask = 1 << Layers.UICharacter;
        modelLight.Transform.LocalRotation = mi.model.Transform.Rotation * mi.lightRot;
        modelCamera.Target = mi.tex;
        modelCamera.Render();
        modelCamera.Target = null;  // or it would keep the large picture for good
        Misc.SetLayer(mi.model.Object, Layers.Hidden);
        modelLight.LayerMask = 0;
    }

    public void Recycle(ModelImage mi)
    {
        _imagePool.Remove(GetMIKey(mi));
        GiveBack(mi);
    }

    public void RecycleAll()
    {
        foreach (ModelImage image in _imagePool.Values)
        {
            GiveBack(image);
            Singleton<GameSettingManager>.Get().DestroyRenderTexture(GetRTName(image.textureName));
        }
        _imagePool.Clear();
    }

    static void GiveBack(ModelImage image) => SceneSingleton<ModelMgr>.Get()?.Terminate(image.model, 0);
}

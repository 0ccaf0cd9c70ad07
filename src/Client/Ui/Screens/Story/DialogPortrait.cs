namespace Kazro.Client.Ui;

/// <summary>Who speaks: a drawn picture where there is one for the pose, else the model itself, which moves.</summary>
public sealed class DialogPortrait : Component
{
    const string FOLDER_UI_PORTRAIT_TRXTURE = "Dialog_portrait", FIRST_UI_PORTRAIT_TRXTURE_PREFIX = "1";
    const int PictureName = 67;
    const float Fade = 0.3f;

    /// <summary>The picture, and its shadow.</summary>
    public TextureWidget[] uiArrTex_portrait = [];

    int _model;
    ModelImageMgr.ModelImage? _image;

    static ModelImageMgr? Images => SceneSingleton<ModelImageMgr>.Get();

    public void Show(int in_modelID)
    {
        _model = in_modelID;
        Object.Active = true;
        Draw(FIRST_UI_PORTRAIT_TRXTURE_PREFIX, null);
    }

    /// <summary>By the name of an action.</summary>
    public void Pose(string in_animName) => Draw(in_animName, in_animName);

    public void Hide()
    {
        Recycle();
        Object.Active = false;
    }

    void Draw(string picture, string? action)
    {
        Texture? texture = Assets.Load<Texture>($"UI/texture/{FOLDER_UI_PORTRAIT_TRXTURE}/{_model}{picture}");  // most have none
        if (texture != null || _image?.model == null || action is null) Recycle();
        if (texture == null && _image is null) _image = MakeImage(action);
        else if (_image is not null)
        {
            _image.model.PlayActionNow(action!, false, Fade, 0);
            _image.model.PlayDefault(true, Fade);
        }
        foreach (TextureWidget widget in uiArrTex_portrait) widget.Texture = texture ?? _image?.tex;
    }

    ModelImageMgr.ModelImage? MakeImage(string? action)
    {
        DataHub tables = Singleton<DataHub>.Get();
        return tables.GetData<GameData_Model>(_model) is { } row
            && tables.GetData<GameData_ModelImage>(row.modelImageDialog) is { } framing
            ? Images?.Create(framing, _model, ModelType.City, PictureName, action)
            : null;
    }

    void Recycle()
    {
        if (_image is not null) Images?.Recycle(_image);
        _image = null;
    }

    protected override void Update()
    {
        if (_image is not null) Images?.Render(_image);
    }

    protected override void OnDestroyed() => Recycle();
}

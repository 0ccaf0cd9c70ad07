namespace Kazro.Client.Players;

/// <summary>The skin of a buddy or a character, and the model shown for it.</summary>
public sealed class ModelAvatar
{
    const int BuddySkin = 0, CharacterSkin = 1;

    readonly Buddy? _bindBuddy;
    readonly Character? _bindChar;
    Transform? _root;
    ModelType _modelType;
    CommonModel? _model;

    public ModelAvatar(int modelId) => ModelData = ModelOf(modelId);

    public ModelAvatar(Character character)
    {
        _bindChar = character;
        ModelData = ModelOf(character.Data?.model ?? 0);
    }

    public ModelAvatar(Buddy buddy) => _bindBuddy = buddy;

    /// <summary>The skin chosen.</summary>
    public GameData_ModelAvatar? Data { get; private set; }
    public GameData_Model? ModelData { get; private set; }
    public CommonModel? Model => _model.OrNull();
    public bool ModelActivated => _model != null && _model.Object.Active;

    /// <summary>Where the model hangs from now on, and what it is for.</summary>
    public void Init(Transform root, ModelType type)
    {
        _root = root;
        _modelType = type;
    }

    public void CreateModel()
    {
        if (_model != null) DestroyModel();
        if (ModelData is not { resPath.Length: > 0 }) return;
        _model = SceneSingleton<ModelMgr>.Get()?.GetModel(ModelData.resPath, _modelType, false, null);
        if (_model != null) Misc.SetParent(_model.Object.Transform, _root, false);
    }

    public void DestroyModel()
    {
        // What somebody has hung elsewhere is his now.
        if (_model != null && _model.Object.Transform.Parent == _root)
            SceneSingleton<ModelMgr>.Get()?.Terminate(_model, 0);
        _model = null;
    }

    public void ActivateModel(bool value)
    {
        if (_model == null) return;
        _model.Object.Active = value;
        if (value) _model.PlayDefault(false, 0);
    }

    /// <summary>Chooses a skin, 0 for the default one; a model that is shown changes in place.</summary>
    public void SetAvatarID(int id)
    {
        if (id != 0 && Data?.ID == id) return;
        GameData_ModelAvatar? skin = id != 0 ? Singleton<DataHub>.Get().GetData<GameData_ModelAvatar>(id) : DefaultSkin();
        if (skin is null) return;

        bool shown = ModelActivated;
        Character? character = (_bindChar ?? _bindBuddy?.BindChar).OrNull();
        (Vector3 position, Quaternion rotation) = character is null
            ? (Vector3.Zero, Quaternion.Identity)
            : (character.Position, character.Rotation);
        DestroyModel();
        Data = skin;
        ModelData = ModelOf(skin.modelId);
        if (ModelData is null || _root == null) return;
        CreateModel();
        character?.SetLocation(position, rotation);
        ActivateModel(shown);
    }

    GameData_ModelAvatar? DefaultSkin()
    {
        int owner = _bindBuddy?.ID ?? _bindChar?.Data?.ID ?? 0;
        if (owner == 0) return null;
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ModelAvatar> skins);
        return skins.Find(skin => _bindBuddy is null
            ? skin.type == CharacterSkin && Names(skin.charId, owner)
            : skin.type == BuddySkin && Names(skin.buddyId, owner)
                && (skin.disposition >> (_bindBuddy.OwnerPlayer?.Disposition ?? 0) & 1) != 0);
    }

    static bool Names(ReadOnlySpan<char> ids, int id)
    {
        foreach (Range part in ids.Split('|'))
            if (int.TryParse(ids[part], out int named) && named == id) return true;
        return false;
    }

    static GameData_Model? ModelOf(int id) => id == 0 ? null : Singleton<DataHub>.Get().GetData<GameData_Model>(id);
}

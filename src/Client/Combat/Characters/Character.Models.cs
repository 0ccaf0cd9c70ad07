namespace Kazro.Client.Combat;

// The character's models: made when it enters a world, and exchanged when the world changes its mode.
public partial class Character
{
    /// <summary>The character's own avatar.</summary>
    public ModelAvatar? Avatar => _modelAvatars[OwnAvatar];
    public CommonModel? ActiveModel => GetModel(_activeAvatarIndex);
    public GameData_Model? ActiveModelData => GetModelData(_activeAvatarIndex);
    /// <summary>Without a model, where the last one stood.</summary>
    public Vector3 Position => ActiveModel is { } model ? model.CachedTrans.Position : _lastPos;
    public Quaternion Rotation => ActiveModel is { } model ? model.CachedTrans.Rotation : _lastRot;

    public CommonModel? GetModel(int index) => AvatarAt(index)?.Model;
    public GameData_Model? GetModelData(int index) => AvatarAt(index)?.ModelData;
    public ModelAvatar? GetActiveAvatar() => AvatarAt(_activeAvatarIndex);
    ModelAvatar? AvatarAt(int index) => (uint)index < (uint)_modelAvatars.Length ? _modelAvatars[index] : null;

    /// <summary>Chooses the own avatar's skin.</summary>
    public void SetAvatar(int id) => Avatar?.SetAvatarID(id);

    /// <summary>Puts it somewhere else at once; of the player's own character, others are told.</summary>
    public void Relocate(Vector3 pos, Quaternion rot)
    {
        SetLocation(pos, rot);
        Watcher?.SyncMasterStop();
    }

    public void SetLocation(Vector3 pos, Quaternion rot)
    {
        _lastPos = pos;
        _lastRot = rot;
        foreach (ModelAvatar? avatar in _modelAvatars) avatar?.Model?.CachedTrans.SetPositionAndRotation(pos, rot);
    }

    public void CreateAvatarModels(ModelType type)
    {
        if (_modelCreated) return;
        _modelCreated = true;
        foreach (ModelAvatar? avatar in _modelAvatars) avatar?.Init(Transform, type);
        ActivateAvatar();
    }

    public void DestroyAvatarModels()
    {
        if (!_modelCreated) return;
        _lastPos = Position;
        _lastRot = Rotation;
        foreach (ModelAvatar? avatar in _modelAvatars) avatar?.DestroyModel();
        _activeAvatarIndex = None;
        _modelCreated = false;
    }

    /// <summary>Asks for the model of a world mode; one that is shown changes at once.</summary>
    public void SetActiveModel(int index)
    {
        _nextAvatarIndex = index;
        if (_modelCreated) ActivateAvatar();
    }

    /// <summary>Exchanges the model that is shown for the one asked for: where it stood, as it was shown.</summary>
    public void ActivateAvatar()
    {
        if (_activeAvatarIndex == _nextAvatarIndex) return;
        int layer = Layers.Character0;
        bool shown = true;
        if (ActiveModel is { } old)
        {
            layer = old.Object.Layer;
            shown = old.InShow;
            _lastPos = Position;
            _lastRot = Rotation;
            GetActiveAvatar()!.DestroyModel();
        }
        _activeAvatarIndex = _nextAvatarIndex;
        if (GetActiveAvatar() is not { } avatar) return;
        avatar.CreateModel();
        if (avatar.Model is not { } model) return;
        model.SetLayer(layer);
        model.Show(shown);
        SetLocation(_lastPos, _lastRot);
        model.PlayStageAction(avatar.ModelData?.stageAction);
    }

    public void ShowModels(bool show)
    {
        foreach (ModelAvatar? avatar in _modelAvatars) avatar?.Model?.Show(show);
    }

    public void ShowVictoryAnim(Transform marker)
    {
        if (ActiveModelData is { winAnim.Length: > 0 } data)
            SceneSingleton<EffectMgr>.Get()?.PlayEffect(data.winAnim, marker, null);
    }
}

namespace Kazro.Client.Players;

/// <summary>The skin of a buddy or a character, and the model shown for it.</summary>
public sealed class ModelAvatar
{
    public ModelAvatar(int modelId) { }
    public ModelAvatar(Character character) { }
    public ModelAvatar(Buddy buddy) { }

    /// <summary>The skin chosen.</summary>
    public GameData_ModelAvatar? Data { get; private set; }
    public GameData_Model? ModelData { get; private set; }
    public CommonModel? Model { get; private set; }
    public bool ModelActivated => false;

    public void Init(Transform root, ModelType type) { }
    public void CreateModel() { }
    public void DestroyModel() { }
    public void ActivateModel(bool value) { }
    /// <summary>Chooses a skin, 0 for the default one.</summary>
    public void SetAvatarID(int id) { }
}

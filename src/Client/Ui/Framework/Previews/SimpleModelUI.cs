namespace Kazro.Client.Ui;

/// <summary>Shows any model in a chosen form and action.</summary>
public sealed class SimpleModelUI : Component
{
    /// <summary>No preview's camera draws it.</summary>
    public const int NUMBER_INVISIBLE_LAYER = Layers.Hidden;

    [Optional] public Camera? uiCamera;
    [Optional] public Transform? uiTrans_light;
    public Transform uiTrans_modelRoot;

    CommonModel? _model;
    string? _modelAnimName;

    public CommonModel? Model => _model.OrNull();

    /// <param name="modelAnimName">Looped; empty for what the model does by itself.</param>
    public void SetCharacter(GameData_Model? model, GameData_ModelImage? modelImage,
        GameData_BuddyAwaken? buddyAwaken, ModelType modelType,
        string? modelAnimName)
    {
        ClearCharacter();
        if (model is null || modelImage is null || ModelStage.GetModel(model, modelType) is not { } shown) return;
        _model = shown;
        _modelAnimName = modelAnimName;
        GLMisc.RefreshModelEffectByAwaken(shown, buddyAwaken);
        if (string.IsNullOrEmpty(_modelAnimName)) shown.PlayDefault(false, 0);
        else shown.PlayActionNow(_modelAnimName, true, 0, 0);
        ModelStage.Place(shown, uiTrans_modelRoot, modelImage, uiCamera);
        ModelStage.LightFrom(uiTrans_light, shown, modelImage);
    }

    public void ClearCharacter()
    {
        ModelStage.Clear(uiTrans_modelRoot);
        _model = null;
        _modelAnimName = null;
    }
}

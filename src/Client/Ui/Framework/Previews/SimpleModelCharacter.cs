namespace Kazro.Client.Ui;

/// <summary>Shows a buddy or a skin, which can be turned, lifted and brought nearer.</summary>
public sealed class SimpleModelCharacter : Component
{
    const string Standing = "show_01";

    [Optional] public SceneObject? uiObj_character;
    [Optional] public Camera? uiCamera_character;
    [Optional] public Transform? uiTrans_characterLight, uiTrans_characterEffectRoot;
    public Transform uiTrans_characterModelRoot;
    [Optional] public UIModelTouchControl? uiScript_modelControl;

    CommonModel? _model;

    public CommonModel? Model => _model.OrNull();

    /// <param name="in_effectAwaken">The awakening whose effects it wears, or none.</param>
    /// <param name="in_showType">0 frames it as the appearance screen does, else as the character screen does.</param>
    /// <param name="in_showAct">Played once before it stands; may be empty.</param>
    public void SetCharacter(int in_characterModelId, GameData_BuddyAwaken? in_effectAwaken, int in_skinType,
        int in_showType, string? in_showAct)
    {
        ModelStage.Clear(uiTrans_characterModelRoot);
        _model = null;
        DataHub tables = Singleton<DataHub>.Get();
        if (tables.GetData<GameData_Model>(in_characterModelId) is not { } row) return;
        if (tables.GetData<GameData_ModelImage>(in_showType != 0
            ? row.modelImageCharacter
            : row.modelImageChangeAvatar) is not { } framing)
        {
            return;
        }
        if ((ModelStage.GetModel(row, ModelType.Show) ?? ModelStage.GetModel(row, ModelType.Show)) is not { } model) return;
        _model = model;
        GLMisc.RefreshModelEffectByAwaken(model, in_effectAwaken);
        if (string.IsNullOrEmpty(in_showAct)) Activate();
        else PlayAnim(in_showAct);
        ModelStage.Place(model, uiTrans_characterModelRoot, framing, uiCamera_character);
        if (uiTrans_characterLight != null) uiTrans_characterLight!.LocalEulerAngles = ModelStage.LightAngles(framing);
        if (uiScript_modelControl != null) uiScript_modelControl!.Reset();
    }

    public void ShowModel(bool isShow)
    {
        if (_model == null) return;
        ModelStage.SetLayer(_model, isShow ? uiTrans_characterModelRoot.Object.Layer : Layers.Hidden);
        GLMisc.SetActive(uiCamera_character, isShow);
        if (uiTrans_characterLight != null) uiTrans_characterLight!.Object.Active = isShow;
    }

    /// <summary>Once, then it stands again.</summary>
    public void PlayAnim(string in_animName)
    {
        if (_model == null) return;
        _model!.PlayActionNow(in_animName, false, ModelStage.Fade, 0);
        _model.PlayActionQueue(Standing, true, ModelStage.Fade, 0);
    }

    public void Activate() { if (_model != null) _model!.PlayActionNow(Standing, true, ModelStage.Fade, 0); }
    public void SetEffect(string? in_effectname) => ModelStage.SetEffect(uiTrans_characterEffectRoot, in_effectname);
    public void ZeroModelPositionXZ()
    {
        if (_model != null) _model!.Transform.LocalPosition = new Vector3(0, _model.Transform.LocalPosition.Y, 0);
    }
    public void EnableCharacterRender(bool in_enable) => GLMisc.SetActive(uiObj_character, in_enable);
    public RenderTexture? GetCharacterRenderTexture() => uiCamera_character.OrNull()?.Target;
}

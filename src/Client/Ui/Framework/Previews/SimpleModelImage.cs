namespace Kazro.Client.Ui;

/// <summary>Shows an equipment core on its pedestal.</summary>
public sealed class SimpleModelImage : Component
{
    const string Standing = "ready_show";

    [Optional] public SceneObject? uiObj_core;
    [Optional] public Camera? uiCamera_core;
    /// <summary>Laid out with the preview.</summary>
    [Optional] public CommonModel? uiModel_pedestal;
    [Optional] public Transform? uiTrans_coreLight, uiTrans_coreEffectRoot;
    public Transform uiTrans_coreModelRoot;

    CommonModel? _uiModel_core;

    protected override void OnStarted()
    {
        if (uiModel_pedestal == null) return;
        uiModel_pedestal!.EnableRootMotion = false;
        uiModel_pedestal.PlayDefault(false, 0);
        uiModel_pedestal.Show(true);
    }

    public void SetCore(int in_coreModelId)
    {
        ModelStage.Clear(uiTrans_coreModelRoot);
        _uiModel_core = null;
        DataHub tables = Singleton<DataHub>.Get();
        if (tables.GetData<GameData_Model>(in_coreModelId) is not { } row
            || tables.GetData<GameData_ModelImage>(row.modelImageCharacter) is not { } framing)
        {
            return;
        }
        if (ModelStage.GetModel(row, ModelType.Default) is not { } model) return;
        model.PlayActionNow(Standing, true, ModelStage.Fade, 0);
        ModelStage.Place(model, uiTrans_coreModelRoot, framing, uiCamera_core);
        ModelStage.LightFrom(uiTrans_coreLight, model, framing);
        _uiModel_core = model;
    }

    public void ShowModel(bool isShow)
    {
        if (uiModel_pedestal == null) return;
        int layer = isShow ? uiTrans_coreModelRoot.Object.Layer : Layers.Hidden;
        ModelStage.SetLayer(_uiModel_core, layer);
        ModelStage.SetLayer(uiModel_pedestal, layer);
    }

    public void Activate()
    {
        if (_uiModel_core != null) _uiModel_core!.PlayActionNow(Standing, true, ModelStage.Fade, 0.1f);
        if (uiModel_pedestal != null) uiModel_pedestal!.PlayDefault(false, 0);
    }

    public void SetCoreEffect(string? in_effectname) => ModelStage.SetEffect(uiTrans_coreEffectRoot, in_effectname);
    public void EnableCoreRender(bool in_enable) => GLMisc.SetActive(uiObj_core, in_enable);
    public RenderTexture? GetCoreRanderTexture() => uiCamera_core.OrNull()?.Target;
}

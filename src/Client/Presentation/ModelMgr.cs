namespace Kazro.Client.Presentation;

/// <summary>Makes models and takes them back.</summary>
public sealed class ModelMgr : Component
{
    public CommonModel? GetModel(string basePath, ModelType modelType, int playStage, string? stageAction) => null;
    public void Terminate(CommonModel model, float time) { }
}

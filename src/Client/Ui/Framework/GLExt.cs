namespace Kazro.Client.Ui;

/// <summary>Models for screens.</summary>
public static class GLExt
{
    public static CommonModel? GetModel(ModelMgr mgr, string basePath, ModelType modelType,
        bool playStage, string? stageAction) =>
        mgr.GetModel(basePath, modelType, playStage, stageAction);
}

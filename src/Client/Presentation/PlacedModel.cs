namespace Kazro.Client.Presentation;

/// <summary>Stands a model somewhere as long as its own object is active.</summary>
public sealed class PlacedModel : Component
{
    public string path = "";
    /// <summary>Its own object when not set.</summary>
    [Optional] public Transform? place;
    /// <summary>Played first; then the model does what it does by itself.</summary>
    public string action = "";
    /// <summary>It stays as that action leaves it.</summary>
    public bool holds;
    /// <summary>Below 1 one sees through it.</summary>
    public float alpha = 1;

    CommonModel? _model;

    protected override void OnEnabled()
    {
        _model = SceneSingleton<ModelMgr>.Get()?.GetModel(path, ModelType.Default, false, null);
        if (_model == null) return;
        Misc.SetParent(_model!.Transform, place != null ? place : Transform, true);
        if (alpha < 1) _model.AddAllAlphaMatModifier(alpha);
        if (action.Length > 0) _model.PlayActionNow(action, false, 0, 0);
        if (!holds) _model.PlayDefault(action.Length > 0, 0.2f);
    }

    protected override void OnDisabled()
    {
        if (_model != null) SceneSingleton<ModelMgr>.Get()?.Terminate(_model, 0);
        _model = null;
    }
}

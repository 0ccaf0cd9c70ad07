namespace Kazro.Client.Players;

/// <summary>Shows its dot while something waits at one of the paths that it watches.</summary>
public sealed class UIRedDot : Component
{
    [Names("red dot")] public string[]? HintPaths;
    public SceneObject? uiObj_redDot;

    readonly Dictionary<string, bool> _dictPathStatus = [];

    /// <summary>Watches other paths from now on.</summary>
    public void SetHintPath(string[]? in_new)
    {
        Unregister();
        HintPaths = in_new;
        OnCreated();
    }

    public void SetStatus(string in_path, bool in_show)
    {
        if (_dictPathStatus.ContainsKey(in_path)) _dictPathStatus[in_path] = in_show;
        checkStatus();
    }

    protected override void OnCreated()
    {
        _dictPathStatus.Clear();
        if (HintPaths is not { Length: > 0 }) return;
        HintUIManager dots = Singleton<HintUIManager>.Get();  // it makes the tree
        foreach (string path in HintPaths)
        {
            dots.RegisterHintUi(path, this);
            _dictPathStatus[path] = Singleton<HintManager>.Get().GetObject<HintObject>(path)?.CheckState() ?? false;
        }
        checkStatus();
    }

    protected override void OnEnabled()
    {
        if (HintPaths is { Length: > 0 }) checkStatus();
    }

    protected override void OnDestroyed() => Unregister();

    void Unregister()
    {
        foreach (string path in HintPaths ?? []) Singleton<HintUIManager>.Get().UnRegisterHintUi(path, this);
    }

    void checkStatus()
    {
        if (uiObj_redDot != null) uiObj_redDot.Active = _dictPathStatus.ContainsValue(true);
    }
}

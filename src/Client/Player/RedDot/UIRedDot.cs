namespace Kazro.Client.Players;

/// <summary>Shows its dot while something waits at one of the paths that it watches.</summary>
public sealed class UIRedDot : Component
{
    public string[]? HintPaths;
    public SceneObject? uiObj_redDot;

    /// <summary>Watches other paths from now on.</summary>
    public void SetHintPath(string[]? in_new) => HintPaths = in_new;
    public void SetStatus(string in_path, bool in_show) { }
}

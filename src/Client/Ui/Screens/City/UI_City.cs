namespace Kazro.Client.Ui;

/// <summary>The city's own screen.</summary>
public class UI_City : Component
{
    /// <summary>The menu that unfolds.</summary>
    [Optional] public SceneObject? uiObj_Group;

    public bool IsOpenMenu() => uiObj_Group != null && uiObj_Group.IsActiveInTree;
    public void CB_CloseGroup2() { }
}

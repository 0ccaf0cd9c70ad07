namespace Kazro.Client.Ui;

/// <summary>The player's team in a battle.</summary>
public class UI_PlayerHPHead : Component
{
    /// <summary>The power for ultimates.</summary>
    [Optional] public SceneObject? uiObj_rage;
}

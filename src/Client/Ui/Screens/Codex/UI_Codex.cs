namespace Kazro.Client.Ui;

/// <summary>The codex: what the player has learned about the world.</summary>
public class UI_Codex : Component
{
    public UICtrl_CodexButtonList uiCtrl_listButtonLeft;
}

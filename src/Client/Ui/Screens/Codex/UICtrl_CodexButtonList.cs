namespace Kazro.Client.Ui;

/// <summary>The catalogue of the codex.</summary>
public class UICtrl_CodexButtonList : Component
{
    /// <summary>Chooses the entry of that name.</summary>
    public void CallBack_skipToChildBtn(string in_skipDrama) { }
}

namespace Kazro.Client.Ui;

/// <summary>A call from the guild of adventurers.</summary>
public class UI_ClearanceDialog : Component
{
    /// <summary>The text was shown to its end and tapped away.</summary>
    public bool IsReadyToNextText => true;
}

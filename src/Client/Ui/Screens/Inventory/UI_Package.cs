namespace Kazro.Client.Ui;

/// <summary>The bag.</summary>
public class UI_Package : Component
{
    /// <summary>The player is choosing an item to show in the chat.</summary>
    public bool IsInShareState() => false;
}

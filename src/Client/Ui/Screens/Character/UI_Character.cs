namespace Kazro.Client.Ui;

/// <summary>The buddies and all that can be done for them.</summary>
public class UI_Character : Component
{
    public void BackRefreshUI() { }
}

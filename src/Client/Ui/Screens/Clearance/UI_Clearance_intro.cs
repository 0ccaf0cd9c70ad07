namespace Kazro.Client.Ui;

/// <summary>The player's own page.</summary>
public class UI_Clearance_intro : Component
{
    public void Refresh() { }
}

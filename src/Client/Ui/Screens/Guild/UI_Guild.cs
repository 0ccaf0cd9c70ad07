namespace Kazro.Client.Ui;

/// <summary>The guild.</summary>
public partial class UI_Guild : Component
{
    /// <summary>Fills the screen anew.</summary>
    public void BeginInit() { }

    void RefreshApplyButtons() { }
}

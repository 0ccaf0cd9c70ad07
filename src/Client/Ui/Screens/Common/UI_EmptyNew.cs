namespace Kazro.Client.Ui;

/// <summary>A screen that needs no behaviour of its own.</summary>
public sealed class UI_EmptyNew : UIBase
{
    protected override void setupDelegateCmd() { }
}

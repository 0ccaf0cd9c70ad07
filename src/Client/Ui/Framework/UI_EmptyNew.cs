namespace Kazro.Client.Ui;

/// <summary>A screen that needs no behaviour of its own.</summary>
public sealed class UI_EmptyNew : UIBase
{
    protected override void setupDelegateCmd() { }
    protected override void callBack_Release_A(int in_index) { }
    protected override void callBack_Release_B(int in_index) { }
}

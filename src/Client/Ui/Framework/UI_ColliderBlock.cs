namespace Kazro.Client.Ui;

/// <summary>Keeps touches and pad keys from everything below while a tutorial runs.</summary>
public sealed class UI_ColliderBlock : UIBase
{
    protected override void setupDelegateCmd() { }
    protected override void callBack_Release_A(int in_index) { }
    protected override void callBack_Release_B(int in_index) { }
}

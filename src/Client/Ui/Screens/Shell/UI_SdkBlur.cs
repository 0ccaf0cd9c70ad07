namespace Kazro.Client.Ui;

/// <summary>Blurs the game behind the windows of an operator's own programs.</summary>
public sealed class UI_SdkBlur : UIBase
{
    protected override void setupDelegateCmd() { }
    protected override void callBack_Release_A(int in_index) { }
    protected override void callBack_Release_B(int in_index) { }
}

namespace Kazro.Client.Ui;

/// <summary>Blurs the game behind the windows of an operator's own programs.</summary>
public sealed class UI_SdkBlur : UIBase
{
    protected override void setupDelegateCmd() { }
}

namespace Kazro.Client.Ui;

/// <summary>Keeps touches and pad keys from everything below while a tutorial runs.</summary>
public sealed class UI_ColliderBlock : UIBase
{
    protected override void setupDelegateCmd() { }
}

namespace Kazro.Client.Ui;

/// <summary>What lies over the title's world while the player signs in.</summary>
public sealed class UI_Login : UIBase
{
    protected override void setupDelegateCmd() { }
}

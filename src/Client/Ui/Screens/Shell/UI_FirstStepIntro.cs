namespace Kazro.Client.Ui;

/// <summary>A picture that explains the first steps.</summary>
public sealed class UI_FirstStepIntro : UIBase
{
    protected override void setupDelegateCmd() { }

    public void CB_OnButtonClick_yes() => closeMe();
}

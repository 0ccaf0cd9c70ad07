namespace Kazro.Client.Ui;

/// <summary>A picture that explains the first steps.</summary>
public sealed class UI_FirstStepIntro : UIBase
{
    protected override void setupDelegateCmd() { }
    protected override void callBack_Release_A(int in_index) { }
    protected override void callBack_Release_B(int in_index) { }

    public void CB_OnButtonClick_yes() => closeMe();
}

namespace Kazro.Client.Ui;

/// <summary>Offers an operator's two services to sign in with. Who opens it says what each one does.</summary>
public sealed class UI_QuorantLogin : UIBase
{
    public Action? callBack_RB, callBack_LM;

    protected override void setupDelegateCmd() { }

    public void CB_OnClickRB() => callBack_RB?.Invoke();
    public void CB_OnClickLM() => callBack_LM?.Invoke();
}

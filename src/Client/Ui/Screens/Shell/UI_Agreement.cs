namespace Kazro.Client.Ui;

/// <summary>Terms that the player agrees to, or not. However it is left, there is one answer.</summary>
public sealed class UI_Agreement : WebScreen
{
    Action<bool>? _closeAction;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Agreement__InitUrl)cmd_InitUrl);

    void cmd_InitUrl(string in_url, string in_title, Action<bool>? close)
    {
        Content.Load(in_url);
        ShowTitle(in_title);
        _closeAction = close;
    }

    protected override void callBack_Release_A(int in_index) => CB_Agree();

    public void CB_Agree() => Leave(true);
    public void CB_Close() => Leave(false);

    // The back key refuses.
    public override void BackExtCallBack() => Answer(false);

    void Leave(bool agrees)
    {
        Answer(agrees);
        closeMe();
    }

    void Answer(bool agrees)
    {
        Action<bool>? close = _closeAction;
        _closeAction = null;
        close?.Invoke(agrees);
    }
}

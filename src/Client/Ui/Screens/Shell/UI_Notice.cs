/*
 * Shows a page given either by address or as text, with a title, and keeps the opener's close
 * action. Closing goes through closeMe, and BackExtCallBack then runs that action.
 */
namespace Kazro.Client.Ui;

/// <summary>A notice of the operators.</summary>
public sealed class UI_Notice : WebScreen
{
    Action? _closeAction;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Web__InitUrl)cmd_InitUrl);
        registerDelegateFunc((UICmd_UI_Web__InitContent)cmd_InitContent);
    }

    void cmd_InitUrl(string in_url, string in_title, Action? close)
    {
        Content.Load(in_url);
        Show(in_title, close);
    }

    void cmd_InitContent(string in_content, string in_title, string in_baseUrl, Action? close)
    {
        Content.LoadText(in_content);
        Show(in_title, close);
    }

    void Show(string title, Action? close)
    {
        ShowTitle(title);
        _closeAction = close;
    }

    protected override void callBack_Release_A(int in_index) => CB_Close();

    public void CB_Close() => closeMe();

    // Also the back key leads through here.
    public override void BackExtCallBack()
    {
        // The field is emptied before the call, so the action runs once at most, even if it leads
        // back here.
        Action? close = _closeAction;
        _closeAction = null;
        close?.Invoke();
    }
}

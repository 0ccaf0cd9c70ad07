namespace Kazro.Client.Ui;

// The commands that a screen takes.
public abstract partial class UIBase
{
    static readonly Dictionary<string, string> _dictCmdUiPair = [];

    readonly Dictionary<string, Delegate> _dictCmdDelegate = [];

    /// <summary>Takes the command that is called as the handler's delegate type.</summary>
    protected void registerDelegateFunc(Delegate in_delegateFunc)
    {
        string name = in_delegateFunc.GetType().Name;
        _dictCmdDelegate[name] = in_delegateFunc;
        _dictCmdUiPair[name] = _prefabName;
    }

    void uninstallDelegateCmd() => _dictCmdDelegate.Clear();

    public Delegate? GetDelegateFunc(string in_funcName) => _dictCmdDelegate.GetValueOrDefault(in_funcName);

    /// <summary>The screen that took a command last, open or not; empty for none.</summary>
    public static string GetDelegateFuncUI(string in_funcName) => _dictCmdUiPair.GetValueOrDefault(in_funcName, "");
}

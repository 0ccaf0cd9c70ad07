namespace Kazro.Client.Ui;

/// <summary>Runs after a command.</summary>
public delegate void CallBack_UICmdEndCallBack();

/// <summary>A command on its way to a screen.</summary>
public sealed class UICmdInfo
{
    public string FuncName = "";
    public object?[] Args = [];
    public CallBack_UICmdEndCallBack? EndCallBack;
    /// <summary>Real time when it was sent.</summary>
    public float CommandReceiveSeconds;
    public float CommandDelaySeconds;

    /// <summary>The same command with the very same list of arguments; commands without arguments share one.</summary>
    public bool Same(UICmdInfo in_other) => FuncName == in_other.FuncName && ReferenceEquals(Args, in_other.Args);
}

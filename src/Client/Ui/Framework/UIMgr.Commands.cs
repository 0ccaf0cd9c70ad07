using System.Reflection;

namespace Kazro.Client.Ui;

// The command queue. Nobody calls a screen to make it act: commands are named by delegate types and find the screen that
// registered them. What is due runs inside the sending call.
public sealed partial class UIMgr
{
    /// <summary>Kept here: the runtime would compile its own anew after every full collection.</summary>
    static readonly Dictionary<Type, MethodInvoker> _invokers = [];

    /// <summary>The name by which a command is known.</summary>
    static class Command<T> where T : Delegate
    {
        public static readonly string Name = typeof(T).Name;
    }

    readonly List<UICmdInfo> _listUICmdInfo = [];
    readonly Dictionary<string, Delegate> _ownCommands;

    /// <summary>Told of every command that is sent.</summary>
    public static event Action<string, object?[]>? CommandSent;

    /// <summary>
    /// Sends a command: <c>CmdUI&lt;UICmd_OpenUI&gt;.Send(name)</c>. One for a screen that isn't open is dropped.
    /// </summary>
    public static class CmdUI<T> where T : Delegate
    {
        public static readonly T Send = CmdUI_delay<T>(0, null).Send;
    }

    /// <summary>A command that goes out when <paramref name="Send"/> is called with its arguments.</summary>
    public readonly record struct LaterCommand<T>(T Send) where T : Delegate;

    /// <summary>The same after some seconds of real time; <paramref name="in_endCallBack"/> runs after the command.</summary>
    public static LaterCommand<T> CmdUI_delay<T>(float in_delaySec, CallBack_UICmdEndCallBack? in_endCallBack)
        where T : Delegate =>
        new(CommandPacker.For<T>(args => Post<T>(in_delaySec, in_endCallBack, args)));

    static void Post<T>(float in_delaySec, CallBack_UICmdEndCallBack? in_endCallBack, object?[] in_args) where T : Delegate
    {
        CommandSent?.Invoke(Command<T>.Name, in_args);
        Me?.Send(new UICmdInfo
        {
            FuncName = Command<T>.Name,
            Args = in_args,
            EndCallBack = in_endCallBack,
            CommandDelaySeconds = in_delaySec,
            CommandReceiveSeconds = (float)Clock.RealTime,
        });
    }

    void Send(UICmdInfo command)
    {
        // A command that is repeated while it waits begins to wait anew.
        if (_listUICmdInfo.Count > 0 && _listUICmdInfo[^1].Same(command)) _listUICmdInfo.RemoveAt(_listUICmdInfo.Count - 1);
        _listUICmdInfo.Add(command);
        updateUICmd(true);
    }

    // A command may send others, which run inside it: the list can be shorter afterwards.
    void updateUICmd(bool in_flushAll)
    {
        int at = 0;
        for (int left = _listUICmdInfo.Count; left > 0 && at < _listUICmdInfo.Count; left--)
        {
            UICmdInfo command = _listUICmdInfo[at];
            if ((float)Clock.RealTime - command.CommandReceiveSeconds < command.CommandDelaySeconds)
            {
                at++;
                continue;
            }
            _listUICmdInfo.RemoveAt(at);
            if (getDelegateFunc(command.FuncName) is { } handler) Run(handler, command);
            if (!in_flushAll) return;
        }
    }

    static void Run(Delegate handler, UICmdInfo command)
    {
        try
        {
            InvokerOf(handler.GetType()).Invoke(handler, command.Args.AsSpan());
        }
        catch (Exception e)
        {
            Debug.LogError($"{e} | {command.FuncName}");
        }
        command.EndCallBack?.Invoke();
    }

    static MethodInvoker InvokerOf(Type command) =>
        _invokers.TryGetValue(command, out MethodInvoker? known)
            ? known
            : _invokers[command] = MethodInvoker.Create(command.GetMethod("Invoke")!);

    Delegate? getDelegateFunc(string in_funcName) =>
        _ownCommands.TryGetValue(in_funcName, out Delegate? own)
            ? own
            : getUI(UIBase.GetDelegateFuncUI(in_funcName))?.GetDelegateFunc(in_funcName);

    void clearAllUICmd() => _listUICmdInfo.Clear();

    static bool Opens(UICmdInfo command) => command.FuncName == nameof(UICmd_OpenUI);
}

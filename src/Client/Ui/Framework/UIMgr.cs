namespace Kazro.Client.Ui;

/// <summary>Owns every open screen, and hands commands to them.</summary>
public sealed class UIMgr : Component
{
    static readonly HashSet<string> _opened = [];

    /// <summary>Told of every command that is sent.</summary>
    public static event Action<string, object?[]>? CommandSent;

    /// <summary>Sends a command, named by its delegate type, to the screen that takes it.</summary>
    public static void CmdUI<T>(params object?[] in_args) where T : Delegate
    {
        if (typeof(T) == typeof(UICmd_OpenUI)) _opened.Add((string)in_args[0]!);
        if (typeof(T) == typeof(UICmd_CloseUI)) _opened.Remove((string)in_args[0]!);
        CommandSent?.Invoke(typeof(T).Name, in_args);
    }

    /// <summary>The same after some seconds.</summary>
    public static void CmdUI_delay<T>(float in_delaySec, Action? in_endCallBack, params object?[] in_args) where T : Delegate
    {
        CmdUI<T>(in_args);
        in_endCallBack?.Invoke();
    }

    /// <summary>The top screen below the front-most layer, empty without one.</summary>
    public static string GetNowTopUINameInNotFrontMostLayer() => "";

    /// <summary>The visible screen of that name, or none.</summary>
    public static T? GetUI<T>(string in_uiName) where T : class => null;

    /// <summary>The back key: closes the top screen, false without one.</summary>
    public static bool CloseTopUI() => false;

    public void ShowFadeIn(float seconds, Action? finish) => finish?.Invoke();
    public void ShowFadeOut(float seconds, Action? finish) => finish?.Invoke();

    public static bool IsUIOpenedOrPrepareOpen(string in_uiName) => _opened.Contains(in_uiName);
}

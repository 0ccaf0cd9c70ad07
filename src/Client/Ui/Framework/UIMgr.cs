namespace Kazro.Client.Ui;

/// <summary>Owns every open screen, and hands commands to them.</summary>
public sealed class UIMgr : Component
{
    /// <summary>Told of every command that is sent.</summary>
    public static event Action<string, object?[]>? CommandSent;

    /// <summary>Sends a command, named by its delegate type, to the screen that takes it.</summary>
    public static void CmdUI<T>(params object?[] in_args) where T : Delegate => CommandSent?.Invoke(typeof(T).Name, in_args);

    /// <summary>The visible screen of that name, or none.</summary>
    public static T? GetUI<T>(string in_uiName) where T : class => null;

    public static bool IsUIOpenedOrPrepareOpen(string in_uiName) => false;
}

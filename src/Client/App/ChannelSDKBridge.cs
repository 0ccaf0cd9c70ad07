namespace Kazro.Client.App;

/// <summary>The way to the publisher's account service and to the platform.</summary>
public sealed class ChannelSDKBridge : Component
{
    /// <summary>Asks whether to quit; gets what follows a yes and a no.</summary>
    [NotAuthored] public Action<Action, Action>? ExitHandler;
    [NotAuthored] public Action? ExitConfirmHandler;
    [NotAuthored] public Action? ExitCancelHandler;

    /// <summary>The publisher's account, as the login answer told it.</summary>
    [NotAuthored] public ProtoData_login__platform? PlatformData;

    /// <summary>The back key went down.</summary>
    public void Quit() => ExitHandler?.Invoke(() => ExitConfirmHandler?.Invoke(), () => ExitCancelHandler?.Invoke());

    public void Login(Action<KZMain.AccountInfo> successAction, Action<string> failAction) { }
}

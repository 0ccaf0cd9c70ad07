using System.Text.Json;

namespace Kazro.Client.App;

/// <summary>
/// The one place where the game meets the platform that it is published on. In this edition accounts belong to the
/// installation, and the platform wants to know nothing.
/// </summary>
public sealed class ChannelSDKBridge : Component
{
    /// <summary>What the login sends beside the account, in this order.</summary>
    sealed record SDKJson(string uuid, int store, string deviceName);

    const string UuidKey = "installation";

    public string channelId = "ulvar";
    /// <summary>The publisher's account, as the login answer told it.</summary>
    [NotAuthored] public ProtoData_login__platform? _channelData;

    /// <summary>Asks whether to quit; gets what follows a yes and a no.</summary>
    [NotAuthored] public Action<Action<string>, Action<string>>? exitHandler;
    [NotAuthored] public Action<string>? exitConfirm, exitCancel;

    /// <summary>Gets what an analytics service would count; this build brings none, nor one that collects crashes.</summary>
    [NotAuthored] public Action<string>? Counted;

    public int Store => 2;
    public static int platform => 11;

    /// <summary>
    /// Made once for each installation. Whoever knows it can open the account: it goes to the server and nowhere else.
    /// </summary>
    public static string Uuid
    {
        get
        {
            Preferences preferences = GameLoop.Platform.Preferences;
            if (!Guid.TryParse(preferences.Get(UuidKey), out Guid id)) preferences.Set(UuidKey, (id = Guid.NewGuid()).ToString());
            return id.ToString();
        }
    }

    protected override void OnCreated() => Signals.Subscribe<Signal_Equip__tutorialComplete>(CountTutorial);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Equip__tutorialComplete>(CountTutorial);

    void CountTutorial(int in_tutoId) => Counted?.Invoke("tutorial completed");

    /// <summary>Gives the account of this installation.</summary>
    public void Login(Action<KZMain.AccountInfo>? successAction, Action<string>? failAction)
    {
        if (successAction is null) return;
        ApplicationFacts program = GameLoop.Platform.Application;
        DeviceFacts device = GameLoop.Platform.Device;
        successAction(new KZMain.AccountInfo(channelId, program.Id, device.UniqueId, "JA", "2", "2", device.UniqueId,
            JsonSerializer.Serialize(new SDKJson(Uuid, Store, device.Model))));
    }

    /// <summary>The back key went down.</summary>
    public void Quit() => exitHandler?.Invoke(onExitSucceed, onExitFailed);

    public void onExitSucceed(string json) => exitConfirm?.Invoke(json);
    public void onExitFailed(string info) => exitCancel?.Invoke(info);

    /// <summary>The platform of this edition knows no signing out.</summary>
    public void loginout() { }

    /// <summary>Nor has it a customer service.</summary>
    public void OpenKF() { }
}

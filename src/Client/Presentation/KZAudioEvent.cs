namespace Kazro.Client.Presentation;

/// <summary>The one sound of an effect's object.</summary>
public sealed class KZAudioEvent : Component
{
    public BankAudioMgr.Bus bus;
    public string bank = "";
    public string @event = "";
    /// <summary>Chooses the variant that is played, like "material/metal".</summary>
    [Authored] string _switchPath = "";

    string _switchSet = "";

    public BankAudioMgr.Playing? Playing { get; private set; }

    public void Play()
    {
        if (@event.Length == 0) return;
        if (_switchPath != _switchSet && _switchPath.Split('/', 2) is [string group, string state])
            Sounds.SetSwitch(group, state, Object);
        _switchSet = _switchPath;
        Playing = new BankAudioMgr.Playing { bankName = bank, eventName = @event, go = Object, bus = bus };
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(Playing);
    }

    public void Stop()
    {
        if (Playing is not null) SceneSingleton<BankAudioMgr>.Get()?.StopSFX(Playing.id);
    }

    /// <summary>Sent by name to fresh effects, with the speaker's voice or the material that was hit.</summary>
    void Message_SetSwitch(string path) => _switchPath = path;
}

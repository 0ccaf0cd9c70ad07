namespace Kazro.Client.App;

/// <summary>A line of text over the game, for developers.</summary>
public class DevInfo : Component
{
    public Label? infoLabel;
    string _log = "";

    public static void Log(string content)
    {
        if (SceneSingleton<DevInfo>.Valid()) SceneSingleton<DevInfo>.Get()!._log = content;
    }

    protected virtual void RefreshInfo() { }
    protected virtual void ShowInfo() { }

    protected override void OnStarted() => IsOn = false;

    protected override void Update()
    {
        if (infoLabel != null) infoLabel!.Text = _log;
    }
}

namespace Kazro.Client.Ui;

/// <summary>Sounds that screens ask for by name.</summary>
static class UISound
{
    public static void Play(string path) =>
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_UI, path, null);
}

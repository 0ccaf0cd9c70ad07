namespace Kazro.Client.Players;

/// <summary>Values by key that hold for the whole game.</summary>
public static class GlobalConfig
{
    public const string GLOBAL_CONFIG_WEB_URL = nameof(GLOBAL_CONFIG_WEB_URL);
    public const string GLOBAL_CONFIG_GACHA_BANNER_URL = nameof(GLOBAL_CONFIG_GACHA_BANNER_URL);

    public static void Init() { }

    /// <summary>Replaces the value of a key that exists.</summary>
    public static void SetStr(string key, string value) { }
}

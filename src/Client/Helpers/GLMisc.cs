namespace Kazro.Client.Helpers;

/// <summary>Small operations that the whole game uses; grouped by files.</summary>
public static partial class GLMisc
{
    const int LongestReport = 1024;

    public static void QuitGame() => GameLoop.Quit();

    /// <summary>The world is the city or like it: title, character creation, story.</summary>
    public static bool InCity() =>
        SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType is WorldType.City or WorldType.Title
            or WorldType.Debut or WorldType.Drama;

    public static bool IsNowAtCity() => InCity();

    /// <summary>Tells the server what went wrong here.</summary>
    public static void ReportLog(string text)
    {
        if (text.Length == 0) return;
        text = Log.Mask(text);
        Debug.LogError("report :" + text);
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_clientReport>(
            Proto_clientReport.GetUrl(), static (_, _) => { }, text.Length > LongestReport ? text[..LongestReport] : text);
    }

    /// <summary>For looks only: a battle draws from a generator of its own.</summary>
    public static int GetRandomInclusive(int in_v1, int in_v2) =>
        Random.Shared.Next(Math.Min(in_v1, in_v2), Math.Max(in_v1, in_v2) + 1);
}

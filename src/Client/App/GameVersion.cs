namespace Kazro.Client.App;

/// <summary>What a build is and which servers it talks to.</summary>
public sealed class GameVersion : DataAsset
{
    public int build;
    /// <summary>Sent with every API request.</summary>
    public int httpProtoVer;
    public int bProtoVer;
    /// <summary>By the number of <see cref="EnvInfo.Type"/>.</summary>
    public EnvInfo[] envInfos = [];

    /// <summary>16 characters mixed into the digest of each API request; the server has the same.</summary>
    public string requestKey = "";
    /// <summary>12 characters that scramble the report of a won level; the server has the same.</summary>
    public string levelReportKey = "";
    /// <summary>16 characters that scramble scripts; the content tool has the same.</summary>
    public string scriptKey = "";

    /// <summary>Typed into the world chat, it shows facts of the device instead of being sent.</summary>
    public string diagnosticCode = "";

    /// <summary>The page of help that the city's menu shows.</summary>
    public string URL_WEB_PAGE_0 = "";
    /// <summary>Scheme and host of the help pages in the web; empty for none.</summary>
    public string URL_HELP_HOST = "";
}

/// <summary>The servers of one environment. One without addresses is played on the local server.</summary>
[Authored]
public sealed class EnvInfo
{
    public enum Type { Dev_Android, Dev_iOS, Sandbox_Android, Sandbox_iOS, QA_Android, QA_iOS, Prod_Android, Prod_iOS }

    /// <summary>Gives the addresses of the local server; set by the program that brings one.</summary>
    public static Func<EnvInfo>? Local { get; set; }

    /// <summary>The first start of that server. A game that asks for <see cref="Local"/> before its end stands still.</summary>
    public static Task? LocalStart { get; set; }

    /// <summary>The folder that keeps the local server from starting, since it can't be written; none when it runs.</summary>
    public static string? Unwritable { get; set; }

    /// <summary>
    /// The damaged file of the game's own content that keeps the local server from starting: it would take what it can't read
    /// for gone.
    /// </summary>
    public static string? Damaged { get; set; }

    public bool IsLocal => dirDomain.Length == 0;

    /// <summary>The directory service: version check and list of servers.</summary>
    public string dirDomain = "";
    /// <summary>The content delivery service: bundles and pictures.</summary>
    public string cdnDomain = "";
}

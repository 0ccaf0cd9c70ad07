namespace Kazro.Server;

/// <summary>What a local server is started with.</summary>
public sealed class ServerOptions
{
    /// <summary>Holds the file with the accounts and all that the players own.</summary>
    public required string DataFolder { get; init; }

    /// <summary>What the content tool built: bundles, pictures and tables. Without it the server has no tables and no content.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The client's key that scrambles the report of a won level; empty leaves reports unread.</summary>
    public string LevelReportKey { get; init; } = "";

    /// <summary>The first of three ports in a row, so that clients find a server again that was started anew; 0 takes free ones.</summary>
    public int Port { get; init; }

    public const int UsualCitizens = 6;

    /// <summary>Simulated players that walk about the city.</summary>
    public int Citizens { get; init; } = UsualCitizens;

    /// <summary>True once the story has its prologue battle: new accounts then play it before they make a character.</summary>
    public bool Prologue { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public Action<string> Log { get; init; } = Console.Error.WriteLine;
}

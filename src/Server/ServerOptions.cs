namespace Kazro.Server;

/// <summary>What a local server is started with.</summary>
public sealed record ServerOptions
{
    /// <summary>Holds the file with the accounts and all that the players own.</summary>
    public required string DataFolder { get; init; }

    /// <summary>For the files of those who fight for simulated players; empty whenever the server starts.</summary>
    public string PartnerFolder => Path.Combine(DataFolder, "partners");

    /// <summary>
    /// What the content tool built: bundles, pictures and tables. Without it the server has no tables and no content.
    /// </summary>
    public string? ContentFolder { get; init; }

    /// <summary>
    /// The first of three ports in a row, so that clients find a server again that was started anew; 0 takes free ones.
    /// </summary>
    public int Port { get; init; }

    public const int UsualCitizens = 6;

    /// <summary>Simulated players that walk about the city.</summary>
    public int Citizens { get; init; } = UsualCitizens;

    /// <summary>Lines a second that they say on the last chat line, to measure clients by.</summary>
    public int Chatter { get; init; }

    /// <summary>New accounts play the prologue battle before they make a character.</summary>
    public bool Prologue { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>For tests and roads: new accounts begin as this one of <see cref="Seasoning"/>, not with nothing.</summary>
    public string? Account { get; init; }

    /// <summary>The installation that the server comes with: whoever plays on it makes room for nobody.</summary>
    public string? Owner { get; init; }

    /// <summary>Starts what fights for a simulated player, until it is disposed: see <see cref="PartnerProcess"/>.</summary>
    public Func<PartnerTicket, IDisposable>? StartPartner { get; init; }

    /// <summary>Where every lockstep battle is saved, for replaying.</summary>
    public string? SaveFolder { get; init; }

    /// <summary>For tests: frames of battles come so many times as fast.</summary>
    public double BattlePace { get; init; } = 1;

    /// <summary>Takes what is worth knowing, such as why a request was refused.</summary>
    public Action<string> Log { get; init; } = static line => Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff}   {line}");

    /// <summary>Takes what must not happen: faults of the server itself, of its tables and of its files.</summary>
    public Action<string> LogError { get; init; } =
        static line => Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} ! {line}");
}

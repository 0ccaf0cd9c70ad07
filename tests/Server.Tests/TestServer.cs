using Kazro.Client.Net;

namespace Kazro.Server.Tests;

/// <summary>A running server with test content, in folders of its own.</summary>
sealed class TestServer : IDisposable
{
    /// <summary>The installation that the server comes with.</summary>
    public const string Owner = "owner";

    public readonly string Folder = Directory.CreateTempSubdirectory("kazro-server-").FullName;
    public readonly MovableClock Clock = new();
    public readonly List<string> Log = [];

    readonly string? _account;

    public LocalServer Server { get; private set; }

    /// <param name="writeContent">Fills the content folder; without it there is a little of everything.</param>
    /// <param name="account">What new accounts begin as, with the game's own tables.</param>
    public TestServer(Action<string>? writeContent = null, string? account = null)
    {
        _account = account;
        (writeContent ?? TestContent.Write)(Path.Combine(Folder, "content"));
        Server = Start();
    }

    LocalServer Start() => LocalServer.Start(new ServerOptions
    {
        DataFolder = Path.Combine(Folder, "data"),
        ContentFolder = Path.Combine(Folder, "content"),
        Clock = Clock,
        Account = _account,
        Owner = Owner,
        Log = line => { lock (Log) Log.Add(line); },
        LogError = line =>
        {
            lock (Log) Log.Add(line);
            Engine.Log.Warning(line);
        },
    });

    public void Restart()
    {
        Server.Stop();
        ComeBack();
    }

    /// <summary>Starts again after it was stopped, with what it has saved, at another address.</summary>
    public void ComeBack() => Server = Start();

    public void Dispose()
    {
        Server.Stop();
        SessionVarify.Reset();
        Directory.Delete(Folder, true);
    }
}

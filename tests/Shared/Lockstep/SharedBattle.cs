using System.Runtime.InteropServices;
using Kazro.Client.Battle;
using Kazro.Protocol;
using Kazro.Server;

namespace Kazro.Tests;

/// <summary>
/// A battle of real client processes that command at random and write the hash of every step. The first computes as another
/// processor would, the second has fought another battle before.
/// </summary>
sealed class SharedBattle : IDisposable
{
    public const int Duel = 0;

    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly string _program, _folder = Directory.CreateTempSubdirectory("kazro-lockstep-").FullName;
    readonly LocalServer _server;
    readonly CoopRoom _room;
    readonly List<Client> _clients = [];
    readonly List<string> _log = [];

    sealed class Client(PartnerTicket ticket, RoughLink link) : IDisposable
    {
        public PartnerTicket Ticket => ticket;
        public RoughLink Link => link;
        public PartnerProcess? Running;
        /// <summary>One for each of its lives.</summary>
        public readonly List<string> Files = [];

        public void Dispose()
        {
            Interlocked.Exchange(ref Running, null)?.Dispose();
            link.Dispose();
        }
    }

    /// <param name="content">That of the game's program, beside which it lies.</param>
    /// <param name="pace">Frames come so many times as fast.</param>
    public SharedBattle(string content, int activity, int clients, double pace)
    {
        _program = Path.Combine(Path.GetDirectoryName(content)!, "Kazro.Desktop");
        _server = LocalServer.Start(new ServerOptions
        {
            DataFolder = _folder,
            ContentFolder = content,
            SaveFolder = Path.Combine(_folder, "saved"),
            BattlePace = pace,
            Log = Note,
            LogError = Note,
            StartPartner = ticket =>
            {
                RoughLink link = new(ticket.Battle);
                _clients.Add(new Client(ticket with { Battle = link.Address }, link));
                Start(_clients.Count - 1, running: false);
                return _clients[^1];
            },
        });
        _room = _server.StageBattle(activity, clients);
    }

    /// <summary>The steps that every client has made.</summary>
    public int Steps =>
        _clients.Min(static client => File.Exists(client.Files[^1])
            ? (int)(new FileInfo(client.Files[^1]).Length / sizeof(ulong))
            : 0);

    /// <summary>Each has seen the level end, or would come too late for it.</summary>
    public bool IsOver => _room.Over || _clients.TrueForAll(static client => client.Running?.Process.HasExited != false);

    /// <summary>What the clients have logged as errors, beside lost connections and frames.</summary>
    public List<string> Errors
    {
        get
        {
            lock (_log) return [.. _log.Where(IsError).Distinct()];
        }
    }

    /// <summary>Or until the battle is over.</summary>
    public void WaitFor(int steps)
    {
        int reached = -1;
        DateTime since = default;
        while (Steps < steps && !IsOver)
        {
            if (Steps != reached)
            {
                reached = Steps;
                since = DateTime.UtcNow;
            }
            lock (_log)
                if (DateTime.UtcNow - since > Patience)
                    throw new TimeoutException($"stuck at step {reached}:\n{string.Join('\n', _log.TakeLast(20))}");
            Thread.Sleep(20);
        }
    }

    public void Cut(int client) => _clients[client].Link.Cut();

    /// <summary>Its process dies, and a new one comes back into the battle.</summary>
    public void Kill(int client)
    {
        if (Interlocked.Exchange(ref _clients[client].Running, null) is not { } dying) return;
        dying.Process.Kill();
        dying.Dispose();
        Start(client, running: true);
    }

    /// <summary>Ends the battle, and gives the file in which the server has saved it.</summary>
    public string End()
    {
        _room.Close();
        return Directory.GetFiles(Path.Combine(_folder, "saved")).Single();
    }

    public IEnumerable<CombatCmdType> Commands() =>
        GameSaveInfo.Parser.ParseFrom(File.ReadAllBytes(End())).Chunks.SelectMany(static chunk => chunk.Chunks)
            .SelectMany(static frame => frame.CombatActions).Select(static action => action.CmdType);

    public ulong[] Hashes(int client) => Read(_clients[client].Files[^1]);

    /// <summary>None when all agree in every step that they have made.</summary>
    public string? FirstDifference()
    {
        List<(string Name, ulong[] Hashes)> runs =
            [.. _clients.SelectMany(static client => client.Files).Where(File.Exists).Select(static file => (file, Read(file)))];
        (string name, ulong[] longest) = runs.MaxBy(static run => run.Hashes.Length);
        foreach ((string other, ulong[] hashes) in runs)
            if (hashes.AsSpan().CommonPrefixLength(longest) is var alike && alike < hashes.Length)
            {
                return $"{Path.GetFileName(name)} and {Path.GetFileName(other)} part in step {alike + 1}: "
                    + $"{Explain(name + ".json", other + ".json")}";
            }
        return null;
    }

    /// <summary>Clients write their records as they end.</summary>
    string? Explain(string one, string other)
    {
        _room.Close();
        return File.Exists(one) && File.Exists(other)
            ? CombateLogger.FirstDifference(CombateLogger.Read(one), CombateLogger.Read(other))
            : "no record";
    }

    public void Dispose()
    {
        _server.Stop();
        _clients.ForEach(static client => client.Dispose());
        Directory.Delete(_folder, true);
    }

    static bool IsError(string line) =>
        line.Contains(" X ") || line.Contains("   at ")
        || line.Contains(" ! ") && !line.Contains("RequstFrameList") && !line.Contains("Socket");

    static ulong[] Read(string file) => MemoryMarshal.Cast<byte, ulong>(File.ReadAllBytes(file)).ToArray();

    void Start(int index, bool running)
    {
        Client client = _clients[index];
        client.Files.Add(Path.Combine(_folder, $"client{index}-life{client.Files.Count}"));
        client.Running = new PartnerProcess(_program, _folder, client.Ticket with { Running = running }, Note, start =>
        {
            string[] before = index == 1 ? ["--preview", "ruri,kagero,gaku", "noise_slime*3,noise_caster,rust_guardian"] : [];
            foreach (string word in (string[])["--prove", client.Files[^1], .. before]) start.ArgumentList.Add(word);
            if (index == 0) start.Environment["DOTNET_EnableHWIntrinsic"] = "0";
        });
    }

    void Note(string line)
    {
        lock (_log) _log.Add(line);
    }
}

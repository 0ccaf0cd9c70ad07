using System.Runtime.InteropServices;

namespace Kazro.Server;

/// <summary>
/// Runs the server alone: "--data folder" for its accounts, "--content folder" for what the content tool built (else "artifacts/content"), "--port
/// number", "--citizens number" of simulated players, "--account name" that new accounts begin as, "--partner program" (the game, which fights for
/// simulated players), "--save folder" for battles to replay, "--prologue off".
/// </summary>
static class Program
{
    static void Main(string[] arguments)
    {
        string data = Option("--data") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Kazro", "Server");
        LocalServer server = LocalServer.Start(new ServerOptions
        {
            DataFolder = data,
            ContentFolder = Option("--content") ?? Path.Combine("artifacts", "content"),
            Account = Option("--account"),
            SaveFolder = Option("--save"),
            StartPartner = Option("--partner") is { } program ? ticket => new PartnerProcess(program, ticket, Console.Error.WriteLine) : null,
            Prologue = Option("--prologue") != "off",
            Port = int.Parse(Option("--port") ?? "0"),
            Citizens = int.Parse(Option("--citizens") ?? $"{ServerOptions.UsualCitizens}"),
            Chatter = int.Parse(Option("--chatter") ?? "0"),
        });
        Console.WriteLine($"directory {server.DirectoryAddress}");
        Console.WriteLine($"content   {server.ContentAddress}");
        using ManualResetEventSlim end = new();
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End),
            terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        end.Wait();
        server.Stop();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.Set();
        }

        string? Option(string name) => Array.IndexOf(arguments, name) is >= 0 and int at && at + 1 < arguments.Length ? arguments[at + 1] : null;
    }
}

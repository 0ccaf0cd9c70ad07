using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Kazro.Server;

/// <summary>Runs the server alone.</summary>
static class Program
{
    const string Usage = """
        usage: [--data DIR] [--content DIR] [--port NUMBER] …
          --data DIR           where accounts are kept
          --content DIR        what the content tool built; without it, artifacts/content
          --port NUMBER        the first of three in a row; without it, free ones
          --prologue off       new accounts make their character at once
          --account NAME       they begin as newcomer, chapter1, veteran, master or collector
          --citizens NUMBER    of simulated players
          --chatter NUMBER     of lines a second that these say on the last chat line
          --partner PROGRAM    the game, which fights for simulated players
          --save DIR           for co-op battles to replay
        """;

    static int Main(string[] arguments)
    {
        if (Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }
        if (FindDamagedFile(options.ContentFolder!) is { } damaged)
        {
            Console.Error.WriteLine($"{damaged} is damaged or missing: the content has to be built anew.");
            return 1;
        }
        LocalServer server = LocalServer.Start(options);
        Console.WriteLine($"directory {server.DirectoryAddress}");
        Console.WriteLine($"content   {server.ContentAddress}");
        using ManualResetEventSlim end = new();
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End),
            terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        end.Wait();
        server.Stop();
        return 0;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.Set();
        }
    }

    /// <summary>
    /// What can't be read would pass for gone, and be used up for nothing. The manifest names all but the bundles, which the
    /// players' games check.
    /// </summary>
    static string? FindDamagedFile(string folder)
    {
        string path = Path.Combine(folder, "ResBundleInfo.json");
        try
        {
            using JsonDocument manifest = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (JsonElement file in manifest.RootElement.GetProperty("data").EnumerateArray())
            {
                path = Path.Combine(folder, file.GetProperty("path").GetString()!);
                uint crc = ~File.ReadAllBytes(path).Aggregate(uint.MaxValue, BitOperations.Crc32C);
                if (crc != file.GetProperty("crc").GetUInt32()) return path;
            }
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return path;
        }
    }

    /// <summary>None when the arguments make no sense.</summary>
    static ServerOptions? Parse(string[] arguments)
    {
        ServerOptions? options = new()
        {
            DataFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData),
                "Kazro", "Server"),
            ContentFolder = Path.Combine("artifacts", "content"),
            Prologue = true,
        };
        for (int i = 0; i < arguments.Length && options is not null; i += 2)
        {
            string value = arguments.ElementAtOrDefault(i + 1) ?? "";
            bool isNumber = int.TryParse(value, out int number) && number >= 0;
            options = arguments[i] switch
            {
                _ when value.Length == 0 => null,
                "--data" => options with { DataFolder = value },
                "--content" => options with { ContentFolder = value },
                "--account" => options with { Account = value },
                "--save" => options with { SaveFolder = value },
                "--partner" => options with
                {
                    StartPartner = ticket => new PartnerProcess(value, options!.PartnerFolder, ticket, Console.Error.WriteLine),
                },
                "--prologue" when value is "on" or "off" => options with { Prologue = value == "on" },
                "--port" when isNumber => options with { Port = number },
                "--citizens" when isNumber => options with { Citizens = number },
                "--chatter" when isNumber => options with { Chatter = number },
                _ => null,
            };
        }
        return options;
    }
}

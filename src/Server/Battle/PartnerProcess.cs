using System.Diagnostics;
using System.Text.Json;

namespace Kazro.Server;

/// <summary>
/// A copy of the game without a window that fights for a simulated player. It reads its ticket from a pipe, which no other user
/// sees, and ends when that closes: with its battle, or with whoever has started it.
/// </summary>
public sealed class PartnerProcess : IDisposable
{
    static readonly TimeSpan LongestEnd = TimeSpan.FromSeconds(5);

    readonly string _folder;

    /// <param name="folder">Below it are the files of all partners; those of this one go with it.</param>
    /// <param name="adjust">Changes how it is started.</param>
    public PartnerProcess(string program, string folder, PartnerTicket ticket, Action<string> log,
        Action<ProcessStartInfo>? adjust = null)
    {
        _folder = Directory.CreateDirectory(Path.Combine(folder, Path.GetRandomFileName())).FullName;
        ProcessStartInfo start = new(program, ["--headless", "--partner"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = _folder, ["XDG_CACHE_HOME"] = _folder, ["KAZRO_INSPECT"] = null },
        };
        adjust?.Invoke(start);
        Process = new Process { StartInfo = start };
        Process.OutputDataReceived += Tell;
        Process.ErrorDataReceived += Tell;
        Process.Start();
        Process.BeginOutputReadLine();
        Process.BeginErrorReadLine();
        Process.StandardInput.WriteLine(JsonSerializer.Serialize(ticket));

        void Tell(object sender, DataReceivedEventArgs line)
        {
            if (line.Data is { Length: > 0 } text) log($"[partner {ticket.User}] {text}");
        }
    }

    public Process Process { get; }

    /// <summary>Removes what partners have left whose game was killed.</summary>
    public static void Clear(string folder)
    {
        try { Directory.Delete(folder, true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }  // none, or one that is just ending
    }

    public void Dispose()
    {
        try { Process.StandardInput.Close(); }
        catch (IOException) { }  // it has ended by itself
        if (!Process.WaitForExit(LongestEnd)) Process.Kill();
        Process.WaitForExit();
        Process.Dispose();
        Clear(_folder);
    }
}

using System.Diagnostics;

namespace Kazro.Tour;

/// <summary>Programs that the tour starts.</summary>
static class Child
{
    /// <summary>
    /// One that ends with the thread that starts it, so that also a tour that is killed leaves nothing running, and keeps its
    /// temporary files in
    /// <paramref name="folder"/>.
    /// </summary>
    public static ProcessStartInfo Of(string program, IEnumerable<string> arguments, string? folder = null) =>
        new("setpriv", ["--pdeathsig", "KILL", program, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["TMPDIR"] = folder ?? Path.GetTempPath() },
        };
}

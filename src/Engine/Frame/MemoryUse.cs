using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Kazro.Engine;

/// <summary>Tells for the log where memory is.</summary>
static partial class MemoryUse
{
    [StructLayout(LayoutKind.Sequential)]
    struct Allocated
    {
        public nuint Taken, Pieces, SmallPieces, Maps, Mapped, MostUsed, FreeSmall, Used, Free, Top;
    }

    /// <summary>
    /// The whole program; what .NET and native libraries have of it; then what lies on the graphics device, which a software
    /// driver takes from the latter.
    /// </summary>
    public static string Tell()
    {
        const double megabyte = 1 << 20;
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture,
            $"memory: {Environment.WorkingSet / megabyte:0} MB; .NET {GC.GetTotalMemory(false) / megabyte:0} of "
                + $"{GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes / megabyte:0}");
        try
        {
            Allocated native = AskAllocator();
            text.Append(CultureInfo.InvariantCulture,
                $", native {(native.Used + native.Mapped) / megabyte:0} of {(native.Taken + native.Mapped) / megabyte:0}");
        }
        catch (EntryPointNotFoundException) { }
        foreach ((Type kind, (int count, long bytes)) in GpuObject.Held)
            text.Append(CultureInfo.InvariantCulture, $", {count} {kind.Name} {bytes / megabyte:0.0}");
        return text.ToString();
    }

    [LibraryImport("libc", EntryPoint = "mallinfo2")]
    private static partial Allocated AskAllocator();
}

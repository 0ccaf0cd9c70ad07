using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>What helps where the processor does the drawing.</summary>
public static partial class SoftwareDevice
{
    const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
    const int Megabyte = 1 << 20;

    /// <param name="renderer">The device's name as its driver gives it.</param>
    public static bool IsOne(string renderer) =>
        renderer.Contains("llvmpipe", StringComparison.Ordinal) || renderer.Contains("softpipe", StringComparison.Ordinal)
            || renderer.Contains("SwiftShader", StringComparison.Ordinal);

    /// <summary>
    /// Such a driver takes its memory anew in every frame. Given back to the system each time, it costs more than the drawing:
    /// 20 of 27 ms for a square with seven figures.
    /// </summary>
    internal static void KeepMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetAllocator(TrimThreshold, 512 * Megabyte);
            SetAllocator(TopPad, 16 * Megabyte);
            SetAllocator(MapThreshold, 32 * Megabyte);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { }
    }

    /// <summary>After much was freed. Takes some milliseconds.</summary>
    public static void ReturnMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { TrimAllocator(16 * Megabyte); }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimAllocator(nuint keptAtTop);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetAllocator(int what, int value);
}

using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>
/// The C library's allocator, from which all native code takes its memory. Only that of Linux can be told anything.
/// </summary>
public static unsafe partial class Allocator
{
    internal const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
    const int MostArenas = -8;
    const int ReadAndWrite = 3, PrivateAndEmpty = 0x22, LeastMapped = 1 << 16;

    /// <summary>
    /// For the program's first line: each thread begun before may get an arena of its own, and each arena keeps the most it ever
    /// needed.
    /// </summary>
    public static void ShareArenas() => Set(MostArenas, 1);

    internal static void Set(int what, int value)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetOption(what, value); }
        catch (TypeLoadException) { }
    }

    /// <summary>Gives what is free back to the system. After much was freed: it takes some milliseconds.</summary>
    internal static void Trim(int keptAtTop)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { TrimAll((nuint)keptAtTop); }
        catch (TypeLoadException) { }
    }

    /// <summary>
    /// Much memory for a short time, straight from the system and back to it. Among what stays it would leave holes, which the
    /// program keeps.
    /// </summary>
    internal static nint Borrow(int bytes)
    {
        if (!OperatingSystem.IsLinux() || bytes < LeastMapped) return (nint)NativeMemory.Alloc((nuint)bytes);
        nint place = Map(0, (nuint)bytes, ReadAndWrite, PrivateAndEmpty, -1, 0);
        return place == -1 ? throw new OutOfMemoryException() : place;
    }

    internal static void Return(nint place, int bytes)
    {
        if (!OperatingSystem.IsLinux() || bytes < LeastMapped) NativeMemory.Free((void*)place);
        else _ = Unmap(place, (nuint)bytes);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int what, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimAll(nuint keptAtTop);

    [LibraryImport("libc", EntryPoint = "mmap")]
    private static partial nint Map(nint place, nuint bytes, int rights, int kind, int file, nint from);

    [LibraryImport("libc", EntryPoint = "munmap")]
    private static partial int Unmap(nint place, nuint bytes);
}

using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>Where the program writes its log, when it was started there.</summary>
public static partial class Terminal
{
    const int OfParent = -1, StandardError = -12;

    /// <summary>On Windows a program with a window has none by itself, not even when it was started from one.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows() && GetHandle(StandardError) == 0) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32", EntryPoint = "GetStdHandle")]
    private static partial nint GetHandle(int which);

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}

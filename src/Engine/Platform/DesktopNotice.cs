using System.ComponentModel;
using System.Diagnostics;

namespace Kazro.Engine;

/// <summary>Shows a message in the desktop's own way, by the program that each system has for that.</summary>
static class DesktopNotice
{
    /// <summary>False when this desktop has no way.</summary>
    public static bool Show(string application, string title, string body)
    {
        // Transient: nothing stays in the desktop's list that would have to go when the player is back.
        // The texts are arguments, never part of a command or script.
        ProcessStartInfo? start;
        if (OperatingSystem.IsLinux())
        {
            start = new ProcessStartInfo("notify-send",
                ["--app-name", application, "--hint", "int:transient:1", "--", title, body]);
        }
        else if (OperatingSystem.IsMacOS())
        {
            start = new ProcessStartInfo("osascript",
                ["-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)",
                    "-e", "end run", title, body]);
        }
        else start = null;
        if (start is null) return false;
        try
        {
            Process.Start(start)?.Dispose();
            return true;
        }
        catch (Win32Exception)
        {
            return false;  // not installed
        }
    }
}

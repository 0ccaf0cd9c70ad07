using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kazro.Engine;

/// <summary>Asks this machine for its facts.</summary>
static unsafe class SdlDevice
{
    public static DeviceFacts Read(string graphicsDevice, Preferences preferences) => new()
    {
        Name = Environment.MachineName,
        Model = FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? RuntimeInformation.OSArchitecture + " computer",
        OperatingSystem = RuntimeInformation.OSDescription,
        Processor = ProcessorName() ?? RuntimeInformation.ProcessArchitecture.ToString(),
        MemoryMegabytes = SDL_GetSystemRAM(),
        GraphicsDevice = graphicsDevice,
        UniqueId = UniqueId(preferences),
    };

    /// <summary>0 to 1; -1 without a battery.</summary>
    public static float Battery()
    {
        int percent;
        SDL_PowerState state = SDL_GetPowerInfo(null, &percent);
        return state is SDL_PowerState.SDL_POWERSTATE_NO_BATTERY or SDL_PowerState.SDL_POWERSTATE_ERROR || percent < 0
            ? -1
            : percent / 100f;
    }

    public static bool HasLocalNetwork()
    {
        try
        {
            foreach (NetworkInterface net in NetworkInterface.GetAllNetworkInterfaces())
                if (net.OperationalStatus == OperationalStatus.Up
                    && net.NetworkInterfaceType is NetworkInterfaceType.Ethernet or NetworkInterfaceType.Wireless80211
                        or NetworkInterfaceType.GigabitEthernet)
                {
                    return true;
                }
            return false;
        }
        catch (NetworkInformationException) { return false; }
    }

    static string UniqueId(Preferences preferences)
    {
        const string key = "engine.installation";
        if (preferences.Get(key) is { Length: > 0 } known) return known;
        string made = Guid.NewGuid().ToString();
        preferences.Set(key, made);
        return made;
    }

    static string? ProcessorName()
    {
        if (!OperatingSystem.IsLinux()) return Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        foreach (string line in Lines("/proc/cpuinfo"))
            if (line.StartsWith("model name", StringComparison.Ordinal)) return line[(line.IndexOf(':') + 1)..].Trim();
        return null;
    }

    static string? FirstLine(string path)
    {
        foreach (string line in Lines(path)) return line.Trim();
        return null;
    }

    static IEnumerable<string> Lines(string path)
    {
        try { return File.Exists(path) ? File.ReadLines(path) : []; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return []; }
    }
}

using System.Numerics;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>The window in which drawing is measured.</summary>
static class Display
{
    static readonly ApplicationFacts Program = new("com.kazro.benchmarks", "KAZRO benchmarks", "1.0.0");

    /// <summary>Starts the engine in a small window; on a machine without a desktop, in one that is only in memory.</summary>
    public static void Start(int width = 640, int height = 360)
    {
        if (OperatingSystem.IsLinux()
            && Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") == "")
        {
            SDL.SDL3.SDL_SetHint(SDL.SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        }
        GameLoop.Start(new SdlPlatform(Program, new Vector2(width, height)));
    }
}

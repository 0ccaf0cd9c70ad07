using System.Numerics;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>The window in which drawing is measured.</summary>
static class Display
{
    static readonly ApplicationFacts Program = new("com.kazro.benchmarks", "KAZRO benchmarks", "1.0.0");

    /// <summary>Starts the engine in a small window; without a display says what is left out.</summary>
    public static bool Start(string measured, int width = 640, int height = 360)
    {
        try
        {
            GameLoop.Start(new SdlPlatform(Program, new Vector2(width, height)));
            return true;
        }
        catch (PlatformException e)
        {
            Console.WriteLine($"{measured,-26} left out: {e.Message}");
            return false;
        }
    }
}

using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Root of all that interface cameras draw. Scales its object so that the screen is 1080 units high; a wider screen shows
/// more width, a narrower one keeps 1920 units of width. World x = y = 0 is the middle of the screen.
/// </summary>
public sealed class InterfaceRoot : Component
{
    public int Height = 1080, LeastWidth = 1920;

    /// <summary>The screen's size in interface units.</summary>
    public Vector2 ScreenUnits
    {
        get
        {
            Vector2 pixels = GameLoop.Platform.ScreenSize;
            float aspect = pixels.X / Math.Max(1, pixels.Y);
            float height = Math.Max(Height, LeastWidth / aspect);
            return new Vector2(height * aspect, height);
        }
    }

    /// <summary>Units for one pixel of the window.</summary>
    public float UnitsPerPixel => ScreenUnits.Y / Math.Max(1, GameLoop.Platform.ScreenSize.Y);
}

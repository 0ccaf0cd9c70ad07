using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Root of all that interface cameras draw. Scales its object so that the screen is 1080 units high; a wider screen shows
/// more width, a narrower one keeps 1920 units of width. World x = y = 0 is the middle of the screen.
/// </summary>
[RunOrder(-1000), Needs(typeof(Panel))]
public sealed class InterfaceRoot : Component
{
    public int Height = 1080, LeastWidth = 1920;

    Vector2 _screen;

    /// <summary>The one that is running, or none.</summary>
    public static InterfaceRoot? Current { get; private set; }

    /// <summary>The window's size in interface units.</summary>
    public static Vector2 UnitsOf(Vector2 pixels, int height = 1080, int leastWidth = 1920)
    {
        float aspect = pixels.X / Math.Max(1, pixels.Y);
        float units = Math.Max(height, leastWidth / Math.Max(aspect, 0.1f));
        return new Vector2(units * aspect, units);
    }

    public Vector2 ScreenUnits => UnitsOf(GameLoop.Platform.ScreenSize, Height, LeastWidth);

    /// <summary>Interface cameras see 2 world units of height.</summary>
    internal float PixelsPerWorldUnit => _screen.Y / 2;

    /// <summary>The nearest place at which panels lie on whole pixels.</summary>
    internal Vector3 OnPixel(Vector3 place)
    {
        Vector2 middle = _screen / 2;
        float scale = PixelsPerWorldUnit;
        return new Vector3((MathF.Round(place.X * scale + middle.X) - middle.X) / scale,
            (MathF.Round(place.Y * scale + middle.Y) - middle.Y) / scale, place.Z);
    }

    protected override void OnEnabled()
    {
        Current = this;
        FitScreen();
    }

    // Of several, the newest counts; the older ones are still there when it is gone.
    protected override void OnDisabled() { if (ReferenceEquals(Current, this)) Current = Objects.FindFirst<InterfaceRoot>(); }

    protected override void Update() => FitScreen();

    /// <summary>Takes over the window's size if it has changed, and places all anchors anew.</summary>
    public void FitScreen()
    {
        var scale = new Vector3(2 / ScreenUnits.Y);
        if (_screen == GameLoop.Platform.ScreenSize && Transform.LocalScale == scale) return;
        _screen = GameLoop.Platform.ScreenSize;
        Transform.LocalScale = scale;
        Atlas.FitScreen();
        // In this one: of several roots, others may not have taken the size over yet.
        foreach (Anchor anchor in Object.GetComponentsBelow<Anchor>()) anchor.PlaceIn(this);
    }
}

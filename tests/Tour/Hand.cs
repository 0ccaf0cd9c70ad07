using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Kazro.Tour;

/// <summary>
/// A player at the virtual screen: moves the mouse, presses real keys, looks at the picture. Pixels from the top left.
/// </summary>
sealed unsafe class Hand : IDisposable
{
    const int SpareKeycode = 224, SpareKeys = 32, FrameMilliseconds = 17;

    int _spared;

    readonly nint _display, _root;
    readonly Dictionary<nint, (uint Keycode, bool Shift)> _keys = [];
    readonly uint _shift;
    double _x, _y;

    public Hand(string display)
    {
        _display = Xlib.XOpenDisplay(display);
        if (_display == 0) throw new TourException($"No X server answers on {display}.");
        _root = Xlib.XDefaultRootWindow(_display);
        // A window that closes while we look at it is no reason to end.
        Xlib.XSetErrorHandler(&IgnoreError);
        for (int level = 0; level < 2; level++)
            for (uint code = 8; code < SpareKeycode; code++)
                if (Xlib.XkbKeycodeToKeysym(_display, (byte)code, 0, level) is not 0 and nint symbol)
                    _keys.TryAdd(symbol, (code, level == 1));
        _shift = _keys[Xlib.XStringToKeysym("Shift_L")].Keycode;
    }

    /// <summary>The game's window, when one is to be seen; without a window manager somebody has to give it the focus.</summary>
    public bool FocusWindow()
    {
        Xlib.XQueryTree(_display, _root, out _, out _, out nint* children, out uint count);
        nint found = 0;
        for (uint i = 0; i < count; i++)
        {
            Xlib.XGetWindowAttributes(_display, children[i], out Xlib.WindowAttributes window);
            if (window is { MapState: 2, Class: 1, Width: > 100 }) found = children[i];
        }
        if (children != null) Xlib.XFree((nint)children);
        if (found == 0) return false;
        Xlib.XSetInputFocus(_display, found, 1, 0);
        Sync();
        return true;
    }

    /// <summary>Goes there in steps, as a hand would.</summary>
    public void Move(double x, double y, int frames = 3)
    {
        double fromX = _x, fromY = _y;
        for (int i = 1; i <= frames; i++)
        {
            _x = fromX + (x - fromX) * i / frames;
            _y = fromY + (y - fromY) * i / frames;
            Xlib.XTestFakeMotionEvent(_display, -1, (int)_x, (int)_y, 0);
            Sync();
            Thread.Sleep(FrameMilliseconds);
        }
    }

    public void Button(uint button, bool down)
    {
        Xlib.XTestFakeButtonEvent(_display, button, down ? 1 : 0, 0);
        Sync();
        Thread.Sleep(3 * FrameMilliseconds);
    }

    public void Click(double x, double y)
    {
        Move(x, y);
        Button(1, true);
        Button(1, false);
    }

    /// <summary>Up is positive.</summary>
    public void Wheel(int notches)
    {
        for (int i = 0; i < Math.Abs(notches); i++)
        {
            Button(notches > 0 ? 4u : 5u, true);
            Button(notches > 0 ? 4u : 5u, false);
        }
    }

    /// <summary>Keys by their X names: a, Return, Escape, F1, Shift_L …</summary>
    public void Key(string name, bool down)
    {
        if (!_keys.TryGetValue(Xlib.XStringToKeysym(name), out var key))
            throw new TourException($"This keyboard has no key '{name}'.");
        PressKey(key.Keycode, down);
    }

    public void Type(string text)
    {
        foreach (Rune rune in text.EnumerateRunes())
        {
            nint symbol = rune.Value < 256 ? rune.Value : 0x01000000 | rune.Value;
            if (!_keys.TryGetValue(symbol, out var key))
            {
                // Characters that no key bears get one for the moment. The keys take turns: a slow game reads them late.
                int spare = SpareKeycode + _spared++ % SpareKeys;
                Xlib.XChangeKeyboardMapping(_display, spare, 2, [symbol, symbol], 1);
                Sync();
                Thread.Sleep(3 * FrameMilliseconds);
                key = ((uint)spare, false);
            }
            if (key.Shift) PressKey(_shift, true);
            PressKey(key.Keycode, true);
            PressKey(key.Keycode, false);
            if (key.Shift) PressKey(_shift, false);
        }
    }

    public SKBitmap Look(int width, int height)
    {
        Xlib.Image* image = Xlib.XGetImage(_display, _root, 0, 0, (uint)width, (uint)height, nuint.MaxValue, 2);
        if (image == null) throw new TourException("The virtual screen gave no picture.");
        SKBitmap picture = new(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
        {
            new Span<byte>(image->Data + (long)y * image->BytesPerLine, width * 4)
                .CopyTo(new Span<byte>((byte*)picture.GetPixels() + (long)y * picture.RowBytes, width * 4));
        }
        Xlib.XDestroyImage(image);
        return picture;
    }

    public void Dispose() => Xlib.XCloseDisplay(_display);

    void PressKey(uint keycode, bool down)
    {
        Xlib.XTestFakeKeyEvent(_display, keycode, down ? 1 : 0, 0);
        Sync();
        Thread.Sleep(FrameMilliseconds / 2);
    }

    void Sync() => Xlib.XSync(_display, 0);

    [UnmanagedCallersOnly]
    static int IgnoreError(nint display, nint error) => 0;
}

/*
 * Binds libX11 and libXtst directly so that managed code can inspect windows, read their pixels
 * and inject pointer and key input. A display handle from XOpenDisplay, zero on failure, is passed
 * to nearly all the other calls and stays valid until XCloseDisplay. Requests are buffered, so
 * XSync is what forces them out and waits until the server has processed them.
 */
using System.Runtime.InteropServices;

namespace Kazro.Tour;

/// <summary>The few calls of the X libraries that a player's hands and eyes need.</summary>
static partial class Xlib
{
    const string X = "libX11.so.6", Test = "libXtst.so.6";

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)] public static partial nint XOpenDisplay(string name);
    [LibraryImport(X)] public static partial int XCloseDisplay(nint display);
    [LibraryImport(X)] public static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(X)] public static partial int XSync(nint display, int discard);
    [LibraryImport(X)] public static partial int XFree(nint data);
    /// <summary>
    /// The handler is process-wide, not per display, and the return value is the previous one,
    /// which allows restoring it.
    /// </summary>
    [LibraryImport(X)] public static unsafe partial nint XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    /// <summary>
    /// The library allocates the children array, so release it with XFree; it is null when count is
    /// zero.
    /// </summary>
    [LibraryImport(X)]
    public static unsafe partial int XQueryTree(nint display, nint window, out nint root, out nint parent,
        out nint* children, out uint count);
    [LibraryImport(X)] public static partial int XSetInputFocus(nint display, nint window, int revertTo, nint time);
    [LibraryImport(X)] public static partial int XGetWindowAttributes(nint display, nint window, out WindowAttributes attributes);
    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)] public static partial nint XStringToKeysym(string name);
    [LibraryImport(X)] public static partial nint XkbKeycodeToKeysym(nint display, byte keycode, int group, int level);
    /// <summary>
    /// Symbols holds symbolsPerCode * count entries, grouped by keycode: with 2 per code, entries 2
    /// and 3 belong to first + 1.
    /// </summary>
    [LibraryImport(X)]
    public static partial int XChangeKeyboardMapping(nint display, int first, int symbolsPerCode, nint[] symbols, int count);
    [LibraryImport(X)]
    public static unsafe partial Image* XGetImage(nint display, nint window, int x, int y, uint width, uint height,
        nuint planes, int format);
    [LibraryImport(X)] public static unsafe partial int XDestroyImage(Image* image);
    [LibraryImport(Test)] public static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nint delay);
    [LibraryImport(Test)] public static partial int XTestFakeButtonEvent(nint display, uint button, int press, nint delay);
    [LibraryImport(Test)] public static partial int XTestFakeKeyEvent(nint display, uint keycode, int press, nint delay);

    /// <summary>
    /// Mirrors only the start of the native struct, so use it through the library's pointer, never
    /// as a copy handed to XDestroyImage.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public unsafe struct Image
    {
        public int Width, Height, XOffset, Format;
        public byte* Data;
        public int ByteOrder, BitmapUnit, BitmapBitOrder, BitmapPad, Depth, BytesPerLine, BitsPerPixel;
    }

    /// <summary>
    /// The library fills memory the caller owns, so every native field must be present, in order
    /// and at C width.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct WindowAttributes
    {
        public int X, Y, Width, Height, BorderWidth, Depth;
        public nint Visual, Root;
        public int Class, BitGravity, WinGravity, BackingStore;
        public nuint BackingPlanes, BackingPixel;
        public int SaveUnder;
        public nint Colormap;
        public int MapInstalled, MapState;
        public nint AllEventMasks, YourEventMask, DoNotPropagateMask;
        public int OverrideRedirect;
        public nint Screen;
    }
}

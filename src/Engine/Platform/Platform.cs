using System.Numerics;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>
/// What the engine asks of the machine that it runs on. All of it can be set by hand in <see cref="HeadlessPlatform"/>.
/// </summary>
public abstract class Platform : IDisposable
{
    /// <summary>Monotonic, from any start.</summary>
    public abstract double Seconds { get; }
    public abstract DateTime UtcNow { get; }
    public abstract TimeZoneInfo Zone { get; }

    /// <summary>Window size in pixels.</summary>
    public abstract Vector2 ScreenSize { get; }
    /// <summary>The part of the window that nothing covers, in pixels from its bottom left.</summary>
    public abstract Rect SafeArea { get; }
    public abstract ApplicationFacts Application { get; }
    public abstract DeviceFacts Device { get; }
    /// <summary>Connected by cable or wireless LAN: big downloads cost nothing.</summary>
    public abstract bool HasLocalNetwork { get; }
    public abstract Folders Folders { get; }
    public abstract Preferences Preferences { get; }
    public abstract string Clipboard { get; set; }

    /// <summary>OpenGL 3.3 core of the window's context, current on the main thread; null without a window.</summary>
    public virtual GL? Graphics => null;
    /// <summary>False: cameras and their hooks run, nothing is drawn.</summary>
    public bool HasPicture => Graphics is not null;

    /// <summary>Lets the mixer be heard; false without a sound device.</summary>
    public virtual bool OpenSound(Mixer mixer) => false;

    /// <summary>Lets time pass without a frame.</summary>
    public abstract void Advance(double seconds);

    public virtual void BeginFrame() { }
    /// <summary>
    /// Posts what happened since the last call to <see cref="Input"/>, <see cref="Pads"/> and <see cref="GameLoop"/>.
    /// </summary>
    public abstract void PumpEvents();
    public abstract void Present();
    public abstract void WaitUntil(double seconds);

    /// <summary>Opens an http or https address in the browser; false for any other, or when there is none.</summary>
    public abstract bool OpenLink(string address);

    /// <summary>Shows a message outside the game's window, where the desktop has a place for that.</summary>
    public abstract void ShowNotice(string title, string body);

    /// <summary>
    /// Typed text is wanted; the list of an input method shows beside <paramref name="field"/>, in pixels from the bottom left,
    /// <paramref name="cursor"/> pixels from its left edge. Called again when either moves.
    /// </summary>
    public abstract void BeginTyping(Rect field, float cursor = 0);
    public abstract void EndTyping();

    public virtual void Dispose() { }
}

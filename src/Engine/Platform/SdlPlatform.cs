using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Kazro.Engine;

/// <summary>A real window with an OpenGL 3.3 core context, and all that players do to it.</summary>
public sealed unsafe class SdlPlatform : Platform
{
    const double BatteryAge = 30;
    const int UsualTitleBar = 40;

    readonly SdlPads _pads = new();
    // The place in the list is the touch's id: a system's own numbers grow without end.
    readonly List<SDL_FingerID?> _fingers = [];
    SDL_Window* _window;
    SDL_GLContextState* _context;
    DeviceFacts? _device;
    double _batteryRead;
    Vector2 _size;
    Rect _safe;
    float _pixelsPerPoint = 1;
    bool _minimised, _typing, _holdsMouse;

    /// <summary>Opens the window: as large as the desktop allows, up to 1920 x 1080, when no size is given.</summary>
    /// <exception cref="PlatformException">No display, or no OpenGL 3.3.</exception>
    public SdlPlatform(ApplicationFacts application, Vector2? size = null)
    {
        Application = application;
        Folders = Folders.OfUser(application.Name.ToLowerInvariant());
        Preferences = new Preferences(Path.Combine(Folders.Data, "preferences.json"));

        Fonts.SearchAhead();
        SDL_SetAppMetadata(application.Name, application.Version, application.Id);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        // Fingers and the mouse are told apart; the composed text is drawn by the game, the list of candidates by the system.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0"u8);
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            string? reason = SDL_GetError();
            Dispose();
            throw new PlatformException($"The game found no display to open its window on ({reason}).");
        }

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // The window only receives the finished picture: depth and stencil belong to the engine's own targets.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        Vector2 wanted = size ?? LargestSize();
        _window = SDL_CreateWindow(application.Name, (int)wanted.X, (int)wanted.Y,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (_window != null) _context = SDL_GL_CreateContext(_window);
        if (_context == null)
        {
            string? reason = SDL_GetError();
            Dispose();
            throw new PlatformException($"The game needs OpenGL 3.3, which this computer's graphics driver does not offer. A "
                + $"newer driver may help ({reason}).");
        }
        SDL_SetWindowMinimumSize(_window, 640, 360);
        if (size is null) FitDesktop();
        // The game loop sets the pace, never the display.
        SDL_GL_SetSwapInterval(0);
        Graphics = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        ReadSize();
        // A machine without access to its pads still plays with keyboard, mouse and fingers.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD)) Log.Information($"No game pads: {SDL_GetError()}");
    }

    /// <summary>For recordings: so much time passes with each frame, however long that takes. 0 for the real clock.</summary>
    public double SecondsPerFrame { get; init; }
    double _advanced;

    /// <summary>
    /// Draws all that this graphics card would, whatever does the drawing: slow on a processor, but as players see it.
    /// </summary>
    public string? PosesAs { get; init; }

    public override double Seconds =>
        _advanced + (SecondsPerFrame > 0 ? 0 : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency);
    public override DateTime UtcNow => DateTime.UtcNow;
    public override TimeZoneInfo Zone => TimeZoneInfo.Local;
    public override Vector2 ScreenSize => _size;
    public override Rect SafeArea => _safe;
    public override ApplicationFacts Application { get; }
    public override bool HasLocalNetwork => SdlDevice.HasLocalNetwork();
    public override Folders Folders { get; }
    public override Preferences Preferences { get; }
    public override GL? Graphics { get; }
    public override string Clipboard { get => SDL_GetClipboardText() ?? ""; set => SDL_SetClipboardText(value); }

    public override DeviceFacts Device
    {
        get
        {
            _device ??= SdlDevice.Read(PosesAs ?? GraphicsCard.Model(Graphics!.GetStringS(StringName.Renderer)), Preferences);
            if (Seconds - _batteryRead < BatteryAge) return _device;
            _batteryRead = Seconds;
            return _device = _device with { Battery = SdlDevice.Battery() };
        }
    }

    public override bool OpenSound(Mixer mixer) => SdlSound.Open(mixer);

    public override void Advance(double seconds) => _advanced += seconds;
    public override void BeginFrame() => Advance(SecondsPerFrame);

    public override void PumpEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Take(in e);
        _pads.Post();
    }

    public override void Present() => SDL_GL_SwapWindow(_window);

    public override void WaitUntil(double seconds)
    {
        double left = seconds - Seconds;
        if (left > 0 && SecondsPerFrame == 0) SDL_DelayNS((ulong)(left * 1e9));
    }

    public override bool OpenLink(string address) => Links.IsWeb(address) && SDL_OpenURL(address);

    /// <summary>In a small window of its own, until it is closed.</summary>
    public static void ShowMessage(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);

    public override void ShowNotice(string title, string body)
    {
        if (!DesktopNotice.Show(Application.Name, title, body)) Log.Information($"{title}: {body}");
    }

    public override void BeginTyping(Rect field, float cursor)
    {
        SDL_Rect area = new()
        {
            x = (int)(field.X / _pixelsPerPoint),
            y = (int)((_size.Y - field.Top) / _pixelsPerPoint),
            w = (int)(field.Width / _pixelsPerPoint),
            h = (int)(field.Height / _pixelsPerPoint),
        };
        SDL_SetTextInputArea(_window, &area, (int)(cursor / _pixelsPerPoint));
        if (!_typing) SDL_StartTextInput(_window);
        _typing = true;
    }

    public override void EndTyping()
    {
        if (!_typing) return;
        _typing = false;
        SDL_StopTextInput(_window);
        Input.PostComposition("", 0);
    }

    public override void Dispose()
    {
        SdlSound.Close();
        if (_context != null) SDL_GL_DestroyContext(_context);
        if (_window != null) SDL_DestroyWindow(_window);
        _context = null;
        _window = null;
        SDL_Quit();
        Fonts.AwaitSearch();
    }

    void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EVENT_QUIT or SDL_EVENT_TERMINATING: GameLoop.Quit(); break;
            case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EVENT_WINDOW_SAFE_AREA_CHANGED
                or SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                if (ReadSize()) GameLoop.ReportResized();
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED: GameLoop.ReportFocus(true); break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                // Whatever is held down now is let go where nobody tells us.
                Input.ReleaseAll();
                GameLoop.ReportFocus(false);
                break;
            case SDL_EVENT_WINDOW_MINIMIZED or SDL_EVENT_DID_ENTER_BACKGROUND: Minimise(true); break;
            case SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED or SDL_EVENT_DID_ENTER_FOREGROUND:
                Minimise(false);
                break;

            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP:
                if (SdlKeys.At(e.key.scancode) is var key and not Key.None) Input.PostKey(key, e.key.down, e.key.repeat);
                break;
            case SDL_EVENT_TEXT_INPUT:
                Input.PostComposition("", 0);
                Input.PostText(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;
            case SDL_EVENT_TEXT_EDITING:
                string composed = Marshal.PtrToStringUTF8((nint)e.edit.text) ?? "";
                Input.PostComposition(composed, CursorIn(composed, e.edit.start));
                break;

            case SDL_EVENT_MOUSE_MOTION:
                HoldMouse(e.motion.state != 0);
                Input.PostMouse(FromWindow(e.motion.x, e.motion.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP:
                int id = e.button.Button switch
                {
                    SDLButton.SDL_BUTTON_LEFT => Input.LeftButton,
                    SDLButton.SDL_BUTTON_RIGHT => Input.RightButton,
                    _ => 0,
                };
                if (!e.button.down) HoldMouse(false);
                Vector2 at = FromWindow(e.button.x, e.button.y);
                Input.PostMouse(at);
                if (id != 0) Input.PostTouch(id, e.button.down ? TouchPhase.Began : TouchPhase.Ended, at);
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                Vector2 notches = new(e.wheel.x, e.wheel.y);
                Input.PostWheel(e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -notches : notches);
                break;

            case SDL_EVENT_FINGER_DOWN: PostFinger(e.tfinger, TouchPhase.Began); break;
            case SDL_EVENT_FINGER_MOTION: PostFinger(e.tfinger, TouchPhase.Moved); break;
            case SDL_EVENT_FINGER_UP: PostFinger(e.tfinger, TouchPhase.Ended); break;
            case SDL_EVENT_FINGER_CANCELED: PostFinger(e.tfinger, TouchPhase.Cancelled); break;

            case SDL_EVENT_GAMEPAD_ADDED: _pads.Open(e.gdevice.which); break;
            case SDL_EVENT_GAMEPAD_REMOVED: _pads.Close(e.gdevice.which); break;
        }
    }

    /// <summary>
    /// So that a drag may leave the window. The desktop is asked only once the mouse has moved: a click needn't wait for that.
    /// </summary>
    void HoldMouse(bool holds)
    {
        if (holds != _holdsMouse && SDL_CaptureMouse(holds)) _holdsMouse = holds;
    }

    void Minimise(bool minimised)
    {
        if (_minimised == minimised) return;
        _minimised = minimised;
        GameLoop.ReportPaused(minimised);
    }

    void PostFinger(in SDL_TouchFingerEvent finger, TouchPhase phase)
    {
        SDL_FingerID system = finger.fingerID;
        int id = _fingers.IndexOf(system);
        if (id < 0)
        {
            if (phase != TouchPhase.Began) return;
            id = _fingers.IndexOf(null);
            if (id < 0) { id = _fingers.Count; _fingers.Add(null); }
            _fingers[id] = system;
        }
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled) _fingers[id] = null;
        Input.PostTouch(id, phase, new Vector2(finger.x, 1 - finger.y) * _size);
    }

    // The middle of the pixel, so that the window's own edges still lie inside it.
    Vector2 FromWindow(float x, float y) => new(x * _pixelsPerPoint + 0.5f, _size.Y - y * _pixelsPerPoint - 0.5f);

    // The system counts characters, C# counts UTF-16 units.
    static int CursorIn(string text, int characters)
    {
        int at = 0;
        foreach (Rune rune in text.EnumerateRunes())
        {
            if (characters-- <= 0) break;
            at += rune.Utf16SequenceLength;
        }
        return at;
    }

    static Vector2 LargestSize()
    {
        SDL_Rect usable;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &usable)) return new Vector2(1280, 720);
        // Only some systems tell how large a window's frame is, and none before there is a window.
        int title = SDL_GetCurrentVideoDriver() is "cocoa" or "wayland" ? UsualTitleBar : 0;
        return Fit(usable.w, usable.h - title);
    }

    static Vector2 Fit(int width, int height) => new Vector2(1920, 1080) * MathF.Min(1, MathF.Min(width / 1920f, height / 1080f));

    /// <summary>The frame that the desktop has put around the window must fit as well.</summary>
    void FitDesktop()
    {
        SDL_Rect usable;
        int top, left, bottom, right;
        SDL_SyncWindow(_window);
        if (!SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right) || top + left + bottom + right == 0) return;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &usable)) return;
        Vector2 size = Fit(usable.w - left - right, usable.h - top - bottom);
        SDL_SetWindowSize(_window, (int)size.X, (int)size.Y);
        SDL_SetWindowPosition(_window, usable.x + left + (int)(usable.w - left - right - size.X) / 2,
            usable.y + top + (int)(usable.h - top - bottom - size.Y) / 2);
        SDL_SyncWindow(_window);
    }

    /// <summary>False when nothing has changed.</summary>
    bool ReadSize()
    {
        int width, height;
        SDL_Rect safe;
        // A minimised window reports no size on some systems; the last one stays in force.
        if (!SDL_GetWindowSizeInPixels(_window, &width, &height) || width <= 0 || height <= 0) return false;
        _pixelsPerPoint = SDL_GetWindowPixelDensity(_window);
        if (_pixelsPerPoint <= 0) _pixelsPerPoint = 1;
        Vector2 size = new(width, height);
        Rect area = SDL_GetWindowSafeArea(_window, &safe)
            ? new Rect(safe.x * _pixelsPerPoint, height - (safe.y + safe.h) * _pixelsPerPoint, safe.w * _pixelsPerPoint,
                safe.h * _pixelsPerPoint)
            : new Rect(0, 0, width, height);
        if (size == _size && area == _safe) return false;
        _size = size;
        _safe = area;
        return true;
    }
}

using System.Diagnostics;
using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Kazro.Engine;

/// <summary>A real window with an OpenGL 3.3 core context, and what happens to it.</summary>
public sealed unsafe class SdlPlatform : Platform
{
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    Vector2 _size;

    public override double Seconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
    public override DateTime UtcNow => DateTime.UtcNow;
    public override TimeZoneInfo Zone => TimeZoneInfo.Local;
    public override Vector2 ScreenSize => _size;
    public override Rect SafeArea => new(0, 0, _size.X, _size.Y);
    public override DeviceFacts Device { get; } = new();
    public override Folders Folders { get; } = new(Path.GetTempPath(), Path.GetTempPath(), AppContext.BaseDirectory);
    public override string Clipboard { get => SDL_GetClipboardText() ?? ""; set => SDL_SetClipboardText(value); }
    public override GL? Graphics { get; }

    public SdlPlatform(string title, int width, int height)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new PlatformException($"No display was found to open the game's window on ({SDL_GetError()}).");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        // The window only receives a finished picture: depth and stencil belong to the engine's own targets.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        _context = _window == null ? null : SDL_GL_CreateContext(_window);
        if (_context == null)
        {
            string reason = SDL_GetError() ?? "";
            Dispose();
            throw new PlatformException($"The graphics driver offers no OpenGL 3.3, which the game needs ({reason}).");
        }
        // Frames are paced by the game loop, never by the display.
        SDL_GL_SetSwapInterval(0);
        Graphics = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        ReadSize();
    }

    public override void PumpEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: GameLoop.Quit(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: ReadSize(); GameLoop.ReportResized(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: GameLoop.ReportFocus(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: GameLoop.ReportFocus(false); break;
            }
        }
    }

    public override void Present() => SDL_GL_SwapWindow(_window);

    public override void WaitUntil(double seconds)
    {
        double left = seconds - Seconds;
        if (left > 0) SDL_DelayNS((ulong)(left * 1e9));
    }

    public override bool OpenLink(string address) => Links.IsWeb(address) && SDL_OpenURL(address);
    public override void BeginTyping(Rect field) => SDL_StartTextInput(_window);
    public override void EndTyping() => SDL_StopTextInput(_window);

    public override void Dispose()
    {
        if (_context != null) SDL_GL_DestroyContext(_context);
        if (_window != null) SDL_DestroyWindow(_window);
        SDL_Quit();
    }

    void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        _size = new Vector2(width, height);
    }
}

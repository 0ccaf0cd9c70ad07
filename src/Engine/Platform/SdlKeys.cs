using SDL;

namespace Kazro.Engine;

/// <summary>Which key sits at which place of the keyboard.</summary>
static class SdlKeys
{
    static readonly Key[] Table = new Key[(int)SDL_Scancode.SDL_SCANCODE_COUNT];

    static SdlKeys()
    {
        Range(SDL_Scancode.SDL_SCANCODE_A, Key.A, 26);
        Range(SDL_Scancode.SDL_SCANCODE_1, Key.D1, 9);
        Range(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, 12);
        Set(SDL_Scancode.SDL_SCANCODE_0, Key.D0);
        Set(SDL_Scancode.SDL_SCANCODE_ESCAPE, Key.Escape);
        Set(SDL_Scancode.SDL_SCANCODE_RETURN, Key.Enter);
        Set(SDL_Scancode.SDL_SCANCODE_KP_ENTER, Key.Enter);
        Set(SDL_Scancode.SDL_SCANCODE_TAB, Key.Tab);
        Set(SDL_Scancode.SDL_SCANCODE_BACKSPACE, Key.Backspace);
        Set(SDL_Scancode.SDL_SCANCODE_SPACE, Key.Space);
        Set(SDL_Scancode.SDL_SCANCODE_DELETE, Key.Delete);
        Set(SDL_Scancode.SDL_SCANCODE_INSERT, Key.Insert);
        Set(SDL_Scancode.SDL_SCANCODE_HOME, Key.Home);
        Set(SDL_Scancode.SDL_SCANCODE_END, Key.End);
        Set(SDL_Scancode.SDL_SCANCODE_PAGEUP, Key.PageUp);
        Set(SDL_Scancode.SDL_SCANCODE_PAGEDOWN, Key.PageDown);
        Set(SDL_Scancode.SDL_SCANCODE_LEFT, Key.Left);
        Set(SDL_Scancode.SDL_SCANCODE_RIGHT, Key.Right);
        Set(SDL_Scancode.SDL_SCANCODE_UP, Key.Up);
        Set(SDL_Scancode.SDL_SCANCODE_DOWN, Key.Down);
        Set(SDL_Scancode.SDL_SCANCODE_LSHIFT, Key.LeftShift);
        Set(SDL_Scancode.SDL_SCANCODE_RSHIFT, Key.RightShift);
        Set(SDL_Scancode.SDL_SCANCODE_LCTRL, Key.LeftControl);
        Set(SDL_Scancode.SDL_SCANCODE_RCTRL, Key.RightControl);
        Set(SDL_Scancode.SDL_SCANCODE_LALT, Key.LeftAlt);
        Set(SDL_Scancode.SDL_SCANCODE_RALT, Key.RightAlt);
        Set(SDL_Scancode.SDL_SCANCODE_LGUI, Key.LeftSuper);
        Set(SDL_Scancode.SDL_SCANCODE_RGUI, Key.RightSuper);
        Set(SDL_Scancode.SDL_SCANCODE_MINUS, Key.Minus);
        Set(SDL_Scancode.SDL_SCANCODE_EQUALS, Key.Equals);
        Set(SDL_Scancode.SDL_SCANCODE_LEFTBRACKET, Key.LeftBracket);
        Set(SDL_Scancode.SDL_SCANCODE_RIGHTBRACKET, Key.RightBracket);
        Set(SDL_Scancode.SDL_SCANCODE_BACKSLASH, Key.Backslash);
        Set(SDL_Scancode.SDL_SCANCODE_SEMICOLON, Key.Semicolon);
        Set(SDL_Scancode.SDL_SCANCODE_APOSTROPHE, Key.Apostrophe);
        Set(SDL_Scancode.SDL_SCANCODE_GRAVE, Key.Grave);
        Set(SDL_Scancode.SDL_SCANCODE_COMMA, Key.Comma);
        Set(SDL_Scancode.SDL_SCANCODE_PERIOD, Key.Period);
        Set(SDL_Scancode.SDL_SCANCODE_SLASH, Key.Slash);
        Set(SDL_Scancode.SDL_SCANCODE_AC_BACK, Key.Back);
    }

    public static Key At(SDL_Scancode place) => (uint)place < Table.Length ? Table[(int)place] : Key.None;

    static void Set(SDL_Scancode place, Key key) => Table[(int)place] = key;

    static void Range(SDL_Scancode first, Key key, int count)
    {
        for (int i = 0; i < count; i++) Table[(int)first + i] = key + i;
    }
}

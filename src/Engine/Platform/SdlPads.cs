using System.Numerics;
using SDL;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;
using static SDL.SDL3;

namespace Kazro.Engine;

/// <summary>Posts the state of the game pads that are plugged in.</summary>
sealed unsafe class SdlPads
{
    // A worn stick rests this far from its centre.
    const float DeadZone = 0.12f;
    const float TriggerPoint = 0.3f;

    static readonly (SDL_GamepadButton From, PadButton To)[] Buttons =
    [
        (SDL_GAMEPAD_BUTTON_SOUTH, PadButton.Action1), (SDL_GAMEPAD_BUTTON_EAST, PadButton.Action2),
        (SDL_GAMEPAD_BUTTON_WEST, PadButton.Action3), (SDL_GAMEPAD_BUTTON_NORTH, PadButton.Action4),
        (SDL_GAMEPAD_BUTTON_LEFT_SHOULDER, PadButton.LeftBumper), (SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER, PadButton.RightBumper),
        (SDL_GAMEPAD_BUTTON_LEFT_STICK, PadButton.LeftStick), (SDL_GAMEPAD_BUTTON_RIGHT_STICK, PadButton.RightStick),
        (SDL_GAMEPAD_BUTTON_DPAD_UP, PadButton.Up), (SDL_GAMEPAD_BUTTON_DPAD_DOWN, PadButton.Down),
        (SDL_GAMEPAD_BUTTON_DPAD_LEFT, PadButton.Left), (SDL_GAMEPAD_BUTTON_DPAD_RIGHT, PadButton.Right),
        (SDL_GAMEPAD_BUTTON_START, PadButton.Start),
    ];

    readonly List<(SDL_JoystickID Id, nint Device, Pad Pad)> _open = [];

    public void Open(SDL_JoystickID id)
    {
        if (_open.Exists(o => o.Id == id)) return;
        SDL_Gamepad* device = SDL_OpenGamepad(id);
        if (device == null) return;
        Pad pad = new(SDL_GetGamepadName(device) ?? "Pad");
        _open.Add((id, (nint)device, pad));
        Pads.Attach(pad);
    }

    public void Close(SDL_JoystickID id)
    {
        int i = _open.FindIndex(o => o.Id == id);
        if (i < 0) return;
        Pads.Detach(_open[i].Pad);
        SDL_CloseGamepad((SDL_Gamepad*)_open[i].Device);
        _open.RemoveAt(i);
    }

    public void Post()
    {
        foreach ((_, nint handle, Pad pad) in _open)
        {
            SDL_Gamepad* device = (SDL_Gamepad*)handle;
            pad.PostSticks(Stick(device, SDL_GAMEPAD_AXIS_LEFTX, SDL_GAMEPAD_AXIS_LEFTY),
                Stick(device, SDL_GAMEPAD_AXIS_RIGHTX, SDL_GAMEPAD_AXIS_RIGHTY));
            pad.Post(PadButton.LeftTrigger, Axis(device, SDL_GAMEPAD_AXIS_LEFT_TRIGGER) > TriggerPoint);
            pad.Post(PadButton.RightTrigger, Axis(device, SDL_GAMEPAD_AXIS_RIGHT_TRIGGER) > TriggerPoint);
            foreach ((SDL_GamepadButton from, PadButton to) in Buttons) pad.Post(to, SDL_GetGamepadButton(device, from));
        }
    }

    static float Axis(SDL_Gamepad* device, SDL_GamepadAxis axis) => SDL_GetGamepadAxis(device, axis) / 32767f;

    static Vector2 Stick(SDL_Gamepad* device, SDL_GamepadAxis x, SDL_GamepadAxis y)
    {
        Vector2 raw = new(Axis(device, x), -Axis(device, y));
        float length = raw.Length();
        if (length <= DeadZone) return default;
        return raw / length * MathF.Min(1, (length - DeadZone) / (1 - DeadZone));
    }
}

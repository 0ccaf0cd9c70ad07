using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Kazro.Desktop;

/// <summary>A game pad in nobody's hands. The game hears of it as of any other, from the system.</summary>
sealed unsafe class VirtualPad
{
    /// <summary>In the system's order; those without a name do nothing in the game.</summary>
    static readonly string[] Buttons =
        ["A", "B", "X", "Y", "", "", "Start", "LS", "RS", "LB", "RB", "Up", "Down", "Left", "Right"];
    static readonly string[] Triggers = ["LT", "RT"];
    /// <summary>Each is followed by its way to the right and up: "L=0,1".</summary>
    static readonly string[] Sticks = ["L=", "R="];

    readonly SDL_JoystickID _id;
    readonly SDL_Joystick* _device;

    public VirtualPad()
    {
        SDL_VirtualJoystickDesc made = new()
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)(Sticks.Length * 2 + Triggers.Length),
            nbuttons = (ushort)Buttons.Length,
        };
        _id = SDL_AttachVirtualJoystick(&made);
        _device = SDL_OpenJoystick(_id);
    }

    /// <summary>Holds these and lets go of all others.</summary>
    public void Hold(string[] held)
    {
        for (int i = 0; i < Buttons.Length; i++) SDL_SetJoystickVirtualButton(_device, i, held.Contains(Buttons[i]));
        for (int i = 0; i < Sticks.Length; i++)
        {
            string[] way = held.FirstOrDefault(word => word.StartsWith(Sticks[i]))?[Sticks[i].Length..].Split(',') ?? ["0", "0"];
            Push(i * 2, float.Parse(way[0], CultureInfo.InvariantCulture));
            Push(i * 2 + 1, -float.Parse(way[1], CultureInfo.InvariantCulture));
        }
        for (int i = 0; i < Triggers.Length; i++) Push(Sticks.Length * 2 + i, held.Contains(Triggers[i]) ? 1 : -1);
    }

    public void Unplug()
    {
        SDL_CloseJoystick(_device);
        SDL_DetachVirtualJoystick(_id);
    }

    void Push(int axis, float value) => SDL_SetJoystickVirtualAxis(_device, axis, (short)(value * short.MaxValue));
}

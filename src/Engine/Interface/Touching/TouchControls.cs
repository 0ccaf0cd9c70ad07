using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Sticks and buttons drawn on the screen, which act as one more pad. Keyboard and mouse work the same pad, so that a player
/// can mix them as he likes: WASD or the arrows are its left stick; comma and full stop, or a drag beside everything else, its
/// right one.
/// </summary>
[RunOrder(-200)]
public sealed class TouchControls : Component
{
    public const string DeviceName = "Screen";
    /// <summary>With Shift the keys push the stick only that far.</summary>
    const float LightPush = 0.7f;
    /// <summary>How far the keys push the right stick.</summary>
    const float TurnPush = 0.6f;

    /// <summary>A key that works a button.</summary>
    [Authored]
    public sealed class KeyBinding
    {
        public Key Key;
        public PadButton Button;
    }

    static readonly (Key Key, Key Other, Vector2 Way)[] Ways = [(Key.W, Key.Up, Vector2.UnitY), (Key.S, Key.Down, -Vector2.UnitY),
        (Key.A, Key.Left, -Vector2.UnitX), (Key.D, Key.Right, Vector2.UnitX)];

    /// <summary>All that is seen; hidden while the controls are off.</summary>
    public SceneObject Content = null!;
    /// <summary>What also those want to see who play with another pad.</summary>
    [Optional] public SceneObject? ContentForAll;
    [Optional] public TouchStick? Stick;
    /// <summary>The button that a click beside everything else works.</summary>
    [Optional] public TouchButton? Clicked;
    public List<TouchButton> Buttons = [];
    public List<KeyBinding> Keys = [];
    /// <summary>How far a drag over the window's height, done in a second, pushes the right stick.</summary>
    public Vector2 DragSpeed = Vector2.One;

    /// <summary>Down since before the controls came on: the key that has closed a screen must not act in the world too.</summary>
    readonly List<Key> _spent = [];
    bool _works;
    /// <summary>Seconds of a full push that drags have asked for and not got yet.</summary>
    Vector2 _dragged;

    public Pad Device { get; } = new(DeviceName);
    /// <summary>On again by themselves when the player touches the screen, the mouse or a key.</summary>
    public bool WakesWhenTouched { get; set; }

    public bool Works
    {
        get => _works;
        set
        {
            if (value && !_works) _spent.AddRange(Keys.Select(static binding => binding.Key).Where(IsPressed));
            _works = value;
            Content.Active = value;
            if (value) return;
            Device.Release();
            _dragged = default;
        }
    }

    protected override void OnEnabled() => Pads.Attach(Device);
    protected override void OnDisabled() => Pads.Detach(Device);

    protected override void Update()
    {
        _spent.RemoveAll(static key => !IsPressed(key));
        ContentForAll?.Active = Works || WakesWhenTouched;
        if (!Works)
        {
            if (!WakesWhenTouched || !IsUsed()) return;
            Works = true;
            _spent.Clear();  // the key that has woken them acts
        }
        Vector2 left = Stick is { IsHeld: true } ? Stick.Value : WayOfKeys();
        Device.PostSticks(left, WayOfDrags() is var dragged && dragged != default ? dragged : TurnOfKeys());
        foreach (TouchButton button in Buttons)
            Device.Post(button.Button, button.IsHeld || IsKeyDown(button.Button) || (button == Clicked && IsClicked()));
        foreach (KeyBinding binding in Keys)
            if (!IsShown(binding.Button)) Device.Post(binding.Button, IsKeyDown(binding.Button));
    }

    bool IsUsed()
    {
        if (Input.WasTouched) return true;
        if (Interface.IsTyping) return false;
        foreach (KeyBinding binding in Keys)
            if (Input.WasPressed(binding.Key)) return true;
        return WayOfKeys() != default;
    }

    static bool IsClicked()
    {
        foreach (Touch touch in Input.Touches)
            if (touch is { Id: Input.LeftButton, Phase: not (TouchPhase.Ended or TouchPhase.Cancelled) }
                && !Interface.Holds(touch.Id))
            {
                return true;
            }
        return false;
    }

    bool IsShown(PadButton button)
    {
        foreach (TouchButton shown in Buttons)
            if (shown.Button == button) return true;
        return false;
    }

    // A tap can be shorter than a frame.
    static bool IsPressed(Key key) => Input.IsDown(key) || Input.WasPressed(key);

    // Several keys may work one button.
    bool IsKeyDown(PadButton button)
    {
        if (Interface.IsTyping) return false;
        foreach (KeyBinding binding in Keys)
            if (binding.Button == button && IsPressed(binding.Key) && !_spent.Contains(binding.Key)) return true;
        return false;
    }

    static Vector2 WayOfKeys()
    {
        if (Interface.IsTyping) return default;
        Vector2 way = default;
        foreach ((Key key, Key other, Vector2 direction) in Ways)
            if (Input.IsDown(key) || Input.IsDown(other)) way += direction;
        if (way == default) return way;
        return Vector2.Normalize(way) * (Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift) ? LightPush : 1);
    }

    static Vector2 TurnOfKeys() =>
        Interface.IsTyping
            ? default
            : new Vector2((Input.IsDown(Key.Period) ? TurnPush : 0) - (Input.IsDown(Key.Comma) ? TurnPush : 0), 0);

    // What a quick drag asks for beyond a full push follows in the next frames: the same way of the hand always turns as far.
    Vector2 WayOfDrags()
    {
        foreach (Touch touch in Input.Touches)
            if (touch.Phase != TouchPhase.Began && !Interface.Holds(touch.Id))
                _dragged += touch.Delta / GameLoop.Platform.ScreenSize.Y * DragSpeed;
        if (_dragged == default || Clock.Delta <= 0) return default;
        Vector2 push = _dragged / Clock.Delta;
        float length = push.Length();
        if (length > 1) push /= length;
        _dragged = length > 1 ? _dragged - push * Clock.Delta : default;
        return push;
    }
}

namespace Kazro.Client.World;

// One player's pad: what was told of it last, and what has changed since.
public sealed partial class WorldTargetInput
{
    /// <summary>Somebody with a pad and a character.</summary>
    public sealed class Player(int index)
    {
        /// <summary>Nearer to the middle a stick counts as released; farther out than the second one it is pushed far.</summary>
        const float Released = 0.1f, Far = 0.5f;

        struct Axis
        {
            public double x, y;
        }

        /// <summary>The pad's buttons in the order of <see cref="ControlButton"/>.</summary>
        static readonly PadButton[] _controls = [PadButton.Action1, PadButton.Action2, PadButton.Action4, PadButton.Action3,
            PadButton.RightBumper, PadButton.LeftBumper, PadButton.LeftTrigger, PadButton.RightTrigger, PadButton.RightStick,
            PadButton.LeftStick, PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right, PadButton.Start,];
        static readonly string[] _names =
            [.. Enumerable.Range(0, (int)ControlButton.Max).Select(static i => ((ControlButton)i).ToString())];

        readonly Axis[] _axises = new Axis[(int)ControlAxis.Max];
        readonly bool[] _buttons = new bool[(int)ControlButton.Max];
        readonly int[] _pressedIn = new int[(int)ControlButton.Max];
        ControlAxisDegree _lastLeftAxisDegree;
        Character? _target;

        public Pad? Device { get; private set; }
        /// <summary>Off, the player steers nobody, though his sticks are still told of.</summary>
        public bool BindEnable { get; set; } = true;
        public Character? Target => BindEnable ? _target.OrNull() : null;

        public Vector2 AxisOf(ControlAxis axis) => new((float)_axises[(int)axis].x, (float)_axises[(int)axis].y);

        /// <summary>The frame in which a button went down last.</summary>
        public int PressedIn(string button) => _pressedIn[Array.IndexOf(_names, button)];

        public void SetTarget(Character? target)
        {
            if (target == null && _target != null) ResetAxises();
            _target = target;
        }

        /// <summary>
        /// Gives the player a pad. What he still holds on the old one is let go first, or his character would run on.
        /// </summary>
        public void Bind(Pad? device)
        {
            if (device == Device) return;
            ResetAxises();
            for (int i = 0; i < _buttons.Length; i++)
            {
                if (!_buttons[i]) continue;
                _buttons[i] = false;
                Signals.Find<Signal_Input__KeyRelease>()?.Invoke(index, _names[i]);
            }
            Device = device;
        }

        public void Update(bool force, bool isExact)
        {
            UpdateLeftAxis(force);
            UpdateRightAxis(isExact);
            UpdateButtons();
        }

        public void UpdateLeftAxis(bool force)
        {
            if (Device is null || UIMgr.IsInCityFade()) return;
            ref Axis last = ref _axises[(int)ControlAxis.Left];
            double x = Math.Round(Device.LeftStick.X, 2), y = Math.Round(Device.LeftStick.Y, 2);
            if (!force && x == last.x && y == last.y) return;
            double push = Math.Sqrt(x * x + y * y);
            ControlAxisDegree degree;
            if (push <= Released) degree = ControlAxisDegree.Circle1;
            else if (push < Far) degree = ControlAxisDegree.Circle2;
            else degree = ControlAxisDegree.Circle3;
            bool isNews = degree != ControlAxisDegree.Circle1 || _lastLeftAxisDegree != ControlAxisDegree.Circle1;
            _lastLeftAxisDegree = degree;
            (last.x, last.y) = (x, y);
            if (isNews)
            {
                Signals.Find<Signal_Input__LStickMove>()
                    ?.Invoke(index, degree, degree == ControlAxisDegree.Circle1 ? Vector2.Zero : new Vector2((float)x, (float)y));
            }
        }

        /// <param name="isExact">A finger or a mouse doesn't tremble as a stick does: small movements count.</param>
        void UpdateRightAxis(bool isExact)
        {
            if (UIMgr.IsInCityFade()) return;
            ref Axis last = ref _axises[(int)ControlAxis.Right];
            int digits = isExact ? 4 : 1;
            double x = Math.Round(Device!.RightStick.X, digits), y = Math.Round(Device.RightStick.Y, digits);
            if (x == last.x && y == last.y) return;
            (last.x, last.y) = (x, y);
            Signals.Find<Signal_Input__RStickMove>()?.Invoke(index, new Vector2((float)x, (float)y));
        }

        void UpdateButtons()
        {
            List<string>? disabled = Singleton<TutorialManager>.Get().GetNowTutorialDisabledJoystickKey_returnNotSafe();
            for (int i = 0; i < _buttons.Length; i++)
            {
                bool down = Device!.IsDown(_controls[i]);
                if (down == _buttons[i]) continue;
                bool isDisabled = disabled?.Contains(_names[i]) == true;
                if (!isDisabled && UIMgr.IsInCityFade()) continue;
                _buttons[i] = down;
                if (down) _pressedIn[i] = Clock.Frame;
                if (isDisabled) continue;
                if (down) Signals.Find<Signal_Input__KeyPress>()?.Invoke(index, _names[i]);
                else Signals.Find<Signal_Input__KeyRelease>()?.Invoke(index, _names[i]);
            }
        }

        public void ResetAxises()
        {
            ResetAxis(ControlAxis.Left);
            ResetAxis(ControlAxis.Right);
        }

        /// <summary>The stick counts as released until it moves again.</summary>
        public void ResetAxis(ControlAxis axis)
        {
            ref Axis last = ref _axises[(int)axis];
            if (last.x == 0 && last.y == 0) return;
            (last.x, last.y) = (0, 0);
            if (axis == ControlAxis.Left)
            {
                Device?.ClearLeftStick();
                _lastLeftAxisDegree = ControlAxisDegree.Circle1;
                Signals.Find<Signal_Input__LStickMove>()?.Invoke(index, ControlAxisDegree.Circle1, Vector2.Zero);
            }
            else
            {
                Device?.ClearRightStick();
                Signals.Find<Signal_Input__RStickMove>()?.Invoke(index, Vector2.Zero);
            }
        }
    }
}

namespace Kazro.Client.Ui;

// Where the bar hangs, and how much of it there is room for.
public sealed partial class UIComponent_playerName
{
    /// <summary>
    /// The bar follows the head up and down only when it moves farther than that: it shall not nod with every step.
    /// </summary>
    const float HeadMove = 0.1f;
    /// <summary>How fast it then gets there, and how fast it comes and goes.</summary>
    const float HeightTime = 0.08f, FadeTime = 0.2f;
    /// <summary>
    /// Units kept free around a text, and around one that comes back: it shall not flicker where people pass each other.
    /// </summary>
    const float Margin = 4, MarginToReturn = 16;

    /// <summary>Rank, rating and title: the first to go where there is little room.</summary>
    public Widget uiWidget_details;
    public Table uiTable_details;

    Panel? _panel;
    int _lastCharId = -1;
    float _headHeight, _heightSpeed;
    bool _isArranged, _hasDetails;
    Bounds _nameBox, _wholeBox;

    public bool IsMaster => _userId == _masterUserId;
    public bool IsSpeaking => _isShowBubble;
    /// <summary>The point over the head at which it hangs.</summary>
    public Vector3 Head { get; private set; }
    /// <summary>Metres in front of the camera; 0 and less is behind it.</summary>
    public float Distance { get; private set; }
    /// <summary>Something stands between it and the camera.</summary>
    public bool IsCovered { get; set; }
    /// <summary>There is room for it.</summary>
    public bool Shows { get; private set; }
    /// <summary>What it then fills of its parent's space.</summary>
    public Bounds Box { get; private set; }

    void ResetPlace()
    {
        _lastCharId = -1;
        IsCovered = _isArranged = false;
        Panel.Alpha = uiWidget_details.Alpha = 0;
    }

    Panel Panel => _panel ??= GetComponent<Panel>()!;

    void Follow(Vector3 head, int charId)
    {
        if (MathF.Abs(_headHeight - head.Y) > HeadMove) _headHeight = head.Y;
        float height = SmoothDamp.Step(Head.Y, _headHeight, ref _heightSpeed, HeightTime);
        if (charId != _lastCharId)
        {
            _lastCharId = charId;
            _headHeight = head.Y;
            _heightSpeed = 0;
            height = head.Y;
        }
        Head = head with { Y = height };
    }

    /// <summary>Hangs it where its head is on the screen.</summary>
    /// <param name="scale">Of the world's picture against the screen.</param>
    public void Place(Camera world, Camera screen, float scale)
    {
        Vector3 place = world.WorldToScreen(Head);
        Distance = place.Z;
        if (Distance <= 0) return;
        // On whole pixels, or its letters would blur.
        Transform.Position = screen.ScreenToWorld(new Vector3(MathF.Round(place.X / scale),
            MathF.Round(place.Y / scale), 0)) with
        { Z = 0 };
        if (!_isArranged) Arrange();
    }

    void Arrange()
    {
        _isArranged = true;
        uiTable_details.Arrange();
        _nameBox = WidgetBounds.Of(uiLabel_name.Transform, Transform);
        // Without a name the rest comes down to the head.
        uiWidget_details.Transform.LocalPosition = new Vector3(0,
            uiLabel_name.Text.Length == 0 ? _nameBox.Min.Y : _nameBox.Max.Y, 0);
        _wholeBox = _nameBox.With(WidgetBounds.Of(_curTitleID > 0 ? uiWidget_details.Transform : uiTable_details.Transform,
            Transform));
        if (_isShowBubble) _wholeBox = _nameBox.With(WidgetBounds.Of(uiObj_nodeChatBubble.Transform, Transform));
    }

    /// <summary>The room that it takes, with rank and rating or without.</summary>
    public Bounds BoxWith(bool details)
    {
        Bounds box = details || _isShowBubble ? _wholeBox : _nameBox;
        float free = (details ? _hasDetails : Shows) ? Margin : MarginToReturn;
        Vector3 place = Transform.LocalPosition, margin = new(free, free, 0);
        return new Bounds(box.Min + place - margin, box.Max + place + margin);
    }

    /// <summary>Fades towards what there is room for, and goes over or under the others.</summary>
    public void Show(bool whole, bool details, int depth)
    {
        Shows = whole;
        _hasDetails = details;
        Box = BoxWith(details);
        if (Panel.Depth != depth) Panel.Depth = depth;
        Panel.Alpha = Faded(Panel.Alpha, whole);
        float alpha = Faded(uiWidget_details.Alpha, details);
        if (uiWidget_details.Alpha != alpha) uiWidget_details.Alpha = alpha;
    }

    static float Faded(float alpha, bool shows) =>
        Math.Clamp(alpha + (shows ? Clock.UnscaledDelta : -Clock.UnscaledDelta) / FadeTime, 0, 1);
}

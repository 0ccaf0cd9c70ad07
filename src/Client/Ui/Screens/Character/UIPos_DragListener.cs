using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>A battle button or block that the player drags to where he wants it.</summary>
public sealed class UIPos_DragListener : Component
{
    /// <summary>The left part of the screen, which belongs to the stick.</summary>
    public const float StickPart = 0.3f;
    const float Edge = 5;

    static readonly Color Overlapping = new(1, 0.35f, 0.4f), Selected = new(0.35f, 1, 0.6f);

    public ControlButton controlType;
    /// <summary>Is pressed in battles, and so stays out of the stick's part.</summary>
    public bool isInteractable;
    public int addDepthWhenDrag = 3;
    /// <summary>Room that it needs at its usual size.</summary>
    public float colliderSizeX = 170, colliderSizeY = 170;

    Sprite[] _spriteUnderRoot = [];
    UIPos_Modify _posContorl = null!;
    bool _draging;
    int _touch;
    Vector2 _itemInitPos, _dragStartPos;

    CSV_keyPos? _posData;

    Vector2 Place
    {
        get => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set
        {
            (Vector2 least, Vector2 most) = Limits();
            Transform.LocalPosition = new Vector3(Vector2.Max(Vector2.Min(value, most), least), 0);
        }
    }

    Vector2 HalfSize => new Vector2(colliderSizeX, colliderSizeY) * (Transform.LocalScale.X / 2);

    protected override void OnCreated()
    {
        _posContorl = GetComponentAbove<UIPos_Modify>()!;
        _spriteUnderRoot = [.. Object.GetComponentsBelow<Sprite>(true)];
    }

    static (float Left, float Right, float Bottom) Margins() =>
        (MathF.Abs(UIMgr.GetUISafeAreaOffset(UISafeAreaAlign.Left).X),
            MathF.Abs(UIMgr.GetUISafeAreaOffset(UISafeAreaAlign.Right).X),
                MathF.Abs(UIMgr.GetUISafeAreaOffset(UISafeAreaAlign.Bottom).Y));

    /// <summary>What places are fractions of.</summary>
    static Vector2 PlacementArea()
    {
        (float left, float right, float bottom) = Margins();
        return GLMisc.GetUIRootSize() - new Vector2(left + right, bottom + 2 * Edge);
    }

    (Vector2 Least, Vector2 Most) Limits()
    {
        (float left, float right, float bottom) = Margins();
        Vector2 half = GLMisc.GetUIRootSize() / 2;
        float start = isInteractable ? half.X * (2 * StickPart - 1) : left - half.X;
        return (new Vector2(start + Edge, bottom - half.Y + Edge) + HalfSize,
            new Vector2(half.X - right - Edge, half.Y - Edge) - HalfSize);
    }

    public void SetInitKeyData(List<CSV_keyPos> rows)
    {
        int mode = Singleton<GameSettingManager>.Get().PlayerControlType;
        CSV_keyPos? row = rows.Find(row => row.id == (int)controlType && row.mode == mode);
        if (row is null)
        {
            if (_posData is not null || GLMisc.GetInitKeyMapData((int)controlType) is not { } built) return;
            row = built;
            row.mode = mode;
        }
        _posData = row;
        Transform.LocalScale = new Vector3(row.scale, row.scale, 1);
        if (GLMisc.FromCentre(row) is { } part) Transform.LocalPosition = new Vector3(part * PlacementArea(), 0);
    }

    public string GetKeyPosPercent()
    {
        Vector2 part = Place / PlacementArea() + new Vector2(0.5f);
        return string.Create(CultureInfo.InvariantCulture, $"{part.X:G7}|{part.Y:G7}");
    }

    public void UpdateItemScale(float scale)
    {
        if (scale <= 0) scale = 1;
        Transform.LocalScale = new Vector3(scale, scale, 1);
        Place = Place;  // grown, it may stand over an edge
    }

    public void OnItemClick()
    {
        _posContorl.SetCurrentDragItem(controlType);
        TellScreen();
        _posContorl.CheckKeyIntersect();
    }

    void TellScreen() =>
        UIMgr.CmdUI<UICmd_UI_Character_skill_mapKey__SetDragItem>.Send(isInteractable,
            _posContorl.getCurrentPosData()?.scale ?? 1);

    public void OnPosChangeStart()
    {
        if (_draging) return;
        _draging = true;
        _touch = Interface.TouchId;
        foreach (Sprite sprite in _spriteUnderRoot) sprite.Depth += addDepthWhenDrag;
        _dragStartPos = Interface.TouchPosition;
        _itemInitPos = Place;
        _posContorl.SetCurrentDragItem(controlType);
        TellScreen();
    }

    public void OnPosChange()
    {
        if (!_draging || _touch != Interface.TouchId) return;
        Place = _itemInitPos + (Interface.TouchPosition - _dragStartPos) * Interface.UnitsPerPixel;
        _posContorl.CheckKeyIntersect();
    }

    public void OnPosChangeEnd()
    {
        if (!_draging || _touch != Interface.TouchId) return;
        _draging = false;
        foreach (Sprite sprite in _spriteUnderRoot) sprite.Depth -= addDepthWhenDrag;
        _posContorl.ModifyPosDataWhenDragEnd(controlType, GetKeyPosPercent(), Transform.LocalScale.X);
        _posContorl.CheckKeyIntersect();
    }

    public bool Meets(UIPos_DragListener other)
    {
        Vector2 apart = Vector2.Abs(Place - other.Place), room = HalfSize + other.HalfSize;
        return apart.X < room.X && apart.Y < room.Y;
    }

    public void ShowIntersect(bool intersects) =>
        _spriteUnderRoot[0].Color = intersects ? Overlapping : _posContorl.IsItemSelected(controlType) ? Selected : Color.White;
}

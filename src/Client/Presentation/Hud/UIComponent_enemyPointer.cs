namespace Kazro.Client.Presentation;

/// <summary>An arrow on the screen's edge, with the portrait of the enemy that it points to.</summary>
public sealed class UIComponent_enemyPointer : UIComponentBase
{
    /// <summary>How far the portrait lies inside the edge.</summary>
    const float HeadInset = 90;
    /// <summary>The part of the screen's height that the fighter's own bar and portrait take at its lower edge.</summary>
    const float Bar = 0.185f;

    static readonly List<Vector2> Crossings = [];

    public Widget uiWidget;
    public Sprite uiSprite_head, uiSprite_arrow;
    public Transform uiTrans_head;
    public SceneObject uiObj_alarm;

    public override void Reset() { }

    public void SetPortrait(string in_portrait) => uiSprite_head.Source = GLMisc.GetPortraitSprite(in_portrait);

    /// <summary>One who can't be seen winding up is told here.</summary>
    public void Warn(bool strikes) => GLMisc.SetActive(uiObj_alarm, strikes);

    public void SetPointTo(Vector3 in_footWorldPos, Vector3 in_headWorldPos)
    {
        if (Hud.WorldCamera is not { } world || Hud.ScreenCamera is not { } screen || !Hud.HasInput
            || Hud.OnStage is not { } player)
        {
            return;
        }
        Vector2 size = GameLoop.Platform.ScreenSize, low = new(0, size.Y * Bar);
        Vector2 from = Pixel(player.Position);
        from.Y = MathF.Max(from.Y, low.Y * 1.5f);  // with his back to a wall he stands lower, even below the window
        Vector2 to = Pixel((in_footWorldPos + in_headWorldPos) / 2);
        Crossings.Clear();
        bool shows = !IsSeen(in_footWorldPos) && !IsSeen(in_headWorldPos)
            && GLMisc.LineSegementRectIntersect(from, to, low, size, Crossings);
        uiWidget.Alpha = shows ? 1 : 0;
        if (!shows) return;
        Hud.PlaceAt(Transform, screen, Crossings[0]);
        PointAlong(Vector2.Normalize(to - from));

        // In pixels of the window: the world may be drawn smaller.
        Vector2 Pixel(Vector3 place) =>
            GLMisc.GetScreenPositionFromWorldPosition(world, place).AsVector4().AsVector2()
            / UIMgr.Get3dMainCamToScreenPosScale();
        bool IsSeen(Vector3 place) => Pixel(place) is { X: >= 0, Y: >= 0 } pixel && pixel.X <= size.X && pixel.Y <= size.Y;
    }

    public void PointAlong(Vector2 way)
    {
        float clockwise = float.RadiansToDegrees(MathF.Atan2(way.X, way.Y));
        uiSprite_arrow.Transform.LocalEulerAngles = new Vector3(0, 0, -(clockwise < 0 ? clockwise + 360 : clockwise));
        uiTrans_head.LocalPosition = new Vector3(-HeadInset * way, uiTrans_head.LocalPosition.Z);
    }
}

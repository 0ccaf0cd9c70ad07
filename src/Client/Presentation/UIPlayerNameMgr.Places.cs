namespace Kazro.Client.Presentation;

// Where many stand together, the nearest bars are whole; those behind them keep their name, or wait until there is room.
public sealed partial class UIPlayerNameMgr
{
    /// <summary>In metres: farther away there are only names, and then nothing.</summary>
    const float FarthestDetails = 10, FarthestName = 16;

    const int LooksAFrame = 3;

    static readonly int _walls = Layers.Mask("Terrain", "Scene1");
    static readonly Comparison<UIComponent_playerName> _moreImportant = static (a, b) => Order(a).CompareTo(Order(b));

    readonly List<UIComponent_playerName> _bars = [];
    /// <summary>What the signs of the world fill: bars are drawn over the world, and would hide somebody's words.</summary>
    readonly List<Bounds> _signs = [];
    int _lookedAt;

    /// <summary>Who speaks comes first, then whoever is near; the player knows himself.</summary>
    static float Order(UIComponent_playerName bar) => bar.IsSpeaking ? bar.Distance - 1000 : bar.IsMaster ? 1000 : bar.Distance;

    void PlaceBars()
    {
        if (SceneSingleton<GameMain>.Get()?.MainCamera.OrNull() is not { } world
            || UIMgr.GetUICamera(UIMgr.NAME_UI_LAYER_BACK).OrNull() is not { } screen)
        {
            return;
        }
        // While a menu shows the world as a picture, nobody moves there.
        bool isSeen = world.IsRunning;
        float scale = UIMgr.Get3dMainCamToScreenPosScale();
        _bars.Clear();
        foreach (UIComponent_playerName bar in _dictComponent.Values)
        {
            bar.Place(world, screen, scale);
            _bars.Add(bar);
        }
        _bars.Sort(_moreImportant);
        FindSigns(world, screen, scale);
        LookAtSome(world.Transform.Position);
        for (int i = 0; i < _bars.Count; i++)
        {
            UIComponent_playerName bar = _bars[i];
            bool shows = isSeen && bar is { Distance: > 0 and < FarthestName, IsCovered: false } && IsFree(bar.BoxWith(false), i);
            bar.Show(shows, shows && bar.Distance < FarthestDetails && IsFree(bar.BoxWith(true), i), -i);
        }
    }

    bool IsFree(Bounds box, int before)
    {
        for (int i = 0; i < before; i++)
            if (_bars[i].Shows && _bars[i].Box.Intersects(box)) return false;
        foreach (Bounds sign in _signs)
            if (sign.Intersects(box)) return false;
        return SceneSingleton<InterActiveObjectNameMgr>.Get()?.Covers(box) != true;
    }

    void FindSigns(Camera world, Camera screen, float scale)
    {
        _signs.Clear();
        for (int i = 0; i < BubbleSign.Hanging.Count; i++)
        {
            Transform sign = BubbleSign.Hanging[i].Transform;
            if (world.WorldToScreen(sign.Position).Z is not (> 0 and < FarthestName)) continue;
            // They face the camera: two corners are enough.
            Bounds own = WidgetBounds.Of(sign, sign);
            _signs.Add(new Bounds(OnBars(own.Min), OnBars(own.Max)));

            Vector3 OnBars(Vector3 corner)
            {
                Vector3 seen = world.WorldToScreen(sign.ToWorldPoint(corner)) / scale;
                return uiTrans_Add.ToLocalPoint(screen.ScreenToWorld(seen)) with { Z = 0 };
            }
        }
    }

    /// <summary>A few bars each frame: whether their heads are behind a wall.</summary>
    void LookAtSome(Vector3 eye)
    {
        for (int i = 0; i < Math.Min(LooksAFrame, _bars.Count); i++)
        {
            UIComponent_playerName bar = _bars[_lookedAt = (_lookedAt + 1) % _bars.Count];
            Vector3 way = bar.Head - eye;
            bar.IsCovered = !bar.IsMaster && bar.Distance is > 0 and < FarthestName
                && Physics.Ray(eye, way, Exact.Length(way), _walls, out _);
        }
    }
}

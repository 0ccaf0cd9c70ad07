/*
 * Checks the GLMisc methods that deal with places: battle buttons on the screen, ports between
 * worlds, plane geometry, and ways over walkable ground. The button places depend on the
 * platform's size, on saved rows and on a cache that has to be emptied before new rows are seen.
 * The last test bakes a small floor into the shared NavMesh.Current and takes it away again when
 * done.
 */
namespace Kazro.Client.Tests.Helpers;

public sealed class PlaceTests : IDisposable
{
    readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Battle_buttons_stand_where_the_player_put_them()
    {
        // Places are shares of the screen: 0.426 of a width of 1920 is 817.92.
        Assert.Equal((817.92f, -103.68f), Rounded(GLMisc.GetKeyMapPos(0)));
        Assert.Equal((9999, 0), Rounded(GLMisc.GetKeyMapPos(2)));
        Assert.Equal((1.5f, 1), (GLMisc.GetKeyMapScale(3), GLMisc.GetKeyMapScale(0)));
        _game.Game.Platform.Size = new Vector2(1200, 540);
        Assert.Equal((-129.6f, -449.28f), Rounded(GLMisc.GetKeyMapPos(102)));  // blocks in interface units, buttons in pixels
        Assert.Equal(1200 * 0.426f, GLMisc.GetKeyMapPos(0).X, 0.01f);

        GLMisc.ClearCacheKeyMapData();
        Assert.Equal(17, GLMisc.GetAllKeyPosData().Select(static row => row.id).Distinct().Count());
        Assert.Equal(17, GLMisc.GetAllKeyPosData().Count);
        // The row with mode 1 is passed over. The other is measured from the middle of the screen:
        // (0.75 - 0.5) * 1200 = 300, and 0.5 gives 0.
        Singleton<PlayerDataCacheManager>.Get().Save<CSV_keyPos>(
            [new() { id = 0, mode = 1, percent = "1|1", scale = 3 }, new() { id = 0, percent = "0.75|0.5", scale = 2 }]);
        GLMisc.ClearCacheKeyMapData();
        Assert.Equal((300, 0), Rounded(GLMisc.GetKeyMapPos(0)));
        Assert.Equal(2, GLMisc.GetKeyMapScale(0));
        Assert.Equal((4, -1), (GLMisc.FromJSButtonText("rb"), GLMisc.FromJSButtonText("")));
        // The cache belongs to GLMisc and not to this game, so the rows saved here must not stay
        // in it.
        GLMisc.ClearCacheKeyMapData();

        static (float, float) Rounded(Vector2 place) => (MathF.Round(place.X, 2), MathF.Round(place.Y, 2));
    }

    [Fact, Logs("there is no such scene")]
    public void A_port_leads_across_this_world_or_into_another()
    {
        List<WorldMode> asked = [];
        List<int> begun = [];
        Signals.Subscribe<Signal_World__LoadBegin>(begun.Add);
        Signals.Subscribe<Signal_World__ModeChangeRequest>((mode, _, _) => asked.Add(mode));
        WorldSceneMgr worlds = SceneSingleton<WorldSceneMgr>.Get()!;
        _game.Author(new GameData_World { ID = 5, type = (int)WorldType.City });
        GLMisc.CityTeleport(null);
        Assert.Empty(asked);
        // A port into the current world asks for a change of mode; one into another world starts
        // loading instead, within the next frames.
        GLMisc.CityTeleport(new GameData_Teleport { portWorldId = worlds.CurrentWorldID });
        Assert.Equal([WorldMode.WorldA], asked);
        GLMisc.CityTeleport(new GameData_Teleport { portWorldId = 5 });
        _game.Game.Frames(2);
        Assert.Equal([5], begun);
        Assert.Single(asked);
    }

    [Fact]
    public void Lines_fans_and_points_behind_a_camera()
    {
        Vector2 a = new(0, 0), b = new(4, 0);
        // Segments that share an end point meet even when the last argument is false. That
        // argument decides about overlapping on one line; segments lying apart on that line do not
        // meet either way.
        Assert.True(GLMisc.LineSegementsIntersect(a, b, b, new(4, 5), out Vector2 point, false) && point == b);
        Assert.True(GLMisc.LineSegementsIntersect(a, b, new(2, 0), new(6, 0), out _, true));
        Assert.False(GLMisc.LineSegementsIntersect(a, b, new(2, 0), new(6, 0), out _, false));
        Assert.False(GLMisc.LineSegementsIntersect(a, b, new(5, 0), new(6, 0), out _, true));
        List<Vector2> crossed = [];
        Assert.True(GLMisc.LineSegementRectIntersect(new(-5, 1), new(5, 1), new(3, 3), new(-3, -3), crossed));
        // The crossings follow the sides of the rectangle, not the direction of the segment.
        Assert.Equal([new(3, 1), new(-3, 1)], crossed);
        Assert.True(GLMisc.IsPointInRect(new(3, 0), new(3, 3), new(-3, -3)));

        (Vector3 Point, float Angle, bool IsInside)[] fans = [(new(0, 9, 4), 1, true), (new(0, 0, 5), 90, false),
            (new(3, 0, 3), 91, true), (new(3, 0, 3), 89, false), (new(0, 0, 0), 179, false), (new(0, 0, 0), 181, true)];
        // Height is ignored, and a distance equal to the radius is outside. The point (3, 0, 3) is
        // 45 degrees off, so a full angle of 91 holds it and 89 does not. The centre counts as 90
        // degrees off.
        foreach (var fan in fans)
            Assert.Equal(fan.IsInside, GLMisc.TestPointFanIntersection(Vector3.Zero, new(0, 1, 2), 5, fan.Angle, fan.Point));

        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        // The point lies behind the camera, yet it is given a positive depth and a place beyond
        // the right edge.
        Vector3 seen = GLMisc.GetScreenPositionFromWorldPosition(camera, new(3, 0, -10));
        Assert.True(seen is { Z: > 0, X: > 1920 });
    }

    [Fact]
    public void Ways_lead_over_the_walkable_ground()
    {
        BoxCollider floor = new SceneObject("Floor") { Layer = Layers.Find("Terrain") }.AddComponent<BoxCollider>();
        // The box is 1 high and centred at -0.5, so its top lies at height 0.
        floor.Size = new Vector3(20, 1, 20);
        floor.Center = new Vector3(0, -0.5f, 0);
        NavMesh.Current = NavBaker.Bake(new Bounds(new(-10, -1, -10), new(10, 3, 10)));
        int told = 0;
        // Equal ends give null and leave the callback uncalled. A straight way has its goal as
        // single corner and adds 1; a start off the floor is reported as beside it and adds 10.
        Assert.Null(GLMisc.FindNavCorner(Vector3.One, Vector3.One, (_, _) => told++));
        Vector3 way = Assert.Single(GLMisc.FindNavCorner(new(-5, 0, 0), new(5, 0, 0),
            (_, isBeside) => told += isBeside ? 10 : 1)!);
        Assert.Equal((5, 0, 1), (way.X, way.Y, told));
        Assert.True(GLMisc.FindNavCorner(new(-11.5f, 0, 0), new(5, 0, 0),
            (_, isBeside) => told += isBeside ? 10 : 1)!.Count >= 2);
        Assert.Equal(11, told);
        Assert.False(GLMisc.CheckNavValidPoint(new(-14, 0, 0), 1, 0, out _));
        Assert.True(GLMisc.CheckNavValidPoint(new(-14, 0, 0), 1, 4, out Vector3 nearest) && nearest.X > -10.5f);
        Assert.Equal(0, GLMisc.GetSquareTerrainHeight(12, 0, 8, 8));
        // The mesh is shared, so later tests would otherwise find this floor.
        NavMesh.Current = null;
    }
}

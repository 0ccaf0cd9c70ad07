namespace Kazro.Client.Tests.Worlds;

/// <summary>Named places, play areas, and things that offer themselves.</summary>
public sealed class PlaceTests : IDisposable
{
    readonly TestGame _game = new();
    int _entered, _left;

    public void Dispose() => _game.Dispose();

    static WorldMarker Marker(SceneObject area, string name, Vector3 place, float yaw)
    {
        WorldMarker marker = new SceneObject(name, area.Transform).AddComponent<WorldMarker>();
        marker.Transform.LocalPosition = place;
        marker.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return marker;
    }

    [Fact]
    public void WhoeverLeavesAPlayAreaHasAMarkerToComeBackTo()
    {
        Signals.Subscribe<Signal_World__PlaySandEnter>(() => _entered++);
        Signals.Subscribe<Signal_World__PlaySandExit>(() => _left++);
        SceneObject area = new("area") { Active = false };
        area.Transform.EulerAngles = new Vector3(0, 90, 0);
        Marker(area, "gate", new Vector3(0, 0, 2), 0);
        WorldMarker later = Marker(area, "gate", new Vector3(1, 0, 4), 180);
        WorldPlaySand sand = area.AddComponent<WorldPlaySand>();
        area.Active = true;
        Assert.Same(sand, WorldPlaySand.Current);

        Character player = new SceneObject("player").AddComponent<Character>();
        foreach ((Vector3 place, bool isInside) in new[] { (new Vector3(3, 50, 9), true), (new Vector3(-0.1f, 0, 0), false),
            (new Vector3(0.1f, -7, -80), true) })
        {
            player.SetLocation(place, Quaternion.Identity);
            Assert.Equal(isInside, sand.InBox(player));
        }
        Assert.Same(later, sand["gate"]);
        Assert.Null(sand["nowhere"]);
        Assert.Same(sand.GetMarker(1), sand.GetMarker(3));
        sand.GetMarker(3)!.Locate(player);
        Assert.Equal(0, Vector3.Distance(new Vector3(4, 0, -1), player.Position), 0.001f);
        Assert.True(sand.InBox(player));

        area.Active = false;
        Assert.Null(WorldPlaySand.Current);
        Assert.Equal((1, 1), (_entered, _left));
    }

    [Fact]
    public void WhatIsOfferedShowsItsLabelAgainAfterItWasHidden()
    {
        List<bool> shown = [];
        Signals.Subscribe<Signal_InterActiveObject__setShow>((_, show, _) => shown.Add(show));
        SceneObject board = new("board");
        InterActiveObject offered = board.AddComponent<InterActiveObject>();
        offered.NotifyObj = new SceneObject("label", board.Transform);
        offered.EnableMe(true);
        board.Active = false;
        board.Active = true;
        offered.EnableMe(true);
        Assert.Equal([true, false, true], shown);
    }
}

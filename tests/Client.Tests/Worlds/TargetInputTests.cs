/*
 * Drives a WorldTargetInput with pads whose state is posted by hand, and checks the signals it
 * raises, kept as short texts in _heard. The constructor subscribes before the component exists,
 * then enables input, hands over the city's character as target and lets three seconds pass. Step
 * clears the texts, posts both sticks, runs the game and returns what was heard, so a button
 * posted just before Step shows up in that Step's result.
 */
namespace Kazro.Client.Tests.Worlds;

/// <summary>What the world hears of pads.</summary>
public sealed class TargetInputTests : IDisposable
{
    readonly CityGame _city = new();
    readonly Pad _pad = new("first"), _other = new("second");
    readonly List<string> _heard = [];
    readonly WorldTargetInput _input;

    public TargetInputTests()
    {
        Signals.Subscribe<Signal_Input__LStickMove>(
            (index, degree, way) => _heard.Add($"{index} {degree} {way.X:0.##} {way.Y:0.##}"));
        Signals.Subscribe<Signal_Input__RStickMove>((index, way) => _heard.Add($"{index} turn {way.X:0.##} {way.Y:0.##}"));
        Signals.Subscribe<Signal_Input__KeyPress>((index, key) => _heard.Add($"{index} {key} down"));
        Signals.Subscribe<Signal_Input__KeyRelease>((index, key) => _heard.Add($"{index} {key} up"));
        _input = new SceneObject("input").AddComponent<WorldTargetInput>();
        Signals.Find<Signal_Input__Enable>()!(true, true);
        Signals.Find<Signal_World__TargetChange>()!(_city.Character);
        Pads.Attach(_pad);
        Assert.Empty(Step(_pad, Vector2.UnitY));  // the city still fades in
        // Lets the stick go before the wait, so that the push a test makes later counts as a
        // change.
        Step(_pad);
        _city.Game.Seconds(3);
    }

    public void Dispose() => _city.Dispose();

    /// <summary>
    /// Posts both sticks at once: the one left out goes back to the centre, while buttons stay as
    /// they were last posted.
    /// </summary>
    string[] Step(Pad pad, Vector2 left = default, Vector2 right = default)
    {
        _heard.Clear();
        pad.PostSticks(left, right);
        _city.Game.Frames();
        return [.. _heard];
    }

    /// <summary>
    /// The degree follows the length of the push: 0.3 gives Circle2, (0.6, 0.8) has length 1 and
    /// gives Circle3, and 0.05 gives Circle1 with its direction told as zero.
    /// </summary>
    [Fact]
    public void AStickIsToldOfInThreeDegreesAndOnlyWhenItMoves()
    {
        Assert.Equal(["0 Circle2 0 0.3"], Step(_pad, new Vector2(0, 0.3f)));
        Assert.Empty(Step(_pad, new Vector2(0.001f, 0.301f)));
        Assert.Equal(["0 Circle3 0.6 0.8"], Step(_pad, new Vector2(0.6f, 0.8f)));
        Assert.Equal(["0 Circle1 0 0"], Step(_pad, new Vector2(0, 0.05f)));
        Assert.Empty(Step(_pad, new Vector2(0.02f, 0.05f)));  // it only trembles
        // The turn arrives rounded to tenths, though the text would show two decimals. The next
        // push, (0.18, -0.91), rounds to the same 0.2 and -0.9 and is therefore silent.
        Assert.Equal(["0 turn 0.2 -0.9"], Step(_pad, default, new Vector2(0.23f, -0.88f)));
        Assert.Empty(Step(_pad, default, new Vector2(0.18f, -0.91f)));
    }

    [Fact]
    public void ASecondPadIsASecondPlayerAndALostOneLetsGo()
    {
        _pad.Post(PadButton.Action1, true);
        Assert.Equal(["0 Circle3 0 1", "0 A down"], Step(_pad, Vector2.UnitY));
        Pads.Attach(_other);
        _other.Post(PadButton.Action3, true);
        Assert.Equal(["1 X down"], Step(_other));
        Assert.Same(_city.Character, _input.GetPlayerTarget(0));
        // The second pad has its own index and its keys are heard, but no character was bound to
        // that index.
        Assert.Null(_input.GetPlayerTarget(1));

        Pads.Detach(_pad);
        // The first pad is lost with its stick pushed and A held, so both are let go under its old
        // index. The second pad gives up its button beforehand, which leaves just the stick to
        // release, still under index 1.
        Assert.Equal(["0 Circle1 0 0", "0 A up"], Step(_other));
        _other.Post(PadButton.Action3, false);
        Step(_other, Vector2.UnitY);
        Pads.Detach(_other);
        Assert.Equal(["1 Circle1 0 0"], Step(_other));
    }

    /// <summary>
    /// The other pad is attached and stepped with its sticks at rest, which claims no index. The
    /// first pad to be used then gets index 0, although it was attached later.
    /// </summary>
    [Fact]
    public void APadThatOnlyLiesThereIsNobodys()
    {
        Pads.Detach(_pad);
        Pads.Attach(_other);
        Step(_other);
        Pads.Attach(_pad);
        Assert.Equal(["0 Circle3 0 1"], Step(_pad, Vector2.UnitY));
    }

    [Fact]
    public void AScreenThatTakesTheControlsStopsTheCharacter()
    {
        Step(_pad, Vector2.UnitY);
        _heard.Clear();
        Signals.Find<Signal_Input__Enable>()!(false, false);
        // Read without running a frame: the stop has to come from within the Enable call itself.
        Assert.Equal(["0 Circle1 0 0"], _heard);
        Assert.Empty(Step(_pad, Vector2.UnitX));

        Signals.Find<Signal_Input__TargetBindEnable>()!(0, false);
        Assert.Null(_input.GetPlayerTarget(0));
    }

    /// <summary>
    /// Three presses are traced. The first is held while input is disabled, the second while
    /// virtual control is enabled, and the third has no switch between press and release, so that
    /// one alone belongs to the world.
    /// </summary>
    [Fact]
    public void AKeyHeldWhileAScreenOrATalkComesOrGoesIsntForTheWorld()
    {
        List<bool> forWorld = [];
        // IsForWorld is asked from inside the release signal, so each release heard adds one
        // answer.
        Signals.Subscribe<Signal_Input__KeyRelease>((index, key) => forWorld.Add(WorldTargetInput.IsForWorld(index, key)));
        void Post(bool down)
        {
            _pad.Post(PadButton.Action1, down);
            Step(_pad);
        }

        Post(true);
        Signals.Find<Signal_Input__Enable>()!(false, false);
        Post(false);
        Signals.Find<Signal_Input__Enable>()!(true, false);
        Step(_pad);
        Post(true);
        Signals.Find<Signal_Input__VirtualControlEnable>()!(true);
        Post(false);
        Post(true);
        Post(false);
        Assert.Equal([false, false, true], forWorld);
    }
}

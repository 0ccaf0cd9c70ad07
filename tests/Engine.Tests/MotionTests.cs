/*
 * Checks motion by numbers that can be worked out by hand: curves read outside their keys, the
 * nearest place on a camera path, and clips mixed on one bone. The constructor starts the game
 * loop on a headless platform and Dispose shuts it down, so each case has its own world. No frames
 * are run; the tests call Evaluate, Sample and Step themselves and read the result at once.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

/// <summary>Curves, paths of cameras and blended clips.</summary>
public sealed class MotionTests : IDisposable
{
    public MotionTests() => GameLoop.Start(new HeadlessPlatform());

    public void Dispose() => GameLoop.Shutdown();

    [Theory]
    [InlineData(CurveWrap.Hold, -1, 0)]
    [InlineData(CurveWrap.Hold, 1.5f, 15)]
    [InlineData(CurveWrap.Hold, 9, 20)]
    [InlineData(CurveWrap.Loop, 2.5f, 5)]
    [InlineData(CurveWrap.Loop, -0.5f, 15)]
    [InlineData(CurveWrap.PingPong, 2.5f, 15)]
    [InlineData(CurveWrap.PingPong, 4.5f, 5)]
    public void ACurveGoesOnBeyondItsKeysAsItIsTold(CurveWrap wrap, float time, float value)
    {
        // The line climbs 10 per unit of time and ends at 2. Loop takes 2.5 back to 0.5, giving 5,
        // while PingPong runs backwards from 2 to 1.5, giving 15.
        Curve curve = Curve.Line(0, 0, 2, 20);
        curve.Wrap = wrap;
        Assert.Equal(value, curve.Evaluate(time), 0.001f);
    }

    [Theory]
    [InlineData(false, -5, 0, 0, 1, 0)]
    [InlineData(false, 14, -4, 0.5f, 0.7f, 0.7f)]
    [InlineData(false, 10, 14, 1, 0, 1)]
    [InlineData(true, 5, 14, 0.625f, -1, 0)]
    public void APathKnowsItsNearestPlaceAndWhereItLeadsThere(bool isClosed, float x, float z,
        float fraction, float wayX, float wayZ)
    {
        // On the closed square, (5, 14) is nearest to the middle of the third of four equal sides,
        // so 2.5 / 4 = 0.625. At the open path's corner the direction is the mean of both sides,
        // about (0.7, 0.7).
        CameraPath path = new SceneObject("path").AddComponent<CameraPath>();
        path.IsClosed = isClosed;
        Vector3[] corners = [new(0, 0, 0), new(10, 0, 0), new(10, 0, 10), new(0, 0, 10)];
        foreach (Vector3 corner in corners[..(isClosed ? 4 : 3)])
            new SceneObject("corner", path.Transform).Transform.LocalPosition = corner;
        float nearest = path.NearestFraction(new Vector3(x, 0, z));
        Assert.Equal(fraction, nearest, 0.01f);
        Assert.Equal(0, Vector3.Distance(new Vector3(wayX, 0, wayZ), path.DirectionAt(nearest)), 0.15f);
    }

    [Fact]
    public void ClipsBlendByWeightAndTheEndedOneFadesFromWhereItStopped()
    {
        AnimationPlayer player = new SceneObject("figure").AddComponent<AnimationPlayer>();
        Transform bone = new SceneObject("bone", player.Transform).Transform;
        player.IsOn = false;
        player.Bones = [bone];
        player.Clips = [new AnimationSet
        {
            Bones = ["bone"],
            Clips = [Turning("rest", 0, 0), Turning("bow", 0, 80), Turning("lean", 40, 40)],
        }];

        // Weighted mean of two still clips: 0.75 * 0 + 0.25 * 40 = 10 degrees.
        player.Find("rest")!.IsEnabled = true;
        player.Find("rest")!.Weight = 0.75f;
        player.Find("lean")!.IsEnabled = true;
        player.Find("lean")!.Weight = 0.25f;
        player.Sample();
        Assert.Equal(10, bone.LocalEulerAngles.X, 0.5f);

        // Rest and lean are still enabled here, so 40, the middle of bow alone, also shows that
        // Play leaves them no share.
        player.Play("bow", loops: false);
        player.Step(0.5f);
        Assert.Equal(40, bone.LocalEulerAngles.X, 0.5f);
        player.Step(0.6f);
        Assert.Equal(80, bone.LocalEulerAngles.X, 0.5f);
        Assert.False(player.Find("bow")!.IsEnabled);

        // Bow has ended and is disabled, yet the fade must begin at its last 80 degrees: halfway
        // to rest that is 40, not 0.
        player.CrossFade(player.Find("rest")!, 1);
        player.Step(0.5f);
        Assert.Equal(40, bone.LocalEulerAngles.X, 0.5f);
        player.Step(0.6f);
        Assert.Equal(0, bone.LocalEulerAngles.X, 0.5f);
    }

    static AnimationClip Turning(string name, float from, float to)
    {
        // The var pattern matches any value, so it merely names the quaternion inside the
        // expression and the default is never returned.
        static Vector4 Turn(float degrees) =>
            Rotations.FromEuler(degrees, 0, 0) is var q ? new Vector4(q.X, q.Y, q.Z, q.W) : default;
        return new AnimationClip { Name = name, Length = 1, Frames = 2, Turns = [Turn(from), Turn(to)] };
    }
}

/*
 * Checks how a Curve continues outside its keys and how an AuthoredEvent treats handlers that fail
 * or change the list during a call.
 */
using Xunit;

namespace Kazro.Engine.Tests;

public class AuthoredTests
{
    /// <summary>
    /// The line climbs from 0 to 10 over one second. Loop takes 2.25 as 0.25, giving 2.5; PingPong
    /// runs 1.25 back to 0.75, giving 7.5.
    /// </summary>
    [Theory]
    [InlineData(CurveWrap.Hold, -1, 0)]
    [InlineData(CurveWrap.Hold, 0.5f, 5)]
    [InlineData(CurveWrap.Hold, 3, 10)]
    [InlineData(CurveWrap.Loop, 2.25f, 2.5f)]
    [InlineData(CurveWrap.PingPong, 1.25f, 7.5f)]
    [InlineData(CurveWrap.PingPong, -0.25f, 2.5f)]
    public void ACurveGoesOnAsItIsTold(CurveWrap wrap, float time, float value)
    {
        Curve curve = Curve.Line(0, 0, 1, 10);
        curve.Wrap = wrap;
        Assert.Equal(value, curve.Evaluate(time), 4);
    }

    [Fact, Logs("on purpose")]
    public void HandlersOfAnEventDontDisturbEachOther()
    {
        var calls = new List<string>();
        var click = new AuthoredEvent<int>();
        void Once(int value)
        {
            calls.Add($"once {value}");
            click.Remove(Once);
            // A handler added during a call is first reached by the next Invoke.
            click.Add(_ => calls.Add("late"));
        }
        click.Add(Once);
        click.Add(_ => throw new InvalidOperationException("broken on purpose"));
        click.Add(value => calls.Add($"last {value}"));
        click.Invoke(1);
        Assert.Equal(["once 1", "last 1"], calls);
        click.Invoke(2);
        Assert.Equal(["once 1", "last 1", "last 2", "late"], calls);
    }
}

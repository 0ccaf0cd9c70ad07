using System.Collections;
using Xunit;

namespace Kazro.Engine.Tests;

public class TaskTests : IDisposable
{
    readonly HeadlessPlatform _platform = new() { SecondsPerFrame = 0.05 };
    readonly List<string> _calls = [];
    readonly Host _host;

    class Host : Component;

    public TaskTests()
    {
        GameLoop.Start(_platform);
        _host = new SceneObject("host").AddComponent<Host>();
    }

    public void Dispose() => GameLoop.Shutdown();

    IEnumerator Steps(string name, params object?[] waits)
    {
        try
        {
            _calls.Add($"{name}0@{Clock.Frame}");
            for (int i = 0; i < waits.Length; i++)
            {
                yield return waits[i];
                _calls.Add($"{name}{i + 1}@{Clock.Frame}");
            }
        }
        finally { _calls.Add($"{name} end"); }
    }

    [Fact]
    public void WaitsEndInTheirFrame()
    {
        _host.BeginTask(Steps("a", null, Wait.Seconds(0), Wait.Seconds(0.1f), Wait.EndOfFrame, Wait.EndOfFrame));
        Assert.Equal(["a0@0"], _calls);
        for (int i = 0; i < 6; i++) GameLoop.RunFrame();
        Assert.Equal(["a0@0", "a1@1", "a2@2", "a3@4", "a4@4", "a5@5", "a end"], _calls);
    }

    [Fact]
    public void ATaskWaitsForAnotherHoweverThatEnds()
    {
        TaskHandle first = _host.BeginTask(Steps("a", Wait.Until(() => false)));
        _host.BeginTask(Steps("b", first));
        GameLoop.RunFrame();
        _host.EndTask("Steps");
        Assert.Equal(["a0@0", "b0@0", "a end", "b end"], _calls);
        _calls.Clear();
        first = _host.BeginTask(Steps("c", Wait.Until(() => false)));
        _host.BeginTask(Steps("d", first));
        first.Stop();
        GameLoop.RunFrame();
        Assert.Equal(["c0@1", "d0@1", "c end", "d1@2", "d end"], _calls);
    }

    IEnumerator StopsAll()
    {
        try
        {
            yield return Steps("inner", new object?[] { null });
            _host.EndTasks();
            _calls.Add("still running");
            yield return null;
            _calls.Add("never");
        }
        finally { _calls.Add("outer end"); }
    }

    [Fact]
    public void ATaskThatStopsItselfFinishesItsSegmentAndItsFinallyBlocks()
    {
        _host.BeginTask(StopsAll());
        GameLoop.RunFrame();
        GameLoop.RunFrame();
        Assert.Equal(["inner0@0", "inner1@1", "inner end", "still running", "outer end"], _calls);
    }

    [Fact, Logs("on purpose")]
    public void TasksEndWithTheActivityOfTheirObjectAndFailAlone()
    {
        TaskHandle failing = _host.BeginTask(Fails());
        TaskHandle waiting = _host.BeginTask(Steps("a", null, null));
        GameLoop.RunFrame();
        Assert.True(failing.IsDone);
        Assert.False(waiting.IsDone);
        _host.Object.Active = false;
        Assert.True(waiting.IsDone);
        Assert.Equal("a end", _calls[^1]);
    }

    static IEnumerator Fails()
    {
        yield return null;
        throw new InvalidOperationException("broken on purpose");
    }
}

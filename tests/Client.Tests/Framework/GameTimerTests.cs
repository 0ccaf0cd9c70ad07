/*
 * Checks the order and the lifetime of the timers in GameTimer, which are either unnamed or belong
 * to a named group. Update advances both kinds, unless a battle has taken over the unnamed ones
 * through EnterOuterUpdate. The timers are static state shared by the tests, so Dispose has to
 * leave none behind. Actions note their calls in _calls, and Tick returns what a single step
 * brought about.
 */
namespace Kazro.Client.Tests.Framework;

public sealed class GameTimerTests : IDisposable
{
    readonly List<string> _calls = [];

    public void Dispose()
    {
        // Given back first, so that the next test finds Update ticking the unnamed timers again.
        // Clearing with true drops timers without running their end actions.
        GameTimer.ExitOuterUpdate();
        GameTimer.Clear(true);
        GameTimer.Clear("group", true);
    }

    string Tick(float delta)
    {
        _calls.Clear();
        GameTimer.Update(delta);
        return string.Join(' ', _calls);
    }

    [Fact]
    public void A_timer_reports_progress_until_it_ends()
    {
        // The third tick reaches 1.2 of 1 second: the timer ends without another progress report,
        // and later ticks find nothing.
        GameTimer.Create(1, (time, delta) => _calls.Add($"{time:0.0}/{delta:0.0}"), () => _calls.Add("end"));
        Assert.Equal("0.4/0.4", Tick(0.4f));
        Assert.Equal("0.8/0.4", Tick(0.4f));
        Assert.Equal("end", Tick(0.4f));
        Assert.Equal("", Tick(5));
        // With a duration of 0 the end action runs inside Create, before any tick.
        GameTimer.Create("group", 0, null, () => _calls.Add("now"));
        Assert.Equal(["now"], _calls);
    }

    [Theory, InlineData(null), InlineData("group")]
    public void Timers_of_one_frame_end_newest_first_and_successors_wait_for_the_next(string? group)
    {
        // The name is copied inside the loop, since the actions would otherwise share the one i
        // and note its last value.
        for (int i = 1; i <= 3; i++) { string name = $"{i}"; Create(group, () => _calls.Add(name)); }
        // Made last, so it ends first. The successor it creates during the tick must not run in
        // that same tick, or the step would never finish.
        Create(group, Again);
        Assert.Equal("again 3 2 1", Tick(1));
        Assert.Equal("again", Tick(1));

        void Again()
        {
            _calls.Add("again");
            Create(group, Again);
        }
    }

    [Fact]
    public void An_action_that_throws_runs_once_and_starves_nobody()
    {
        GameTimer.Create(1, null, () => _calls.Add("older"));
        GameTimer.Create(1, null, () => throw new InvalidOperationException());
        GameTimer.Create("group", 1, null, () => _calls.Add("group"));
        // The newer unnamed timer throws first, which breaks off the step before the older one and
        // the group had their turn. Both follow in the next tick, without the one that threw.
        Assert.Throws<InvalidOperationException>(() => Tick(1));
        Assert.Equal("older group", Tick(1));
    }

    [Fact]
    public void A_battle_ticks_the_unnamed_timers_itself()
    {
        GameTimer.Create(1, null, () => _calls.Add("battle"));
        GameTimer.Create("group", 1, null, () => _calls.Add("group"));
        // From here Update leaves the unnamed timers alone, and only the returned step advances
        // them.
        Action<float> step = GameTimer.EnterOuterUpdate();
        Assert.Equal("group", Tick(1));
        step(1);
        // Only Tick empties the list, so "group" is still in it and the last entry is the one to
        // look at.
        Assert.Equal("battle", _calls[^1]);
    }

    [Fact]
    public void Actions_may_clear_what_is_being_ticked()
    {
        GameTimer.Create("group", 1, null, () => _calls.Add("cleared"));
        // Being the newer one it runs first and clears its own group while that is being ticked,
        // so the older timer's action never runs.
        GameTimer.Create("group", 1, null, () =>
        {
            GameTimer.Clear("group", true);
            GameTimer.Create("other", 1, null, () => _calls.Add("other"));
        });
        Assert.Equal("", Tick(1));
        Assert.Equal("other", Tick(1));
        GameTimer.Create(9, null, () => _calls.Add("1"));
        GameTimer.Create(9, null, () => _calls.Add("2"));
        // With false the timers are finished instead of dropped: both actions run at once, newest
        // first, though 9 seconds haven't passed. "other" is left from the last Tick.
        GameTimer.Clear(false);
        Assert.Equal(["other", "2", "1"], _calls);
    }

    static void Create(string? group, Action finish)
    {
        // Lets a theory run the same steps on unnamed timers (null) and on a group.
        if (group is null) GameTimer.Create(1, null, finish);
        else GameTimer.Create(group, 1, null, finish);
    }
}

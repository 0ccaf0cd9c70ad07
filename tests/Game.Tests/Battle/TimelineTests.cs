/*
 * Steps the timeline runner by hand and compares what its events signal, in order, with expected
 * text. The constructor subscribes handlers that write into one shared list; Timeline builds and
 * attaches the data, and Step clears the list, advances and joins what was heard. Because handlers
 * live in the signal singleton, Dispose destroys it, or they would still listen during the next
 * test.
 */
namespace Kazro.Game.Tests;

/// <summary>The runner of timelines and their events, without fighters.</summary>
public sealed class TimelineTests : IDisposable
{
    readonly ActionManager _runner = new();
    readonly List<string> _heard = [];

    public TimelineTests()
    {
        _runner.Init();
        Signals.Subscribe<Signal_ActionEvent_playAnim>((_, name) => _heard.Add(name));
        Signals.Subscribe<Signal_ActionEvent_recordInput_start>((_, map) => _heard.Add("open " + string.Join(' ', map)));
        Signals.Subscribe<Signal_ActionEvent_recordInput_over>(_ => _heard.Add("over"));
    }

    public void Dispose() => Singleton<SignalManager>.Destroy();

    ActionData Timeline(int frames, params (int Frame, ActionEvent Event)[] events)
    {
        var data = new ActionData();
        data.ActionLine!.LengthInFrame = frames;
        foreach ((int frame, ActionEvent happening) in events)
            data.ActionLine.ListKey!.Add(new ActionKey { BeginInFrame = frame, ListEvent = { happening } });
        _runner.AttachActionData(data, 7);
        return data;
    }

    string Step(ActionData data, float seconds)
    {
        _heard.Clear();
        // The end is noted after the update, so events fired in the last step stand before it.
        if (_runner.UpdateActionData(data, seconds)) _heard.Add("end");
        return string.Join(',', _heard);
    }

    static ActionEvent Anim(string name) => new ActionEvent_anim { AnimName = name };

    [Fact]
    public void A_key_fires_once_in_the_step_that_passes_it_and_the_end_comes_after_the_length()
    {
        ActionData data = Timeline(6, (0, Anim("a")), (3, Anim("b")), (3, Anim("c")));
        // A step of no length fires nothing, not even the key at frame 0: a key needs time to pass
        // over it.
        Assert.Equal("", Step(data, 0));
        Assert.Equal(["a", "", "", "b,c", "", "", "end"], Enumerable.Range(0, 7).Select(_ => Step(data, 0.033333f)).ToList());
        Assert.Equal("a,b,end", Step(Timeline(6, (0, Anim("a")), (5, Anim("b"))), 1));
        // Without keys the timeline ends in its first step, whatever its length.
        Assert.Equal("end", Step(Timeline(30), 0.01f));
    }

    [Fact]
    public void A_window_ages_from_the_step_that_opens_it_and_gives_way_to_the_next_and_to_the_end()
    {
        ActionEvent Window(params string[] texts) => new ActionEvent_inputRecorder { ListTranslate = [.. texts] };
        // Of the four texts two survive: the second 5 yields to the first, x is read as 0, and
        // three parts are dropped. A step is 15 frames, so the key at 45 is passed only in the
        // fourth.
        ActionData data = Timeline(300, (0, Window("5$6", "5$7", "x$9", "1$2$3")), (45, Window("-1$2")), (60, Window()));
        Assert.Equal(["open [5, 6] [0, 9]", "", "over", "open [-1, 2]", "over,open "],
            Enumerable.Range(0, 5).Select(_ => Step(data, 0.5f)).ToList());
        _heard.Clear();
        _runner.DetachActionData(data);
        Assert.Equal(["over"], _heard);
    }

    [Fact]
    public void A_timeline_that_one_of_its_events_gives_back_fires_no_more()
    {
        // The handler detaches the data while it is being updated; neither the later key nor the
        // end may follow.
        Signals.Subscribe<Signal_ActionEvent_hitPause>(_runner.DetachActionData);
        Assert.Equal("a", Step(Timeline(6, (0, Anim("a")), (1, new ActionEvent_hitPause()), (1, Anim("b"))), 1));
    }

    [Fact]
    public void Every_kind_of_event_is_made_by_its_type_and_copied_with_its_values()
    {
        var key = new ActionKey();
        // Adding in order of type makes the index equal the type's number, which the casts below
        // rely on. END is passed too but adds no event.
        foreach (ActionEventType type in Enum.GetValues<ActionEventType>()) key.AddEvent(type);
        ((ActionEvent_move)key.ListEvent[1]).MoveDistance = 3;
        ((ActionEvent_findTarget)key.ListEvent[11]).TargetType = EnumFindTarget.Lord;
        var copy = new ActionKey();
        copy.CopyFrom(key);
        Assert.Equal(Enumerable.Range(0, (int)ActionEventType.END), copy.ListEvent.Select(static each => (int)each.EventType));
        Signals.Subscribe<Signal_ActionEvent_move>((_, _, distance, _) => _heard.Add($"{distance} m"));
        Signals.Subscribe<Signal_ActionEvent_findTarget>((_, scheme, _) => _heard.Add($"{(DCombatDefine.TargetScheme)scheme}"));
        Assert.All(copy.ListEvent, each => Assert.True(each.Exec(new ActionData())));
        Assert.Equal(["3 m", "", "open ", "Lord"], _heard);
    }

    [Theory]
    [InlineData("0.033", 33, 1)]
    [InlineData("0.034", 34, 2)]
    [InlineData("2.050", 2050, 62)]
    public void Times_are_texts_milliseconds_and_frames(string text, int ms, int frame) =>
        Assert.Equal((ms, text, frame), (ActionData.Sec2MS(text), ActionData.MS2Sec(ms), ActionData.MS2Frame(ms)));
}

/*
 * Steps a two-member fight by hand to check when commands run, how time passes, and how the loop
 * keeps to a server's frames. xUnit builds the class anew for each test, so each has its own
 * calmed fight. The fight runs alone until Receive hands it a first server frame; from then on it
 * is in lockstep, and each server frame is worth two client steps. FixedStep lets the loop choose
 * how many steps to make, while _fight.Steps makes an exact number. The last two tests feed frames
 * through GveReLinkManager, which holds them back until gaps are filled.
 */
using Kazro.Protocol;
using static Kazro.Client.Combat.DCombatDefine;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Game.Tests;

/// <summary>The battle's clock, alone and in lockstep.</summary>
public sealed class LoopTests : IDisposable
{
    readonly Fight _fight = new("ren,aoi", "noise_slime");

    public LoopTests() => _fight.Calm();

    DCombatFramePlayer Loop => _fight.Loop;

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// Raises the signal directly, past keyboard and screen, and does nothing when nobody listens.
    /// </summary>
    static void Key(string name) => Signals.Find<Signal_Input__KeyPress>()?.Invoke(0, name);

    /// <summary>
    /// Numbering from the last frame received keeps the sequence free of gaps. Without actions it
    /// is an empty frame, which still allows two steps.
    /// </summary>
    void Receive(params CombatAction[] actions) =>
        Loop.SubmitServerFrameInfo(new FrameInfo { FrameId = Loop.ServerFrameReceived + 1, CombatActions = { actions } });

    /// <summary>The steps that one fixed step of the engine makes.</summary>
    int FixedStep()
    {
        // The loop is paused between steps made by hand, so it has to be released before it does
        // anything. The result is the difference of the client's frame counter, which may be 0.
        uint before = Loop.ClientFrame;
        Loop.Pause(false);
        Loop.Object.SendMessage("FixedUpdate");
        return (int)(Loop.ClientFrame - before);
    }

    /// <summary>
    /// Only X is given, so the destination lies on the X axis. A test can pass a speed or a place
    /// that is no number.
    /// </summary>
    CombatAction MoveTo(float x, float speed = 5) => new()
    {
        RemoteSerial = _fight.Player.RemoteSerial,
        CmdType = CombatCmdType.Move,
        Move = new() { Dest = { new Protocol.Vector3 { X = x } }, Speed = speed, Smooth = 720 },
    };

    [Fact]
    public void A_command_runs_in_the_step_after_the_one_that_takes_it_and_the_clock_lags_one_step()
    {
        // The first step only takes the key. The second runs it, and only then has the clock moved
        // by one step.
        Key("X");
        _fight.Steps();
        Assert.Equal((State.Think, 0f), (_fight.Player.State, Loop.FrameTime));
        _fight.Steps();
        Assert.Equal((State.Attack, DCombatFramePlayer.StepSeconds), (_fight.Player.State, Loop.FrameTime));
    }

    [Fact]
    public void Unnamed_timers_follow_the_battles_time_and_finish_with_it()
    {
        List<string> finished = [];
        GameTimer.Create(1, null, () => finished.Add("short"));
        GameTimer.Create(100, null, () => finished.Add("long"));
        GameTimer.Create("named", 1, null, () => finished.Add("named"));
        // Forty frames are 1.33 seconds of the engine's time but none of the battle's, so only the
        // named timer of one second ends.
        for (int i = 0; i < 40; i++) GameLoop.RunFrame();  // paused
        Assert.Equal(["named"], finished);
        Loop.ScaleTime(0.5f);
        // At half speed one second of battle time takes 60 steps of a thirtieth.
        Assert.InRange(_fight.Until(() => finished.Count == 2), 60, 61);
        // Starting another fight ends this one, and that finishes the long timer far ahead of its
        // 100 seconds, with its callback.
        _fight.Again("ren", "");
        Assert.Equal(["named", "short", "long"], finished);
    }

    [Fact]
    public void In_lockstep_half_of_the_backlog_is_run_and_never_more_than_has_come()
    {
        Receive();
        // One frame is two steps of backlog: half of it is 1, the single one left is run as well,
        // and then there is nothing.
        Assert.Equal([1, 1, 0], [FixedStep(), FixedStep(), FixedStep()]);
        for (int i = 0; i < 3; i++) Receive();
        Assert.False(Loop.CanInput());
        // Three frames make six steps, of which half are run. Six outstanding steps forbid input,
        // three allow it.
        Assert.Equal(3, FixedStep());
        Assert.True(Loop.CanInput());

        // A revival begins to play again: that must not begin the steps again.
        Loop.Play();
        // From a backlog of 3 the halves are 1, 1 and 1, rounded down but at least one while any
        // are left.
        Assert.Equal([1, 1, 1, 0], [FixedStep(), FixedStep(), FixedStep(), FixedStep()]);
    }

    [Fact]
    public void A_players_command_runs_only_when_its_frame_comes_in_that_frames_second_step()
    {
        // This frame puts the fight in lockstep, so the key is sent away rather than run. No
        // answer comes, and the attack never begins.
        Receive();
        Key("X");
        _fight.Steps(2);
        Receive(MoveTo(9));
        _fight.Steps();
        Assert.Equal(State.Think, _fight.Player.State);
        _fight.Steps();
        Assert.Equal(State.Move, _fight.Player.State);
    }

    [Fact]
    public void A_stick_let_go_while_the_client_lags_is_heard_when_it_has_caught_up()
    {
        for (int i = 0; i < 4; i++) Receive();
        _fight.Steps(3);
        // Eight steps have come and three are run. With five outstanding the release is not acted
        // on yet; the next fixed step runs two, and three are few enough for input.
        Signals.Find<Signal_Input__LStickMove>()?.Invoke(0, ControlAxisDegree.Circle1, Vector2.Zero);
        Assert.True(Loop.ManualTimeInterval > 0);
        FixedStep();
        Assert.Equal(0, Loop.ManualTimeInterval);
    }

    [Fact]
    public void What_a_bad_peer_sends_is_dropped_and_the_fight_goes_on()
    {
        uint own = _fight.Player.RemoteSerial;
        int attack = _fight.Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)ControlButton.X)!.EntryAction!.Data.ID;
        // The target and the hit box name nothing that exists, so even the well-formed attack sent
        // at the end has to cope with that.
        CombatAction Attack(uint serial, int action, float x = 0) =>
            new()
            {
                RemoteSerial = serial,
                CmdType = CombatCmdType.Attack,
                Attack = new() { SkillActionId = action, Target = 12345, HitBoxPath = "a/b", RefDir = new() { X = x } }
            };
        Vector3 place = _fight.Player.BindChar.Position;
        // One frame carries all of these: coordinates and speeds that are not finite, one so large
        // that its square overflows, an unknown fighter, an unknown skill, missing bodies, an
        // unknown command and a negative index. Neither state nor position may change.
        Receive(MoveTo(float.NaN), MoveTo(float.PositiveInfinity), MoveTo(3e38f), MoveTo(1, float.NaN), Attack(999, attack),
            Attack(own, 42), Attack(own, attack, float.NaN), new() { RemoteSerial = own, CmdType = CombatCmdType.Turn },
            new() { RemoteSerial = own }, new() { RemoteSerial = own, CmdType = (CombatCmdType)77 },
            new() { CmdType = CombatCmdType.Switch, Switch = new() { TeamId = 1, TeamIndex = -4 } });
        _fight.Steps(2);
        Assert.Equal((State.Think, place), (_fight.Player.State, _fight.Player.BindChar.Position));

        // A real fighter and a real skill are enough. The unknown target becomes null and the
        // attack still runs.
        Receive(Attack(own, attack));
        _fight.Steps(2);
        Assert.Equal(State.Attack, _fight.Player.State);
        Assert.Null(_fight.Player.Core.attackParams.target);
    }

    [Fact]
    public void An_attack_that_every_client_makes_isnt_pushed_aside_by_one_that_is_sent()
    {
        Receive();
        SkillSystem skills = _fight.Player.BindChar!.SkillSystem;
        // A HitStrike is started by each client for itself and needs no server frame. The dodge
        // pressed after it must not replace it.
        _fight.Player.RequestAttack(skills.GetSelectSkillByKey((int)ControlButton.X)!.EntryAction, SkillInvoke.HitStrike);
        _fight.Press(ControlButton.RB);
        _fight.Steps(2);
        Assert.Equal((State.Attack, SkillType.Attack),
            (_fight.Player.State, _fight.Player.Core.attackParams.activeSkillAction!.Type));
    }

    [Fact]
    public void Points_reserved_for_a_command_that_never_comes_back_are_free_again_soon()
    {
        DCombater player = _fight.Player;
        Skill dodge = player.BindChar!.SkillSystem.GetSelectSkillByKey((int)ControlButton.RB)!;
        Receive();
        // Each accepted request sets points aside although no answer follows. The loop ends when
        // one is refused; twenty is only a guard.
        for (int sent = 0; sent < 20 && player.RequestAttack(dodge.EntryAction, SkillInvoke.Press); sent++) _fight.Steps();
        Assert.False(player.CheckSkillState(dodge.EntryAction!));
        // The reservation lapses after 2 to 3.3 seconds, at thirty steps a second.
        Assert.InRange(_fight.Until(() => player.CheckSkillState(dodge.EntryAction!)), 60, 100);
    }

    [Fact, Logs("RequstFrameList")]
    public void A_gap_in_the_frames_is_fetched_and_asked_for_again_when_no_answer_comes()
    {
        List<string> asked = [];
        void Note(LogLevel level, string text) => asked.Add(text);
        GveReLinkManager relink = Singleton<GveReLinkManager>.Get();
        for (int i = 0; i < 3; i++) Receive();
        Log.Written += Note;
        // Frame 3 is a repetition and must do no harm. 6 and 7 are kept back, since 4 and 5 are
        // missing.
        foreach (uint id in (uint[])[3, 6, 7]) relink.CacheServerFrameInfo(new FrameInfo { FrameId = id });
        // Seventy frames are a little over two seconds, long enough for the request to be made a
        // second time.
        for (int i = 0; i < 70; i++) GameLoop.RunFrame();
        Log.Written -= Note;
        Assert.Equal(2, asked.Count(static line => line.Contains("RequstFrameList   4 - 5")));

        // The answer overlaps what is already there and lists only frame 5. Frames in its range
        // that it doesn't list count as empty, and the cached 6 and 7 follow at once.
        relink.network_reqFrame(new()
        {
            Begin = 2,
            End = 5,
            Frames = { new FrameChunk { Chunks = { new FrameInfo { FrameId = 5, CombatActions = { MoveTo(9) } } } } }
        });
        Assert.Equal(7u, Loop.ServerFrameReceived);
        // Frame 5 covers steps 9 and 10, and its command runs in the second of them.
        _fight.Steps(9);
        Assert.Equal(State.Think, _fight.Player.State);
        _fight.Steps();
        Assert.Equal(State.Move, _fight.Player.State);
    }

    [Fact, Logs("RequstFrameList")]
    public void One_who_comes_back_runs_through_the_past_and_through_what_arrives_meanwhile()
    {
        GveReLinkManager relink = Singleton<GveReLinkManager>.Get();
        Loop.EnterLockstep();
        Loop.Pause(false);
        Loop.ReLink();
        // These arrive live while the past is still being fetched, with 123 missing.
        foreach (uint id in (uint[])[120, 121, 122, 124]) relink.CacheServerFrameInfo(new FrameInfo { FrameId = id });
        // The answer up to 120 joins the cached 121 and 122, where the gap stops it at 122. The
        // last answer fills 123 and so reaches 124.
        foreach ((int begin, int end, uint reached) in ((int, int, uint)[])[(1, 100, 100), (101, 120, 122), (122, 124, 124)])
        {
            // Before the first answer no frame has been received, and CanInput is left out of the
            // check.
            Assert.True(relink.InRelink && !(Loop.ServerFrameReceived > 0 && Loop.CanInput()));
            relink.network_reqFrame(new() { Begin = begin, End = end });
            // Six frames are enough for up to 200 steps, so the past is run far faster than it was
            // played.
            for (int i = 0; i < 6; i++) GameLoop.RunFrame();
            Assert.Equal((reached, 2 * reached), (Loop.ServerFrame, Loop.ClientFrame));
        }
        Assert.True(Loop.CanInput());
    }
}

/*
 * Tests the life of the application as a whole: configuration, restart, freeing memory, pausing,
 * timers and window size. Every test drives a TestGame by hand, turning frames or seconds and then
 * looking at what the game, its log or its fake web recorded. Nothing moves between those calls,
 * so the number of frames turned is often part of what is tested.
 */
namespace Kazro.Client.Tests.App;

public sealed class ApplicationTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each has its own game, and Dispose
    /// ends it.
    /// </summary>
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Asks anew on each use, so after a restart it gives the new manager. A test that needs the
    /// earlier one must keep it in a variable.
    /// </summary>
    static StateManager States => Singleton<StateManager>.Get();

    [Fact]
    public void The_build_configures_the_game()
    {
        Assert.Equal((7, TestGame.Directory), (_game.Main.Version.httpProtoVer, _game.Main.Env.dirDomain));
        // A masked word turns into one star per letter. The same word that is masked when it
        // stands alone, below, stays as it is behind [emo1].
        Assert.Equal("** [emo1]ばか", _game.Main.CheckAndReplaceBlackWords("ab [emo1]ばか"));
        Assert.Equal("**", _game.Main.CheckAndReplaceBlackWords("ばか"));
        _game.Main.IpOverride = "http://other";
        Assert.Equal("http://other", _game.Main.Ip);
        Assert.DoesNotContain("Exception", _game.LogText);
    }

    [Fact]
    public void The_next_game_in_a_process_finds_static_fields_as_the_first_did()
    {
        // The values differ from the initial ones, and the last expected value is -1: Reset has to
        // restore initializers, not just clear to zero.
        UI_Level.Disabled = UI_GroupRisk_buff.blockHint = true;
        UI_Guild.ListRequestedGuildId.Add(7);
        UI_TaskCompass.SetTrace(7);
        GameStatics.Reset();
        Assert.Equal((false, false, 0, -1),
            (UI_Level.Disabled, UI_GroupRisk_buff.blockHint, UI_Guild.ListRequestedGuildId.Count, UI_TaskCompass.NowTraceUniId));
    }

    [Fact]
    public void A_restart_ends_everything_and_boots_again()
    {
        States.ChangeState<BaseState>();
        int heard = 0;
        Signals.Subscribe<Signal_Login__Success>(() => heard++);
        StateManager old = States;
        // The first answer asks for the restart while a request, a purge and a timer are still
        // pending. Their callbacks would each set heard to -99.
        _game.Online.ApiRequest<Proto_PayInfo>("/a", (_, _) => _game.Main.Restart());
        _game.Online.ApiRequest<Proto_PayInfo>("/b", (_, _) => heard = -99);
        _game.Main.Purge(true, () => heard = -99);
        GameTimer.Create(1, null, () => heard = -99);
        _game.Web.Last.Answer("""{"RESULT":1}""");

        _game.Frames();  // asked for inside a task, which ends; its second step comes at the end of this frame
        Assert.Null(old.CurrentState());
        _game.Frames();
        Assert.NotSame(old, States);
        _game.Frames(3);
        _game.Seconds(2);
        Assert.IsType<PreloadState>(States.CurrentState());
        Assert.Single(_game.Web.Requests);
        Assert.Equal("", SessionVarify.Get());
        // One call must bring heard from 0 to 1. That shows that the subscription outlived the
        // restart and that no pending callback ran, as one of them would have led to -98.
        Signals.Find<Signal_Login__Success>()!.Invoke();
        Assert.Equal(1, heard);

        // The purge cut off by the restart must not block a later one.
        bool purged = false;
        _game.Main.Purge(false, () => purged = true);
        _game.Until(() => purged);
        Assert.DoesNotContain("Exception", _game.LogText);
    }

    [Fact]
    public void Memory_is_freed_once_for_all_who_ask()
    {
        List<int> done = [];
        // The first callback asks again while the callbacks are being served. The expected order
        // 1, 3, 2 says that this nested request is answered before the second caller, and the
        // empty list that none is answered inside the call.
        _game.Main.Purge(true, () =>
        {
            done.Add(1);
            _game.Main.Purge(false, () => done.Add(3));
        });
        _game.Main.Purge(true, () => done.Add(2));
        Assert.Empty(done);
        _game.Until(() => done.Count == 3);
        Assert.Equal([1, 3, 2], done);
    }

    [Fact]
    public void The_back_key_pauses_a_battle_for_as_long_as_it_asks()
    {
        _game.ShowInterface();
        States.ChangeState<BaseState>();
        DCombatFramePlayer battle = new SceneObject("battle").AddComponent<DCombatFramePlayer>();
        SceneSingleton<ChannelSDKBridge>.Get()!.Quit();
        Assert.True(battle.Paused);
        Assert.Equal(Name_FloatText.Quit, _game.Commands[^1].Args[1]);
        // The pause must last while the question is open, not just for the frame in which it
        // appeared.
        _game.Frames(3);
        Assert.True(battle.Paused);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_PopConfirm);
        _game.Frames(2);
        Assert.False(battle.Paused);
    }

    [Fact, Logs("timer")]
    public void A_failing_timer_doesnt_cut_connections_off()
    {
        using FakePeer peer = new();
        States.ChangeState<BaseState>();
        // Both timers throw from their first callback, one due soon and one far off, yet the
        // connection must still come about.
        GameTimer.Create(0.1f, (_, _) => throw new InvalidOperationException("timer"), null);
        GameTimer.Create(100, (_, _) => throw new InvalidOperationException("timer"), null);
        bool connected = false;
        _game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", peer.Port, _ => connected = true);
        _game.Until(() => connected);
        Assert.Contains("timer\n", _game.LogText);
    }

    [Fact]
    public void A_resized_window_counts_as_turned()
    {
        List<DeviceOrientation> turned = [];
        Signals.Subscribe<Signal_Setting__OrientationChange>(turned.Add);
        // This frame passes with the old size, so that the change after it is noticed. The turn
        // must be reported exactly once, though two frames follow.
        _game.Frames();
        _game.Platform.Size = new Vector2(1280, 720);
        _game.Frames(2);
        Assert.Equal([DeviceOrientation.LandscapeLeft], turned);
    }
}

/*
 * Plays tutorials in a game whose server replies are given by hand, to pin down when one begins,
 * ends, waits or is passed over. The constructor makes the story manager, a story for each table
 * row and a loaded world. Each test then starts tutorials or feeds in server data, answers the
 * requests that follow and lets time pass through Seconds. The managers are singletons, so tests
 * work on the game's shared state, and Dispose leaves its clean-up to the game object.
 */
namespace Kazro.Client.Tests.Progress;

public sealed class TutorialTests : IDisposable
{
    /// <summary>
    /// Row 1 leads on to 2, whose condition holds only once the main buddy is far enough; 3 waits
    /// with no condition, and 4 can't be skipped. Level 2 takes 100 exp, so the 150 given in the
    /// first test reach it.
    /// </summary>
    readonly PlayerGame _game = new PlayerGame().Author(Row(1, next: 2), Row(2, waits: true, condition: "1 0 2"),
        Row(3, waits: true), Row(4, skips: false)).Author(new GameData_Buddy { ID = 1 })
        .Author(new GameData_BuddyExp { ID = 1, buddyID = 1, level = 1 },
            new GameData_BuddyExp { ID = 2, buddyID = 1, level = 2, exp = 100 }).Author(new GameData_Task { ID = 7 }).Begin();

    public TutorialTests()
    {
        _ = new SceneObject("Stories").AddComponent<BehaviourMgr>();
        // Each story lasts five seconds and then reports its own tutorial complete. The tests
        // count on that: after 2 seconds one still runs, after 6 it is over.
        for (int i = 1; i <= 4; i++) _game.Game.Content[$"T{i}.bson"] = StoryGame.Tree($"""<Wait seconds="5"/><Newbie_Guide_Complete guide_id="{i}"/>""");
        Signals.Find<Signal_World__LoadEnd>()!(1, null);
    }

    static TutorialManager Tutorials => Singleton<TutorialManager>.Get();

    public void Dispose() => _game.Dispose();

    static GameData_Tutorial Row(int id, int next = 0, bool waits = false, string condition = "", bool skips = true) =>
        new()
        {
            ID = id,
            btRes = $"T{id}",
            autoNextId = next,
            updateCheck = waits ? 1 : 0,
            startCondition = condition,
            canSkip = skips ? 1 : 0,
        };

    /// <summary>
    /// Calls UpdateMe by hand after each half second, so what the manager does there comes up to
    /// one step late. A length between steps is rounded up.
    /// </summary>
    void Seconds(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.5)
        {
            _game.Game.Seconds(0.5);
            Tutorials.UpdateMe();
        }
    }

    [Fact, Logs("Response error")]
    public void A_tutorial_begins_ends_and_brings_the_next()
    {
        Tutorials.Tutorial_start(1);
        Assert.Equal(1, Tutorials.NowTutorialId);
        // Answer replies to the waiting request and returns the fields that were sent: status 1
        // tells of a beginning, 2 of an end.
        Assert.Equal("1", _game.Answer("/user/settutorial", "{}")["status"]);
        Assert.True(Tutorials.IsProcessing(1) && !Tutorials.IsComplete(1));
        Tutorials.SetJoystickDisableString("A|B");
        Assert.Equal(["A", "B"], Tutorials.GetNowTutorialDisabledJoystickKey_returnNotSafe());

        Seconds(6);
        Assert.Equal((-1, true), (Tutorials.NowTutorialId, Tutorials.GetNowTutorialDisabledJoystickKey_returnNotSafe() is null));
        Assert.Equal("2", _game.Answer("/user/settutorial", """{"RESULT":-1}""")["status"]);
        Assert.False(Tutorials.IsComplete(1));  // refused: to be told again
        Tutorials.Tutorial_end(1);
        _game.Answer("/user/settutorial", "{}");
        // Once the end of 1 is accepted, its autoNextId makes the manager report the beginning of
        // 2 unasked, hence a second request.
        Assert.Equal("2", _game.Answer("/user/settutorial", "{}")["tutorialId"]);
        Assert.True(Tutorials.IsComplete(1) && !Tutorials.IsProcessing(1) && Tutorials.IsProcessing(2));

        Seconds(3);
        Assert.Equal(-1, Tutorials.NowTutorialId);  // the player isn't far enough yet
        _game.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo { buddyid = 1, exp = 150 }], 1);
        _game.Master.BuddySubSystem.SetMainBuddy(1);
        Seconds(2);
        Assert.Equal(2, Tutorials.NowTutorialId);
    }

    [Fact]
    public void One_runs_at_a_time_and_a_change_of_worlds_frees_the_place()
    {
        // Status 1 leaves 3 open, to begin when there is room; status 2 makes 4 complete. The null
        // entry must be passed over without harm.
        Tutorials.ProtoParse_tutorialList([new ProtoData_Tutorial__getList { i = 3, s = 1 },
            new ProtoData_Tutorial__getList { i = 4, s = 2 }, null!]);
        Assert.True(Tutorials.IsComplete(4));
        Tutorials.Tutorial_start(1);
        _game.Answer("/user/settutorial", "{}");
        Seconds(2);
        // 3 could begin by now, but 1 has three of its five seconds left.
        Assert.Equal(1, Tutorials.NowTutorialId);

        Signals.Find<Signal_World__LoadBegin>()!(2);
        Seconds(2);
        Assert.Equal(-1, Tutorials.NowTutorialId);  // and none begins while the world loads
        Signals.Find<Signal_World__LoadEnd>()!(2, null);
        Seconds(2);
        Assert.Equal(3, Tutorials.NowTutorialId);
    }

    [Fact]
    public void One_that_is_started_while_another_runs_has_its_turn_later()
    {
        Tutorials.Tutorial_start(1);
        _game.Answer("/user/settutorial", "{}");
        Tutorials.Tutorial_start(4);
        _game.Answer("/user/settutorial", "{}");
        Assert.Equal(1, Tutorials.NowTutorialId);
        // 1 ends after five of these seconds, and 4 follows although nobody has answered the
        // report of that end. Its own five seconds aren't over at the seventh.
        Seconds(7);
        Assert.Equal(4, Tutorials.NowTutorialId);
    }

    [Fact]
    public void Accounts_that_skip_tutorials_have_all_features()
    {
        SystemOpenManager features = Singleton<SystemOpenManager>.Get();
        Assert.True(features.IsSystemOpen(EnumSystemOpen.Shop));  // nothing is known yet
        ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(null, false);
        // The row with the notice is the Shop's, and the one with param 7 is the Mail's, which
        // opens when the step list below reports task 7.
        _game.Answer("SystemOpen",
            """{"DATA":{"version":1,"gameData":[{"id":3,"type":1,"param":1,"close_notify":"later"},{"id":5,"type":3,"param":7},{"id":37,"type":9,"param":1},{"id":31,"type":1,"param":0}]}}""");
        features.Init();
        Assert.Equal((false, false, false, true, "later"),
            (features.IsSystemOpen(EnumSystemOpen.Shop), features.IsSystemOpen(EnumSystemOpen.Mail),
                features.IsSystemOpen(EnumSystemOpen.Guild), features.IsSystemOpen(EnumSystemOpen.Chat),
                    features.GetCloseNotifyText(EnumSystemOpen.Shop)));

        Singleton<TaskManager>.Get()
            .ProtoPhrase_StepList([new ProtoData_Task_getList { step_id = 7, acquire_id = 1, status = 30 }]);
        Assert.True(features.IsSystemOpen(EnumSystemOpen.Mail));
        Singleton<TaskManager>.Get().ProtoPhrase_ParamStr("""{"SKIP_SIMPLE_TUTORIAL":1}""");
        Assert.True(features.IsSystemOpen(EnumSystemOpen.Shop) && features.IsSystemOpen(EnumSystemOpen.Guild));
        Tutorials.Tutorial_start(1);
        // Skipping means that 1 isn't even reported to the server.
        _game.ExpectSilence();
        Tutorials.Tutorial_start(4);
        Assert.Equal(4, Tutorials.NowTutorialId);  // this one can't be skipped
    }
}

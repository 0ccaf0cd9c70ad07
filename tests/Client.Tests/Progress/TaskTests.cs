namespace Kazro.Client.Tests.Progress;

public sealed class TaskTests : IDisposable
{
    const int Boss = 30001;

    readonly PlayerGame _game = new PlayerGame().Author(Step(1, "1 30001 2", next: 2, auto: 1),
        Step(2, "1 30001 5|3 MET 1", auto: 1), Step(3, "2 50 3"), Step(4, "11 0 3"), Step(5, "999 0 1|1 30001 1"),
        Step(6, "10 0 30", task: 8), Step(7, "5 77 1", next: 8), Step(8, ""), Step(10, "5 77 1", EnumTaskType.Tale, task: 9),
        Step(11, "5 78 1", EnumTaskType.Tale, next: 0, task: 9), Step(20, "8 0 1", EnumTaskType.Delegate), Step(21, "2002 5 2"),
        Step(22, "30 0 9", span: 5), Step(30, "2 50 1", prior: 2), Step(31, "2 50 9", prior: 5), Step(32, "2 50 9", prior: 5))
        .Author(new GameData_BusinessTask { ID = 1, goal = "1 30001 2" })
        .Author(new GameData_BtParameter { ID = 1, name = "MET" })
        .Author(new GameData_TaleStory { ID = 1, taleID = 4, type = 2, cityId = 1, stepID = 10, rewardStepId = 11 },
            new GameData_TaleStory { ID = 2, taleID = 4, type = 2, stepID = 11, rewardStepId = 11 })
        .Author(new GameData_Level { ID = 77 }, new GameData_Level { ID = 78 })
        .Author(new GameData_Item { ID = 50 }, new GameData_Item { ID = 51, itemType = 18 }).Begin();

    static TaskManager Tasks => Singleton<TaskManager>.Get();

    public void Dispose() => _game.Dispose();

    static GameData_Task Step(int id, string goal, EnumTaskType type = EnumTaskType.Achieve,
        int next = 0, int auto = 0, int task = 1,
        int span = 0, int prior = 0) =>
        new()
        {
            ID = id,
            goal = goal,
            taskType = (int)type,
            autoNextStepId = next,
            autoComplete = auto,
            taskId = task,
            name = $"step {id}",
            centerNotify = "1|1",
            sideNotify = "0|1",
            showNotifySpan = span,
            pointerPrior = prior
        };

    static ProtoData_Task_getList Row(int step, string progress = "", int status = 1, bool business = false) =>
        new()
        {
            step_id = step,
            acquire_id = 100 + step,
            status = status,
            cond_list = progress,
            _flag = business ? "_businessTask" : "_task",
        };

    static int Uni(int step) => GLMisc.GetCommonTaskUniIDByStepId(step);
    static string Acquired(int step) => $"{100 + step}_task";
    static (int, int) Count(string acquired) => Tasks.GetStepProgressNumber(acquired) is var pair ? (pair.x, pair.y) : default;
    static void Kill(int type = 3) =>
        Signals.Find<Signal_Combat__RemoveCombater>()?.Invoke(FighterOf(new GameData_Character { ID = Boss, type = type }));

    /// <summary>Tasks look at nothing but its row.</summary>
    static DCombater FighterOf(GameData_Character row)
    {
        var fighter = (DCombater)System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(typeof(DCombater));
        typeof(DCombater).GetProperty(nameof(DCombater.Data))!.SetValue(fighter, row);
        return fighter;
    }
    static void Win(int level, int hits = 0, bool won = true) =>
        Signals.Find<Signal_Level__Result>()?.Invoke(won, level, hits, 1);

    void EachFrame(int frames = 3)
    {
        for (int i = 0; i < frames; i++)
        {
            Tasks.UpdateMe();
            _game.Game.Frames();
        }
    }

    [Fact, Logs("Response error")]
    public void Steps_share_a_condition_and_count_when_the_server_agrees()
    {
        Assert.Equal(0, Tasks.GetLocalStepStatus(Uni(1)));
        Tasks.ProtoPhrase_StepList([Row(1, $"1 {Boss} 1"), Row(2), null!, Row(999)]);
        Tasks.ProtoPhrase_AddBusinessStepList([Row(1, business: true)]);
        Assert.Equal((1, 1, 1),
            (Tasks.GetLocalStepStatus(Uni(1)), Tasks.getStepStatus("101_businessTask"), Tasks.GetLocalTaskStatus(1)));

        Kill(type: 1);
        _game.ExpectSilence();
        Kill();
        // One report for the common steps, one for the business step.
        Assert.Equal($$"""[{"acquireId":101,"jobType":1,"jobId":"{{Boss}}","jobNum":2},{"acquireId":102,"jobType":1,"jobId":"{{Boss}}","jobNum":1}]""",
            _game.Answer("/task/some/update", """{"RESULT":-5}""")["list"]);
        _game.Answer("/business/task/some/update", "{}");
        Assert.Equal(((1, 2), (0, 5), (1, 2)), (Count(Acquired(1)), Count(Acquired(2)), Count("101_businessTask")));

        Kill();
        _game.Answer("/task/some/update", "{}");
        _game.Answer("/business/task/some/update", "{}");
        Assert.Equal(((2, 2), (1, 5), true, false),
            (Count(Acquired(1)), Count(Acquired(2)), Tasks.IsLocalStepCanComplete(Uni(1)), Tasks.IsLocalStepCanComplete(Uni(2))));
    }

    [Fact]
    public void Who_falls_before_the_server_has_answered_counts_too()
    {
        Tasks.ProtoPhrase_StepList([Row(2)]);
        for (int i = 0; i < 3; i++) Kill();
        for (int i = 0; i < 3; i++) _game.Answer("/task/some/update", "{}");
        Assert.Equal((3, 5), Count(Acquired(2)));

        // A list that was asked for in between doesn't know the last of them.
        Tasks.RefetchSteps(null);
        Kill();
        _game.Answer("/task/list", $$$"""{"USER_TASK_LIST":[{"status":1,"step_id":2,"acquire_id":102,"cond_list":"1 {{{Boss}}} 3"}]}""");
        Kill();
        _game.Answer("/task/some/update", "{}");
        _game.Answer("/business/task/list", "{}");
        _game.Answer("/task/some/update", "{}");
        Assert.Equal((5, 5), Count(Acquired(2)));
    }

    [Fact]
    public void A_new_list_ends_the_steps_that_it_leaves_out_and_the_business_steps_have_their_own()
    {
        Tasks.ProtoPhrase_StepList([Row(1), Row(2)]);
        Tasks.ProtoPhrase_AddBusinessStepList([Row(1, business: true)]);
        Tasks.ProtoPhrase_StepList([Row(2, $"1 {Boss} 3")]);
        Kill();
        Assert.Equal($$"""[{"acquireId":102,"jobType":1,"jobId":"{{Boss}}","jobNum":4}]""",
            _game.Answer("/task/some/update", "{}")["list"]);
        Assert.Equal($$"""[{"acquireId":101,"jobType":1,"jobId":"{{Boss}}","jobNum":1}]""",
            _game.Answer("/business/task/some/update", "{}")["list"]);
        Tasks.ProtoPhrase_AddBusinessStepList([]);
        Kill();
        _game.Answer("/task/some/update", "{}");
        _game.ExpectSilence();
    }

    [Fact]
    public void A_completed_step_brings_the_next_one_in_the_same_post()
    {
        List<string> done = PlayerGame.Hear<Signal_Task__StepComplete>(), accepted = PlayerGame.Hear<Signal_Task__StepAccept>();
        Tasks.ProtoPhrase_StepList([Row(1, $"1 {Boss} 2")]);
        Tasks.AddToWaitComplete(Acquired(1), Uni(1));  // queued already by itself
        EachFrame();
        FakeServer.Exchange post = _game.Next("/main/batches");
        post.Answer("""{"RESULT":1,"DATA":"[{\"RESULT\":1,\"TASK_REWARD\":[{\"itemId\":9,\"cItemId\":50,\"itemNum\":3}]},{\"RESULT\":1,\"ACQUIRE_TASK\":{\"status\":1,\"step_id\":2,\"acquire_id\":102}}]"}""");
        _game.Game.Frames(3);
        Assert.Equal((30, 1), (Tasks.GetLocalStepStatus(Uni(1)), Tasks.GetLocalStepStatus(Uni(2))));
        Assert.Equal(($"{Uni(1)}", $"{Uni(2)}"), (string.Join(' ', done), string.Join(' ', accepted)));
        Assert.Equal(3, _game.Master.PackageSubSystem.GetItemNumber(50));
        Assert.DoesNotContain(_game.Game.Commands, command => command.Name == nameof(UICmd_UI_ItemReward__SetContent));
        EachFrame();
        _game.ExpectSilence();
    }

    [Fact, Logs("Response error", "report :")]
    public void The_queue_goes_on_after_a_refusal_and_after_a_dropped_batch()
    {
        Tasks.ProtoPhrase_StepList([Row(3), Row(6, "10 0 30"), Row(8)]);
        foreach (int step in (int[])[3, 6, 8]) Tasks.AddToWaitComplete(Acquired(step), Uni(step));
        EachFrame();  // 3 can't complete: it leaves the queue without a word
        _game.Answer("/task/post", """{"RESULT":-1}""");
        Assert.Contains("/client/log", _game.Next("/client/log").Address);
        _game.Game.Web.Last.Answer("""{"RESULT":1}""");

        string story = _game.Game.Online.CreateBatchHttpRequest("story");
        _game.Game.Online.SetCurrentBatchHttpRequest(story);
        EachFrame(1);
        _game.Game.Online.DestroyBatchHttpRequest(story);
        Tasks.AddToWaitComplete(Acquired(8), Uni(8));
        EachFrame();
        _game.Answer("/task/post", "{}");
        Assert.Equal((1, 30), (Tasks.GetLocalStepStatus(Uni(6)), Tasks.GetLocalStepStatus(Uni(8))));
    }

    [Fact, Logs("非法BT参数")]
    public void A_story_value_completes_what_waits_only_for_it()
    {
        Tasks.ProtoPhrase_StepList([Row(2, $"1 {Boss} 5")]);
        Tasks.Param_set("MET", 2);
        _game.Answer("/user/bt/update", "{}");
        Assert.Equal((2, false), (Tasks.Param_get("MET"), Tasks.IsLocalStepCanComplete(Uni(2))));
        Tasks.Param_set("MET", 1);
        Assert.Equal("""{"MET":1}""", _game.Answer("/user/bt/update", "{}")["bt_info"]);
        _game.Answer("/task/post", "{}");
        Assert.Equal(30, Tasks.GetLocalStepStatus(Uni(2)));

        Tasks.ProtoPhrase_ParamStr("""{"A":3}""");
        Assert.Equal((3, 0), (Tasks.Param_get("A"), Tasks.Param_get("MET")));
        Tasks.Param_set("UNKNOWN", 1);
        Assert.Contains("非法BT参数提示：UNKNOWN", _game.Game.LogText);
    }

    [Fact]
    public void The_compass_leads_to_the_most_important_step_unless_the_player_chooses()
    {
        _ = new SceneObject("Compass").AddComponent<UI_TaskCompass>();
        int Traced()
        {
            _game.Game.Seconds(1.2);
            return GLMisc.GetStepIdByUniID(UI_TaskCompass.NowTraceUniId);
        }
        Tasks.ProtoPhrase_StepList([Row(3), Row(30), Row(31), Row(32)]);
        Assert.Equal(31, Traced());
        UI_TaskCompass.SetTrace(Uni(30));
        Assert.Equal(30, Traced());
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([new ProtoData_Item { itemId = 1, cItemId = 50, itemNum = 1 }]);
        Assert.Equal(31, Traced());  // done: the choice has served its purpose
        UI_TaskCompass.SetTrace(-1);
        Assert.Equal(-1, Traced());
        UI_TaskCompass.SetTrace(Uni(3));
        Tasks.ProtoPhrase_StepList([]);
        Assert.Equal(-1, Traced());
    }

    [Fact, Logs("ha? 999")]
    public void Conditions_ask_the_player_or_the_fewest_hits()
    {
        Tasks.ProtoPhrase_StepList([Row(3), Row(4, "11 0 9999"), Row(5), Row(21), Row(22)]);
        Assert.Equal(((0, 3), (-1, -1), -1f),
            (Count(Acquired(3)), Count(Acquired(4)), Tasks.GetStepProgressPercent(Acquired(4))));
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([new ProtoData_Item { itemId = 1, cItemId = 50, itemNum = 4 },
            new ProtoData_Item { itemId = 2, cItemId = 51, itemNum = 1, level = 5 },
            new ProtoData_Item { itemId = 3, cItemId = 51, itemNum = 1, level = 4 }]);
        Assert.True(Tasks.IsLocalStepCanComplete(Uni(3)));  // without any signal
        Assert.Equal(((3, 3), (1, 2)), (Count(Acquired(3)), Count(Acquired(21))));

        Win(77, hits: 5);
        _game.Answer("/task/some/update", "{}");
        Assert.False(Tasks.IsLocalStepCanComplete(Uni(4)));
        Win(77, hits: 7);
        Win(77, hits: 1, won: false);
        _game.ExpectSilence();
        Win(77, hits: 3);
        _game.Answer("/task/some/update", "{}");
        Assert.True(Tasks.IsLocalStepCanComplete(Uni(4)));

        // A kind that nobody knows: the step can't complete, and keeps no half of its conditions.
        Assert.Contains("ha? 999", _game.Game.LogText);
        Assert.Null(Singleton<TaskProgressManager>.Get().GetProgresses_careNull(Acquired(5)));
    }

    [Fact]
    public void A_lost_follow_up_is_asked_for_again()
    {
        Tasks.ProtoPhrase_StepList([Row(7, status: 30)]);
        _game.ExpectSilence();  // only of the kinds that make up a story
        _game.Author(Step(7, "", EnumTaskType.MainTask, next: 8), Step(8, "")).Begin();
        Tasks.ProtoPhrase_StepList([Row(7, status: 30)]);
        _game.Answer("/task/acquire", """{"ACQUIRE_TASK":{"status":1,"step_id":8,"acquire_id":108}}""");
        Assert.Equal(1, Tasks.GetLocalStepStatus(Uni(8)));
        Tasks.ProtoPhrase_StepList([Row(7, status: 30), Row(8)]);
        _game.ExpectSilence();
    }

    [Fact]
    public void The_last_step_of_a_tale_reports_the_tale()
    {
        List<string> told = PlayerGame.Hear<Signal_Task__TaleComplete>();
        TaleManager tales = Singleton<TaleManager>.Get();
        Assert.Equal((EnumTaleStatus.None, EnumTaleStatus.Completed), (tales.GetTaleStatus(4, -1), tales.GetTaleStatus(99, -1)));
        Tasks.ProtoPhrase_StepList([Row(10, status: 30), Row(11)]);
        Assert.Equal((EnumTaleStatus.Processing, false), (tales.GetTaleStatus(4, -1), tales.IsRewardReceived(4)));
        Win(78);
        Tasks.TryCompleteLocalStep(Uni(11), true);
        EachFrame();
        _game.Next("/main/batches").Answer("""{"RESULT":1,"DATA":"[{\"RESULT\":1},{\"RESULT\":1}]"}""");
        _game.Game.Frames(3);
        Assert.Equal((EnumTaleStatus.Completed, true, "4"),
            (tales.GetTaleStatus(4, -1), tales.IsRewardReceived(4), string.Join(' ', told)));
    }

    [Fact]
    public void Commissions_go_by_their_acquire_id_and_end_with_the_servers_list()
    {
        List<string> accepted = PlayerGame.Hear<Signal_Task__StepAccept>();
        Tasks.DelegateTask_acceptNew(5, 20);
        Assert.Equal((0, 1, 0), (Tasks.GetLocalStepStatus(Uni(20)), Tasks.getStepStatus("5_task"), accepted.Count));
        Tasks.DelegateTask_checkAcceptListTimeOut([new ProtoData_TaskDelegate__acceptedList_task { acquire_id = 5 }]);
        Assert.Equal(1, Tasks.getStepStatus("5_task"));
        Tasks.DelegateTask_checkAcceptListTimeOut([]);
        Assert.Equal(0, Tasks.getStepStatus("5_task"));
        Assert.Null(Singleton<TaskProgressManager>.Get().GetProgresses_careNull("5_task"));
    }

    [Fact]
    public void Notices_wait_for_a_quiet_screen_and_the_city()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.Level;
        Tasks.DelegateTask_acceptNew(1, 3);  // in the middle of the screen
        Tasks.ProtoPhrase_StepList([Row(22)]);
        for (int i = 0; i < 4; i++) Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        EachFrame();
        Assert.Empty(Shown());
        _game.Game.Seconds(6);
        EachFrame();
        Assert.Empty(Shown());  // four of a span of five
        Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        _game.Game.Seconds(2);
        EachFrame();
        Assert.Equal(["step 22 5/9"], Shown());
        _game.World = WorldType.City;
        EachFrame();
        Assert.Single(Shown());  // while another is about to show
        _game.Game.Seconds(2);
        EachFrame();
        Assert.Equal(["step 22 5/9", "True step 3"], Shown());
    }

    [Fact]
    public void What_a_level_has_brought_is_told_in_the_city_and_not_in_the_next_level()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.Level;
        Tasks.ProtoPhrase_StepList([Row(22)]);
        for (int i = 0; i < 5; i++) Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        _game.Game.Seconds(1);
        Scenes.LoadEmpty("the next level");
        _game.Game.Seconds(6);
        EachFrame();
        Assert.Empty(Shown());
        _game.World = WorldType.City;
        EachFrame();
        Assert.Equal(["step 22 5/9"], Shown());
    }

    [Fact]
    public void What_the_steps_of_the_day_before_have_counted_is_not_told_of_todays()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.City;
        Tasks.ProtoPhrase_StepList([Row(22)]);
        for (int i = 0; i < 5; i++) Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        ProtoData_Task_getList today = Row(22);
        today.acquire_id = 200;
        Tasks.ProtoPhrase_StepList([today]);
        _game.Game.Seconds(8);
        EachFrame();
        Assert.Empty(Shown());
    }

    [Fact]
    public void What_was_done_while_its_notice_waited_is_no_news()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.Level;
        Tasks.DelegateTask_acceptNew(1, 3);
        Tasks.DelegateTask_acceptNew(2, 4);
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([new ProtoData_Item { itemId = 1, cItemId = 50, itemNum = 3 }]);
        Tasks.DelegateTask_acceptNew(3, 30);  // done from the start: nothing else would tell of it
        Tasks.DelegateTask_acceptNew(4, 8);  // the same, but claimed before it was told
        Tasks.AddToWaitComplete("4_task", Uni(8));
        EachFrame();
        _game.Answer("/task/post", "{}");
        _game.World = WorldType.City;
        for (int i = 0; i < 6; i++)
        {
            _game.Game.Seconds(6);
            EachFrame();
        }
        Assert.Equal(["True step 4", "True step 30"], Shown().Where(static text => text.StartsWith("True ", default)));
    }

    [Fact]
    public void A_completed_step_names_the_features_that_it_opens()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.City;
        ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(null, false);
        _game.Answer("SystemOpen", """
            {"DATA":{"version":1,"gameData":[{"id":3,"type":3,"param":8,"desc":"shop"},{"id":4,"type":3,"param":8},{"id":37,"type":3,"param":8,"desc":"guild"},
            {"id":5,"type":3,"param":9,"desc":"mail"},{"id":7,"type":4,"param":8,"desc":"rank"}]}}
            """);
        Tasks.ProtoPhrase_StepList([Row(8)]);
        Tasks.AddToWaitComplete(Acquired(8), Uni(8));
        EachFrame();
        _game.Answer("/task/post", "{}");
        _game.Game.Seconds(6);
        EachFrame();
        Assert.Equal(["TaskManager_opens shop・guild"], Shown());
    }

    [Fact]
    public void Who_had_no_quiet_moment_for_long_is_told_what_has_opened_and_then_what_waits_for_him()
    {
        _game.Game.ShowInterface();
        _game.World = WorldType.City;
        ClientCsvCacheSystem.Proto_RefreshSystemOpenCsv(null, false);
        _game.Answer("SystemOpen", """
            {"DATA":{"version":1,"gameData":[{"id":3,"type":3,"param":8,"desc":"shop"},{"id":5,"type":3,"param":3,"desc":"mail"}]}}
            """);
        Tasks.ProtoPhrase_StepList([Row(3), Row(8), Row(22), Row(30)]);
        for (int i = 0; i < 5; i++) Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        Claim(8);
        _game.Master.PackageSubSystem.UpdateData_numIncrease([new ProtoData_Item { itemId = 1, cItemId = 50, itemNum = 3 }]);
        _game.Game.Seconds(200);
        Claim(3);
        for (int i = 0; i < 6; i++)
        {
            _game.Game.Seconds(2);
            EachFrame();
        }
        Assert.Equal(["TaskManager_opens shop", "TaskManager_opens mail", "False step 30",
            "Code_TaskManager__completeTask step 30"], Shown());

        void Claim(int step)
        {
            Tasks.AddToWaitComplete(Acquired(step), Uni(step));
            EachFrame();
            _game.Answer("/task/post", "{}");
        }
    }

    /// <summary>What the notices said so far.</summary>
    List<string> Shown() =>
        [.. _game.Game.Commands.Where(command =>
            command.Name is nameof(UICmd_UI_TaskSideUpdate__SetContent) or nameof(UICmd_UI_TaskCenterUpdate__SetContent))
            .Select(command => string.Join(' ', command.Args[1..]))];
}

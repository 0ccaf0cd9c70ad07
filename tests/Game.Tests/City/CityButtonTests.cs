using Kazro.Game.Tests.EveryDay;

namespace Kazro.Game.Tests;

public sealed class CityButtonTests
{
    [Fact]
    public void A_step_of_the_story_without_a_trail_is_shown_in_the_street_leads_to_its_stage_and_is_claimed_there()
    {
        using RealGame game = new("chapter1");
        game.Click("Story");
        game.Click("Start");

        // A line in passing doesn't swallow the back key, and Tab pauses. It soon passes: nothing else is waited for before.
        game.UntilScreen(Name_UI.UI_ScenarioText);
        Assert.Equal(1201, Levels.Run.LevelId);
        game.Press(Key.Escape);
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.Click("No");
        game.Settle();
        game.Press(Key.Tab);
        game.UntilScreen(Name_UI.UI_LevelQuit);
        game.Press(Key.Escape);
        game.Until(() => !game.IsOpen(Name_UI.UI_LevelQuit));

        game.Win();
        game.LeaveResult();
        game.Click("uiObj_btnClose");
        game.Click("Story");
        game.UntilScreen(Name_UI.UI_ItemReward);
        game.Press(Key.Escape);

        // Its card in the list leads on as well.
        game.Click("Menu");
        game.Click("GoTask");
        game.Click("Go");
        game.UntilScreen(Name_UI.UI_Character_skill);
    }

    [Fact]
    public void Every_button_opens_its_screen_and_the_way_back_leads_to_the_city()
    {
        using RealGame game = new("veteran");
        // The button, its screen, and what shows that it is the right page.
        (string, string, string?)[] street = [("Who/Rank", Name_UI.UI_Clearance_intro, null),
            ("Who/Portrait", Name_UI.UI_Portrait, null), ("GoStages", Name_UI.UI_Chapter, null),
            ("GoGoals", Name_UI.UI_TaskEveryDay, "SignLimited"), ("GoCards", Name_UI.UI_TaskEveryDay2, "labelRest"),
            ("GoEvents", Name_UI.UI_Announce, null), ("Programme0/Go", Name_UI.UI_TaskEveryDay, "Chest0"),
            ("Programme1/Go", Name_UI.UI_TaskEveryDay, "ClaimStep"),
            ("Programme2/Go", Name_UI.UI_TaskEveryDay, "ランクB以上でステージをクリアする"),
            ("GoRaidBoss", Name_UI.UI_Activity, null), ("GoTogether", Name_UI.UI_Activity, null),
            ("Map", Name_UI.UI_Teleport, "Travel"),];
        (string, string, string?)[] menu = [("GoChallenge", Name_UI.UI_Chapter, null),
            ("GoCharacter", Name_UI.UI_Character, null), ("GoGacha", Name_UI.UI_Gacha, null), ("GoTask", Name_UI.UI_Task, null),
            ("GoActivity", Name_UI.UI_Activity, null), ("GoPackage", Name_UI.UI_Package, null), ("GoShop", Name_UI.UI_Shop, null),
            ("GoTrade", Name_UI.UI_Trade, null), ("GoTaskDele", Name_UI.UI_TaskDelegate, "Post"),
            ("GoTale", Name_UI.UI_TaleStory, "Ranking"), ("GoChat", Name_UI.UI_Chat, null),
            ("GoClearance", Name_UI.UI_Clearance_intro, null), ("GoDailyGoal", Name_UI.UI_TaskEveryDay, "SignLimited"),
            ("GoGuild", Name_UI.UI_Guild, null), ("GoCodex", Name_UI.UI_Codex, "Questions"), ("GoMail", Name_UI.UI_Mail, null),
            ("GoNotice", Name_UI.UI_Notice, null), ("Help", Name_UI.UI_Codex, "Questions"),
            ("GoSetting", Name_UI.UI_Setting, null), ("GoAnnouncement", Name_UI.UI_Announce, null),
            ("Logout", Name_UI.UI_PopConfirm, null),];
        foreach (var row in street) Visit(row);
        foreach (var row in menu)
        {
            game.Click("Menu");
            Visit(row);
        }

        void Visit((string Button, string Screen, string? Sign) row)
        {
            game.Click(row.Button);
            UIBase screen = game.UntilScreen(row.Screen);
            game.Until(() => row.Sign is null || game.Shows(row.Sign), $"{row.Sign} behind {row.Button}");
            screen.closeMe();
            game.UntilNoScreen(row.Screen);
            game.Settle();
            if (game.Shows("CloseMenu")) game.Click("CloseMenu");
        }
    }

    [Fact]
    public void The_wheel_moves_the_camera_alone_and_a_pad_opens_the_talk_near_by_only_in_the_street()
    {
        using RealGame game = new("newcomer");
        game.UntilGate();
        game.Settle();
        float set = Singleton<GameSettingManager>.Get().CameraDistanceFactor, before = Distance();
        Input.PostWheel(new System.Numerics.Vector2(0, -4));
        game.Seconds(1);
        Assert.Equal((set, true), (Singleton<GameSettingManager>.Get().CameraDistanceFactor, Distance() > before + 0.5f));

        game.Until(IsAnybodyNear);
        game.Seconds(1);
        Pad pad = new("Pad");
        Pads.Attach(pad);
        game.Open<UI_Task>();
        game.Press(pad, PadButton.Action3);
        Assert.False(game.IsOpen(Name_UI.UI_ChatBubble));
        game.Close(Name_UI.UI_Task);
        game.Seconds(1);
        game.Press(pad, PadButton.Action3);
        Assert.True(game.IsOpen(Name_UI.UI_ChatBubble));
        Pads.Detach(pad);

        static bool IsAnybodyNear()
        {
            List<Player> near = [];
            Singleton<CitySyncManager>.Get().GetNearbyPlayers(float.MaxValue, near);
            return near.Count > 0;
        }

        float Distance() =>
            game.Hero.BindChar!.Distance(SceneSingleton<GameMain>.Get()!.MainCamera!.Transform.Position);
    }

    [Fact]
    public void A_task_at_a_closed_port_says_so_and_a_hub_that_is_left_at_once_ignores_its_answer()
    {
        using RealGame game = new("newcomer");
        Singleton<TaskManager>.Get().ProtoPhrase_ParamStr("{}");
        game.Follow("任务");
        Objects.FindFirst<UIComponent_stepSlot>()!.CB_goto();
        game.Until(() => game.IsOpen(Name_UI.UI_FloatText));
        Assert.False(game.IsOpen(Name_UI.UI_Teleport));

        HelperGotoUI.Go("目标/活跃度", true);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_TaskEveryDay);
        game.Seconds(1);
        Assert.False(game.IsOpen(Name_UI.UI_TaskEveryDay));
    }

    [Fact]
    public void The_players_own_bar_makes_room_for_what_citizens_say()
    {
        using RealGame game = new("veteran");
        UIComponent_playerName own = Objects.FindAll<UIComponent_playerName>().Single(static bar => bar.IsMaster);
        game.Until(() => own.Shows);
        SceneObject words = Objects.Copy(Singleton<AssetsManager>.Get().Load<SceneObject>("Prefab/SceneUI/guide1")!);
        words.Transform.Position = own.Head;
        game.Until(() => !own.Shows, seconds: 2);
        Objects.Destroy(words);
        game.Until(() => own.Shows, seconds: 2);
    }
}

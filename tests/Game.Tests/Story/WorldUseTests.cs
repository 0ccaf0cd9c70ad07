using Kazro.Game.Tests.EveryDay;

namespace Kazro.Game.Tests;

/// <summary>What triggers, stories and lessons do to the running game.</summary>
public sealed class WorldUseTests
{
    static Character Hero => Singleton<CharacterManager>.Get().Target!;
    static TutorialManager Lessons => Singleton<TutorialManager>.Get();
    static BehaviourMgr Stories => SceneSingleton<BehaviourMgr>.Get()!;

    /// <summary>Puts a trigger around the player.</summary>
    static WorldTrigger Surround(RealGame game, string kind, int[] ints, params string[] texts)
    {
        var volume = new SceneObject("Volume") { Active = false };
        volume.Transform.Position = Hero.Position;
        volume.AddComponent<SphereCollider>().Radius = 2;
        WorldTrigger trigger = volume.AddComponent<WorldTrigger>();
        trigger.triggerEvent = kind;
        trigger.param = new() { intParams = ints, stringParams = texts };
        trigger.triggerTag.Add(TagEnum.Master);
        volume.Active = true;
        game.Frames(5);
        return trigger;
    }

    [Theory]
    [InlineData("OpenUI", new[] { 0 }, new[] { Name_UI.UI_Task, "A" }, Name_UI.UI_Task)]
    [InlineData("OpenUI", new[] { 0 }, new[] { Name_UI.UI_LevelEntrance, "Void", "102" }, Name_UI.UI_LevelEntrance)]
    [InlineData("EnterLevel", new[] { 0, 1101 }, new[] { "A" }, Name_UI.UI_Team)]
    [InlineData("DramaSelector", new[] { 0, 0, 1 }, new[] { "City/fountain", "A" }, Name_UI.UI_Dialog)]
    public void A_trigger_that_waits_for_a_key_leads_to_its_screen(string kind, int[] ints, string[] texts, string screen)
    {
        using RealGame game = new("chapter1");
        Surround(game, kind, ints, texts);
        Assert.False(game.IsOpen(screen));
        game.Press(Key.E);
        game.UntilScreen(screen);
    }

    [Fact]
    public void A_world_that_is_loaded_ahead_leaves_the_player_and_his_story_alone()
    {
        using RealGame game = new("chapter1");
        Character hero = Hero;
        DramaAgent? story = Stories.CreateDramaAgent("City/fountain_calm", null);
        Surround(game, "CacheWorld", [1101]);
        game.Until(() => game.Worlds.GetWorld(1101) is not null);
        Assert.True(Hero == hero && story != null && game.Worlds.CurrentWorldID == 1);
    }

    [Fact]
    public void A_character_that_a_story_destroys_is_no_longer_listed()
    {
        using RealGame game = new("chapter1");
        DramaAgent story = Stories.CreateDramaAgent("City/fountain_calm", null)!;
        uint serial = story.Character_create(5001, Vector3.Zero, 0);
        story.Character_destroy(serial);
        Assert.Empty(Singleton<CharacterManager>.Get().GetCharactersByID(5001));
    }

    [Fact]
    public void A_lever_waits_for_the_attack_button()
    {
        using RealGame game = new("chapter1");
        game.Enter(1101);
        WorldLever lever = Surround(game, "Generic", [0], "X").Object.AddComponent<WorldLever>();
        lever.pulled = new SceneObject("Pulled") { Active = false };
        game.Seconds(1);
        Assert.False(lever.pulled.Active);
        game.Press(Key.J);
        game.Until(() => lever.pulled.Active);
    }

    [Fact]
    public void A_field_gives_its_buff_while_one_stands_in_it_and_a_negative_id_takes_one_away()
    {
        const int Haste = 16;
        using RealGame game = new("chapter1");
        game.Enter(1101);
        DCombater fighter = Levels.Team.GetStagedCombater()!;
        WorldTrigger field = Surround(game, "BuffField", [Haste]);
        Assert.True(fighter.HasBuff(Haste));
        field.Transform.Position += Vector3.UnitX * 9;
        game.Frames(5);
        Assert.False(fighter.HasBuff(Haste));
        fighter.CreateBuff(Haste, -1, null);
        Surround(game, "Buff", [-Haste]);
        Assert.False(fighter.HasBuff(Haste));
    }

    [Fact]
    public void Lines_show_in_their_seconds_and_the_screen_closes_after_the_last()
    {
        using RealGame game = new("chapter1");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ScenarioText);
        UIMgr.CmdUI<UICmd_UI_ScenarioText__SetContent>.Send(["Speaker_mina", "Speaker_gaku"],
            [new(0, 2, 0), new(3, 4, 0)], false);
        Label line = game.UntilScreen<UI_ScenarioText>(Name_UI.UI_ScenarioText).uiLabel_text;
        foreach ((double wait, string text) in new[] { (1, "ミナ"), (1.5, ""), (1, "ガク") })
        {
            game.Seconds(wait);
            Assert.Equal(text, line.Text);
        }
        game.UntilNoScreen(Name_UI.UI_ScenarioText);
    }

    [Fact]
    public void Each_lesson_waits_for_its_own_screen_and_points_at_something_there()
    {
        using RealGame game = new("veteran");
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Tutorial> rows);
        foreach (GameData_Tutorial row in rows.Where(row => row.updateCheck == 1))
        {
            Lessons.ProtoParse_tutorialList([new() { i = row.ID, s = 1 }]);
            game.Seconds(2);
            Assert.Equal(-1, Lessons.NowTutorialId);
            game.Sample(row.startCondition.Split(' ')[1]);
            Attend(game, row.ID);
            game.SignInAgain();
        }
    }

    [Fact]
    public void Aided_battle_is_taught_in_a_level_that_waits_meanwhile()
    {
        using RealGame game = new("chapter1");
        Lessons.ProtoParse_tutorialList([]);
        game.Enter(1102);
        game.UntilScreen(Name_UI.UI_Tutorial);
        Assert.True(DCombatFramePlayer.Current!.Paused);
        Attend(game, 300);
        Assert.False(DCombatFramePlayer.Current.Paused);
    }

    [Fact]
    public void A_lesson_that_a_restart_cuts_off_comes_again_and_presses_no_button_that_is_off()
    {
        const int Awakening = 17;
        using RealGame game = new("chapter1");
        game.OnServer(static call => call.Player.Part<Server.Tasks.Journal>().tutorials[Awakening] = 1);
        for (int life = 0; life < 2; life++)
        {
            game.SignInAgain();
            game.Follow("角色/觉醒");
            game.UntilScreen(Name_UI.UI_Tutorial);
        }
        // He lacks the materials: the server would refuse.
        UIMgr.GetUI<UI_Tutorial>(Name_UI.UI_Tutorial)!.CB_clickHighlightArea();
        game.Until(() => Lessons.IsComplete(Awakening));
    }

    static void Attend(RealGame game, int lesson)
    {
        game.UntilScreen(Name_UI.UI_Tutorial);
        game.Until(() =>
        {
            if (UIMgr.GetUI<UI_Tutorial>(Name_UI.UI_Tutorial) is not { InAnimation: false } page)
                return Lessons.IsComplete(lesson);
            game.Seconds(0.6);
            Assert.True(page.uiHighlightCollider.Object.IsActiveInTree, $"lesson {lesson} points at nothing");
            game.Press(Key.Enter, 0.2);
            return false;
        }, $"the end of lesson {lesson}");
    }

    [Fact]
    public void A_tap_on_what_a_lesson_points_at_reaches_a_row_without_a_button()
    {
        using RealGame game = new("veteran");
        game.Sample(Name_UI.UI_Package);
        UIComponent_item[] cells = [.. UIMgr.GetUI<UIBase>(Name_UI.UI_Package)!.Object.GetComponentsBelow<UIComponent_item>()];
        Tapped tapped = cells[3].Object.GetComponentBelow<BoxCollider>()!.Object.AddComponent<Tapped>();
        cells[3].Object.Name = "Pointed";
        Stories.CreateDramaAgent("Levels/clear", null)!.Show_Newbie_Guide_Pre(Name_UI.UI_Package, "Pointed",
            true, "Steps_1", false, 0, false);
        game.UntilScreen<UI_Tutorial>(Name_UI.UI_Tutorial).CB_clickHighlightArea();
        Assert.Equal(1, tapped.Count);
    }

    sealed class Tapped : Component
    {
        public int Count;

        public void DoClick() => Count++;
    }

    [Fact]
    public void Every_marker_of_every_place_can_be_walked_to()
    {
        using RealGame game = new("veteran");
        List<string> beside = [];
        foreach (int level in new[] { 1101, 1201, 1203, 102, 103, 602 })
        {
            game.Enter(level);
            beside.AddRange(game.Worlds.CurrentWorldMarkerArray!.array
                .Where(marker => !NavMesh.Current!.IsOnMesh(marker.Transform.Position))
                .Select(marker => $"{level} {marker.Object.Path}"));
            LevelSwitchMgr.QuitLevel(true);
            game.UntilCity();
        }
        Assert.True(beside.Count == 0, string.Join('\n', beside));
    }
}

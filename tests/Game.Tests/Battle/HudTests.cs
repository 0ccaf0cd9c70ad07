/*
 * Drives the battle's screen through simulated input and changes to the fight, then reads the
 * widgets back from the scene. Most tests open a Fight through Begin, which lets the panels settle
 * before they are looked up. Fight.Steps and Fight.Until move the battle itself, while Frames runs
 * the engine's loop with the battle at rest, so that widgets and input catch up. The usual order
 * is therefore to change the fight, run frames, then assert. The level test plays in a RealGame
 * instead and advances through its own Frames and Until.
 */
namespace Kazro.Game.Tests;

/// <summary>The battle's screen, over a fight that is stepped by hand.</summary>
public sealed class HudTests
{
    /// <summary>
    /// Gives null when the scene holds no such component, in spite of the exclamation mark. Tests
    /// use that to assert that a bar, a pointer or the vignette is gone.
    /// </summary>
    static T The<T>() where T : Component => Objects.FindFirst<T>()!;

    /// <summary>
    /// The number behind a ControlButton is the index of its button in the control's array.
    /// </summary>
    static SkillButton ButtonOf(ControlButton key) => The<SkillCdControl>().uiArrScript_skillBtn[(int)key];

    /// <summary>Frames of a thirtieth of a second, in which the battle stands still.</summary>
    static void Frames(int count = 3)
    {
        // At thirty frames a second the default of three is a tenth of a second, and Frames(30) is
        // one second.
        for (int i = 0; i < count; i++) GameLoop.RunFrame();
    }

    /// <summary>
    /// The caller owns the fight and has to dispose it. Both arguments are comma-separated names,
    /// and "*2" after a name gives two of that enemy.
    /// </summary>
    static Fight Begin(string players, string targets)
    {
        Fight fight = new(players, targets);
        fight.Calm();
        Frames(30);
        return fight;
    }

    [Fact]
    public void Keys_clicks_and_a_pad_press_the_buttons_also_where_the_player_has_moved_them()
    {
        using Fight fight = Begin("ren,aoi,shion", "noise_slime");
        // The listener below appends to this list for as long as it lives, so the list holds the
        // presses in the order in which they were signalled.
        List<string> pressed = [];
        using SignalListener listener = new();
        listener.Listen<Signal_Input__KeyPress>((_, key) => pressed.Add(key));
        // Key by key these are X for J, RB for Space and K, LB for left Shift and L, A for E and
        // U, B for Q and I, LT for C and O, RT for F, RS for R, and U and D for the digits.
        // Fifteen keys must give exactly fifteen names, so letting go may not signal again.
        foreach (Key key in (Key[])[Key.J, Key.Space, Key.K, Key.LeftShift, Key.L, Key.E, Key.U, Key.Q, Key.I, Key.C, Key.O,
            Key.F, Key.R, Key.D1, Key.D2])
        {
            Input.PostKey(key, true);
            Frames();
            Input.PostKey(key, false);
            Frames();
        }
        Assert.Equal("X RB RB LB LB A A B B LT LT RT RS U D", string.Join(' ', pressed));

        pressed.Clear();
        // The old entries go first, so that each of the two ids has just one place in the list.
        // The percent text is a share of the screen's width and height: "0.4|0.6" is pressed below
        // at (0.4, 0.6) times the screen size.
        GLMisc.GetAllKeyPosData().RemoveAll(static place => place.id is (int)ControlButton.RB or (int)ControlButton.PlayerHead);
        GLMisc.GetAllKeyPosData().Add(new CSV_keyPos { id = (int)ControlButton.RB, mode = 0, scale = 1, percent = "0.4|0.6" });
        GLMisc.GetAllKeyPosData()
            .Add(new CSV_keyPos { id = (int)ControlButton.PlayerHead, mode = 0, scale = 2, percent = "0.6|0.6" });
        // The buttons take up the edited list on this signal. The call throws if nobody listens to
        // it.
        Signals.Find<Signal_Setting__PlayerControlKeyChange>()!();
        // The two that were moved, the second member's portrait, and nothing at all.
        foreach (Vector2 place in (Vector2[])[new(0.4f, 0.6f), new(0.66f, 0.6f), new(0.955f, 0.737f), new(0.5f, 0.4f)])
        {
            // These frames let the release of the previous round be seen before the next touch
            // begins.
            Frames();
            Input.PostTouch(Input.LeftButton, TouchPhase.Began, place * GameLoop.Platform.ScreenSize);
            Frames();
            Input.PostTouch(Input.LeftButton, TouchPhase.Ended, place * GameLoop.Platform.ScreenSize);
        }
        Assert.Equal("RB RS D X", string.Join(' ', pressed));

        // With a pad the buttons stay, and bear its names.
        Pad pad = new("Pad");
        Pads.Attach(pad);
        Frames();
        pad.Post(PadButton.RightBumper, true);
        Frames();
        Assert.Equal(("RB", "RB"), (pressed[^1], ButtonOf(ControlButton.RB).GetComponentBelow<KeyCap>()!.uiLabel_key.Text));
        Assert.True(ButtonOf(ControlButton.RB).Object.IsActiveInTree);
        Pads.Detach(pad);
    }

    [Fact]
    public void Every_button_is_reached_by_the_mouse_by_a_finger_beside_one_on_the_stick_and_by_a_pad()
    {
        using Fight fight = Begin("ren,aoi,shion", "noise_soldier");
        Kazro.Desktop.Sparring.Spar(2, ["core", "20001"]);
        Kazro.Desktop.Sparring.Spar(2, ["broken"]);
        // RT is only on the screen while a broken enemy is near, so the fight has to be brought to
        // that point before the buttons are touched.
        fight.Steps(2);
        Frames();
        List<string> pressed = [];
        using SignalListener listener = new();
        listener.Listen<Signal_Input__KeyPress>((_, key) => pressed.Add(key));
        // The order of presses in each of the three rounds by mouse, finger and pad. The arrays of
        // buttons and pad keys below have to keep to it.
        const string All = "X RB LB A B LT RT RS U D";
        UI_PlayerHeadInfo heads = The<UI_PlayerHeadInfo>();
        // The first seven names have skill buttons of their own. The last three are pressed
        // elsewhere: RS on the rage circle, U and D on the two portraits.
        Transform[] buttons = [.. All.Split(' ')[..^3].Select(static key => ButtonOf(Enum.Parse<ControlButton>(key)).Transform),
            The<UI_PlayerHPHead>().uiSprite_rageCircle.Transform, heads.uiArraySprite_headIcon[0].Transform,
            heads.uiArraySprite_headIcon[1].Transform,];
        const int Thumb = 0, Finger = 1;
        foreach (int pointer in (int[])[Input.LeftButton, Finger])
        {
            // The thumb goes down once and is not lifted during the round, so each press of the
            // finger comes while another touch is held.
            if (pointer == Finger) Input.PostTouch(Thumb, TouchPhase.Began, new Vector2(300, 200));
            foreach (Transform button in buttons)
            {
                // Of the orthographic cameras that draw the button's layer, the last one found is
                // used. Shifting the mask right by the layer leaves that layer's bit lowest: mask
                // 32 and layer 5 give 1.
                Camera camera = Objects.FindAll<Camera>()
                    .Last(camera => camera.IsOrthographic && (camera.LayerMask >> button.Object.Layer & 1) != 0);
                Vector2 place = camera.WorldToScreen(button.Position).AsVector4().AsVector2();
                foreach (TouchPhase phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
                {
                    Input.PostTouch(pointer, phase, place);
                    Frames();
                }
            }
        }
        Pad pad = new("Pad");
        Pads.Attach(pad);
        foreach (PadButton button in (PadButton[])[PadButton.Action3, PadButton.RightBumper, PadButton.LeftBumper,
            PadButton.Action1, PadButton.Action2,
            PadButton.LeftTrigger, PadButton.RightTrigger, PadButton.RightStick, PadButton.Up, PadButton.Down])
        {
            foreach (bool down in (bool[])[true, false])
            {
                pad.Post(button, down);
                Frames();
            }
        }
        Pads.Detach(pad);
        // Three rounds of ten names: a release that signalled, or a button hidden behind another,
        // would break the sequence.
        Assert.Equal($"{All} {All} {All}", string.Join(' ', pressed));
    }

    [Fact]
    public void Buttons_and_bars_follow_the_one_on_stage_through_a_switch_and_back()
    {
        using Fight fight = Begin("ren,shion", "noise_brute");
        DCombater ren = fight.Player;
        UI_PlayerHeadInfo heads = The<UI_PlayerHeadInfo>();
        fight.Press(ControlButton.B);
        // A command needs a step to be taken and another to run. Without these steps ren would
        // still be in Think and the wait below would end before the skill had begun.
        fight.Steps(3);
        fight.Until(() => ren.State == DCombatDefine.State.Think);
        ren.EarnRp(ren.MaxRp);
        // One hit point is enough to bring up the vignette, and the bar still shows 0.035 of its
        // length. The SP label must give ren's points although the enemy's have just changed.
        ren.Core.SetHp(1);
        fight.Target.EarnSp(-1);
        Frames();
        Assert.True(ButtonOf(ControlButton.B).uiSprite_cd.Object.Active && The<UI_PlayerHPHead>().uiObj_rageEffect.Active);
        Assert.Equal(($"{ren.Sp}/{ren.MaxSp}", 0.035f),
            (The<UI_PlayerHP>().uiLabel_sp.Text, The<UI_PlayerHP>().uiScript_hp.NowPhase));
        Assert.NotNull(The<Vignette>());

        fight.Combat.ManualSwitch(fight.Team.ID, 1);
        fight.Until(() => fight.Player != ren);
        // From here ren is off stage. Emptying his SP and setting his cooldown must not touch the
        // skill button or the energy bar, which now show shion; only his portrait shows the
        // cooldown.
        ren.EarnSp(-ren.Sp);
        ren.CurCD = 1.5f;
        Frames();
        Assert.False(ButtonOf(ControlButton.B).uiSprite_cd.Object.Active || The<UI_PlayerHPHead>().uiObj_rageEffect.Active);
        Assert.Equal(("skill_shion2", 1),
            (ButtonOf(ControlButton.B).uiSprite_skillIcon.Source!.Name, ButtonOf(ControlButton.B).uiSprite_skillIcon.Alpha));
        // Ren's single hit point is now told by the first portrait, as "0.1%" on the low-health
        // background.
        Assert.Equal((1, "0.1%", "血量红"),
            (The<UI_PlayerHP>().uiSprite_energyBar.FillAmount, heads.uiArrayLabel_hp[0].Text,
                heads.uiArraySprite_hpBg[0].SpriteName));
        // The portraits list those who are off stage. In a team of two only the first is used and
        // the second is hidden.
        Assert.Equal((true, false), (heads.uiArrayObj_cdChange[0].Active, heads.uiArrayObj_head[1].Active));
        Assert.Null(The<Vignette>());
        Assert.Equal(("ren_inner_h", "shion_inner_y"),
            (heads.uiArraySprite_headIcon[0].Source?.Name, The<UI_PlayerHPHead>().uiSprite_rageHead.Source?.Name));

        // Ren's own cooldown has to run out, and shion has to be idle, before the switch back is
        // asked for; it is asked only once.
        fight.Until(() => ren.CurCD == 0 && fight.Player.State == DCombatDefine.State.Think);
        DCombatSkill cooling = ren.GetCombatSkill(ren.BindChar!.SkillSystem.GetSelectSkillByKey((int)ControlButton.B))!;
        // The label rounds up: the switch takes a little off the 2.4 seconds, and what is left
        // above 2 still reads "3". The icon is dimmed to 0.3 meanwhile.
        cooling.CurCD = 2.4f;
        // The same index 1 that brought shion on brings ren back, so it doesn't name a fixed place
        // in the team.
        fight.Combat.ManualSwitch(fight.Team.ID, 1);
        fight.Until(() => fight.Player == ren);
        Frames();
        SkillButton skill = ButtonOf(ControlButton.B);
        Assert.Equal((true, "3", 0.3f),
            (skill.uiSprite_cd.Object.Active, skill.uiSprite_cd.Text, skill.uiSprite_skillIcon.Alpha));
    }

    [Fact]
    public void A_buff_that_gives_health_makes_the_bar_longer()
    {
        const int MoreHealth = 32;
        using Fight fight = Begin("ren,aoi", "noise_slime");
        long own = fight.Player.MaxHp;
        fight.Player.CreateBuff(MoreHealth, -1, null);
        Frames();
        Assert.True(fight.Player.Hp > own);
        // Hp stands on both sides because current health has to rise together with the maximum; a
        // bar that only grew longer would show a gap.
        Assert.Equal($"{fight.Player.Hp}/{fight.Player.Hp}", The<UI_PlayerHP>().uiLabel_hp.Text);
    }

    [Fact]
    public void The_quick_answer_is_offered_while_any_broken_enemy_is_near()
    {
        using Fight fight = Begin("ren", "noise_soldier*2");
        SceneObject button = ButtonOf(ControlButton.RT).Object;
        Fight.Place(fight.Player, 0, 0);
        // One soldier is 2 away and the other 10, so the offer must not wait for all the broken
        // ones to be near.
        Fight.Place(fight.Targets[0], 0, 2);
        Fight.Place(fight.Targets[1], 0, 10);
        Assert.False(button.Active);
        foreach (DCombater soldier in fight.Targets) soldier.EarnQp(soldier.MaxQp);
        fight.Steps(2);
        Assert.True(button.Active);
        // Until stops in the step in which the enemy recovers, and the button gets one more step
        // to follow.
        fight.Until(() => !fight.Target.Core.InQTEReady());
        fight.Steps();
        Assert.False(button.Active);
    }

    [Fact]
    public void Those_who_fight_get_a_bar_whose_trail_follows_and_numbers_that_go()
    {
        using Fight fight = Begin("ren", "noise_hound");
        Assert.Null(The<UIComponent_hPBar>());
        DCombater hound = fight.Target;
        hound.InFighting = true;
        // The first number is the health that remains, the second only what is shown. Both calls
        // leave half, and the -50 is a gain, shown as "50" without its sign. The 77 on the player
        // gives no number.
        hound.ConfirmSpecialHarm(hound.MaxHp / 2, 1234, CombatContext.Default);
        hound.ConfirmSpecialHarm(hound.MaxHp / 2, -50, CombatContext.Default);
        fight.Player.ConfirmSpecialHarm(100, 77, CombatContext.Default);
        // Sixteen frames catch the trail about halfway from 1 down to 0.5, hence 0.75 with some
        // tolerance. The gain came last, so the mark for an increase is the one showing.
        Frames(16);
        UIComponent_hPBar bar = The<UIComponent_hPBar>();
        Assert.Equal((0.5f, true, false), (bar.uiSprite_hp.FillAmount, bar.uiObj_increase.Active, bar.uiObj_decrease.Active));
        Assert.Equal(0.75f, bar.uiSprite_fade.FillAmount, 0.05f);
        // Sorted as text, "1234" comes before "50", whatever order the search finds them in.
        Assert.Equal(["1234", "50"],
            Objects.FindAll<UIComponent_damageText>().Select(static number => number.uiLabel_text.Text).Order());
        hound.Core.SetHp(0);
        Frames(25);
        Assert.True(The<UIComponent_hPBar>() is null && The<UIComponent_damageText>() is null);
    }

    [Fact]
    public void A_bosses_layers_drain_and_change_places()
    {
        using Fight fight = Begin("ren", "rust_guardian");
        BossHp bar = The<UI_BossHp>().uiScript_oneBoss;
        // The bar has five layers, so 0.9 of the health is 4.5 layers: "x5" with the front one
        // half full. 0.7 gives 3.5 and 0.25 gives 1.25. Two bars take turns in front, at depth 6:
        // the first for x5, the second for x4 and x2.
        foreach ((float left, string count, int front, float fill) in ((float, string, int, float)[])[(0.9f, "x5", 0, 0.5f),
            (0.7f, "x4", 1, 0.5f),
            (0.25f, "x2", 1, 0.25f)])
        {
            fight.Target.Core.SetHp((long)(fight.Target.MaxHp * left));
            Frames(20);
            Assert.Equal((count, 6), (bar.uiLabel_hpStage.Text, bar.uiArrScript_hpBar[front].uiSprite_hp.Depth));
            Assert.Equal(fill, bar.uiArrScript_hpBar[front].uiSprite_hp.FillAmount, 0.01f);
        }
        // For each of five layers this finds the first layer of an eight-layer boss with the same
        // colour. Fewer layers thus skip colours, here those of 3 and 5.
        Assert.Equal([0, 1, 2, 4, 6],
            Enumerable.Range(0, 5)
                .Select(static layer => Enumerable.Range(0, 7)
                    .First(i => BossHp.ColorOfLayer(i, 8) == BossHp.ColorOfLayer(layer, 5))));
        // The largest possible health with no layers at all: nothing is asserted but that neither
        // call throws.
        bar.initHpBar(long.MaxValue, 0);
        bar.updateHpBar(0.5f);
    }

    [Fact]
    public void A_combo_grows_by_grades_and_goes_after_its_time()
    {
        using Fight fight = Begin("ren", "");
        UI_PlayerComboInfo screen = The<UI_PlayerComboInfo>();
        // The stage is the index of the one background that is visible, and a lower index is a
        // higher grade: 19 is still 5, 20 is already 4, and 100 reaches 0.
        foreach ((int combo, int stage) in ((int, int)[])[(19, 5), (20, 4), (99, 1), (100, 0)])
        {
            UIMgr.CmdUI<UICmd_UI_PlayerComboInfo__Refresh>.Send(combo);
            // A combo of zero doesn't wipe the number. It stays fully visible until its time is
            // over.
            UIMgr.CmdUI<UICmd_UI_PlayerComboInfo__Refresh>.Send(0);
            Frames(10);
            Assert.Equal((combo.ToString(), 1, stage),
                (screen.uiLabel_combo.Text, screen.uiLabel_combo.Alpha,
                    Array.FindIndex(screen.uiArrSprite_comboBg, static bg => bg.Alpha > 0)));
        }
        // The configured time is in seconds, thirty frames each. The ten frames already run in the
        // loop are the margin.
        Frames(30 * GlobalConfig.Get("GLOBAL_CONFIG_COMBO_TIME"));
        Assert.Equal(0, screen.uiLabel_combo.Alpha);
    }

    [Fact]
    public void In_a_level_pointers_show_enemies_out_of_sight_and_only_the_second_of_two_bosses_ends_it()
    {
        using RealGame game = new("veteran");
        game.Enter(1101);
        // Without a condition of its own the level can end here only by what happens to the
        // bosses.
        Levels.Run.LevelGameData.endCondition = "";
        // Neither the level's story nor its own enemies come in between.
        foreach (WorldTrigger trigger in Objects.FindAll<WorldTrigger>()) trigger.Object.Active = false;
        Modes.Foes().ForEach(Modes.Slay);
        Vector3 player = Hud.OnStage!.Position, right = Hud.WorldCamera!.Transform.Right;
        // The first boss stands 30 to the left of the picture and the second 30 to the right.
        // DropTree takes away their behaviour, so they chase and attack only when told to.
        DCombater[] bosses = [.. ((float[])[-30, 30]).Select(side =>
        {
            CharacterTag blue = CharacterTag.Zero.Add(TagEnum.CampBlue);
            DCombater boss = Hud.Battle!.GetCombater(Singleton<CharacterManager>.Get()
                .CreateCharacter(5101, 0, blue, null, player + right * side, Quaternion.Identity))!;
            boss.Core.DropTree();
            return boss;
        })];
        game.Frames(3);
        Assert.Null(The<UIComponent_enemyPointer>());
        bosses[0].InChasing = true;
        game.Frames(3);
        // Both bosses are out of sight, but only the one that is chasing gets a pointer.
        UIComponent_enemyPointer pointer = Assert.Single(Objects.FindAll<UIComponent_enemyPointer>());
        Assert.Equal((1, true), (pointer.uiWidget.Alpha, pointer.uiSprite_head.Source is not null));
        // A boss on the left puts the pointer at the left edge, half the root's width from the
        // middle, with the head 90 inwards and the arrow pointing out.
        Assert.Equal(-GLMisc.GetUIRootSize().X / 2, pointer.Transform.LocalPosition.X, 1f);
        Assert.Equal((90, -1),
            (MathF.Round(pointer.uiTrans_head.LocalPosition.X / 10) * 10, MathF.Round(pointer.uiSprite_arrow.Transform.Up.X)));
        // With his back to a wall the player stands below the picture: who comes from behind is told all the same.
        Transform camera = Hud.WorldCamera.Transform;
        (camera.Position, camera.Rotation) = (player + new Vector3(0, 3, -0.5f), Quaternion.Identity);
        // The target is 6 behind the player and behind the camera too, which looks along positive
        // Z. The arrow has to point down.
        pointer.SetPointTo(player - 6 * Vector3.UnitZ, player + new Vector3(0, 2, -6));
        Assert.Equal((1, -1), (pointer.uiWidget.Alpha, MathF.Round(pointer.uiSprite_arrow.Transform.Up.Y)));
        game.Frames(3);
        Assert.False(pointer.uiObj_alarm.Active);
        bosses[0].SetSearchTarget(Hud.Battle!.GetManualCombater());
        bosses[0].Core.TryAutoAttack(0);
        game.Until(() => pointer.uiObj_alarm.Active);

        int ends = 0;
        using SignalListener listener = new();
        // Only endings by a boss's death are counted. After the first death the count must still
        // be 0, after the second 1.
        listener.Listen<Signal_Level__EndEvent>(reason => ends += reason == LevelEndEvent.BossDead ? 1 : 0);
        for (int i = 0; i < bosses.Length; i++)
        {
            bosses[i].CreateBuff(DCombatDefine.BuffTerminate, -1, null);
            game.Until(() => bosses[i].InvalidOrFail);
            Assert.Equal(i, ends);
        }
        // The condition itself slays, so foes that appear during the wait fall as well.
        game.Until(() =>
        {
            Modes.Foes().ForEach(Modes.Slay);
            return The<UIComponent_enemyPointer>() is null;
        });
    }

    [Fact]
    public void Floating_texts_stack_and_end()
    {
        using Fight fight = Begin("ren", "");
        HUDText texts = new SceneObject("Texts", The<UI_PlayerHP>().Transform).AddComponent<HUDText>();
        texts.Padding = 30;
        Label first = texts.AddLabel("a", Color.White, 28, false)!, second = texts.AddLabel("b", Color.White, 28, false)!;
        Frames(15);
        // Both texts were added in the same frame and would lie on each other; the stack keeps
        // them 31 apart, one more than the padding.
        Assert.Equal(31, MathF.Abs(first.Transform.LocalPosition.Y - second.Transform.LocalPosition.Y), 0.1f);
        Assert.False(texts.IsTextVisible("a") || first.Object.Active);
        Frames(80);
        Assert.False(texts.Showing);
    }
}

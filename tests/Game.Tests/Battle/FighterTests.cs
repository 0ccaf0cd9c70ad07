/*
 * Runs real battles step by step to check how a fighter and his team handle commands, points,
 * cooldowns, camps, switches and the camera. xUnit builds a new object for each test case, so the
 * field starts a battle of three against one soldier, the constructor calms him, and Dispose
 * resets the game's static state. The usual path is a command, some steps and then a look at the
 * result; two steps are the common wait because a command runs in the second. Again replaces the
 * battle and its monsters, so Calm must be repeated where they should stay passive.
 */
using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>A fighter, its commands and points, and its team.</summary>
public sealed class FighterTests : IDisposable
{
    readonly Fight _fight = new("ren,aoi,shion", "noise_soldier");

    public FighterTests() => _fight.Calm();

    /// <summary>
    /// Looked up at each use, so after a switch or a fall it names whoever is on stage now. To
    /// follow one fighter, keep him in a local first.
    /// </summary>
    DCombater Player => _fight.Player;
    DCombatManager Combat => _fight.Combat;

    public void Dispose() => _fight.Dispose();

    Skill SkillOn(ControlButton button) => Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)button)!;

    /// <summary>
    /// Steps until the character is gone, for at most 600 steps. The parameter holds on to the
    /// fallen one while Player may already name his successor.
    /// </summary>
    void Kill(DCombater fighter)
    {
        fighter.CreateBuff(BuffTerminate, -1, null);
        _fight.Until(() => fighter.BindChar is null);
    }

    [Fact]
    public void Of_two_commands_in_a_step_the_stronger_stays_and_of_equals_the_later()
    {
        // Both commands wait for the same step. The stop came first and still wins: he ends in
        // Think instead of moving.
        Combat.ManualStop(Player);
        Combat.ManualMove(Player, Vector3.UnitX, true);
        _fight.Steps(2);
        Assert.Equal(State.Think, Player.State);

        Combat.ManualMove(Player, Vector3.UnitX, true);
        Combat.ManualMove(Player, -Vector3.UnitX, true);
        _fight.Steps(20);
        Assert.True(Player.BindChar!.Position.X < -1);
    }

    /// <summary>
    /// The public fields are compared by reflection, so a new field is covered without a change
    /// here. A field lost on the way shows only if its sample value differs from the default.
    /// </summary>
    [Fact]
    public void Every_command_comes_back_from_the_wire_as_it_went()
    {
        Vector3[] way = [new(1, 2, 3), new(4.5f, 0, -6)];
        Collider body = _fight.Target.BindChar!.ActiveModel!.HitBodies[0];
        DCombatCmd[] commands = [new DCombatCmdMove
        {
            dest = way,
            speed = 4,
            withRunAction = true,
            smooth = SmoothType.Fast,
            manual = true,
        }, new DCombatCmdShift { dest = way, speed = 2, smooth = SmoothType.Immediate, bindStateNum = 7 },
            new DCombatCmdTurn { dir = way[0], smooth = SmoothType.Slow, bindStateNum = 3 },
            new DCombatCmdAttack
            {
                skillAction = SkillOn(ControlButton.A).EntryAction,
                target = _fight.Target,
                targetHitBody = body,
                refDir = way[1],
            }, new DCombatCmdStop(), new DCombatCmdFail(), new DCombatCmdSwitch { teamID = 5, teamIndex = 2 },
            new DCombatCmdRespawn { teamID = 6 },];
        foreach (DCombatCmd sent in commands)
        {
            sent.Core = sent is DCombatCmdSwitch or DCombatCmdRespawn ? null : Player.Core;
            Protocol.CombatAction action = sent.Produce();
            Assert.True(DCombatCmd.IsSound(action));
            DCombatCmd back = Combat.CreateRemoteCmd(action.RemoteSerial, (DCombatDefine.Cmd)action.CmdType)!;
            back.Parse(action);
            // Arrays are compared by their elements. A target or hit body must come back as an
            // equal object, so parsing has to find it again in the running battle.
            Assert.All(sent.GetType().GetFields(), field => Assert.Equal(field.GetValue(sent), field.GetValue(back)));
        }
    }

    /// <summary>
    /// From 1.5 the corners at 0 and 1 are behind and two are left. From 99 the last corner is
    /// kept, so the path still has an end.
    /// </summary>
    [Theory]
    [InlineData(-1, 4), InlineData(1.5f, 2), InlineData(99, 1)]
    public void A_path_loses_the_corners_that_were_passed(float x, int left) =>
        Assert.Equal(left,
            DCombatCmdMove.RefineDest([new(0, 0, 0), new(1, 0, 0), new(2, 0, 0), new(3, 0, 0)], new Vector3(x, 0, 0)).Length);

    [Fact]
    public void A_skill_reserves_its_points_pays_them_when_it_begins_and_cools()
    {
        DCombatSkill skill = Player.GetCombatSkill(SkillOn(ControlButton.A))!;
        // Brings SP to exactly the price of one use, so the press reserves it all and CheckSp
        // fails before any step has run.
        Player.EarnSp(skill.UseSP - Player.Sp);
        _fight.Press(ControlButton.A);
        Assert.False(Player.CheckSp(skill));
        Player.ChangeState(State.Null);  // it can't begin: the points come back
        _fight.Steps(2);
        Player.StartCombat();
        Assert.True(Player.CheckSp(skill));

        _fight.Press(ControlButton.A);
        _fight.Steps(2);
        Assert.Equal((State.Attack, 0), (Player.State, Player.Sp));
        Player.EarnSp(1000);
        Assert.Equal(Player.MaxSp, Player.Sp);
        // MaxCD is in milliseconds and a second has 30 steps: 6000 would mean 180 steps, with 179
        // to 195 allowed. The default limit of 600 steps would cover just 20 seconds.
        Assert.InRange(_fight.Until(() => Player.CheckSkillState(skill.BindSkill.EntryAction!), 2000),
            skill.MaxCD * 30 / 1000 - 1, skill.MaxCD * 30 / 1000 + 15);
    }

    [Fact]
    public void An_ultimate_that_was_replaced_leaves_no_credit()
    {
        DCombatSkill ultimate = Player.GetCombatSkill(SkillOn(ControlButton.RS))!;
        // The second lock must replace the first. If both unlocks gave points back, the balance
        // would exceed what was there and the ultimate would seem affordable.
        Player.LockRp(ultimate);
        Player.LockRp(ultimate);
        Player.UnlockRp(ultimate);
        Player.UnlockRp(ultimate);
        Assert.False(Player.CheckRp(ultimate));
    }

    [Fact]
    public void Points_come_back_by_fractions_and_full_qp_breaks_a_monster()
    {
        // Empties the DP. Over 31 steps, a second and one step more, the gain must add up to
        // exactly dpInc, so fractions of a point have to be carried from step to step.
        Player.EarnDp(-1000);
        _fight.Steps(31);
        Assert.Equal(Player.Data.dpInc, Player.Dp);

        DCombater monster = _fight.Target;
        monster.EarnQp(monster.MaxQp - 1);
        Assert.InRange(_fight.Until(() => monster.Qp < monster.MaxQp - 1), QPHoldTime * 30 / 1000, QPHoldTime * 30 / 1000 + 5);
        monster.EarnQp(monster.MaxQp);
        Assert.True(monster.HasBuff(BuffWeaken) && monster.HasBuff(BuffQTEReady));
    }

    [Fact]
    public void A_time_scale_lasts_for_the_battles_seconds_not_for_its_own()
    {
        Combat.ManualMove(Player, Vector3.UnitZ, true);
        _fight.Steps(4);
        Vector3 place = Player.BindChar!.Position;
        // Steps last a thirtieth of a second, so 0.05 seconds cover two of them and the third
        // moves him. Counted in his own stopped time, the freeze would never end.
        Player.ScaleTime(0, 0.05f);
        _fight.Steps(2);
        Assert.Equal(place, Player.BindChar.Position);
        _fight.Steps();
        Assert.NotEqual(place, Player.BindChar.Position);
    }

    [Fact]
    public void Camps_tell_who_is_hostile_and_serials_who_steps_first()
    {
        DCombater blue = _fight.Target;
        DCombater neutral = Combat.GetCombater(Singleton<CharacterManager>.Get().CreateCharacter(blue.Data.ID))!;
        Combat.SetCombaterCamp(neutral, Camp.Neutral);
        List<DCombater> Hostile(DCombater to, bool withNeutral)
        {
            List<DCombater> found = [];
            Combat.GetValidHostileCombaters(to.BindChar, withNeutral, found);
            return found;
        }
        Assert.Equal([blue], Hostile(Player, false));
        Assert.Equal([blue, neutral], Hostile(Player, true));
        Assert.Equal([blue, Player], Hostile(neutral, false));
        // The team's serials start at 257, the others' at 0x80000001. With the top bit set, these
        // come after the team only when compared as unsigned numbers.
        Assert.Equal([257u, 258, 259, 0x80000001, 0x80000002],
            Combat.GetCombaterPool().Select(static fighter => fighter.RemoteSerial));
    }

    [Fact]
    public void An_ultimate_shakes_the_picture_and_leaves_it_still()
    {
        _fight.Again("ren", "noise_soldier", costs: false);
        Transform camera = SceneSingleton<GameMain>.Get()!.MainCamera!.Transform;
        _fight.Press(ControlButton.RS);
        _fight.Until(() => camera.LocalPosition != Vector3.Zero);
        // A shaking camera can pass through zero for a moment, so the end of the attack is awaited
        // too.
        _fight.Until(() => camera.LocalPosition == Vector3.Zero && Player.State != State.Attack);
    }

    [Fact]
    public void A_switch_puts_another_in_the_same_place_and_the_one_who_left_must_wait()
    {
        DCombater first = Player;
        Vector3 place = first.BindChar!.Position;
        List<DCombater?> ready = [];
        Signals.Subscribe<Signal_Combat__SwitchCDEnd>(ready.Add);
        Combat.ManualSwitch(_fight.Team.ID, 2);
        _fight.Steps(2);
        Assert.Equal(("shion", true, false, State.Null), (Player.Data.alias, Player.InManual, first.InManual, first.State));
        Assert.True(Exact.Distance(place, Player.BindChar!.Position) < 0.5f);

        _fight.Until(() => Player.State == State.Think);
        Combat.ManualSwitch(_fight.Team.ID, 2);
        _fight.Steps(2);
        Assert.Equal("shion", Player.Data.alias);
        _fight.Until(() => first.CurCD == 0);
        // The extra steps would reveal a second signal; the end of a cooldown is to be told once.
        _fight.Steps(5);
        Assert.Equal([first], ready);
    }

    [Fact]
    public void The_fallen_are_followed_by_the_next_even_if_he_cools_and_come_back_as_new_fighters()
    {
        DCombatTeam team = _fight.Team;
        DCombater second = team.GetCombaterInQueue(1)!, third = team.GetCombaterInQueue(2)!;
        // A cooldown holds back an ordinary switch, but after a fall the next in the queue comes
        // on regardless.
        second.CurCD = third.CurCD = 1000;
        // Respawning replaces the fallen without healing the living, so these 5 HP must still be
        // there at the end.
        third.Core.SetHp(5);
        Kill(Player);
        _fight.Until(() => team.GetStagedCombater() is not null);
        Assert.Same(second, Player);

        team.Respawn();
        Assert.Equal(("ren", 260u, true), (Player.Data.alias, Player.RemoteSerial, Player.Alive));
        Assert.Equal((State.Null, 5), (second.State, third.Hp));
    }

    [Fact]
    public void The_camera_locks_on_who_is_attacked_and_swings_until_he_is_in_view()
    {
        Fight.Place(_fight.Target, 0, -7);
        Fight.Place(Player, 0, -4, yaw: 180);
        Transform view = SceneSingleton<WorldCameraCradle>.Get()!.CameraCradle;
        _fight.Press(ControlButton.X);
        _fight.Until(() => view.Forward.Z < 0);
        Assert.Contains(_fight.Target.BindChar!.Object.GetComponentsBelow<CommonEffect>(),
            static effect => effect.Path.EndsWith("monster_locking"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_camera_comes_round_behind_one_whom_aided_battle_leads(bool isLed)
    {
        _fight.Again("ren", "");
        DCombatSetting setting = Singleton<DCombatSetting>.Get();
        setting.EnableAidedBattle(true);
        setting.ToggleAidedBattle(isLed);
        // He advances 0.15 m along x in each step while his yaw stays 0, so the camera must follow
        // his path and not his facing. A forward x above 0.8 is within about 37 degrees of that
        // path.
        for (int i = 0; i < 90; i++)
        {
            Fight.Place(Player, i * 0.15f, 0);
            _fight.Steps(1);
        }
        Assert.Equal(isLed, SceneSingleton<WorldCameraCradle>.Get()!.CameraCradle.Forward.X > 0.8f);
    }

    [Fact]
    public void Aided_battle_needs_the_level_the_player_and_no_story_and_is_kept_only_once_it_was_explained()
    {
        DCombatSetting setting = Singleton<DCombatSetting>.Get();
        // The explained case comes last because its saved flag isn't taken back and would decide
        // any round after it.
        foreach ((bool explained, bool asksNoMore) in ((bool, bool)[])[(false, false), (false, true), (true, false)])
        {
            setting.ToggleAidedBattle(true);
            setting.TogglePromptAidedBattle(!asksNoMore);
            Assert.False(setting.InAidedBattle);
            setting.EnableAidedBattle(true);
            setting.PauseAidedBattle(true);
            Assert.False(setting.InAidedBattle);
            if (explained) Singleton<PlayerDataCacheManager>.Get().Save(new FIRSTOPEN { aided_open = 1 });
            // The new battle ends the pause, and keeps the toggle only if aided battle was
            // explained or its prompt is off.
            _fight.Again("ren", "");
            setting.EnableAidedBattle(true);
            Assert.Equal(explained || asksNoMore, setting.InAidedBattle);
            setting.EnableAidedBattle(false);
        }
    }

    [Fact]
    public void Whom_the_player_calls_as_a_fallen_one_leaves_is_the_one_who_comes()
    {
        _fight.Again("ren,aoi,shion", "noise_slime");
        _fight.Calm();
        _fight.Steps(40);
        DCombater fallen = Player;
        fallen.CreateBuff(BuffTerminate, -1, null);
        // Catches the gap in which the fallen one is in State.Null but still has his character. A
        // switch called now must beat the queue, which would bring aoi.
        _fight.Until(() => fallen is { State: State.Null, BindChar: not null });
        Combat.ManualSwitch(_fight.Team.ID, 2);
        _fight.Steps(3);
        Assert.Equal("shion", Player.Data.alias);
    }
}

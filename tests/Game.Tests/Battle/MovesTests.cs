/*
 * Plays the combat of seven characters against real opponents, one simulated step at a time, and
 * checks hits, timing, movement and cooldowns. One fight lives as long as the test instance and is
 * staged anew for each case, so health, places and states of the last case do not leak into the
 * next. Stage sets the scene, Begin presses a button and waits for the attack state, and the test
 * then advances steps and reads Playing, Harmed or positions. Several loops collect faults in a
 * list, so that one run names all failing characters. Thirty steps make one second.
 */
using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>The seven with their real timelines, against a guardian that stands and takes it.</summary>
public sealed class MovesTests : IDisposable
{
    const ControlButton Attack = ControlButton.X, Dodge = ControlButton.RB, Guard = ControlButton.LB, Answer = ControlButton.RT,
        Ultimate = ControlButton.RS;
    const string Dummy = "rust_guardian";

    static readonly string[] Seven = ["ren", "aoi", "shion", "gaku", "ruri", "kagero", "tsubaki"];

    readonly Fight _fight = new("ren", Dummy);

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// Asks the fight on each use, so after a restaging or a switch it means the fighter now on
    /// stage. A test that must keep hold of one fighter stores it in a local first.
    /// </summary>
    DCombater Player => _fight.Player;
    /// <summary>
    /// Gives the empty string in any state other than an attack, so a test can compare names
    /// without checking the state first.
    /// </summary>
    string Playing => (Player.CurState as DCombaterStateAttack)?.Action ?? "";
    /// <summary>
    /// Compares with full health, not with the last step: once true it stays true until the health
    /// is restored. Tests that refill the target before each step thereby learn about that step
    /// alone.
    /// </summary>
    bool Harmed => _fight.Target.Hp < _fight.Target.MaxHp;

    /// <summary>
    /// The player stands at the origin and the target on the Z axis; a negative distance puts it
    /// behind him, as -12 does in the dodge test.
    /// </summary>
    void Stage(string who, float distance = 2.4f, bool costs = false, string target = Dummy)
    {
        _fight.Again(who, target, costs: costs);
        _fight.Calm();
        _fight.Steps(40);
        // Placing comes after the forty steps, since whatever moves the two in that time would
        // spoil the distance. Buffs gathered meanwhile are cleared last.
        Fight.Place(Player, 0, 0);
        Fight.Place(_fight.Target, 0, distance, 180);
        Player.ClearBuff();
    }

    /// <summary>Presses until the attack has begun.</summary>
    void Begin(ControlButton button)
    {
        // One press is sent, not a series; the attack then has three steps to begin.
        _fight.Press(button);
        _fight.Until(() => Player.State == State.Attack, 3);
    }

    [Fact]
    public void Every_button_of_every_character_hits_soon_and_lets_go_of_him_again()
    {
        List<string> faults = [];
        foreach (string who in Seven)
            foreach (ControlButton button in (ControlButton[])[Attack, ControlButton.A, ControlButton.B, Answer, Ultimate])
            {
                Stage(who);
                // The answer is tried on a target whose Qp is full; the other buttons need no such
                // preparation.
                if (button == Answer) _fight.Target.EarnQp(_fight.Target.MaxQp);
                _fight.Steps(2);
                Begin(button);
                int steps = 1, first = 0;
                // Counts the steps until his priority falls to that of moving, with 200 as the
                // stop for one who never gets free. A blow that lands only after he is free leaves
                // first at 0 and still counts as a hit through Harmed.
                for (; Player.Priority > StatePriority_Move && steps < 200; steps++, _fight.Steps())
                    if (first == 0 && Harmed) first = steps;
                _fight.Steps(30);
                // The limit holds for the plain attack only: 12 steps are 0.4 s for these two, 7
                // are under a quarter of a second for the rest. The other buttons need only hit
                // and let go within 85.
                int soon = who is "gaku" or "tsubaki" ? 12 : 7;
                if (!Harmed || steps > 85 || (button == Attack && first > soon))
                    faults.Add($"{who} {button}: hit {Harmed} at {first}, free after {steps}");
            }
        Assert.Empty(faults);
    }

    [Fact]
    public void A_quick_answer_ends_at_its_target_however_near_or_far_that_is()
    {
        List<string> faults = [];
        foreach (string who in Seven)
            foreach (float distance in (float[])[1, 2.5f, 4, 5.8f])
            {
                _fight.Again(who, "6003");
                _fight.Calm();
                _fight.Steps(40);
                Fight.Place(Player, 0, 0);
                // The factors 0.6 and 0.8 keep the straight distance exact while moving the target
                // off the axis: 2.5 becomes x 1.5 and z 2, which is again 2.5 away.
                Fight.Place(_fight.Target, distance * 0.6f, distance * 0.8f, 70);
                _fight.Target.EarnQp(_fight.Target.MaxQp);
                _fight.Steps(10);
                Begin(Answer);
                _fight.Steps(30);
                if (!Harmed) faults.Add($"{who} from {distance} m");
            }
        Assert.Equal("", string.Join(", ", faults));
    }

    [Fact]
    public void A_press_in_the_wind_up_is_kept_and_each_blow_of_a_chain_reaches_a_target_that_gives_way()
    {
        foreach (string who in Seven)
        {
            _fight.Again(who, "6003");
            _fight.Calm();
            _fight.Steps(40);
            Fight.Place(Player, 0, 0);
            Fight.Place(_fight.Target, 0, 2.5f);
            Begin(Attack);
            // The length of the chain is read from the skill's own actions with auxID 0, so
            // characters may have chains of different length.
            int length = Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)Attack)!.Actions!.Count(
                static action => action.Data.auxID == 0);
            for (int blow = 1; blow <= length; blow++)
            {
                Assert.Equal($"{who}_attack{blow}", Playing);
                long hp = _fight.Target.Hp;
                // Successive blows share the attack state, so only a changed StateNum shows that
                // one has ended and the next begun.
                int state = Player.StateNum;
                // The press comes at the very start of the blow and is not repeated; the next blow
                // appears only if it was kept. After the last blow nothing is pressed, so the
                // chain runs out.
                if (blow < length) _fight.Press(Attack);
                _fight.Until(() => Player.StateNum != state);
                Assert.True(_fight.Target.Hp < hp, $"{who}: blow {blow} ends in the air");
            }
        }
    }

    [Fact]
    public void Who_only_attacks_still_hits_after_twenty_seconds()
    {
        // Both constants count steps: 600 are twenty seconds and 60 the last two, so the latest
        // hit must fall at step 540 or after.
        const int Steps = 600, LastSeconds = 60;
        List<string> missing = [];
        foreach (string who in Seven)
        {
            Stage(who);
            int lastHit = 0;
            for (int step = 1; step <= Steps; step++)
            {
                // Refilled before each step, so that Harmed tells of this step only and the damage
                // of many hits cannot add up to a death.
                _fight.Target.Core.SetHp(_fight.Target.MaxHp);
                if (step % 3 == 0) _fight.Press(Attack);
                _fight.Steps();
                if (Harmed) lastHit = step;
            }
            if (lastHit < Steps - LastSeconds)
                missing.Add($"{who} none after {lastHit / 30} s, {Player.BindChar!.Distance(_fight.Target.BindChar!):F0} m away");
        }
        Assert.Empty(missing);
    }

    [Fact]
    public void A_simulated_partner_does_no_more_than_who_only_attacks()
    {
        const int Steps = 600;
        const float Most = 0.95f;  // his switching in comes on top
        List<string> faults = [];
        long Harm(string who, Action<int> act)
        {
            Stage(who);
            long sum = 0;
            for (int step = 1; step <= Steps; step++)
            {
                _fight.Target.Core.SetHp(_fight.Target.MaxHp);
                act(step);
                _fight.Steps();
                // The refill above makes each difference the harm of a single step, and the sum
                // the harm of the whole run.
                sum += _fight.Target.MaxHp - _fight.Target.Hp;
            }
            return sum;
        }
        // The spread runs the query at once, so all seven measurements are finished before
        // ThinkAsPartner is called. A lazy query would press its buttons only afterwards.
        long[] pressed = [.. Seven.Select(who => Harm(who, step => { if (step % 3 == 0) _fight.Press(Attack); }))];
        Partner.ThinkAsPartner();
        foreach ((int i, string who) in Seven.Index())
        {
            long partner = Harm(who, step => { if (step == 1) _fight.Aid(); });
            // For 1000 by pressing, a partner may do 500 to 950: clearly useful, yet never better
            // than the player's own hands.
            if (partner > pressed[i] * Most || partner < pressed[i] / 2) faults.Add($"{who}: {partner} for {pressed[i]}");
        }
        Assert.Equal("", string.Join(", ", faults));
    }

    [Fact]
    public void A_dodge_ends_an_attack_is_safe_for_ten_steps_and_carries_away()
    {
        foreach (string who in Seven)
        {
            Stage(who, -12);
            Begin(Attack);
            _fight.Press(Dodge);
            // The dodge has to replace an attack that has only just begun, within three steps and
            // without waiting for it to finish.
            _fight.Until(() => Playing == $"{who}_dodge", 3);
            Vector3 from = Player.BindChar!.Position;
            // Until returns the number of steps it waited, which here is how long the
            // invincibility lasts once the dodge is seen playing.
            Assert.InRange(_fight.Until(() => Player.Core.GetInvincibleLevel(Vector3.Zero) == 0), 10, 12);
            Assert.InRange(Player.BindChar.Distance(from), 2, 4.5f);
        }
    }

    [Fact]
    public void Without_a_direction_a_dodge_goes_back_from_an_enemy_and_with_one_it_goes_there()
    {
        foreach (string who in Seven)
        {
            Stage(who, 2);
            Begin(Dodge);
            _fight.Steps(16);
            Assert.True(Player.BindChar!.Position.Z < -1.2f, $"{who} stands at {Player.BindChar.Position}");

            Stage(who, 2);
            SkillAction dodge = Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)Dodge)!.EntryAction!;
            // The command is made directly, with the X axis as direction, instead of through the
            // button. Its path runs across the line to the enemy, so x shows that the direction
            // won over the retreat.
            _fight.Combat.CreateAttackCmd(Player, dodge, _fight.Target, null, Vector3.UnitX, false);
            _fight.Steps(18);
            Assert.True(Player.BindChar.Position.X > 1.2f, $"{who} stands at {Player.BindChar.Position}");
        }
    }

    [Fact]
    public void A_coat_hangs_still_while_a_hit_stops_its_wearer()
    {
        Stage("ren");
        Transform[] hanging = [.. Player.BindChar!.ActiveModel!.boneAuxData.Select(static swing => swing.node!)];
        Begin(Attack);
        _fight.Until(() => Harmed);
        Quaternion[] before = [.. hanging.Select(static bone => bone.LocalRotation)];
        _fight.Steps();
        // Without a hit stop still running after the step, unmoved bones would prove nothing.
        Assert.True(Player.TimeScaleTimeLeft > 0);
        // A quaternion and its negative are the same turn, hence the absolute value. The tolerance
        // admits a dot product of 0.99, about 16 degrees.
        Assert.All(hanging.Zip(before, static (bone, turn) => Quaternion.Dot(bone.LocalRotation, turn)),
            static alike => Assert.Equal(1, MathF.Abs(alike), 0.01f));
    }

    [Fact]
    public void A_pause_in_a_timeline_slows_its_own_fighter_and_a_move_in_it_is_only_told()
    {
        Stage("ren", 12);
        Begin(Guard);
        Vector3 place = Player.BindChar!.Position;
        float told = 0;
        using SignalListener listener = new();
        listener.Listen<Signal_ActionEvent_move>((_, _, distance, _) => told = distance);
        var timeline = new ActionData();
        // The serial ties the loose timeline to the player, which is how its events find the
        // fighter they concern.
        timeline.SetRemoteSerial(Player.RemoteSerial);
        new ActionEvent_attackPause { Seconds = 2, Scale = 0.25f }.Exec(timeline);
        new ActionEvent_move { MoveDistance = 3, MoveSeconds = 0.1f }.Exec(timeline);
        Assert.Equal((0.25f, 2f, 0f, 3f), (Player.TimeScale, Player.TimeScaleTimeLeft, _fight.Target.TimeScaleTimeLeft, told));
        // The pause lasts 60 steps at a quarter of the speed and so advances the guard by only 15;
        // the remaining 10 to 15 run at full speed.
        Assert.InRange(_fight.Until(() => Player.State == State.Think), 70, 75);
        Assert.True(Player.BindChar.Distance(place) < 0.5f);
    }

    [Fact, Logs("there is no timeline")]
    public void A_timeline_that_is_missing_is_named_and_the_fight_goes_on()
    {
        Stage("ren");
        Begin(Guard);
        ((DCombaterStateAttack)Player.CurState!).CreateAction("ren_forgotten");
        // The missing timeline must not hold him in the attack state: two steps later he can act
        // again, and the attack that follows proves it.
        _fight.Until(() => Player.State == State.Think, 2);
        Begin(Attack);
        _fight.Until(() => Harmed, 30);
    }

    [Fact]
    public void A_guard_in_time_costs_nothing_and_is_answered()
    {
        foreach (string who in Seven)
        {
            _fight.Again(who, "noise_soldier");
            _fight.Calm();
            _fight.Steps(40);
            Fight.Place(Player, 0, 0);
            Fight.Place(_fight.Target, 0, 2, 180);
            Player.ClearBuff();
            _fight.Target.SetSearchTarget(Player);
            _fight.Target.Core.TryAutoAttack(0);
            // Buff 100 is the glint before a blow; the guard is pressed as soon as it shows.
            _fight.Until(() => _fight.Target.HasBuff(100));
            Begin(Guard);
            _fight.Until(() => Playing == $"{who}_counter", 20);
            _fight.Until(() => Harmed, 40, $"the answer of {who} hits");
            Assert.Equal(Player.MaxHp, Player.Hp);
        }
    }

    [Fact]
    public void Who_is_switched_in_attacks_if_anybody_is_near()
    {
        foreach (string who in Seven)
            foreach (bool near in (bool[])[true, false])
            {
                // The partner who starts differs from the one switched in: aoi makes way for ren,
                // and ren for all others.
                Stage($"{(who == "ren" ? "aoi" : "ren")},{who}", near ? 4 : 15.9f);
                // Far means 15.9 plus 6, so 21.9 between the two, where the one who enters must
                // play no attack.
                if (!near) Fight.Place(Player, 0, -6);
                _fight.Combat.ManualSwitchNext(1);
                _fight.Steps(6);
                Assert.Equal(near ? $"{who}_enter" : "", Playing);
                _fight.Steps(30);
                Assert.Equal((who, near), (who, Harmed));
            }
    }

    /// <summary>
    /// Held counts the steps after the attack has begun: release after 4 gives the quick shot,
    /// after 24 the full one.
    /// </summary>
    [Theory]
    [InlineData(4, "shion_skill1_quick")]
    [InlineData(24, "shion_skill1")]
    public void Shion_looses_early_when_the_button_is_let_go(int held, string playing)
    {
        Stage("shion", 8);
        Begin(ControlButton.A);
        _fight.Steps(held);
        _fight.Press(ControlButton.A, down: false);
        _fight.Steps(3);
        Assert.Equal(playing, Playing);
    }

    [Theory]
    [InlineData("A a")]
    [InlineData("X A a x X x")]
    [InlineData("X x . X A a x X")]
    [InlineData("X x . A X a x X x")]
    public void A_tap_that_is_over_before_its_attack_begins_is_a_short_one(string keys)
    {
        Stage("shion", 8);
        // Capitals press, small letters release, and a dot lets one step pass; keys without a dot
        // between them arrive in the same step. The dot is tested first because it equals its own
        // capital.
        foreach (string key in keys.Split(' '))
            if (key == ".") _fight.Steps();
            else if (key == key.ToUpperInvariant()) Signals.Find<Signal_Input__KeyPress>()!(0, key);
            else Signals.Find<Signal_Input__KeyRelease>()!(0, key);
        _fight.Until(() => Playing == "shion_skill1_quick", 9);
    }

    [Fact]
    public void Aoi_is_steered_while_she_dances_and_no_longer_afterwards()
    {
        Stage("aoi", -12);
        Begin(ControlButton.B);
        _fight.Steps(6);
        // The stick is pushed once and never let go, so the still position after the dance shows
        // that it no longer carries her.
        Signals.Find<Signal_Input__LStickMove>()!(0, ControlAxisDegree.Circle3, Vector2.UnitX);
        _fight.Until(() => Player.State == State.Think);
        Vector3 reached = Player.BindChar!.Position;
        _fight.Steps(10);
        Assert.InRange(Math.Abs(reached.X), 2, 4.5f);
        Assert.Equal(0, Player.BindChar.Distance(reached), 0.01);
    }

    [Fact]
    public void Kagero_comes_up_behind_his_target_and_ruri_heals_herself()
    {
        Stage("kagero", 6);
        Begin(ControlButton.A);
        _fight.Steps(8);
        Assert.True(Player.BindChar!.Position.Z > 6.5f);

        Stage("ruri");
        Player.Core.SetHp(100);
        Begin(ControlButton.B);
        _fight.Steps(120);
        // With a maximum of 7000 she must end between 1100 and 3500: a real gain over the 100 she
        // had, but no full recovery.
        Assert.InRange(Player.Hp, 100 + Player.MaxHp / 7, Player.MaxHp / 2);
    }

    [Theory]
    [InlineData(20001)]
    [InlineData(20002)]
    [InlineData(20003)]
    [InlineData(20004)]
    public void The_core_button_is_whatever_skill_it_refers_to(int id)
    {
        Stage("gaku");
        Skill button = Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)ControlButton.LT)!;
        // Until a skill is referred to, the button is an empty shell without data, action or
        // level.
        Assert.True(button is { Data: null, EntryAction: null, RawLevel: 0, Unlock: false });
        var core = new Skill(Singleton<DataHub>.Get().GetData<GameData_Skill>(id)!);
        core.SetRawLevel(3);
        // The lower level has no effect: the button reports 3 below.
        core.SetRawLevel(2);
        button.Refer(core);
        Assert.Equal((id, 3), (button.Data!.ID, button.GetLevel(null)));
        Begin(ControlButton.LT);
        _fight.Until(() => Harmed, 30);
    }

    [Theory]
    [InlineData("noise_slime")]
    [InlineData("noise_hound")]
    [InlineData("noise_soldier")]
    public void The_whirl_holds_a_monster_in_the_air_for_the_chain_that_follows(string monster)
    {
        Stage("ren", 2, target: monster);
        int hits = 0;
        Signals.Subscribe<Signal_Combat__HitByFloat>((_, _) => hits++);
        Begin(ControlButton.B);
        for (int step = 0; step < 75; step++, _fight.Steps())
        {
            _fight.Target.Core.SetHp(_fight.Target.MaxHp);
            _fight.Press(Attack);
        }
        Assert.InRange(hits, 3, 9);
        // The hold must also end: five seconds after the presses stop, the monster has to be out
        // of its hit state.
        _fight.Until(() => _fight.Target.State != State.Hit, 150);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 1.5f)]
    [InlineData(2, 1.5f, 1)]
    [InlineData(3, 1.5f, 1.5f)]
    public void A_skill_cools_on_stage_or_off_it_as_its_row_says(byte type, float onStage, float offStage)
    {
        Stage("ren,aoi");
        // Kept in a local because the same fighter is measured again after leaving the stage.
        DCombater ren = Player;
        var skill = new DCombatSkill(ren, new Skill(new GameData_Skill { coolDownType = type, cd = 1500, action = [] }));
        float Cooled()
        {
            skill.ResetCD();
            skill.Update(0.5f);
            return skill.CurCD;
        }
        Assert.Equal(onStage, Cooled());
        ren.ShutdownCombat();
        Assert.Equal(offStage, Cooled());
    }
}

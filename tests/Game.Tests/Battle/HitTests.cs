/*
 * Fires single bullets in a stepped battle and checks what they do to health, states, buffs,
 * effects, sounds and random draws. The constructor calms and places the fighters and then starts
 * to record damage in _damage, so each test begins from the same scene. A test typically changes a
 * content row through Row or adds a buff, shoots with Fire, steps, and reads the fighters or
 * _damage. Rows and skill targets are set before the shot that depends on them. Later tests also
 * cover scripts, the critical formula, a broken monster and a character without hit bodies.
 */
using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>Bullets, and what their hits do. Ren stands two metres before slimes that don't fight back.</summary>
public sealed class HitTests : IDisposable
{
    const int Cut = 1001300, Song = 1005120, Dodging = 10, Armour = 11, Draining = 22, Parrying = 1011;
    const string Skills = "Prefab/Skill/", Blow = Skills + "ren/cleave";

    readonly Fight _fight = new("ren", "noise_slime*2");
    readonly List<(DCombater Who, long Damage)> _damage = [];

    public HitTests()
    {
        _fight.Calm();
        _fight.Steps(40);
        Fight.Place(Ren, 0, 0);
        Fight.Place(Slime, 0, 2, 180);
        // Out of reach, so that a blow at the origin has one slime to hit.
        Fight.Place(_fight.Targets[1], 9, 9);
        Ren.ClearBuff();
        // Listening starts last, so _damage holds nothing from the setup.
        Signals.Subscribe<Signal_Combat__DamageInfo>((_, who, damage, _) => _damage.Add((who, damage)));
    }

    public void Dispose() => _fight.Dispose();

    DCombater Ren => _fight.Player;
    DCombater Slime => _fight.Target;

    /// <summary>
    /// Hands out the row held by the game's DataHub, not a private sample: what a test writes into
    /// it changes the bullets and buffs that use that id.
    /// </summary>
    static T Row<T>(int id) where T : class, DataBase, new() => Singleton<DataHub>.Get().GetData<T>(id)!;

    /// <summary>
    /// Starts the bullet at the shooter's own model. With the default speed of 0 it stays there, so
    /// its reach alone decides who is hit.
    /// </summary>
    static DCombatBulletSkill Fire(DCombater from, string path, int id = Cut, float speed = 0) =>
        from.CreateBullet(path, "", from.BindChar!.ActiveModel!.CachedTrans, false, false, EffectSource.Action, id, null, speed)!;

    [Theory]
    [InlineData(0, true, State.Hit)]
    [InlineData(Armour, true, State.Think)]
    [InlineData(Dodging, false, State.Think)]
    public void Armour_takes_the_damage_without_flinching_and_invincibility_takes_nothing(int buff, bool harmed, State state)
    {
        Slime.CreateBuff(buff, -1, null);
        int draws = _fight.Combat.Draws;
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal((harmed, state), (Slime.Hp < Slime.MaxHp, Slime.State));
        // A hit that lands draws two random numbers and a dodged one none, so invincibility must
        // be decided before the draws.
        Assert.Equal(harmed ? 2 : 0, _fight.Combat.Draws - draws);
        Assert.True(Ren.TimeScaleTimeLeft > 0, "the attacker stops either way");
    }

    [Theory]
    [InlineData(false, Cut, 0, 1)]
    [InlineData(false, Cut, Dodging, 0)]
    [InlineData(false, Song, 0, 0)]
    [InlineData(true, Cut, 0, 0)]
    public void Only_the_players_own_harm_sounds_so(bool strikes, int bullet, int buff, int sounds)
    {
        Ren.CreateBuff(buff, -1, null);
        // The slime shoots in the first two cases. Ren shoots his own Song in the third and
        // strikes the slime in the last, and neither may sound like harm to him.
        Fire(strikes || bullet == Song ? Ren : Slime, Blow, bullet);
        _fight.Steps();
        Assert.Equal(sounds, Sounds.Heard.Count(static name => name == "hurt"));
    }

    [Fact]
    public void No_damage_counts_as_one_and_the_life_that_is_stolen_is_a_share_of_what_was_really_lost()
    {
        Row<GameData_Bullet>(Cut).atkFactor = 0;
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal([(Slime, 1)], _damage);

        // atkFactor is still 0, so the formula alone supplies the harm. The slime has just 40 HP
        // to lose, and a ratio of 5000 in ten thousand gives Ren half of that: 100 + 20 = 120,
        // however hard the blow was.
        Row<GameData_Bullet>(Cut).addDmg = "self:CalcHarm() + self.ATK_LightAtt - self.ATK_DarkAtt";
        Row<GameData_Buff>(Draining).intParam[0] = 5000;
        Ren.CreateBuff(Draining, -1, null);
        Ren.Core.SetHp(100);
        Slime.Core.SetHp(40);
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal(120, Ren.Hp);
    }

    [Fact]
    public void A_killing_hit_fells_even_through_armour_and_the_fallen_leaves_the_battle()
    {
        // Kept in a local because Slime is the first of the remaining targets and names the other
        // one once this one is gone.
        DCombater slime = Slime;
        slime.CreateBuff(Armour, -1, null);
        slime.Core.SetHp(1);
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal((State.Hit, 69, false), (slime.State, slime.Priority, slime.HasBuff(Armour)));
        _fight.Until(() => slime.State == State.Fail);
        _fight.Until(() => !_fight.Targets.Contains(slime));
    }

    /// <summary>
    /// Blanks the action name of one or both hit rows, so a fall can't rely on an action to play.
    /// The slime must still go within 60 steps and be reported as fallen exactly once.
    /// </summary>
    [Theory]
    [InlineData(14)]
    [InlineData(11, 14)]
    public void Who_is_killed_by_a_hit_that_names_no_way_to_fall_still_dies(params int[] withoutCheck)
    {
        foreach (int id in withoutCheck) Row<GameData_HitAction>(id).actionName = "";
        DCombater slime = Slime;
        int fallen = 0;
        Signals.Subscribe<Signal_Combat__CombaterFail>(_ => fallen++);
        slime.Core.SetHp(1);
        Fire(Ren, Blow);
        _fight.Until(() => !_fight.Targets.Contains(slime), 60);
        Assert.Equal(1, fallen);
    }

    [Theory]
    [InlineData(0, State.Attack, 0)]
    [InlineData(1, State.Think, 0)]
    [InlineData(2, State.Attack, 1)]
    public void A_guard_answers_one_blow_is_broken_by_another_and_sends_a_shot_back(byte trigger, State state, int returned)
    {
        Row<GameData_Bullet>(Cut).hitStrikeTrigger = trigger;
        // At speed 30 the arrow flies a metre a step and needs about nine steps. Ren is
        // invincible, so a count in _damage can only come from a shot that went back to the slime;
        // the 14 steps further down leave time for that flight.
        Fight.Place(Slime, 0, 9, 180);
        Ren.CreateBuff(Dodging, -1, null);
        Ren.CreateBuff(Parrying, -1, null);
        Fire(Slime, Skills + "shion/arrow", speed: 30);
        _fight.Until(() => !Ren.HasBuff(Parrying));
        _fight.Steps(2);
        Assert.Equal(state, Ren.State);
        Ren.ChangeState(State.Think);  // or his answer would hit too
        _fight.Steps(14);
        Assert.Equal(returned, _damage.Count);
    }

    [Fact]
    public void A_shot_for_one_hits_one_of_two_that_it_meets_in_the_same_step_and_again_when_it_is_reused()
    {
        for (int shots = 1; shots <= 2; shots++)
        {
            // Both stand equally far from the shot's path, so it meets them in the same step. They
            // are placed again for the second shot, whose reused object must have forgotten its
            // earlier hit.
            Fight.Place(Slime, -0.5f, 1);
            Fight.Place(_fight.Targets[1], 0.5f, 1);
            Fire(Ren, Skills + "shion/arrow");
            _fight.Steps(30);
            Assert.Equal(shots, _damage.Count);
        }
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void Who_stays_inside_is_hit_again_only_where_the_bullet_says_so(bool again, int hits)
    {
        Slime.CreateBuff(Armour, -1, null);
        DCombatBulletSkill field = Fire(Ren, Blow);
        // Without the curve the bullet can hit during its whole life. At 0.5 second intervals
        // within 1.3 seconds the hits fall at about 0, 0.5 and 1.0; the next, at 1.5, comes too
        // late.
        field.useEnableCurve = false;
        field.allowMultiHit = again;
        field.multiHitInterval = 0.5f;
        field.SetTimeLeft(1.3f);
        _fight.Steps(60);
        Assert.Equal(hits, _damage.Count);
    }

    [Theory]
    [InlineData(TargetScheme.Hostile, false, true)]
    [InlineData(TargetScheme.None, false, false)]
    [InlineData(TargetScheme.Self, true, false)]
    [InlineData(TargetScheme.AllyWOSelf, false, false)]
    [InlineData(TargetScheme.All, true, true)]
    [InlineData(TargetScheme.Specific, false, true)]
    [InlineData(TargetScheme.Aide, false, false)]
    public void The_row_says_whom_a_bullet_hits(TargetScheme scheme, bool self, bool enemy)
    {
        Row<GameData_Bullet>(Cut).target = (byte)scheme;
        // Needed for the Specific case, which hits the skill target. Ren has no allies or aides
        // here, so AllyWOSelf and Aide find nobody.
        Ren.Core.SetSkillTarget(Slime);
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal((self, enemy), (Ren.Hp < Ren.MaxHp, Slime.Hp < Slime.MaxHp));
    }

    [Fact]
    public void A_homing_light_turns_twelve_degrees_a_step()
    {
        Ren.Core.SetSkillTarget(_fight.Targets[1]);
        // This lies about 108 degrees to the side of where Ren looks. After three steps of 12
        // degrees much of the turn is left, so the measured step is a full one.
        Fight.Place(_fight.Targets[1], -9, -3);
        DCombatBulletSkill light = Fire(Ren, Skills + "ruri/light", speed: 1);
        _fight.Steps(3);
        Quaternion before = light.Body.Rotation;
        _fight.Steps();
        Assert.Equal(12, Rotations.Angle(before, light.Body.Rotation), 0.1);
    }

    [Fact]
    public void A_shell_bursts_once_though_it_is_ended_twice_and_draws_once_for_its_marker()
    {
        // Keeps the slime out of the burst, since a hit would add draws of its own to the one for
        // the marker.
        Fight.Place(Slime, -9, 9);
        int bursts = 0, draws = _fight.Combat.Draws;
        Signals.Subscribe<Signal_EffectCreate>(effect => bursts += effect.Path.EndsWith("/burst") ? 1 : 0);
        Ren.DestroyEffect(Fire(Ren, Skills + "tsubaki/shell"));
        _fight.Steps(3);
        Assert.Equal((1, 1), (bursts, _fight.Combat.Draws - draws));
    }

    [Fact]
    public void Summons_fight_for_their_summoner_with_a_share_of_his_strength()
    {
        // Counted in ten-thousandths, so 5000 adds half of Ren's MaxHp. It works through the Cut
        // row because Fire uses that id by default.
        Row<GameData_Bullet>(Cut).summonAttribTransRatio = 5000;
        Fire(Ren,
            Assets.Load<ActionData>("Action/conductor_call")!.ActionLine!.ListKey![^1].ListEvent.OfType<ActionEvent_bullet>()
                .Last().EffectName);
        _fight.Steps(40);
        List<DCombater> aides = [];
        _fight.Combat.GetValidCombatersByOwner(Ren, aides);
        Assert.Equal(3, aides.Count);
        Assert.All(aides, aide => Assert.Equal((Camp.Red, aide.Data.hp + Ren.MaxHp / 2), (aide.Camp, aide.MaxHp)));
    }

    [Fact]
    public void A_state_ends_its_own_effects_and_buffs_but_not_what_their_objects_have_become_since()
    {
        const string Spark = Skills + "ren/spark";
        List<CommonEffect> made = [];
        Signals.Subscribe<Signal_Combat__CombaterEffectRegister>((effect, _) => made.Add(effect));
        Ren.CurState!.CreateEffect(Spark, "", "v_root", true, false, false);
        Ren.CurState.CreateBuff(Dodging, 0.1f, true);
        // In 20 steps the first spark and the 0.1 second buff run out. The slime's spark then
        // reuses the same effect object, as made[0] and made[1] show, so Ren's state must not end
        // it as its own when it changes.
        _fight.Steps(20);
        Slime.CreateEffect(Spark, "", null, false, false, EffectSource.Hit, -1);
        Slime.CreateBuff(Dodging, -1, null);
        Ren.CurState.CreateBuff(Parrying, -1, true);
        Ren.CurState.CreateBullet(Blow, "", "Sparks", true, false, false, Cut, BulletEffectType.Effect, Skills + "ren/parried",
            "", "v_root", null, 0, null);
        Ren.ChangeState(State.Think);
        Assert.Same(made[0], made[1]);
        Assert.Equal([true, false, false], made.Skip(1).Select(static effect => effect.TimeLeft > 0));
        Assert.Equal((true, false), (Slime.HasBuff(Dodging), Ren.HasBuff(Parrying)));
    }

    [Fact, Logs("script Combat/equation.lua, self.Nothing + 1")]
    public void A_broken_formula_is_named_once_and_the_hit_lands_without_it()
    {
        Row<GameData_Bullet>(Cut).addDmg = "self.Nothing + 1";
        Fire(Ren, Blow);
        Fire(Ren, Blow);
        _fight.Steps();
        Assert.Equal(2, _damage.Count(static hit => hit.Damage > 50));
    }

    /// <summary>
    /// In the last case Lua's "or" passes on to the next operand while one is nil or false, so the
    /// answer "nil" means that none of the three members gave a value.
    /// </summary>
    [Theory]
    [InlineData("self:GetCharacterID()", "1001")]
    [InlineData("self:GetCombater().BindChar.Position.z + self.Priority", "1")]
    [InlineData("self.DCombatManager:Random(4, 5)", "4")]
    [InlineData("self:HasAide()", "false")]
    [InlineData("self.GetType or self:GetCombater().BindChar.Object or self.Core.Hp", "nil")]
    public void Scripts_reach_the_exposed_classes_and_nothing_beyond(string expression, string result)
    {
        LuaEnvironment lua = Singleton<LuaEnvironment>.Get();
        // Defines the function in the table of Combat/aim.lua, where the call below looks it up by
        // name.
        lua.Run($"function asked() return tostring({expression}) end", "test",
            Singleton<LuaScriptManager>.Get().GetTable("Combat/aim.lua", false));
        Assert.Equal(result, Client.Combat.LuaConfig.ExecuteScriptString(Ren.CurState!, "Combat/aim.lua", "asked"));
    }

    /// <summary>
    /// A negative rating counts as 0 and 499 counts in full, but 1000 gives 954. The first 5000
    /// points yield 3590, while the 10,000 from 10,000 to 20,000 add just 3320.
    /// </summary>
    [Fact]
    public void Each_band_of_the_critical_rating_counts_less() =>
        Assert.Equal([0, 499, 500, 954, 3590, 5657, 5823, 8977],
            Array.ConvertAll([-5, 499, 501, 1000, 5000, 10_000, 10_500, 20_000], DCombatCalculator.CalcCriticalValue));

    [Theory]
    [InlineData("ren", ControlButton.RT)]
    [InlineData("ren", ControlButton.B)]
    [InlineData("gaku", ControlButton.B)]
    public void Who_is_broken_stays_so_whatever_hits_it_and_reels_from_each_blow(string who, ControlButton first)
    {
        _fight.Again(who, "noise_soldier", costs: false);
        _fight.Steps(40);
        DCombater soldier = _fight.Target;
        Fight.Place(_fight.Player, 0, 0);
        Fight.Place(soldier, 0, 2, 180);
        soldier.EarnQp(soldier.MaxQp);
        _fight.Press(first);
        int reeled = 0;
        // Runs until the weakness itself expires. Health is refilled before each step so that no
        // blow can kill, and X is pressed again only when the soldier is back in the weak state.
        // reeled counts steps spent in Hit, not blows: 60 to 180 are two to six seconds.
        for (; soldier.HasBuff(BuffWeaken); _fight.Steps())
        {
            Assert.True(soldier.State is State.Status or State.Hit, $"{soldier.State}");
            soldier.Core.SetHp(soldier.MaxHp);
            if (soldier.State == State.Status && soldier.Priority == StatePriority_StatusWeak) _fight.Press(ControlButton.X);
            else if (soldier.State == State.Hit) reeled++;
        }
        Assert.InRange(reeled, 60, 180);
    }

    [Fact]
    public void A_core_that_accompanies_somebody_is_no_target_and_leaves_when_it_is_sent_away()
    {
        const int Thunder = 9001;
        Singleton<CharacterManager>.Get().CreateCharacter(Thunder, CharacterTag.Zero.Add(TagEnum.CampRed, TagEnum.Object));
        // The newcomer is last in the list. Without hit bodies a bullet has nothing on it to meet,
        // so it is removed by the terminating buff instead.
        DCombater core = _fight.Targets[^1];
        Assert.Equal((Thunder, 0), (core.Data.ID, core.BindChar!.ActiveModel!.HitBodies.Count));
        core.CreateBuff(BuffTerminate, -1, null);
        _fight.Steps(5);
        Assert.DoesNotContain(core, _fight.Targets);
    }
}

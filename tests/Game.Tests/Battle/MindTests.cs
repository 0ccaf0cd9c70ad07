/*
 * Calls a fighter's core directly, as a behaviour tree would, and checks targets, measurements,
 * movement, looks and monster groups. Each test gets its own calmed fight from the constructor,
 * with the player in the middle and three enemies at different distances around him. Mind is the
 * player's core; other tests ask the cores of the enemies. Answers that need time, such as
 * patrols, approaches and delayed summons, come only as _fight.Steps or _fight.Until moves the
 * battle on.
 */
using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>A fighter's core, what trees can ask of it, and groups of monsters.</summary>
public sealed class MindTests : IDisposable
{
    /// <summary>
    /// Slime, Hound and Brute are the character ids of the three enemies in the fight; Cloak is the
    /// id of a buff.
    /// </summary>
    const int Slime = 5001, Hound = 5002, Brute = 5005, Cloak = 105;

    readonly Fight _fight = new("ren", "noise_slime,noise_hound,noise_brute");
    readonly SignalListener _signals = new();

    public MindTests()
    {
        _fight.Calm();
        // The distances 3, 4 and 4.5 all differ, so the nearest enemy is never a matter of chance.
        Fight.Place(_fight.Player, 0, 0);
        Fight.Place(Near, 0, 3);
        Fight.Place(Behind, 0, -4);
        Fight.Place(Aside, 4.5f, 0);
    }

    DCombater Near => _fight.Targets[0];
    DCombater Behind => _fight.Targets[1];
    DCombater Aside => _fight.Targets[2];
    DCombatCore Mind => _fight.Player.Core;

    public void Dispose()
    {
        // The listener goes first, so that nothing the fight signals while it ends reaches a
        // test's lists.
        _signals.Dispose();
        _fight.Dispose();
    }

    [Fact]
    public void Trees_choose_keep_and_hand_on_targets()
    {
        // Aside is the weakest at a tenth, Behind has a fifth, and Near is full.
        Aside.Core.SetHp(Aside.MaxHp / 10);
        Behind.Core.SetHp(Behind.MaxHp / 5);
        (Action Ask, DCombater? Chosen)[] steps =
        [
            (() => Mind.FindMiniHPTarget(false), Aside),
            (() => Mind.FindHostileTarget(false, false), Aside),
            (() => Mind.FindRandomTarget(false, false), Aside),
            (() => Mind.FindHostileTarget(false, true), Near),
            (() => Mind.FindDesignatedCharacter(Hound, false), Behind),
            (() => Assert.True(Mind.CheckFindUseCurrent() && Mind.GetTargetHpRatio() is > 0.19f and <= 0.2f), Behind),
            (() => Behind.CreateBuff(Cloak, -1, null), Behind),
            (() => Assert.Equal((false, -1, true),
                (Mind.CheckExistTarget(0), Mind.GetDistanceToTarget(), Mind.Check_target_buff(1, Cloak))), Behind),
            (Mind.BeginFindAutoTarget, Behind),
            (() => Assert.True(Mind.CheckFindNextTargetMode1()), Near),
            (() => Mind.FindMasterTarget(true), null),
            (() => Assert.False(Mind.CheckFindUseCurrent() || Mind.TryAutoAttack(3)), null),
            (() => Mind.FindHostileTarget(false, true), Near),
            (() => Assert.False(Mind.TryAutoAttack(9) || Mind.IsSkillCDOk(-1) || Mind.TryAutoAttacknpc(3, false)), Near),
            (Mind.ClearTarget, null),
        ];
        foreach ((Action ask, DCombater? chosen) in steps)
        {
            ask();
            Assert.Same(chosen, Mind.SearchTarget);
        }
        Near.SetSearchTarget(_fight.Player);
        // Near hands his target to monsters within 6. Aside is about 5.4 from him and takes it;
        // Behind is 7 away and keeps none.
        Near.Core.SetTargetToOtherMonster(6);
        Assert.Equal([_fight.Player, null], [Aside.SearchTarget, Behind.SearchTarget]);
    }

    [Fact]
    public void Trees_measure_and_count()
    {
        Aside.Core.SetHp(Aside.MaxHp / 2);
        // With the player as owner, the distance to the master and to the player must be the same.
        Near.Owner = _fight.Player;
        // Distance is measured to the body's edge, not to its middle.
        Assert.Equal(3 - Near.Data.collisionRange, Mind.GetDistanceToMonster(Slime), 0.2f);
        Assert.Equal(Near.Core.GetDistanceToPlayer(), Near.Core.GetDistanceToMaster());
        // For a monster that isn't there both questions are answered with 0.
        Assert.Equal((0, 0, 0.5f),
            (Mind.GetDistanceToMonster(5101), Mind.GetMonsterHpRatio(5101), Mind.GetMonsterHpRatio(Brute)));
        Assert.Equal((1, TreeStatus.Invalid), (Mind.GetNumberOfRoleType(Hound), Mind.wait_time(1)));
        int thoughts = 0;
        double before = Near.Core.GetNowTime();
        // Ninety steps are 3000 milliseconds. CheckThink says yes about once in each searchTime;
        // up to two fewer are allowed, since thoughts fall on whole steps.
        for (int step = 0; step < 90; step++, _fight.Steps()) thoughts += Near.Core.CheckThink() ? 1 : 0;
        Assert.Equal(3000, Near.Core.GetNowTime() - before, 1.0);
        Assert.InRange(thoughts, 3000 / Near.Data.searchTime - 2, 3000 / Near.Data.searchTime);
    }

    [Fact]
    public void An_attack_looks_along_the_stick_before_it_looks_ahead()
    {
        SkillAction attack = _fight.Player.BindChar!.SkillSystem.GetSelectSkillByKey((int)ControlButton.X)!.EntryAction!;
        List<DCombater> all = [.. _fight.Targets];
        // The stick wins over distance: Behind is chosen although Near is closer. To the left
        // there is nobody, so the search falls back to the one ahead, as it does with the stick at
        // rest.
        Assert.Same(Behind, Mind.FindSkillTarget(attack, all, -Vector3.UnitZ, out _));
        Assert.Same(Near, Mind.FindSkillTarget(attack, all, -Vector3.UnitX, out _));
        Assert.Same(Near, Mind.FindSkillTarget(attack, all, Vector3.Zero, out Collider? body));
        Assert.Contains(body, Near.BindChar!.ActiveModel!.HitBodies);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_patrol_begins_anew_or_stays_at_its_end(bool loops)
    {
        Vector3 first = new(-3, 0, 4), last = new(-3, 0, 7);
        Near.Core.SetPatrolPath([first, last], loops);
        List<Vector3> reached = [];
        for (int step = 0; step < 300; step++, _fight.Steps())
        {
            // The patrol has to be asked for again and again, here on each third step.
            if (step % 3 == 0) Near.Core.PatrolMove(true);
            // A point counts once for each arrival, however many steps are spent near it. Before
            // the first arrival the list gives a zero vector, which is neither point.
            foreach (Vector3 point in (Vector3[])[first, last])
                if (Near.BindChar!.Distance(point) < 0.4f && reached.LastOrDefault() != point) reached.Add(point);
        }
        // Taking three also proves the other case: a patrol that should stay at its end must not
        // yield a third arrival.
        Assert.Equal(loops ? [first, last, first] : [first, last], reached.Take(3));
    }

    [Fact]
    public void An_approach_ends_in_reach_or_as_far_short_as_asked_and_steps_around_an_ally()
    {
        Aside.SetSearchTarget(_fight.Player);
        Fight.Place(Aside, 8, 0, -90);
        // The range is in thousandths and negative for stopping short: -2000 leaves 2 units. The
        // plain approach then closes the rest.
        foreach ((Action go, float left) in ((Action,
            float)[])[(() => Aside.Core.MoveToTargetRandomPoint(default, -2001, -2000), 2),
            (() => Aside.Core.MoveToTarget(default), 0)])
        {
            go();
            _fight.Steps(120);
            Assert.Equal(left, Aside.Core.GetTargetDistance(_fight.Player, true), 0.3f);
        }
        float arrived = Aside.BindChar!.Position.X;
        // Already in reach, he must stay where he is.
        Aside.Core.MoveToTarget(default);
        _fight.Steps(5);
        Assert.Equal(arrived, Aside.BindChar!.Position.X, 0.1f);
        // The ally stands just ahead and slightly to the right of the straight way from Z 3 to Z
        // 6, so the step has to lead around him on the left.
        Fight.Place(Behind, 0.2f, 3.5f);
        Vector3 bias = default;
        Near.Core.FindOptimalPosition(Near.BindChar!, new Vector3(0, 0, 6), ref bias, out Vector3 step);
        Assert.True(step is { X: < -1, Z: > 5 }, step.ToString());
    }

    [Fact]
    public void Trees_change_how_a_fighter_looks_and_moves()
    {
        DCombatCore core = Aside.Core;
        CommonModel model = Aside.BindChar!.ActiveModel!;
        List<CommonEffect> effects = [];
        _signals.Listen<Signal_Combat__CombaterEffectRegister>((effect, _) => effects.Add(effect));
        // Playing the same effect twice registers only one. Once it has been removed, playing it
        // again makes a second.
        for (int i = 0; i < 2; i++) core.Effect_play("eff_frenzy", "v_root", true, false, -1);
        core.Effect_remove("eff_frenzy");
        Assert.Equal(0, Assert.Single(effects).TimeLeft);
        core.Effect_play("eff_frenzy", "v_root", true, false, -1);
        Assert.Equal(2, effects.Count);

        core.AddBuff(Cloak, -1);
        // While the cloak lasts the layer is 31, whatever else is asked for. A negative id takes
        // the buff away, and then the layer is 20.
        core.Change_self_layer("Character1");
        Assert.Equal(31, model.Object.Layer);
        core.AddBuff(-Cloak, 0);
        Assert.Equal(20, model.Object.Layer);

        // The core finds the hand colliders by these names below the model, so the test hangs its
        // own there. False turns the left one off and leaves the right one on.
        BoxCollider Hand(string name) => new SceneObject(name, model.Transform).AddComponent<BoxCollider>();
        (BoxCollider left, BoxCollider right) = (Hand("Rig02 L Hand"), Hand("Rig02 R Hand"));
        core.BossRobot_changeHandCollider(false);
        core.BossRobot_changeDefaultAction("stun");
        core.BossRobot_lockDir();
        core.BossRobot_lockPos();
        core.SetSelfVisible(false);
        Assert.Equal((false, true, "stun", false, false, false),
            (left.IsOn, right.IsOn, model.DefaultAction, model.RotateEnabled, model.MoveEnabled, model.InShow));
    }

    [Fact, Logs("can't find ui:Nowhere|Node", "can't find node:UI_PlayerHP|Node", "tree AI/none")]
    public void What_a_tree_names_and_is_not_there_is_one_line_in_the_log()
    {
        Mind.Tutorial_UI_Highlight("Nowhere", "Node");
        Mind.Tutorial_UI_Highlight(Name_UI.UI_PlayerHP, "Node");
        // The change is made in the data of the slime's kind, so the one created next asks for a
        // tree that doesn't exist.
        Near.Data.behavior = "AI/none";
        Singleton<CharacterManager>.Get().CreateCharacter(Slime);
        _fight.Steps(30);
    }

    [Fact]
    public void A_threshold_of_hit_points_fires_once_for_each_fall_through_it()
    {
        const int Frenzy = 107;
        _fight.Again("ren", "rust_guardian");
        DCombater boss = _fight.Target;
        // At 50 percent the buff comes, at 10 it is still the same one, above the threshold it
        // goes, and the next fall brings it anew.
        foreach ((int percent, bool frenzied) in ((int, bool)[])[(51, false), (50, true), (10, true), (51, false), (49, true)])
        {
            DCombatBuff? before = boss.GetBuff(Frenzy);
            int serial = before?.Serial ?? 0;
            boss.Core.SetHp(boss.MaxHp * percent / 100);
            Assert.Equal(frenzied, boss.HasBuff(Frenzy));
            // An equal serial shows that the buff was kept and not put on a second time.
            if (before is not null && frenzied) Assert.Equal(serial, boss.GetBuff(Frenzy)!.Serial);
        }
    }

    [Fact]
    public void A_group_appears_by_its_delays_and_is_purged_once_when_all_have_come_and_fallen()
    {
        List<string> heard = [];
        _signals.Listen<Signal_Character__GroupFirstSpawned>(code => heard.Add("first " + code));
        _signals.Listen<Signal_Level__GroupPurge>(code => heard.Add("purge " + code));
        _signals.Listen<Signal_Character__GroupEmpty>(code => heard.Add("empty " + code));
        // Looks at the fighters anew on each call, so those who appear later are included and the
        // fallen left out.
        DCombater[] Members() =>
            [.. _fight.Targets.Where(static fighter => fighter is { Alive: true, BindChar.GroupCode: "pack" })];
        void Strike(DCombater fighter) => fighter.CreateBuff(BuffTerminate, -1, null);

        DCombatCore caller = Aside.Core;
        CharacterGroup.Create("pack", Camp.Blue, [new GroupMember { CharacterID = Slime, MarkerPos = new(6, 0, 6) }],
            CharacterTag.Zero, null);
        // This hound is due after one second. The next line names a marker that isn't there, and
        // nobody comes of it.
        caller.Summon_monster("pack", Hound, "Marker1", 1, (int)Camp.Red);
        caller.Summon_monster("pack", Hound, "Nowhere", 0, (int)Camp.Blue);
        int steps = _fight.Until(() => Members().Length == 1);
        Strike(Members()[0]);
        // The only member present has fallen, but one is still to come, so the group is not purged
        // yet.
        Assert.Equal(["first pack"], heard);
        // The answer depends on who asks: the caller sees the group as still alive, the player
        // doesn't.
        Assert.Equal((false, true), (caller.IsGruopMonsterAllDead("pack"), Mind.IsGruopMonsterAllDead("pack")));

        // Counted from the call, the delay of one second is about thirty steps.
        Assert.InRange(steps + _fight.Until(() => Members().Length == 1), 29, 32);
        // The summoned hound is Blue like its group although Red was passed, and belongs to the
        // one who called it.
        Assert.Equal((Camp.Blue, Aside), (Members()[0].Camp, Members()[0].Owner));
        Strike(Members()[0]);
        _fight.Until(() => caller.IsGruopMonsterAllDead("pack"));
        Assert.Equal(["first pack", "purge pack", "empty pack"], heard);
    }
}

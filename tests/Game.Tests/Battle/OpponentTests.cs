/*
 * Lets monsters, bosses and the aided player fight with their real behaviour and checks what a
 * player would notice: warnings before blows, reach, taking turns, skills by health, and
 * interruption. Each test opens its own fight, arranges places or health, then advances it by
 * Steps or Until while sampling states and buffs. Where a long observation matters more than the
 * outcome, the player's health is refilled each step so that he outlives it.
 */
namespace Kazro.Game.Tests;

/// <summary>Monsters, bosses and aided battle, with their real trees and timelines.</summary>
public sealed class OpponentTests
{
    /// <summary>
    /// Durations are written in steps, 30 to the second; Threat is the buff a fighter carries while
    /// its attack glints.
    /// </summary>
    const int Second = 30, Threat = 100;

    /// <summary>Monster, skill, and a distance at which it is used.</summary>
    static readonly (string Who, int Skill, float Distance)[] Attacks = [("noise_slime", 0, 2.1f), ("noise_hound", 0, 1.8f),
        ("noise_hound", 1, 5.5f), ("noise_soldier", 0, 2), ("noise_soldier", 1, 3.5f), ("noise_caster", 0, 9),
        ("noise_brute", 0, 2.3f), ("noise_brute", 1, 2.9f), ("noise_assassin", 0, 2.2f), ("noise_assassin", 1, 7),
        ("rust_guardian", 0, 3.3f), ("rust_guardian", 1, 5.3f), ("rust_guardian", 2, 4.3f), ("rust_guardian", 3, 9),
        ("rust_guardian", 4, 8), ("noise_lord", 0, 2.3f), ("noise_lord", 1, 6), ("noise_lord", 2, 2.9f), ("noise_lord", 3, 6.5f),
        ("noise_lord", 4, 3), ("noise_pursuer", 0, 2.2f), ("noise_pursuer", 1, 7), ("noise_pursuer", 2, 6),
        ("noise_pursuer", 3, 5), ("hollow_conductor", 0, 8), ("hollow_conductor", 1, 8), ("hollow_conductor", 2, 8),
        ("hollow_conductor", 3, 3.3f), ("deep_queen", 0, 8), ("deep_queen", 1, 8), ("deep_queen", 2, 8), ("deep_queen", 2, 2),
        ("deep_queen", 3, 3.1f), ("deep_queen", 4, 9),];

    [Fact]
    public void Every_attack_winds_up_and_glints_before_it_hits_one_who_stands_still()
    {
        using Fight fight = new("ren", "");
        List<string> faults = [];
        foreach ((string who, int skill, float distance) in Attacks)
        {
            fight.Again("ren", who);
            fight.Calm();
            fight.Steps(Second);
            Fight.Place(fight.Player, 0, -distance / 2, 180);
            // The two stand evenly about the origin, so the listed distance is the gap between
            // them. The monster is turned 150 and not 180, which leaves it thirty degrees off the
            // line to the player.
            Fight.Place(fight.Target, 0, distance / 2, 150);
            fight.Target.SetSearchTarget(fight.Player);
            Assert.True(fight.Target.Core.TryAutoAttack(skill));
            fight.Until(() => fight.Target.State == DCombatDefine.State.Attack);
            // Counted from the start of the attack state, so the time to choose and begin the
            // attack is not part of the wind-up.
            int steps = 0;
            bool glinted = false;
            // One who has vanished leaves it to the marks on the ground.
            for (; steps < 6 * Second && fight.Player.Hp == fight.Player.MaxHp; steps++, fight.Steps())
                glinted |= fight.Target.HasBuff(Threat) || fight.Target.Cloaking;
            // A blow may come from step 15, half a second in, up to step 179. Reaching 180 means
            // the player was never hurt.
            if (steps is < 15 or >= 6 * Second || !glinted)
                faults.Add($"{who} {skill}: hit after {steps} steps, glinted {glinted}");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Every_enemy_of_the_tables_finds_the_player_and_hurts_him()
    {
        using Fight fight = new("ren", "");
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Character> rows);
        // Those that march on a base pass the player by, and traps stay where they are.
        rows = rows.FindAll(static row => (TagEnum)row.type is > TagEnum.Buddy and < TagEnum.Object);
        // A row whose first skill is 0 is skipped. The ID goes to Again as text, which takes
        // numbers as well as names.
        foreach (GameData_Character row in rows.FindAll(static row => row.skills[0] != 0 && !row.behavior.Contains("march")))
        {
            fight.Again("ren", row.ID.ToString());
            fight.Until(() => fight.Player.Hp < fight.Player.MaxHp, 10 * Second, $"{row.ID} hurts");
        }
    }

    [Fact]
    public void Of_a_crowd_about_two_attack_at_a_time_and_all_get_their_turn()
    {
        using Fight fight = new("gaku", "noise_slime*3,noise_soldier*3,noise_hound*2");
        // An attack threatens until its glint has ended, which is when its blow comes.
        HashSet<(DCombater, int)> glinted = [];
        HashSet<DCombater> attacked = [];
        int most = 0, attacking = 0;
        for (int step = 0; step < 60 * Second; step++, fight.Steps())
        {
            fight.Player.Core.SetHp(fight.Player.MaxHp);
            int threatening = 0;
            foreach (DCombater monster in fight.Targets.Where(static monster => monster.State == DCombatDefine.State.Attack))
            {
                // StateNum is part of the key, so a later attack by the same monster starts
                // without a glint on record and threatens afresh.
                if (monster.HasBuff(Threat)) glinted.Add((monster, monster.StateNum));
                // An attack counts before its glint and during it. Once the glint is on record and
                // the buff gone, it no longer does, though attacking still goes up.
                if (monster.HasBuff(Threat) || !glinted.Contains((monster, monster.StateNum))) threatening++;
                attacked.Add(monster);
                attacking++;
            }
            most = Math.Max(most, threatening);
        }
        Assert.InRange(most, 2, 3);
        // This is the average number of attackers per step, so the 1800 steps must hold between
        // 2520 and 3960 attacking ones. The float keeps the fraction in the division.
        Assert.InRange(attacking / (60f * Second), 1.4f, 2.2f);
        // Three slimes, three soldiers and two hounds: each of them has attacked at least once.
        Assert.Equal(8, attacked.Count);
    }

    [Fact]
    public void Aided_battle_dodges_what_glints_and_without_enemies_follows_the_guide()
    {
        using Fight fight = new("ren", "noise_brute");
        DCombater brute = fight.Target;
        fight.Aid();
        fight.Until(() => brute.HasBuff(Threat));
        // The active action may be null while he does nothing, hence the question mark; the dodge
        // must follow the glint within eight steps.
        fight.Until(() => fight.Player.Core.attackParams.activeSkillAction?.Type == SkillType.Dodge, 8);
        fight.Until(() => brute.State != DCombatDefine.State.Attack);
        Assert.Equal(fight.Player.MaxHp, fight.Player.Hp);

        // The aid stays switched on; with the only enemy gone, the marker is all that can lead him
        // to the goal.
        fight.Combat.RemoveCombater(brute.BindChar);
        Vector3 goal = new(9, 0, -6);
        new SceneObject("Guide").AddComponent<WorldGuideMarker>().Transform.Position = goal;
        fight.Until(() => fight.Player.BindChar!.Distance(goal) < 1);
    }

    [Theory]
    [InlineData("rust_guardian", new[] { 51023, 51024 })]
    [InlineData("noise_lord", new[] { 51033, 51034 })]
    [InlineData("noise_pursuer", new[] { 51036, 51037 })]
    [InlineData("hollow_conductor", new[] { 51016, 51027 })]
    [InlineData("deep_queen", new[] { 51019, 51030 })]
    public void A_boss_uses_all_its_skills_and_some_only_below_half_its_health(string boss, int[] late)
    {
        using Fight fight = new("gaku", boss);
        DCombater target = fight.Target;
        HashSet<int> Used()
        {
            HashSet<int> used = [];
            for (int step = 0; step < 90 * Second; step++, fight.Steps())
            {
                fight.Player.Core.SetHp(fight.Player.MaxHp);
                // Now near, now far.
                if (step % (5 * Second) == 0)
                {
                    Fight.Place(target, 0, 3, 180);
                    // Every five seconds the count of seconds turns from even to odd or back: at 0
                    // the player stands 2 from the boss, at 5 he stands 8 away, at 10 he is near
                    // again.
                    Fight.Place(fight.Player, 0, step / Second % 2 == 0 ? 1 : -5);
                }
                // The state is checked first because an active action is relied on only during an
                // attack.
                if (target.State == DCombatDefine.State.Attack)
                    used.Add(target.Core.attackParams.activeSkillAction!.Owner.Data!.ID);
            }
            return used;
        }
        // At full health the match is exact: each skill that is not 0 and not late must be used,
        // and no late one may appear.
        Assert.Equal(target.Data.skills.Where(static id => id != 0).Except(late).Order(), Used().Order());
        target.Core.SetHp(target.MaxHp / 2);
        // The first argument is the larger set, so the late skills must be among those used, while
        // earlier ones may go on. Exactly half the health is enough to unlock them.
        Assert.Subset(Used(), late.ToHashSet());
    }

    [Fact]
    public void A_skill_breaks_off_the_conductors_finale_and_nothing_else_of_his()
    {
        using Fight fight = new("ren", "hollow_conductor", costs: false);
        DCombater boss = fight.Target;
        fight.Until(() => boss.HasBuff(101));
        fight.Calm();
        foreach ((int skill, bool breaks) in ((int, bool)[])[(1, false), (2, true)])
        {
            // Both must be idle again, or the rest of the first round would disturb the second.
            fight.Until(() => boss.State == DCombatDefine.State.Think && fight.Player.State == DCombatDefine.State.Think);
            Fight.Place(fight.Player, 0, 0);
            Fight.Place(boss, 0, 1.6f);
            boss.Core.TryAutoAttack(skill);
            fight.Steps(4);
            long before = boss.Hp;
            fight.Press(ControlButton.B);
            fight.Until(() => boss.Hp < before);
            // Read at the first loss of health: skill 1 goes on through the blow, skill 2 gives
            // way to the hit state.
            Assert.Equal(breaks, boss.State == DCombatDefine.State.Hit);
        }
    }

    [Theory]
    [InlineData("ren"), InlineData("aoi"), InlineData("shion"), InlineData("gaku"), InlineData("ruri"),
        InlineData("kagero"), InlineData("tsubaki")]
    public void Aided_battle_beats_a_mixed_group_with_attacks_and_skills(string who)
    {
        using Fight fight = new(who, "noise_slime,noise_hound,noise_soldier,noise_caster");
        DCombater player = fight.Player;
        // Copied to an array, so the check for the dead covers all four whatever becomes of the
        // fight's own list.
        DCombater[] monsters = [.. fight.Targets];
        HashSet<SkillType> used = [];
        fight.Aid();
        // The condition also does the recording, as it is asked again while the fight runs. It
        // ends on the player's death too, so a defeat shows at once in the assertion below.
        fight.Until(() =>
        {
            if (player.State == DCombatDefine.State.Attack)
                used.Add((SkillType)player.Core.attackParams.activeSkillAction!.Owner.Data!.type);
            return !player.Alive || monsters.All(static monster => !monster.Alive);
        }, 60 * Second);
        Assert.True(player.Alive);
        // Both types must be among those used; others may occur as well.
        Assert.Subset(used, new HashSet<SkillType> { SkillType.Attack, SkillType.Normal });
    }
}

using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

/// <summary>Whole fights of random commands.</summary>
public sealed class BoutTests
{
    const string Team = "ren,shion,gaku",
        Monsters = "noise_slime*2,noise_hound,noise_soldier,noise_caster,noise_assassin,hollow_conductor";

    [Fact]
    public void Every_character_fights_every_monster_without_an_error_or_getting_stuck()
    {
        const int Steps = 900, LongestState = 450;
        using Fight fight = new("ren", "");
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Character> rows);
        List<GameData_Character> heroes = rows.FindAll(static row => GLMisc.GetBuddyDataOfCharacterId(row.ID) is not null);
        List<GameData_Character> monsters =
            [.. rows.Where(static row => (TagEnum)row.type is TagEnum.Monster or TagEnum.MonsterElite or TagEnum.BOSS)
                .Where(static row => row.behavior.Length > 0 && row.ID < 6000).DistinctBy(static row => row.behavior)];
        Assert.True(heroes.Count >= 7 && monsters.Count >= 9);
        foreach (GameData_Character hero in heroes)
            foreach (GameData_Character monster in monsters)
            {
                fight.Again($"{hero.ID}", $"{monster.ID}", seed: hero.ID * monster.ID, costs: hero.ID % 2 == 0);
                Bout bout = new(hero.ID + monster.ID);
                Dictionary<(uint, int), int> stepsInState = [];
                bool wasHurt = false;
                for (int step = 0; step < Steps; step++)
                {
                    bout.Step();
                    foreach (DCombater fighter in fight.Combat.GetCombaterPool())
                    {
                        wasHurt |= fighter.Team is null && fighter.Hp < fighter.MaxHp;
                        if (fighter is { Hp: > 0, State: State.Think or State.Move }) continue;
                        int steps = stepsInState[(fighter.RemoteSerial, fighter.StateNum)] =
                            stepsInState.GetValueOrDefault((fighter.RemoteSerial, fighter.StateNum)) + 1;
                        Assert.True(steps < LongestState,
                            $"{hero.alias} against {monster.alias}: {fighter.Data.alias} is stuck in {fighter.State}");
                    }
                }
                Assert.True(wasHurt, $"{hero.alias} never hit {monster.alias}");
            }
    }

    [Fact]
    public void The_same_seed_and_commands_give_the_same_steps_also_after_another_battle()
    {
        using Fight fight = new(Team, Monsters, seed: 7);
        List<FrameData> first = Record(300);
        fight.Again("ruri,tsubaki,ren", "noise_slime*4,noise_brute,noise_caster", seed: 8);
        Assert.NotNull(CombateLogger.FirstDifference(first, Record(300)));
        fight.Again(Team, Monsters, seed: 7);
        string? difference = CombateLogger.FirstDifference(first, Record(300));
        Assert.True(difference is null, difference);
        Assert.Contains(first, static step => step.ConfirmHitIDs.Count > 0 && step.Randoms.Count > 0);
    }

    [Fact]
    public void The_log_names_the_first_step_fighter_and_value_that_differ()
    {
        using Fight fight = new("ren", "noise_slime");
        List<FrameData> first = Record(5);
        fight.Again("ren", "noise_slime");
        fight.Loop.Stepped += () =>
        {
            if (fight.Loop.ClientFrame == 3) fight.Target.Core.SetHp(100);
        };
        Assert.Matches($@"^step 4, fighter {fight.Target.RemoteSerial} \(.+\): Hp is {fight.Target.MaxHp} and 100$",
            CombateLogger.FirstDifference(first, Record(5)));

        DCombatFramePlayer.Logger.Play();
        fight.Steps();
        DCombatFramePlayer.Logger.SerializationLog();
        string text = File.ReadAllText(Directory.GetFiles(Path.Combine(GameLoop.Platform.Folders.Data, "CombatLog")).Single());
        Assert.Contains("ClientFrameID : 6        ServerFrameID : 0", text);
        Assert.Contains("   ID: 257       Name:レン       State:", text);
    }

    static List<FrameData> Record(int steps)
    {
        Bout bout = new(1);
        DCombatFramePlayer.Logger.Play();
        for (int i = 0; i < steps; i++) bout.Step();
        DCombatFramePlayer.Logger.Stop();
        return DCombatFramePlayer.Logger.listFrameLog;
    }
}

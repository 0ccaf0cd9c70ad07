using System.Diagnostics;
using System.Numerics;
using Kazro.Client.App;
using Kazro.Client.Battle;
using Kazro.Client.Combat;
using Kazro.Client.Framework;
using Kazro.Client.Players;
using Kazro.Client.Presentation;
using Kazro.Desktop;
using Kazro.Engine;
using Kazro.Tests;

namespace Kazro.Benchmarks;

/// <summary>Steps of a fight in which nobody falls: the seven, fighting by themselves, against as many monsters.</summary>
static class BattleBenchmarks
{
    const int Steps = 60, Turns = 4, Rounds = 12, StepsPerSecond = 30, StepsPerMinute = 60 * StepsPerSecond, Few = 20, Many = 80;
    /// <summary>Metres: forty pairs just fill the arena.</summary>
    const float Spacing = 2.35f;

    static readonly int[] Heroes = [1001, 1002, 1003, 1004, 1005, 1006, 1007], Monsters = [5001, 5002, 5003, 5004, 5005, 5006];

    /// <summary>
    /// Each second all go back to where they began. Left alone, twenty scatter over the arena while its wall holds eighty
    /// together, and each of those is hit two and a half times as often: the two fights would not be the same work.
    /// </summary>
    static readonly List<(Character Fighter, Vector3 Post)> Posts = [];

    /// <summary>Built with the game's program, beside this one.</summary>
    public static string Content =>
        Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "Desktop",
            new DirectoryInfo(AppContext.BaseDirectory).Name, "content"));

    public static void Run() => InGame(Measure);

    /// <summary>With the game's content, and without a window.</summary>
    public static void InGame(Action work)
    {
        string folder = Directory.CreateTempSubdirectory("kazro-battle-").FullName;
        GameLoop.Start(new HeadlessPlatform
        {
            Files = new Folders(folder, folder, Content),
            SecondsPerFrame = DCombatFramePlayer.StepSeconds,
        });
        try
        {
            work();
        }
        finally
        {
            GameStatics.Reset();
            Directory.Delete(folder, true);
        }
    }

    static void Measure()
    {
        Stage(Few);
        double few = double.MaxValue;
        double many = double.MaxValue;
        double alone = double.MaxValue;
        double minute = Ratio.BestTime(static () => Fight(StepsPerMinute / 6)) * 6 / 1000;
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fight(StepsPerMinute);
        double bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)StepsPerMinute;
        // The few and the many take turns, so that what else the machine does hits both alike.
        for (int turn = 0; turn < Turns; turn++)
        {
            CommonModel[] models = Stage(Few);
            for (int round = 0; round < Rounds; round++)
            {
                few = Math.Min(few, Fight(Steps * Many / Few) * Few / Many);  // as much fighting as in a round of the many
                long began = Stopwatch.GetTimestamp();
                for (int i = 0; i < Steps; i++)
                    foreach (CommonModel model in models) model.ModelUpdate(DCombatFramePlayer.StepSeconds);
                alone = Math.Min(alone, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            }
            Stage(Many);
            for (int round = 0; round < Rounds; round++) many = Math.Min(many, Fight(Steps));
        }
        Ratio.Print("step of 20 fighters", few / alone, 5);
        Ratio.Print("bytes a step", bytes, 1024);
        Ratio.Print("a minute of it, s", minute, 2);
        // 4 is in proportion, 16 is each with each. It was 5 to 9 on one machine, by what its neighbours left of the caches.
        Ratio.Print("80 fighters against 20", many / few, 10);
    }

    /// <summary>
    /// The milliseconds of the steps alone. After each comes a frame of the engine, in which sounds and numbers end.
    /// </summary>
    public static double Fight(int steps)
    {
        TimeSpan spent = default;
        for (int i = 0; i < steps; i++)
        {
            if (Bout.Loop.ClientFrame % StepsPerSecond == 0)
                foreach ((Character fighter, Vector3 post) in Posts) fighter.SetLocation(post, fighter.Rotation);
            long began = Stopwatch.GetTimestamp();
            Bout.Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
            spent += Stopwatch.GetElapsedTime(began);
            GameLoop.RunFrame();
        }
        return spent.TotalMilliseconds;
    }

    /// <summary>Pairs all over the arena, and half a minute of fighting in which every effect has been used once.</summary>
    public static CommonModel[] Stage(int fighters)
    {
        Bout.StageNow(new PreviewCast("ren", "", Seed: 1, Costs: true));
        Bout.Combat.GetManualCombater()!.ShutdownCombat();
        CharacterAttribute tough = new();
        tough.Set(CharacterAttribKey.HP, int.MaxValue / 2);
        Posts.Clear();
        for (int i = 0; i < fighters; i++)
        {
            int pair = i / 2;
            Vector3 place = new Vector3(MathF.Cos(pair * 2.4f), 0, MathF.Sin(pair * 2.4f)) * Spacing * MathF.Sqrt(pair)
                + Vector3.UnitX * (i % 2 * 1.5f);
            (int id, TagEnum side) = i % 2 == 0
                ? (Heroes[pair % Heroes.Length], TagEnum.CampRed)
                : (Monsters[pair % Monsters.Length], TagEnum.CampBlue);
            Posts.Add((Singleton<CharacterManager>.Get().CreateCharacter(id, 0, CharacterTag.Zero.Add(side), tough, place,
                Quaternion.Identity)!, place));
        }
        Fight(StepsPerMinute / 2);
        return [.. Posts.Select(static post => post.Fighter.ActiveModel!)];
    }
}

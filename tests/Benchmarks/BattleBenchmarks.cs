using Kazro.Client.App;
using Kazro.Client.Battle;
using Kazro.Client.Combat;
using Kazro.Client.Framework;
using Kazro.Client.Players;
using Kazro.Client.Presentation;
using Kazro.Desktop;
using Kazro.Engine;
using System.Numerics;

namespace Kazro.Benchmarks;

/// <summary>Steps of a fight in which nobody falls: the seven, fighting by themselves, against as many monsters.</summary>
static class BattleBenchmarks
{
    const int Steps = 60, StepsPerMinute = 1800, Few = 20, Many = 80;

    static readonly int[] Heroes = [1001, 1002, 1003, 1004, 1005, 1006, 1007], Monsters = [5001, 5002, 5003, 5004, 5005, 5006];

    /// <summary>Built with the game's program, beside this one.</summary>
    public static string Content =>
        Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "Desktop", new DirectoryInfo(AppContext.BaseDirectory).Name, "content"));

    public static void Run() => InGame(Measure);

    /// <summary>With the game's content, and without a window.</summary>
    public static void InGame(Action work)
    {
        string folder = Directory.CreateTempSubdirectory("kazro-battle-").FullName;
        GameLoop.Start(new HeadlessPlatform { Files = new Folders(folder, folder, Content) });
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
        CommonModel[] models = Stage(Few);
        Ratio.Report("step of 20 fighters", 4, static () => Fight(Steps), () =>
        {
            for (int i = 0; i < Steps; i++)
                foreach (CommonModel model in models) model.ModelUpdate(DCombatFramePlayer.StepSeconds);
        });

        Stage(Few);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fight(StepsPerMinute);
        Ratio.Print("bytes a step", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)StepsPerMinute, 1024);
        double few = Ratio.BestTime(static () => Fight(StepsPerMinute));
        Ratio.Print("a minute of it, s", few / 1000, 1);

        Stage(Many);
        Ratio.Print("80 fighters against 20", Ratio.BestTime(static () => Fight(StepsPerMinute / 4)) * 4 / few, 5);
    }

    public static void Fight(int steps)
    {
        for (int i = 0; i < steps; i++) Bout.Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
    }

    /// <summary>Pairs all over the arena, and half a minute of fighting in which every effect has been used once.</summary>
    public static CommonModel[] Stage(int fighters)
    {
        Bout.StageNow(new PreviewCast("ren", "", Seed: 1, Costs: true));
        Bout.Combat.GetManualCombater()!.ShutdownCombat();
        CharacterAttribute tough = new();
        tough.Set(CharacterAttribKey.HP, int.MaxValue / 2);
        List<CommonModel> models = [];
        for (int i = 0; i < fighters; i++)
        {
            int pair = i / 2;
            Vector3 place = new Vector3(MathF.Cos(pair * 2.4f), 0, MathF.Sin(pair * 2.4f)) * 2.1f * MathF.Sqrt(pair) + Vector3.UnitX * (i % 2 * 1.5f);
            (int id, TagEnum side) = i % 2 == 0 ? (Heroes[pair % Heroes.Length], TagEnum.CampRed) : (Monsters[pair % Monsters.Length], TagEnum.CampBlue);
            models.Add(Singleton<CharacterManager>.Get().CreateCharacter(id, 0, CharacterTag.Zero.Add(side), tough, place, Quaternion.Identity)!.ActiveModel!);
        }
        Fight(StepsPerMinute / 2);
        return [.. models];
    }
}

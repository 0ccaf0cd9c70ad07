/*
 * Measures what lockstep adds to a fight and how long catching up on five minutes takes, then
 * checks that three clients stay equal. Run takes the first two inside BattleBenchmarks.InGame,
 * where Fight and Relink each stage a new battle on the shared Bout; Prove follows outside, with
 * SharedBattle objects of its own.
 */
using System.Diagnostics;
using Kazro.Client.Battle;
using Kazro.Client.Framework;
using Kazro.Desktop;
using Kazro.Engine;
using Kazro.Protocol;
using Kazro.Tests;

namespace Kazro.Benchmarks;

/// <summary>What lockstep costs, and that three clients stay in step for an hour of fighting.</summary>
static class LockstepBenchmarks
{
    /// <summary>
    /// 4500 frames for five minutes are 15 a second, the same rate at which the 150 frames in Fight
    /// make ten seconds.
    /// </summary>
    const int Fighters = 8, ProvedSteps = 100_000, FiveMinutes = 4500, EasyDungeon = 801;

    public static void Run()
    {
        BattleBenchmarks.InGame(static () =>
        {
            double alone = double.MaxValue, shared = double.MaxValue;
            // Both kinds take turns, so a slow spell of the machine hits either, and the smallest
            // time of twelve is kept.
            for (int round = 0; round < 12; round++)
            {
                alone = Math.Min(alone, Fight(false));
                shared = Math.Min(shared, Fight(true));
            }
            Ratio.Print("a step in lockstep", shared / alone, 1.2);
            Relink();
        });
        Prove();
    }

    /// <summary>The same ten seconds of the same fight, either way; with three players' commands in every frame.</summary>
    static double Fight(bool inLockstep)
    {
        const int Frames = 150;
        BattleBenchmarks.Stage(Fighters);
        // The same random numbers for both kinds; otherwise the fights would differ and their
        // times could not be compared.
        Bout.Combat.RewindRandom();
        CombatAction stop = new() { RemoteSerial = Bout.Combat.GetManualCombater()!.RemoteSerial, CmdType = CombatCmdType.Stop };
        double spent = 0;
        for (uint id = 1; id <= Frames; id++)
        {
            // The frame has to be there before the steps that use it. Handing it in is not in the
            // sum, which adds only what BattleBenchmarks.Fight returns.
            if (inLockstep) Bout.Loop.SubmitServerFrameInfo(new FrameInfo { FrameId = id, CombatActions = { stop, stop, stop } });
            spent += BattleBenchmarks.Fight(2);
        }
        return spent;
    }

    static void Relink()
    {
        const double Picture = 1.0 / 60;
        BattleBenchmarks.Stage(Fighters);
        GveReLinkManager relink = Singleton<GveReLinkManager>.Get();
        relink.Relink();
        // The newest frame is cached first, so there is a gap from frame 1 up to it for the
        // request below to fill.
        relink.CacheServerFrameInfo(new FrameInfo { FrameId = FiveMinutes });
        relink.network_reqFrame(new() { Begin = 1, End = FiveMinutes });
        List<double> frames = [];
        while (relink.InRelink)
        {
            long began = Stopwatch.GetTimestamp();
            GameLoop.RunFrame();
            // A sixtieth of a second is added for each frame's picture, so 60 frames count one
            // second more than they took here.
            frames.Add(Stopwatch.GetElapsedTime(began).TotalSeconds + Picture);
        }
        Ratio.Print("relink of 5 minutes, s", frames.Sum(), 5);
        Ratio.Print("its longest frame, ms", frames.Max() * 1000, 100);
    }

    static void Prove()
    {
        int steps = 0, faults = 0;
        Dictionary<CombatCmdType, int> commands = [];
        // The total is tested only between battles, so the last one may exceed it. The remainders
        // by 2 and by 3 give all six pairings in six rounds.
        for (int round = 0; steps < ProvedSteps; round++)
        {
            // By turns: the easy one is won, in the hard one they fall more often and run out of time.
            using SharedBattle battle = new(BattleBenchmarks.Content, EasyDungeon + round % 2, 3, pace: 25);
            battle.WaitFor(600);
            battle.Cut(round % 3);
            battle.WaitFor(2400);
            if (!battle.IsOver) battle.Kill(2);
            battle.WaitFor(10_000);
            foreach (CombatCmdType type in battle.Commands()) commands[type] = commands.GetValueOrDefault(type) + 1;
            // FirstDifference gives null when the clients agree, and OfType drops that, so only
            // real faults are counted.
            foreach (string fault in battle.Errors.Append(battle.FirstDifference()).OfType<string>())
            {
                Console.Error.WriteLine(fault);
                faults++;
            }
            steps += battle.Steps;
            Console.Error.WriteLine($"{steps} steps so far");
        }
        Console.WriteLine(
            $"{steps} steps of three clients: {string.Join(", ", commands.Select(static each => $"{each.Value} {each.Key}"))}");
        Ratio.Print("differences and errors", faults, 0);
    }
}

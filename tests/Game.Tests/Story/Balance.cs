/*
 * Measures balance by playing and prints two tables: how each level goes for each player, and what
 * damage each character's buttons do. Without a job, Run starts this assembly again once for each
 * job, and Listen collects the lines that the child writes through Tell. A child gets its job as
 * its only argument and either plays the story or measures the buttons. The parent prints after
 * all children have ended, with the buttons in the last slot.
 */
using System.Diagnostics;

namespace Kazro.Game.Tests;

/// <summary>
/// The tables of <c>./balance</c>: each level of the story, with the strength that the story gives, by different hands; and what
/// each character's buttons are worth. A game lives on static state, so each player is a process of his own.
/// </summary>
static class Balance
{
    const int MostAtOnce = 4;
    /// <summary>
    /// Tell puts the mark before each line of a table and Listen drops lines without it, so other
    /// output of the game stays out of the tables.
    /// </summary>
    const string Mark = "= ", Buttons = "buttons";

    /// <summary>Three who know one button, one who dodges too, and aided battle.</summary>
    static readonly (string Job, string Column,
        Hand? Hand)[] Players = [("J1", "J alone", new Hand(pushes: false, dodges: false)),
            ("J2", "J alone", new Hand(pushes: true, dodges: false)), ("J3", "J alone", new Hand(pushes: false, dodges: false)),
            ("dodges", "J and dodges", new Hand(pushes: false, dodges: true)), ("aided", "aided", null),];

    /// <param name="arguments">Nothing for all, the name of a player's job for him alone.</param>
    public static int Run(string[] arguments)
    {
        if (arguments is [var job])
        {
            if (job == Buttons) MeasureButtons();
            else PlayTheStory(job);
            return 0;
        }
        string[] jobs = [.. Players.Select(static player => player.Job), Buttons];
        var told = new string[jobs.Length][];
        // Each job writes only the slot of its own index, so no lock is needed and the order of
        // the columns doesn't depend on who ends first.
        Parallel.For(0, jobs.Length, new ParallelOptions { MaxDegreeOfParallelism = MostAtOnce }, i => told[i] = Listen(jobs[i]));
        PrintLevels(told);
        Console.WriteLine();
        foreach (string line in told[^1]) Console.WriteLine(line);
        return 0;
    }

    /// <summary>The marked lines of a process that does one job.</summary>
    static string[] Listen(string job)
    {
        ProcessStartInfo start = new("dotnet", [typeof(Balance).Assembly.Location, "balance", job])
        {
            RedirectStandardOutput = true,
        };
        using Process process = Process.Start(start)!;
        List<string> lines = [];
        // Reading to the end before waiting for the exit keeps the child from blocking on a full
        // pipe.
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith(Mark, StringComparison.Ordinal)) continue;
            lines.Add(line[Mark.Length..]);
            // Progress goes to the error stream, so that standard output holds just the tables.
            Console.Error.WriteLine($"{job}: {lines[^1]}");
        }
        process.WaitForExit();
        // The lines told before the break are kept, so the levels played until then still fill
        // their cells.
        if (process.ExitCode != 0) lines.Add($"{job} broke off");
        return [.. lines];
    }

    static void Tell(string line) => Console.WriteLine(Mark + line);

    static void PlayTheStory(string job)
    {
        // Without a hand, as for the aided player, Play leaves the fighting to aided battle.
        Hand? hand = Array.Find(Players, player => player.Job == job).Hand;
        using RealGame game = new("newcomer");
        game.SkimTheStory(level =>
        {
            Rest();
            game.SetOut(level);
            Pilot.Outcome outcome = game.Play(hand: hand);
            Tell($"{level} {(outcome.Won ? "won" : outcome.LowestPercent == 0 ? "fell" : "late"),-4} {outcome.Seconds,3} s "
                + $"{outcome.LowestPercent,3} % {(outcome.Won ? outcome.Rank : "")}");
            // A lost level is then won without a fight, so that the story goes on and later levels
            // are measured too.
            if (outcome.Won) return;
            Rest();
            game.Skip(level);
        });

        void Rest()
        {
            // This is the extension method from Growth, not a call of the local function to
            // itself.
            game.Rest();
            game.SignInAgain();
        }
    }

    static void PrintLevels(string[][] told)
    {
        Console.WriteLine($"{"level",-6}" + string.Concat(Players.Select(static player => $"{player.Column,-22}")));
        // The first player's lines give the rows; the others' cells are found by the level at the
        // start of their lines and stay blank if there is none.
        foreach (string level in told[0].Select(static line => line.Split(' ')[0]))
        {
            IEnumerable<string> cells =
                Players.Select((_, i) => Array.Find(told[i], line => line.StartsWith(level, StringComparison.Ordinal)) ?? "");
            // The cell drops its level, up to the first space. In a blank cell IndexOf gives -1,
            // so the slice starts at 0 and stays empty.
            Console.WriteLine($"{level,-6}"
                + string.Concat(cells.Select(static cell => $"{cell[(cell.IndexOf(' ') + 1)..],-22}")));
        }
    }

    /// <summary>Damage a second by J, then each skill's damage beside what J does until he may step away again.</summary>
    static void MeasureButtons()
    {
        // Thirty steps make a second: the 20 seconds are 600 steps, and the aftermath of 150 is 5
        // seconds.
        const int Seconds = 20, Aftermath = 150;
        const ControlButton Attack = ControlButton.X;
        Tell($"{"",-8} {"J a second",10} {"first skill",20} {"second skill",20} {"ultimate",20}");
        using Fight fight = new("ren", "rust_guardian");
        long Sum(Func<bool> goesOn, Action act)
        {
            long sum = 0;
            for (; goesOn(); fight.Steps())
            {
                // The target is healed after each reading, so that each counts only new damage and
                // the target isn't worn down over the run.
                sum += fight.Target.MaxHp - fight.Target.Hp;
                fight.Target.Core.SetHp(fight.Target.MaxHp);
                act();
            }
            return sum;
        }
        void Stage(string who)
        {
            fight.Again(who, "rust_guardian", costs: false);
            fight.Calm();
            fight.Steps(40);
            // Placed after the 40 steps, so that no movement during them changes the distance of
            // 2.4.
            Fight.Place(fight.Player, 0, 0);
            Fight.Place(fight.Target, 0, 2.4f, 180);
        }
        foreach (string who in (string[])["ren", "aoi", "shion", "gaku", "ruri", "kagero", "tsubaki"])
        {
            Stage(who);
            int step = 0;
            // J is pressed at every third step, ten times a second; the sum over 20 seconds gives
            // the damage of one.
            float rate = Sum(() => step++ < Seconds * 30, () => { if (step % 3 == 0) fight.Press(Attack); }) / (float)Seconds;
            string line = $"{who,-8} {rate,10:F0}";
            foreach (ControlButton button in (ControlButton[])[ControlButton.A, ControlButton.B, ControlButton.RS])
            {
                Stage(who);
                // Starts at 2 for the steps run right after the press, which Sum doesn't count.
                int busy = 2, after = 0;
                fight.Press(button);
                fight.Steps(busy);
                long sum = Sum(() => after < Aftermath, () =>
                {
                    // Once the first step of the aftermath is counted, busy stays fixed, even if
                    // the priority rises again.
                    if (after == 0 && fight.Player.Priority > DCombatDefine.StatePriority_Move) busy++;
                    else after++;
                });
                // What J would have done in the same time. At a rate of 300, 60 busy steps are
                // worth 600, so a skill that does 1500 shows 2.5.
                float meanwhile = rate * busy / 30;
                line += $" {$"{sum} / {meanwhile:F0} = {sum / meanwhile:F1}",20}";
            }
            Tell(line);
        }
    }
}

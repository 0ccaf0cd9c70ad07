using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Tasks that players post for each other. Simulated players post some, and do those that are posted.</summary>
static class Delegations
{
    const int Open = 1, Accepted = 10, Done = 20, OffersShown = 5, DefaultCredit = 100, DefaultHours = 24, SecondsOfHour = 3600;
    /// <summary>After so many seconds a simulated player takes a commission, and after so many more he is done.</summary>
    const int SimulatedWait = 120, SimulatedWork = 480;
    /// <summary>So long it waits for another player who is about.</summary>
    const int PlayerWait = 3600;
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string Posts = "posted", PostableAnew = "refreshed", Taken = "accepted", OffersAnew = "offers";

    public sealed class Board : IRecord
    {
        static string IRecord.Name => "Commissions";

        public List<Commission> list = [];
        public int day;
    }

    public sealed class Commission
    {
        public long id, changed;
        public int task, owner, executor, status = Open, acquired;
        public bool ownerPaid, executorPaid;
    }

    public sealed class Desk : IRecord
    {
        static string IRecord.Name => "Desk";

        public List<int> postable = [];
        public int day, credit = DefaultCredit;
    }

    static Board Today(Call call)
    {
        Board board = call.Database.Common.Part<Board>();
        int[] citizens = [.. call.Database.FindPlayers("", 100).Where(id => call.Database.Player(id).Profile.simulated)];
        int[] tasks = [.. call.Tables.All<GameData_TaskDele>().Keys];
        if (citizens.Length == 0 || tasks.Length == 0) return board;
        if (board.day != call.World.Day)
        {
            board.day = call.World.Day;
            board.list.RemoveAll(commission => commission.status == Open && citizens.Contains(commission.owner));
            for (int i = 0; i < 2 * OffersShown; i++)
            {
                board.list.Add(new Commission
                {
                    id = Numbers.Next(call),
                    task = tasks[Random.Shared.Next(tasks.Length)],
                    owner = citizens[i % citizens.Length],
                    ownerPaid = true,
                    changed = call.World.Seconds
                });
            }
        }
        long now = call.World.Seconds, allowed = Setting(call, "DELE_COMPLETE_TIME", DefaultHours) * SecondsOfHour;
        foreach (Commission commission in board.list)
        {
            commission.changed = Math.Min(commission.changed, now);  // the clock may have been ahead
            int wait = IsAnybodyAbout(call, commission.owner) ? PlayerWait : SimulatedWait;
            if (commission.status == Open && !citizens.Contains(commission.owner) && commission.changed + wait < now)
            {
                commission.status = Accepted;
                commission.executor = citizens[commission.id % citizens.Length];
                commission.changed += wait;
            }
            if (commission.status != Accepted) continue;
            if (citizens.Contains(commission.executor) && commission.changed + SimulatedWork < now)
            {
                commission.status = Done;
                commission.executorPaid = true;
                TellOwner(call, commission);
            }
            else if (commission.changed + allowed < now) GiveBack(call, commission);
        }
        return board;
    }

    /// <summary>Somebody else of flesh and blood.</summary>
    static bool IsAnybodyAbout(Call call, int player) =>
        call.World.Gate.Visitors.Any(visitor => visitor.Connection != null && visitor.Id != player);

    /// <summary>Time passes for those that players have posted, also while nobody looks at the board.</summary>
    public static void Tick(World world)
    {
        if (world.Database.Common.Part<Board>().list.Exists(commission => !commission.ownerPaid && commission.status != Done))
            Today(new Call(world, 0));
    }

    static int Setting(Call call, string name, int otherwise) =>
        call.Tables.Config("GLOBAL_CONFIG_" + name) is > 0 and int value ? value : otherwise;

    /// <summary>Given up, or not done in time: the executor loses credit, and others can take it.</summary>
    static void GiveBack(Call call, Commission commission)
    {
        Player executor = call.Database.Player(commission.executor);
        executor.Part<Tasks.Journal>().steps.RemoveAll(step => step.acquire_id == commission.acquired);
        AddCredit(call, executor, -Setting(call, "DELE_CREDIT_CUT", 0));
        commission.status = Open;
        commission.executor = 0;
        commission.acquired = 0;
        commission.changed = call.World.Seconds;
    }

    /// <summary>
    /// The player's account goes: others can take what he has accepted, and what he has posted only ends for who is at it.
    /// </summary>
    public static void Forget(Call call)
    {
        int id = call.Player.Id;
        List<Commission> list = call.Database.Common.Part<Board>().list;
        foreach (Commission commission in list)
        {
            if (commission.executor == id && commission.status == Accepted) GiveBack(call, commission);
            commission.executorPaid |= commission.executor == id;
            commission.ownerPaid |= commission.owner == id;
        }
        list.RemoveAll(commission => commission.ownerPaid && commission.executorPaid
            || commission.owner == id && commission.status == Open);
    }

    static void AddCredit(Call call, Player player, int change) =>
        player.Part<Desk>().credit = Math.Clamp(player.Part<Desk>().credit + change, Setting(call, "DELE_CREDIT_LEAST", 0),
            Setting(call, "DELE_CREDIT_MOST", int.MaxValue));

    /// <summary>None unless a real player is at it.</summary>
    static Tasks.Step? StepOf(Call call, Commission commission) =>
        commission.status != Accepted
            ? null
            : call.Database.Player(commission.executor)
                .Part<Tasks.Journal>().steps.Find(step => step.acquire_id == commission.acquired);

    static string Counts(Call call, Commission commission) => StepOf(call, commission) is { } step ? Tasks.Counts(step) : "";

    static Desk DeskOf(Call call, bool anew = false)
    {
        Desk desk = call.Player.Part<Desk>();
        if (desk.day == call.World.Day && !anew) return desk;
        desk.day = call.World.Day;
        int[] tasks = [.. call.Tables.All<GameData_TaskDele>().Keys];
        Random.Shared.Shuffle(tasks);
        desk.postable = [.. tasks.Take(OffersShown)];
        return desk;
    }

    static int Count(Call call, string name, int add = 0) =>
        call.Player.Part<Tally>().Add(call.World, "delegation:" + name, Period.Day, add);

    public static object Postable(Call call) =>
        new { DATA = new { tasks = DeskOf(call).postable, pubNum = Count(call, Posts), refNum = Count(call, PostableAnew) } };

    public static object RefreshPostable(Call call)
    {
        bool free = Count(call, PostableAnew, 1) <= call.Tables.Config("GLOBAL_CONFIG_DELE_REFRESH_NUM");
        List<UsedItem> used = free
            ? []
            : Items.Take(call, Reward.Parse(call.Tables.ConfigText("GLOBAL_CONFIG_DELE_REFRESH_COST")));
        return new { DATA = new { tasks = DeskOf(call, true).postable, refNum = Count(call, PostableAnew), useItemList = used } };
    }

    public static object Post(Call call)
    {
        int task = call.Number(0);
        if (!DeskOf(call).postable.Remove(task)) throw new Refusal(Code.NotAllowed, $"task {task} can't be posted");
        if (Count(call, Posts, 1) > call.Tables.Config("GLOBAL_CONFIG_DELE_MAX_PUBLISH_NUM"))
            throw new Refusal(Code.PostedEnoughToday, "enough was posted today");
        if (Today(call).list.Count(posted => posted.owner == call.Player.Id && !posted.ownerPaid) >= Setting(call,
            "DELE_ALL_NUM", int.MaxValue))
        {
            throw new Refusal(Code.LimitReached, "enough is posted at once");
        }
        List<UsedItem> used = Items.Take(call, Reward.Parse(call.Tables.Get<GameData_TaskDele>(task).cost));
        // Where others see it: before those of simulated players.
        List<Commission> list = Today(call).list;
        int place = list.FindIndex(commission => call.Database.FindPlayer(commission.owner)?.Profile.simulated == true);
        Commission posted = new() { id = Numbers.Next(call), task = task, owner = call.Player.Id, changed = call.World.Seconds };
        list.Insert(place < 0 ? list.Count : place, posted);
        return new { DATA = new { useItemList = used } };
    }

    public static object Posted(Call call) => new
    {
        DATA = Today(call).list.Where(commission => commission.owner == call.Player.Id && !commission.ownerPaid)
            .Select(commission => new
            {
                dele_id = commission.id,
                commission.status,
                executor_id = commission.executor,
                task_id = commission.task,
                cond_list = Counts(call, commission),
                received_at = commission.executor > 0 ? commission.changed * 1000 : 0
            }),
    };

    static Commission Get(Call call, Func<Commission, bool> which) =>
        Today(call).list.Find(commission => which(commission))
        ?? throw new Refusal(Code.NotAllowed, "there is no such commission");

    /// <summary>A part of the stake comes back as long as nobody has taken the task.</summary>
    public static object Cancel(Call call)
    {
        long id = call.Long(0);
        Commission commission = Get(call, commission => commission.id == id && commission.owner == call.Player.Id);
        if (commission.status != Open)
            throw new Refusal(Code.CommissionTaken, $"{commission.executor} has taken commission {id}");
        Today(call).list.Remove(commission);
        return new { DATA = Items.Give(call, Reward.Parse(call.Tables.Get<GameData_TaskDele>(commission.task).refund)) };
    }

    static IEnumerable<GameData_Task> Steps(Call call, int task) =>
        call.Tables.All<GameData_Task>().Values.Where(row => row.taskId == task).OrderBy(row => row.ID);

    /// <summary>The owner of a finished commission gets what the task gives.</summary>
    public static object ClaimAsOwner(Call call)
    {
        long id = call.Long(0);
        Commission commission = Get(call,
            commission => commission.id == id && commission.owner == call.Player.Id && commission.status == Done
                && !commission.ownerPaid);
        List<GameData_Task> steps = [.. Steps(call, commission.task)];
        if (steps.Count == 0) throw new Refusal(Code.NotAllowed, $"task {commission.task} has no steps");
        commission.ownerPaid = true;
        DropPaid(call);
        return new { DATA = Items.Give(call, steps.SelectMany(step => Reward.Parse(step.rewardShow))) };
    }

    public static object Offers(Call call)
    {
        var offers = Today(call).list.Where(commission => commission.status == Open && commission.owner != call.Player.Id)
            .Take(OffersShown).Select(commission => new
            {
                dele_id = commission.id,
                task_id = commission.task,
                owner_id = commission.owner,
            });
        return new
        {
            DATA = new
            {
                tasks = offers,
                recNum = Count(call, Taken),
                refNum = Count(call, OffersAnew),
                creditScore = DeskOf(call).credit,
                isRefresh = false
            }
        };
    }

    /// <summary>Moves the offers seen so far to the end.</summary>
    public static object RefreshOffers(Call call)
    {
        if (Count(call, OffersAnew, 1) > call.Tables.Config("GLOBAL_CONFIG_REWARD_MAX_REFRESH_NUM"))
            throw new Refusal(Code.LimitReached, "no refresh left today");
        List<Commission> list = Today(call).list;
        List<Commission> seen =
            [.. list.Where(commission => commission.status == Open && commission.owner != call.Player.Id).Take(OffersShown)];
        list.RemoveAll(seen.Contains);
        list.AddRange(seen);
        return Offers(call);
    }

    public static object Accept(Call call)
    {
        long id = call.Long(0);
        Commission commission = Today(call).list.Find(commission => commission.id == id)
            ?? throw new Refusal(Code.NoSuchCommission, $"there is no commission {id} any more");
        if (commission.owner == call.Player.Id) throw new Refusal(Code.OwnCommission, "the player's own commission");
        if (commission.status != Open)
            throw new Refusal(Code.CommissionTaken, $"{commission.executor} has taken commission {id}");
        GameData_Task first = Steps(call, commission.task).FirstOrDefault()
            ?? throw new Refusal(Code.NotAllowed, $"task {commission.task} has no steps");
        if (Today(call).list.Count(taken => taken.executor == call.Player.Id && !taken.executorPaid) >= Setting(call,
            "REWARD_ALL_NUM", int.MaxValue))
        {
            throw new Refusal(Code.TooManyAccepted, "enough is accepted at once");
        }
        if (Count(call, Taken, 1) > DeskOf(call).credit / Math.Max(1, call.Tables.Config("GLOBAL_CONFIG_DELE_CREDIT_RATE")))
            throw new Refusal(Code.AcceptedEnoughToday, "enough was accepted today");
        Tasks.Journal journal = call.Player.Part<Tasks.Journal>();
        Tasks.Step step = Tasks.Create(journal, first.ID, first.goal);
        journal.steps.Add(step);
        commission.status = Accepted;
        commission.executor = call.Player.Id;
        commission.acquired = step.acquire_id;
        commission.changed = call.World.Seconds;
        return new { DATA = new { acquireId = step.acquire_id } };
    }

    public static object AcceptedList(Call call)
    {
        // The board first: what has run out costs credit.
        var taken = Today(call).list.Where(commission => commission.executor == call.Player.Id && !commission.executorPaid)
            .Select(commission => new
            {
                step_id = Steps(call, commission.task).FirstOrDefault()?.ID ?? 0,
                acquire_id = commission.acquired,
                commission.status,
                cond_list = Counts(call, commission),
                owner_id = commission.owner,
                created_at = commission.changed * 1000
            });
        return new { DATA = new { creditScore = DeskOf(call).credit, deleTasks = taken } };
    }

    static Commission Mine(Call call, int status)
    {
        int acquired = call.Number(0);
        return Get(call,
            commission => commission.acquired == acquired && commission.executor == call.Player.Id && commission.status == status
                && !commission.executorPaid);
    }

    public static object? GiveUp(Call call)
    {
        GiveBack(call, Mine(call, Accepted));
        return null;
    }

    public static object? Finish(Call call)
    {
        Commission commission = Mine(call, Accepted);
        if (StepOf(call, commission) is { } done) Tasks.RefuseUnmet(call, done);
        commission.status = Done;
        AddCredit(call, call.Player, Setting(call, "DELE_CREDIT_ADD", 0));
        call.Player.Part<Tasks.Journal>().steps.RemoveAll(step => step.acquire_id == commission.acquired);
        TellOwner(call, commission);
        return null;
    }

    static void TellOwner(Call call, Commission commission) =>
        call.Push(gate => gate.Notify(commission.owner, Protocol.NOTIFY_TYPE.HireComplete));

    public static object ClaimAsExecutor(Call call)
    {
        Commission commission = Mine(call, Done);
        commission.executorPaid = true;
        DropPaid(call);
        return new { DATA = Items.Give(call, Reward.Parse(call.Tables.Get<GameData_TaskDele>(commission.task).reward)) };
    }

    static void DropPaid(Call call) => Today(call).list.RemoveAll(commission => commission.ownerPaid && commission.executorPaid);
}

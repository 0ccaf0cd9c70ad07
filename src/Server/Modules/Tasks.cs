using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// Conditions of task steps that are numbers of events. Clients report them; what happens here is counted here too.
/// </summary>
enum TaskGoal
{
    Kill = 1, KillGroup = 4, Level = 5, Dungeon = 6, Difficulty = 7, AnyLevel = 8, KillAny = 9, Combo = 10, NotHit = 11,
    SkillRaised = 15, StepOfType = 18, ActivityEntered = 19, ActivityWon = 20, Gacha = 21, AnyGacha = 22,
    FriendGift = 30, Stamina = 31, LevelLost = 32, AnyLevelLost = 33, ActivityLost = 34, Hit = 35, Purchase = 36,
    Exchange = 37, LevelRank = 38, Stars = 40,
    SignIn = 1001, EquipmentRaised = 1002, GemRerolled = 1003, Salary = 1004, Talent = 1006,
}

/// <summary>Conditions of task steps that ask what the player has or is.</summary>
enum TaskState { Item = 2, Parameter = 3, Rank = 1005, TopLevel = 2020, Stars = 2060, Tales = 2080 }

/// <summary>Task steps: taking, counting and completing them; and the named values that stories keep.</summary>
static partial class Tasks
{
    const int Processing = 1, Completed = 30, MostHits = 9999;

    public enum Kind { Main = 0, Tale = 1, Daily = 2, Achievement = 3, Delegated = 4, SevenDays = 5, Business = 6, Guild = 7 }

    public sealed class Journal : IRecord
    {
        static string IRecord.Name => "Journal";

        public List<Step> steps = [], business = [];
        public Dictionary<string, int> parameters = [];
        public Dictionary<int, int> tutorials = [];
        public Dictionary<int, int> tales = [];
        public int lastAcquired, day;
    }

    public sealed class Step
    {
        public int status = Processing, step_id, acquire_id;
        public List<Condition> conditions = [];
    }

    /// <summary>How far a condition "kind name goal" has come.</summary>
    public sealed class Condition
    {
        public int kind, value, goal;
        public string name = "";
    }

    static object Describe(Step step) => new { step.status, step.step_id, step.acquire_id, cond_list = Counts(step) };

    public static string Counts(Step step) =>
        string.Join('|', step.conditions.Select(condition => $"{condition.kind} {condition.name} {condition.value}"));

    public static object List(Call call)
    {
        Refresh(call);
        RefreshGuildSteps(call);
        foreach (Step step in call.Player.Part<Journal>().steps)
        {
            GameData_Task? row = call.Tables.Find<GameData_Task>(step.step_id);
            Renew(call.Player, step, row?.goal);
            CountWonLevels(call.Player, step, row);
        }
        return new
        {
            USER_TASK_LIST = call.Player.Part<Journal>().steps.Where(step => HasItsDayCome(call, step)).Select(Describe),
        };
    }

    /// <summary>Hands out what everybody has: achievements and seven-day goals once, daily tasks anew each day.</summary>
    public static void Refresh(Call call)
    {
        Journal journal = call.Player.Part<Journal>();
        Dictionary<int, GameData_Task> rows = call.Tables.All<GameData_Task>();
        // Without its tables nobody knows what the day before has earned: the new one waits for them.
        bool isReadable = rows.Count > 0 && call.Tables.All<GameData_TaskType>().Count > 0;
        if (journal.day == call.World.Day || !isReadable) return;
        journal.day = call.World.Day;
        List<GameData_Task> unclaimed =
        [
            .. journal.steps.Where(step => IsEarned(call.Player, step)).Select(step => rows.GetValueOrDefault(step.step_id))
                .OfType<GameData_Task>().Where(row => (Kind)row.taskType is Kind.Daily or Kind.Guild)
                .Where(row => row is { autoComplete: 0, costItem: "" }),
        ];
        foreach (GameData_Task row in unclaimed.Where(row => row.taskType == (int)Kind.Guild)) GuildWork.TakeTask(call);
        Programmes.BeginDay(call, unclaimed);
        journal.steps.RemoveAll(
            step => rows.GetValueOrDefault(step.step_id)?.taskType is (int)Kind.Daily or (int)Kind.Guild);
        HashSet<int> followers = [.. rows.Values.Select(row => row.autoNextStepId)];
        foreach (GameData_Task row in rows.Values)
            if ((Kind)row.taskType is Kind.Daily or Kind.Achievement or Kind.SevenDays && !followers.Contains(row.ID))
                Accept(call, call.Player, row.ID);
        RefreshGuildSteps(call);
        RefreshBusinessSteps(call);
    }

    /// <summary>
    /// They come and go with the guild. What is done today stays done, so that another guild doesn't pay it again.
    /// </summary>
    static void RefreshGuildSteps(Call call)
    {
        bool isMember = Guilds.Of(call.Database, call.Player.Id) != null;
        foreach (GameData_Task row in call.Tables.All<GameData_Task>().Values.Where(row => row.taskType == (int)Kind.Guild))
        {
            if (isMember) Accept(call, call.Player, row.ID);
            else call.Player.Part<Journal>().steps.RemoveAll(step => step.step_id == row.ID && step.status == Processing);
        }
    }

    /// <summary>The client asks for a follow-up step as often as it likes; it gets the one it has.</summary>
    public static object Acquire(Call call)
    {
        GameData_Task row = call.Tables.Get<GameData_Task>(call.Number(0));
        if (!IsDue(call, row)) throw new Refusal(Code.NotAllowed, $"step {row.ID} is not due");
        return new { ACQUIRE_TASK = Describe(Accept(call, call.Player, row.ID)) };
    }

    public static Step Accept(Call call, Player player, int id)
    {
        Journal journal = player.Part<Journal>();
        Step? step = journal.steps.Find(step => step.step_id == id);
        if (step != null) return step;
        GameData_Task row = call.Tables.Get<GameData_Task>(id);
        journal.steps.Add(step = Create(journal, id, row.goal));
        CountWonLevels(player, step, row);
        return step;
    }

    /// <summary>Whoever has gone ahead of the story needn't win its levels once more.</summary>
    static void CountWonLevels(Player player, Step step, GameData_Task? row)
    {
        if (row?.taskType != (int)Kind.Main) return;
        foreach (Condition condition in step.conditions)
        {
            if (condition.kind != (int)TaskGoal.Level || !int.TryParse(condition.name, out int level)) continue;
            if (Levels.HasWon(player, level)) condition.value = Math.Max(condition.value, 1);
        }
    }

    public static Step Create(Journal journal, int id, string goal) =>
        new() { step_id = id, acquire_id = ++journal.lastAcquired, conditions = Conditions(goal) };

    /// <summary>A newer game asks for something else: what is open begins anew, and what was earned stays so.</summary>
    static void Renew(Player player, Step step, string? goal)
    {
        if (goal == null || step.status != Processing) return;
        List<Condition> asked = Conditions(goal);
        if (asked.Select(Term).SequenceEqual(step.conditions.Select(Term))) return;
        if (IsEarned(player, step)) asked.ForEach(static condition => condition.value = condition.goal);
        step.conditions = asked;

        static (int, string, int) Term(Condition condition) => (condition.kind, condition.name, condition.goal);
    }

    static List<Condition> Conditions(string goal)
    {
        List<Condition> conditions = [];
        foreach (string entry in goal.Split('|'))
        {
            string[] parts = entry.Split(' ');
            if (parts.Length != 3 || !int.TryParse(parts[0], out int kind) || !int.TryParse(parts[2], out int number)) continue;
            // The fewest hits taken: it must begin high, or it would be met at once.
            conditions.Add(new Condition
            {
                kind = kind,
                name = parts[1],
                goal = number,
                value = kind == (int)TaskGoal.NotHit ? MostHits : 0,
            });
        }
        return conditions;
    }

    /// <summary>Something happened that steps may count: with <paramref name="match"/> only those that name it.</summary>
    public static void Count(Call call, TaskGoal kind, int? match = null, int add = 1)
    {
        Refresh(call);  // the first deed of a day counts for that day, whether or not the client has noticed it
        Journal journal = call.Player.Part<Journal>();
        foreach (Condition condition in journal.steps.Concat(journal.business).Where(step => step.status == Processing)
            .SelectMany(step => step.conditions))
        {
            if (condition.kind == (int)kind && (match == null || condition.name == match.ToString()))
                condition.value = Math.Min(condition.goal, condition.value + add);
        }
    }

    /// <summary>A step still needs that.</summary>
    public static bool Awaits(Player player, TaskGoal kind, int match) =>
        player.Part<Journal>().steps.Exists(step => step.status == Processing && step.conditions.Exists(condition =>
            condition.kind == (int)kind && condition.name == match.ToString() && condition.value < condition.goal));

    public static object? UpdateProgress(Call call) => UpdateProgress(call, call.Player.Part<Journal>().steps);

    public static object? UpdateBusinessProgress(Call call) =>
        UpdateProgress(call, [.. call.Player.Part<Journal>().steps, .. call.Player.Part<Journal>().business]);

    static object? UpdateProgress(Call call, List<Step> steps)
    {
        foreach (Progress progress in call.Json<List<Progress>>("list"))
        {
            Condition? condition = steps.Find(step => step.acquire_id == progress.acquireId && step.status == Processing)
                ?.conditions.Find(condition => condition.kind == progress.jobType && condition.name == progress.jobId);
            if (condition == null || !IsReported(condition)) continue;
            condition.value = condition.kind == (int)TaskGoal.NotHit
                ? Math.Min(condition.value, progress.jobNum)
                : Math.Clamp(progress.jobNum, condition.value, condition.goal);
        }
        return null;
    }

    public static object Complete(Call call)
    {
        (GameData_Task row, List<Item> reward, List<UsedItem> used) = Complete(call, call.Number(0), guild: false);
        return new { STEP_ID = row.ID, TASK_REWARD = reward, USE_ITEMLIST = used, MAIL = 0 };
    }

    public static object CompleteGuildStep(Call call)
    {
        (_, List<Item> reward, List<UsedItem> used) = Complete(call, call.Number("acquireId"), guild: true);
        GuildWork.TakeTask(call);
        return new { DATA = new { usedItemList = used, getItemList = reward } };
    }

    static (GameData_Task, List<Item>, List<UsedItem>) Complete(Call call, int acquired, bool guild)
    {
        Refresh(call);
        Step step = call.Player.Part<Journal>().steps.Find(step => step.acquire_id == acquired)
            ?? throw new Refusal(Code.NotAllowed, $"step {acquired} is not held");
        GameData_Task row = call.Tables.Get<GameData_Task>(step.step_id);
        if (step.status != Processing || (Kind)row.taskType == Kind.Delegated || (Kind)row.taskType == Kind.Guild != guild)
            throw new Refusal(Code.TaskTakenAlready, $"step {row.ID} can't be completed here");
        if (!HasItsDayCome(call, step)) throw new Refusal(Code.NotAllowed, $"the day of step {row.ID} hasn't come");
        RefuseUnmet(call, step);
        List<UsedItem> used = Items.Take(call, Reward.Parse(row.costItem));
        step.status = Completed;
        Count(call, TaskGoal.StepOfType, row.taskType);
        if ((Kind)row.taskType == Kind.Daily) Programmes.AddScore(call, row);
        return (row, Items.Give(call, Reward.Parse(row.rewardShow)), used);
    }

    public static object BusinessList(Call call)
    {
        RefreshBusinessSteps(call);
        foreach (Step step in call.Player.Part<Journal>().business)
            Renew(call.Player, step, call.Tables.Find<GameData_BusinessTask>(step.step_id)?.goal);
        return new { USER_TASK_LIST = call.Player.Part<Journal>().business.Select(Describe) };
    }

    static void RefreshBusinessSteps(Call call)
    {
        Journal journal = call.Player.Part<Journal>();
        foreach ((int season, int day) in Programmes.OpenSeasons(call))
            foreach (GameData_BusinessTask row in call.Tables.All<GameData_BusinessTask>().Values)
                if (row.seasonId == season && row.days <= day && !journal.business.Exists(step => step.step_id == row.ID))
                    journal.business.Add(Create(journal, row.ID, row.goal));
    }

    public static object CompleteBusinessStep(Call call)
    {
        int acquired = call.Number(0);
        Step step = call.Player.Part<Journal>().business.Find(step => step.acquire_id == acquired && step.status == Processing)
            ?? throw new Refusal(Code.NotAllowed, $"business step {acquired} is not held");
        GameData_BusinessTask row = call.Tables.Get<GameData_BusinessTask>(step.step_id);
        RefuseUnmet(call, step);
        List<UsedItem> used = Items.Take(call, Reward.Parse(row.costItem));
        step.status = Completed;
        return new
        {
            STEP_ID = row.ID,
            TASK_REWARD = Items.Give(call, Reward.Parse(row.rewardShow)),
            USE_ITEMLIST = used,
            MAIL = 0,
        };
    }

    /// <summary>Argument: the last step of the tale that has been told to its end.</summary>
    public static object? CompleteTale(Call call)
    {
        int step = call.Number(0);
        GameData_TaleStory tale = call.Tables.All<GameData_TaleStory>().Values.FirstOrDefault(row => row.stepID == step)
            ?? throw new Refusal(Code.BadRequest, $"step {step} belongs to no tale");
        if (!IsCompleted(call, tale.stepID) && !IsCompleted(call, tale.rewardStepId))
            throw new Refusal(Code.NotAllowed, $"tale {tale.taleID} hasn't been told");
        call.Player.Part<Journal>().tales.TryAdd(tale.taleID, call.World.Day);
        return null;
    }

    public static object TaleRanking(Call call)
    {
        int tales = call.Tables.All<GameData_TaleStory>().Values.DistinctBy(row => row.taleID).Count();
        var ranking = call.Database.FindPlayers("", 100).Union([call.Player.Id]).Select(call.Database.Player)
            .Select(player => (Player: player, Count: player.Profile.simulated
                ? player.Id % (tales + 1)
                : player.Part<Journal>().tales.Count)).Where(entry => entry.Count > 0).OrderByDescending(entry => entry.Count)
            .ThenBy(entry => entry.Player.Profile.simulated).ToList();
        int mine = ranking.FindIndex(entry => entry.Player.Id == call.Player.Id);
        return new
        {
            DATA = new
            {
                tops = ranking.Select((entry, i) => new
                {
                    date = call.World.Day,
                    count = entry.Count,
                    user_id = entry.Player.Id,
                    rank = i + 1,
                }),
                myRank = new { date = call.World.Day, count = mine < 0 ? 0 : ranking[mine].Count, rank = mine + 1 },
                userInfoList = ranking.Select(entry => Profiles.Brief(entry.Player)),
            },
        };
    }

    public static object Tutorials(Call call) => new
    {
        TUTORIAL_LIST = call.Player.Part<Journal>().tutorials.Select(tutorial => new { i = tutorial.Key, s = tutorial.Value }),
    };

    /// <summary>A tutorial goes from started (1) to completed (2), never back.</summary>
    public static object? SetTutorial(Call call)
    {
        int id = call.Number("tutorialId"), status = call.Number("status");
        Dictionary<int, int> tutorials = call.Player.Part<Journal>().tutorials;
        tutorials[id] = Math.Clamp(status, tutorials.GetValueOrDefault(id, 1), 2);
        return null;
    }

    public static object Parameters(Call call) => new
    {
        BT_INFO = JsonSerializer.Serialize(call.Player.Part<Journal>().parameters),
    };

    public static object? SetParameters(Call call)
    {
        Dictionary<string, int> parameters = call.Player.Part<Journal>().parameters;
        foreach ((string name, int value) in call.Json<Dictionary<string, int>>("bt_info"))
        {
            if (name.Length > 100 || parameters.Count > 5000)
                throw new Refusal(Code.BadRequest, "too many parameters, or one with too long a name");
            parameters[name] = value;
        }
        return null;
    }

    public static object? ClearParameters(Call call)
    {
        call.Player.Part<Journal>().parameters.Clear();
        return null;
    }

    sealed record Progress(int acquireId, int jobType, string jobId, int jobNum);
}

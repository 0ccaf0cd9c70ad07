using Kazro.Tables;

namespace Kazro.Server;

// Which steps a player may have, and which he may be paid for.
static partial class Tasks
{
    static Step? Held(Call call, int id) => call.Player.Part<Journal>().steps.Find(step => step.step_id == id);

    static bool IsCompleted(Call call, int id) => Held(call, id)?.status == Completed;

    /// <summary>
    /// A client may ask for what follows a completed step, and for the steps of tales as they are told. All others are handed
    /// out.
    /// </summary>
    static bool IsDue(Call call, GameData_Task row)
    {
        if (Held(call, row.ID) is { } held) return HasItsDayCome(call, held);
        IEnumerable<GameData_Task> rows = call.Tables.All<GameData_Task>().Values;
        List<GameData_Task> before = [.. rows.Where(other => other.autoNextStepId == row.ID)];
        if (before.Count == 0 && (Kind)row.taskType == Kind.Tale)
        {
            before = [.. rows.Where(other => other.taskType == row.taskType && other.taskId == row.taskId && other.ID < row.ID)];
            if (before.Count == 0) return IsTaleOpen(call, row.ID);
        }
        return before.Exists(other => IsCompleted(call, other.ID));
    }

    /// <summary>
    /// The rank and the steps that a tale asks for, as terms "kind subject value". Its hours are those of the player's own clock.
    /// </summary>
    static bool IsTaleOpen(Call call, int firstStep) =>
        call.Tables.All<GameData_TaleStory>().Values.Where(tale => tale.stepID == firstStep)
            .SelectMany(tale => tale.acquireCond.Split('|')).All(term => term.Split(' ') switch
            {
                ["1", var rank, _] => call.Player.Part<Clearance.Rank>().level >= int.Parse(rank),
                ["2", var step, _] => IsCompleted(call, int.Parse(step)),
                _ => true,
            });

    /// <summary>The goals of the first week count from its first day, but each is only shown and paid from its own.</summary>
    static bool HasItsDayCome(Call call, Step step) =>
        call.Tables.Find<GameData_Task>(step.step_id) is not { taskType: (int)Kind.SevenDays } row
        || !int.TryParse(row.ext1, out int day) || day <= Programmes.LoginDay(call);

    /// <summary>What happens inside a level only the client sees.</summary>
    static bool IsReported(Condition condition) =>
        (TaskGoal)condition.kind is TaskGoal.Kill or TaskGoal.KillGroup or TaskGoal.KillAny or TaskGoal.Combo
            or TaskGoal.NotHit or TaskGoal.Hit;

    public static void RefuseUnmet(Call call, Step step)
    {
        if (step.conditions.Find(condition => IsKnownUnmet(call.Player, condition)) is { } unmet)
            throw new Refusal(Code.NotAllowed, $"condition {unmet.kind} {unmet.name} of step {step.step_id} isn't met");
    }

    static bool IsEarned(Player player, Step step) =>
        step.status == Processing && !step.conditions.Exists(condition => IsKnownUnmet(player, condition));

    /// <summary>Of a kind that is neither counted nor kept here, the client's word is taken.</summary>
    static bool IsKnownUnmet(Player player, Condition condition)
    {
        if (condition.kind == (int)TaskGoal.NotHit) return condition.value > condition.goal;
        if (Enum.IsDefined((TaskGoal)condition.kind)) return condition.value < condition.goal;
        return (TaskState)condition.kind switch
        {
            TaskState.Parameter => player.Part<Journal>().parameters.GetValueOrDefault(condition.name) != condition.goal,
            TaskState.Item => int.TryParse(condition.name, out int item) && player.Inventory.Count(item) < condition.goal,
            TaskState.Rank => player.Part<Clearance.Rank>().level < condition.goal,
            TaskState.TopLevel => !player.Buddies.list.Exists(buddy => buddy.lvl >= condition.goal),
            TaskState.Stars => player.Part<Levels.History>().levels.Sum(level => level.star_list.Count) < condition.goal,
            TaskState.Tales => player.Part<Journal>().tales.Count < condition.goal,
            _ => false,
        };
    }

    /// <summary>
    /// A story may hand over a buddy or a mail only when the player has come to the step that the table "StoryGift" names for it.
    /// </summary>
    public static void RefuseEarlyGift(Call call, string kind, int id)
    {
        if (!call.Tables.Rows<ServerData_StoryGift>()
            .Exists(row => row.kind == kind && row.id == id && Held(call, row.step) != null))
        {
            throw new Refusal(Code.NotAllowed, $"no story gives {kind} {id} now");
        }
    }
}

using Kazro.Tables;

namespace Kazro.Server;

// The story and its levels.
static partial class Seasoning
{
    const int FirstStep = 10101, StepCompleted = 30, LevelWon = 2, StoryParameter = 3, TasksBeforeChapters = 100, Hard = 2;

    /// <summary>Completes the main steps before a chapter, with their rewards, their levels and what their stories set.</summary>
    static void PlayUntil(Call call, int chapter)
    {
        foreach (GameData_Teleport port in call.Tables.All<GameData_Teleport>().Values)
            call.Player.Part<Tasks.Journal>().parameters[port.portBt] = 1;
        for (GameData_Task? row = call.Tables.Find<GameData_Task>(FirstStep); row != null;
            row = call.Tables.Find<GameData_Task>(row.autoNextStepId))
        {
            Tasks.Step step = Tasks.Accept(call, call.Player, row.ID);
            if (row.taskId - TasksBeforeChapters >= chapter) return;
            step.status = StepCompleted;
            foreach (Tasks.Condition condition in step.conditions)
            {
                condition.value = condition.goal;
                if (condition.kind == StoryParameter)
                    call.Player.Part<Tasks.Journal>().parameters[condition.name] = condition.goal;
                if (condition.kind == (int)TaskGoal.Level) Win(call, call.Tables.Get<GameData_Level>(int.Parse(condition.name)));
            }
            Items.Give(call, Reward.Parse(row.rewardShow));
        }
    }

    /// <summary>With all their stars, so that the third difficulty is open.</summary>
    static void WinTheHardLevels(Call call)
    {
        foreach (GameData_Level level in call.Tables.All<GameData_Level>().Values.Where(static level => level.difficulty == Hard))
            Win(call, level);
    }

    static void Win(Call call, GameData_Level level)
    {
        Levels.Record record = call.Player.Part<Levels.History>().Get(level.ID);
        record.status = LevelWon;
        record.star = 1;
        record.count = 1;
        record.star_list = [.. level.starCondition.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries)
            .Select(int.Parse).Where(id => id > 0)];
    }
}

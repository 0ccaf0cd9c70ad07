namespace Kazro.Client.Ui;

/// <summary>When a tale is listed, and when a story may offer it.</summary>
public static class TaleConditions
{
    enum Term { Rank = 1, StepCompleted, Parameter, TimeOfDay, WeekDay, MonthDay }

    static TaskManager Tasks => Singleton<TaskManager>.Get();

    /// <summary>A tale without a condition stays hidden until it has begun.</summary>
    public static bool isTaleShowConditionFit(string condition) =>
        condition.Length > 0 && Holds(condition, Term.Parameter);

    public static bool isTaleChooseShowConditionFit(string condition) => Holds(condition, Term.MonthDay);

    public static bool isStepAcquireConditionFullFill(string condition)
    {
        if (condition.Split(' ') is not [var kind, var subject, var amount]) return condition.Length == 0;
        int id = GLMisc.ToInt(subject);
        int value = GLMisc.ToInt(amount);
        return (EnumStepProgressType)GLMisc.ToInt(kind) switch
        {
            EnumStepProgressType.Item => TaskProgress_item.GetV(id) >= value,
            EnumStepProgressType.Parameter => Tasks.Param_get(subject) == value,
            EnumStepProgressType.CharacterNumber => TaskProgress_characterNumber.GetV() >= value,
            EnumStepProgressType.PlayerLevel => TaskProgress_playerLevel.GetV() >= value,
            EnumStepProgressType.BuddyLevel => TaskProgress_buddyLevel.GetV(id) >= value,
            EnumStepProgressType.SkillLevel => TaskProgress_skillLevel.GetV(id) >= value,
            EnumStepProgressType.StepCompleteOfId => TaleManager.StatusOf(id) == EnumTaskStepStatus.Completed,
            _ => false,
        };
    }

    /// <param name="last">Terms of later kinds are passed over.</param>
    static bool Holds(string condition, Term last) =>
        condition.Split('|')
            .All(term => term.Split(' ') is not [var kind, var subject, var value] || (Term)GLMisc.ToInt(kind) > last
                || Holds((Term)GLMisc.ToInt(kind), subject, value));

    static bool Holds(Term kind, string subject, string value) => kind switch
    {
        Term.Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level >= GLMisc.ToInt(subject),
        Term.StepCompleted => TaleManager.StatusOf(GLMisc.ToInt(subject)) == EnumTaskStepStatus.Completed,
        Term.Parameter => Tasks.Param_get(subject) == GLMisc.ToInt(value),
        Term.TimeOfDay => Compares(Clock.LocalNow.Hour * 100 + Clock.LocalNow.Minute, subject, value.Replace(":", "")),
        Term.WeekDay => Compares(StoryAgent.GetNowWeekDay(), subject, value),
        Term.MonthDay => Compares(Clock.LocalNow.Day, subject, value),
        _ => true,
    };

    static bool Compares(int now, string signs, string value) =>
        signs.Contains(now.CompareTo(GLMisc.ToInt(value)) switch { < 0 => '<', 0 => '=', _ => '>' });
}

namespace Kazro.Client.Ui;

/// <summary>
/// What is checked before a team is chosen for an activity, or it is entered. Each refusal is told to the player.
/// </summary>
public static class ActivityEntry
{
    const float PressSeconds = 3;

    /// <summary>Buttons of the same key share their pause, wherever they are.</summary>
    public static bool MayPress(string key) => GLMisc.IsTimeIntervalOk_careAboutKey(key, PressSeconds);

    /// <summary>Its hours, its limits and the player's rank.</summary>
    /// <param name="isBack">He has entered already: that takes no further entry.</param>
    public static bool IsOpen(ProtoData_Activity_ActivityData activity, bool isBack = false)
    {
        if (!Singleton<ActivityManager>.Get().IsValidInCurrentTime(activity)) return Refuse("Code_UI_FloatText__activityNotOpen");
        if (UsedUp(activity.total_limit, activity.u_total_limit)) return Refuse("Code_UI_FloatText__activityLimitAll");
        if (UsedUp(activity.week_limit, activity.u_week_limit)) return Refuse("Code_UI_FloatText__activityLimitWeek");
        if (UsedUp(activity.day_limit, activity.u_day_limit)) return Refuse("Code_UI_FloatText__activityLimitDay");
        return Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level >= activity.level_limit
            || Refuse(Name_FloatText.LvLow, GLMisc.GetClearanceLvName(activity.level_limit));

        bool UsedUp(int limit, int uses) => !isBack && limit >= 1 && uses >= limit;
    }

    /// <summary>Open, and the player has its entry items; with a level, also what that costs his team.</summary>
    public static bool Allows(ProtoData_Activity_ActivityData activity, GameData_Level? level = null) =>
        IsOpen(activity)
        && Holds((activity.item_id1, activity.item_num1), (activity.item_id2, activity.item_num2),
            (activity.item_id3, activity.item_num3), (level?.succ_itemid ?? 0, level?.CostFor(null) ?? 0));

    /// <summary>Offers to buy what is missing.</summary>
    public static bool Holds(params (int Item, int Count)[] price)
    {
        (int Item, int Count)[] missing = Array.FindAll(price,
            static part => part.Item > 0 && GLMisc.GetMyItemNumber(part.Item) < part.Count);
        if (missing.Length == 0) return true;
        EasyBuy.ShowItemNotEnoughNotify([.. missing.Select(static part => part.Count)],
            [.. missing.Select(static part => Belongings.Row(part.Item)!)]);
        return false;
    }

    static bool Refuse(string key, string info = "")
    {
        UI_FloatText.Tell(key, info);
        return false;
    }
}

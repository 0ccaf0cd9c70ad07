namespace Kazro.Client.Ui;

/// <summary>The goals of the growth fund in words.</summary>
static class FundGoals
{
    /// <summary>Kinds of goals, each a line of the fund.</summary>
    public const int Rank = 1, MainLevel = 2, ActivityLevel = 3;
    /// <summary>How far a goal is.</summary>
    public const int Unmet = 0, Claimable = 1, Claimed = 2;

    public static GameData_ActivityFund? RowOf(ProtoData_GrowthFund__info? goal) =>
        goal is null ? null : Singleton<DataHub>.Get().GetData<GameData_ActivityFund>(goal.id);

    public static string TitleOf(GameData_ActivityFund row) => Localization.Get(row.type switch
    {
        ActivityLevel => "UI_TaskEveryDay_v2__activityReward",
        MainLevel => "UI_LevelResult__bonus",
        _ => "UI_TaskEveryDay_v2__levelReward",
    });

    /// <summary>What is to be done, where, and what it gives.</summary>
    public static void Show(GameData_ActivityFund row, Label reach, Label condition, UIComponent_item[] items)
    {
        DataHub tables = Singleton<DataHub>.Get();
        GameData_Level? level = row.type == Rank ? null : tables.GetData<GameData_Level>(row.cond);
        reach.Text = row.type switch
        {
            ActivityLevel => GLMisc.Format(Localization.Get("UI_TaskEveryDay_v2__activityReach"), row.count),
            MainLevel => GLMisc.Format(Localization.Get("UI_TaskEveryDay_v2__mainThrough"), DifficultyOf(level), row.count),
            _ => Localization.Get("UI_TaskEveryDay_v2__rnk"),
        };
        condition.Text = (row.type == Rank
            ? tables.GetData<GameData_ClearanceLevel>(row.cond)?.name
            : level?.name.Replace('|', ' ')) ?? condition.Text;
        Prizes.Show(items, row.rewardShow);
    }

    static string DifficultyOf(GameData_Level? level) => Localization.Get(level?.difficulty switch
    {
        3 => "Code_UI_DungeonEntrance_pageType2__nightmare1",
        2 => "Code_UI_DungeonEntrance_pageType2__hard1",
        _ => "Code_UI_DungeonEntrance_pageType2__normal1",
    });
}

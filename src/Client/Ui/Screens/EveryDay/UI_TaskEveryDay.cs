namespace Kazro.Client.Ui;

/// <summary>The daily and seasonal programmes.</summary>
public class UI_TaskEveryDay : Component
{
    public enum PageType
    {
        Root, SevenDay, Active, CheckIn, MonthCard, GrowthFund, LimitedSign, Business, WeekCard,
        DailyActive = 1001, SeasonActive, LimitedSignPage = 1101,
    }
}

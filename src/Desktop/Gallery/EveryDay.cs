using System.Collections;
using static Kazro.Desktop.Gallery;
using Page = Kazro.Client.Ui.UI_TaskEveryDay.PageType;

namespace Kazro.Desktop;

/// <summary>The programmes of every day, cards, achievements and the city's banner.</summary>
static class EveryDaySamples
{
    const int Harbour = 2, FirstTaleStep = 20101;

    public static void UI_TaskEveryDay() => Show(Name_UI.UI_TaskEveryDay, Page.Active);
    public static void UI_TaskEveryDay__week() => Show(Name_UI.UI_TaskEveryDay, Page.SevenDay);
    public static void UI_TaskEveryDay__season() => Show(Name_UI.UI_TaskEveryDay, Page.Business);
    public static void UI_TaskEveryDay__pass() => Show(Name_UI.UI_TaskEveryDay, Page.SeasonActive);
    public static void UI_TaskEveryDay__checkIn() => Show(Name_UI.UI_TaskEveryDay, Page.CheckIn);
    public static void UI_TaskEveryDay__allDays() => Show(Name_UI.UI_TaskEveryDay, Page.LimitedSign);
    public static void UI_TaskEveryDay__dayByDay() => Show(Name_UI.UI_TaskEveryDay, Page.LimitedSignPage, Harbour);
    public static void UI_TaskEveryDay2() => Show(Name_UI.UI_TaskEveryDay2, Page.MonthCard);
    public static void UI_TaskEveryDay2__week() => Show(Name_UI.UI_TaskEveryDay2, Page.WeekCard);
    public static void UI_TaskEveryDay2__fund() => Show(Name_UI.UI_TaskEveryDay2, Page.GrowthFund);
    public static void UI_SeasonCardUpgrade() => Open(Name_UI.UI_SeasonCardUpgrade);
    public static void UI_Achievement() => Open(Name_UI.UI_Achievement);
    public static void UI_Banner() => Open(Name_UI.UI_Banner);

    public static IEnumerator UI_TaskEveryDay_allGrowthReward()
    {
        UI_TaskEveryDay2__fund();
        yield return Settle();
        Open(Name_UI.UI_TaskEveryDay_allGrowthReward);
    }

    public static void UI_Tooltip_buySeasonCardExp()
    {
        Open(Name_UI.UI_Tooltip_buySeasonCardExp);
        UIMgr.CmdUI<UICmd_UI_Tooltip_buySeasonCardExp__setContent>.Send(null, ClientCsvCacheSystem.Get_passport(2),
            20, static () => { });
    }

    public static void UI_TaskSideUpdate_tale()
    {
        Open(Name_UI.UI_TaskSideUpdate_tale);
        UIMgr.CmdUI<UICmd_UI_TaskSideUpdate_tale__SetContent>.Send(FirstTaleStep, "", "路地裏を探す 1/2");
    }

    static void Show(string hub, Page page, int which = 0)
    {
        Open(hub);
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__goPage>.Send((int)page, which);
    }
}

using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The market: buying, the shelf, and the way of a thing onto it.</summary>
static class TradeSamples
{
    /// <summary>The market takes no two presses closer than this.</summary>
    const float Pause = 0.6f;

    static UI_Trade Market => Client.Ui.UI_Trade.Open!;

    public static IEnumerator UI_Trade()
    {
        Open(Name_UI.UI_Trade);
        yield return Wait.RealSeconds(Pause);
    }

    public static IEnumerator UI_Trade__shelf()
    {
        yield return UI_Trade();
        Market.CB_sell();
        yield return Wait.RealSeconds(Pause);
    }

    public static IEnumerator UI_Trade__choose()
    {
        yield return UI_Trade__shelf();
        yield return Settle();
        Market.Callback_choose();
        Market.CB_openSort();
    }

    public static IEnumerator UI_TradeFilter()
    {
        yield return UI_Trade();
        Market.CB_filter();
    }

    public static IEnumerator UI_TradeTip_Sell()
    {
        yield return UI_Trade__shelf();
        Market.CallBack_clickChooseSell(Singleton<PlayerManager>.Get().Master.PackageSubSystem.GetItemOfCsvId(103));
    }
}

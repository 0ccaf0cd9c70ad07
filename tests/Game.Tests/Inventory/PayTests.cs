namespace Kazro.Game.Tests;

public sealed class PayTests
{
    const string Awaken = "/buddy/updateawaken", Market = "/trade/buygood", Shop = "/shop/purchase";
    const string Exchange = "/user/item/exchange";

    /// <summary>On what has paid, and on whatever comes in its place.</summary>
    [Theory]
    [InlineData(Awaken, "Awaken", Key.None)]
    [InlineData(Awaken, "Awaken", Key.Enter)]
    [InlineData(Market, "Buy", Key.None)]
    [InlineData(Market, "Buy", Key.Enter)]
    [InlineData(Shop, "Buy", Key.None)]
    [InlineData(Exchange, "Exchange", Key.None)]
    public void Quick_presses_in_a_row_pay_once(string request, string button, Key key)
    {
        using RealGame game = new("collector");
        int paid = 0;
        Signals.Subscribe<Signal_Net__HttpRequest>(url =>
        {
            if (url.Contains(request) && !url.Contains("exchangecount")) paid++;
        });
        GoTo(game, request);
        if (key != Key.None) game.PressUntil(Key.Down, () => Interface.Selected?.Name == button);
        Vector2 place = game.MiddleOf(ScreenSearch.Find(button)[0]);
        for (int i = 0; i < 5; i++)
        {
            if (key == Key.None) game.Touch(place);
            else game.PressAtOnce(key);
            game.Seconds(0.15);
        }
        Assert.Equal(1, paid);
    }

    static void GoTo(RealGame game, string request)
    {
        switch (request)
        {
            case Awaken:
                game.OpenSheet(game.Hero.ID);
                game.Do("GoAwake");
                break;
            case Market:
                game.Open<UI_Trade>().Object.GetComponentBelow<UIComponent_tradeSell>()!.CB_click();
                break;
            case Shop:
                game.Open<UI_Shop>();
                game.Click("shop_1");
                break;
            default:
                UI_Tooltip_exchange.OpenExchangeTip(GlobalConfig.ITEM_CSV_ID_STAMINIA);
                break;
        }
        game.Settle();
    }
}

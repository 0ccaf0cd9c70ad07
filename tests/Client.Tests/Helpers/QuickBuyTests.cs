namespace Kazro.Client.Tests.Helpers;

/// <summary>
/// Bread (20) is baked of flour (21), three loaves for 10; flour is bought with coins (22), 5 for 2. Cake (23) can only be eaten,
/// toast (24) in place of bread.
/// </summary>
public sealed class QuickBuyTests : IDisposable
{
    const int Bread = 20, Flour = 21, Coin = 22, Cake = 23, Toast = 24;

    readonly PlayerGame _game = new PlayerGame().Author([.. new[]
    {
        Bread,
        Flour,
        Coin,
        Cake,
        Toast,
    }.Select(id => new GameData_Item { ID = id })]).Author(new GameData_EasyBuy
    {
        ID = Bread,
        itemUse = "99|24",
        notifyType = 1,
    }, new GameData_EasyBuy { ID = Cake })
        .Author(new GameData_ItemExchange
        {
            ID = 1,
            itemId = Bread,
            itemNum = 3,
            useItemId = Flour,
            useItemNum = 10,
            type = 1,
            limit = "1 99 4",
        }, new GameData_ItemExchange
        {
            ID = 2,
            itemId = Flour,
            itemNum = 5,
            useItemId = Coin,
            useItemNum = 2,
            frequency = 2,
            useItemMutiply = 2,
            type = 4,
        }).Begin();

    public void Dispose() => _game.Dispose();

    /// <summary>What a player is told who needs so much bread.</summary>
    string Need(int number, int item = Bread)
    {
        _game.Game.Commands.Clear();
        EasyBuy.ShowItemNotEnoughNotify([number], [new GameData_Item { ID = item }]);
        return Told;
    }

    string Told =>
        string.Join(' ',
            _game.Game.Commands.Select(static command => string.Join(' ', command.Args.Select(static value => value switch
            {
                int[] numbers => string.Join(',', numbers),
                GameData_Item[] items => string.Join(',', items.Select(static item => item.ID)),
                GameData_ItemExchange exchange => $"x{exchange.ID}",
                ProtoData_Item item => $"{item.cItemId}",
                _ => value,
            }))));

    void Hold(params (int Item, int Number)[] things) =>
        _game.Master.PackageSubSystem
            .ProtoPhrase_itemList([.. things.Select(static thing => new ProtoData_Item
            {
                itemId = thing.Item,
                cItemId = thing.Item,
                itemNum = thing.Number,
            })]);

    [Theory]
    // Needed, flour, coins and exchanges already made; then what is offered: exchange, how many can be paid now, exchanges made,
    // the same for the second.
    [InlineData(7, 30, 0, 0, "UI_Tooltip_easyBuy x1 3 0 x2 0 0")]
    [InlineData(7, 12, 24, 0, "UI_Tooltip_easyBuy x1 1 0 x2 4 0")]     // 18 more flour: four times, for 2, 2, 4 and 4 coins
    [InlineData(7, 12, 11, 0, "UI_Tooltip_noItem 12 22")]             // the coins are what is missing
    [InlineData(7, 30, 0, 2, "UI_Tooltip_noItem 7 20")]               // three exchanges, two are left
    [InlineData(4, 30, 0, 4, "UI_Tooltip_noItem 4 20")]
    [InlineData(0, 30, 0, 0, "")]
    public void Exchanges_lead_to_what_is_missing(int need, int flour, int coins, int exchanged, string told)
    {
        Hold((Flour, flour), (Coin, coins));
        Assert.Equal("", Need(need));
        if (need > 0)
        {
            Assert.Equal($"{Bread}", _game.Answer("/exchangecount", $$$"""{"DATA":{"count":{{{exchanged}}}}}""")["cItemId"]);
            Assert.Equal($"{Flour}", _game.Answer("/exchangecount", """{"DATA":{"count":0}}""")["cItemId"]);
        }
        Assert.Equal(told, Told);
    }

    [Fact]
    public void What_is_at_hand_needs_no_server()
    {
        Hold((Toast, 2));
        Assert.Equal("UI_Tooltip_use 24", Need(5));
        Assert.Equal("UI_Tooltip_noItem 5 23", Need(5, Cake));
        Assert.Equal("UI_Tooltip_noItem 5 22", Need(5, Coin));
        _game.ExpectSilence();
    }

    [Fact]
    public void The_price_rises_step_by_step()
    {
        var row = new GameData_ItemExchange { useItemNum = 10, frequency = 5, useItemMutiply = 2 };
        Assert.Equal((60, 0), (UI_Tooltip_exchange.GetTotalCost(row, 3, 4), UI_Tooltip_exchange.GetTotalCost(row, 3, 0)));
    }
}

/*
 * Takes the player through the shop, the draw, the market, friends, the guild and the mail by
 * pressing buttons by name. Each errand finds its own way from wherever he is and ends in a Note.
 * Where the effect can be measured, it is read before the presses and awaited afterwards.
 * TakeTheMail waits for the price of an offer, so Sell has to come before it.
 */
namespace Kazro.Game.Tests;

// Goods and people.
sealed partial class Life
{
    void Draw()
    {
        Visit("GoGacha");
        game.Seconds(1);  // its lesson comes
        Do("DrawOne", "Yes", "Skip");
        // A draw may end in either of two windows, so both the wait for the result and the wait
        // for its end ask for both.
        bool IsShown() => game.IsOpen(Name_UI.UI_Gacha_result) || game.IsOpen(Name_UI.UI_Gacha_result_noAnim);
        Until(IsShown);
        Until(() => !IsShown(), meanwhile: () =>
        {
            // Confirm goes first when it can be pressed. Otherwise a key or a touch near the
            // corner moves the show on.
            if (TryPress("Confirm")) return;
            if (ByKeys) game.Press(Key.Enter);
            else game.Touch(new Vector2(10, 10));
        });
        Note("a draw");
    }

    public void Buy()
    {
        int gold = game.Master.Gold;
        Visit("GoShop", "shop_1", "Buy");
        Until(() => game.Master.Gold < gold);
        Note("a purchase");
    }

    /// <summary>Somebody buys it within minutes; the price comes by mail.</summary>
    public void Sell()
    {
        Visit("GoTrade", "Selling", "UIComponent_tradeSell_0", "UIComponent_tradeMyChooseSell_0", "PutUp", "Yes");
        Note("an offer in the market");
    }

    public void MakeAFriend()
    {
        GoHome();
        Do("Strip/GoChat", "Tabs/Friend", "AddFriend", "Ask", "Confirm");
        Do("FriendChat", "SendGift", "Yes");
        Note("a friend");
    }

    public void JoinAGuild()
    {
        Visit("GoGuild", "RankTab", "Details/Apply", "Wage");
        Note($"a member of {UI_Guild.MyGuild!.name}");
    }

    public void TakeTheMail()
    {
        // Read before the mail is taken: the wait needs a rise, and the note tells the difference.
        int points = Ledger.Held(Ledger.TradePoint);
        Visit("GoMail", "TakeAll");
        Until(() => Ledger.Held(Ledger.TradePoint) > points, "the price of what he has sold");
        Note($"the mail, with {Ledger.Held(Ledger.TradePoint) - points} points for his offer");
    }
}

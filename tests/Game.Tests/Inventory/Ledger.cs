using System.Text.Json.Nodes;

namespace Kazro.Game.Tests;

/// <summary>What the tests of bag, shop, draws and market ask of a game.</summary>
static class Ledger
{
    public const int RedCrystal = 1, Gold = 2, BlueCrystal = 5, TradePoint = 522, Ticket = 601;

    public static int Held(int item) => GLMisc.GetMyItemNumber(item);

    public static T Open<T>(this RealGame game) where T : UIBase
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(typeof(T).Name);
        game.Settle();
        return game.UntilScreen<T>(typeof(T).Name);
    }

    public static void CloseAll(this RealGame game)
    {
        game.Settle();
        UIMgr.CmdUI<UICmd_BackUI>.Send(CloseBar.SCENE_ROOT_SIGN);
        game.UntilNoScreen(Name_UI.UI_FloatText);
    }

    /// <summary>Asks the server past the screens.</summary>
    public static T Ask<T>(this RealGame game, string url, params object[] form) where T : Proto_Base, new()
    {
        T? answer = null;
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, _) => answer = body, form);
        game.Until(() => answer is not null);
        return answer!;
    }

    /// <summary>How many of an item wait in mails, all of which have their words.</summary>
    public static int Mailed(this RealGame game, int item)
    {
        string answer = "";
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Base>("/user/mail/list" + SessionVarify.Get(),
            (_, text) => answer = text);
        game.Until(() => answer.Length > 0);
        JsonArray mails = JsonNode.Parse(answer)!["MAIL_LIST"]!.AsArray();
        Assert.DoesNotContain(mails, mail => (string)mail!["title"]! == "" || (string)mail["content"]! == "");
        return mails.SelectMany(mail => mail!["itemlist"]!.AsArray()).Where(one => (int)one!["item_id"]! == item)
            .Sum(one => (int)one!["item_num"]!);
    }

    /// <summary>The client holds exactly what the server has, item by item; stamina comes back by itself.</summary>
    public static void AssertAgreesWithServer(this RealGame game)
    {
        ProtoData_Item[] kept = game.Ask<Proto_Package_getAll>(Proto_Package_getAll.GetUrl()).ITEM_LIST!;
        PackageSystem bag = game.Master.PackageSubSystem;
        Assert.All(kept.Where(item => item.cItemId != GlobalConfig.ITEM_CSV_ID_STAMINIA),
            item => Assert.Equal((item.cItemId, item.itemNum), (item.cItemId, bag.GetItemNumber_uid(item.itemId, item.cItemId))));
        Assert.Empty(bag.ListPlayerItem.Select(item => item.itemId).Except(kept.Select(item => item.itemId)));
    }
}

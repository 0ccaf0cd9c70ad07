/*
 * Checks what the bag does with items that the server lists, grants or takes away: which are
 * stored, which become currency and which take effect at once. The constructor fills the bag of
 * the signed-in player with one fixed list, and the tests start from those amounts. Lists made by
 * PlayerGame.Hear collect the raised signals, so a test can also assert that nothing was
 * announced. Items are told apart by unique id (itemId), while cItemId names the table row that
 * gives their type.
 */
namespace Kazro.Client.Tests.Players;

public sealed class InventoryTests : IDisposable
{
    const int Gold = 2, Exp = 4, Potion = 100, Core = 101, Picture = 102, NewBuddy = 103, Skin = 104;

    readonly PlayerGame _game = new PlayerGame().Author(Row(Gold, EnumItemType.Gold), Row(Exp, EnumItemType.Exp),
        Row(Potion, EnumItemType.Gift), Row(Core, EnumItemType.CoreAttack), Row(Picture, EnumItemType.Portrait, 1),
        Row(NewBuddy, EnumItemType.BuddyItem, 1), Row(Skin, EnumItemType.Skin, 1))
        .Author(new GameData_ItemEffect { ID = Picture, value = 5 }, new GameData_ItemEffect { ID = Skin, value = 6 })
        .Author(new GameData_Buddy { ID = 1 }).Author(new GameData_BuddyExp { ID = 1, buddyID = 1, level = 1 },
            new GameData_BuddyExp { ID = 2, buddyID = 1, level = 2, exp = 1000 }).Begin();
    /// <summary>
    /// Subscribed before the constructor body runs, because field initializers come first; the
    /// lists therefore hear the first filling of the bag as well.
    /// </summary>
    readonly List<string> _changed = PlayerGame.Hear<Signal_Item__Change>(),
        _increased = PlayerGame.Hear<Signal_Item__Increase>(), _hinted = PlayerGame.Hear<Signal_Player__HintInstigateAll>();

    PackageSystem Bag => _game.Master.PackageSubSystem;

    public InventoryTests()
    {
        // Two cores share a table id but not a unique id, 999 has no table row, and the last
        // potion has unique id 0.
        Bag.ProtoPhrase_itemList([Item(1, Gold, 500), Item(2, Exp, 70), Item(3, Potion, 5), Item(4, Core, 1), Item(5, Core, 1),
            Item(6, 999, 1), Item(0, Potion, 1)]);
        // Hints raised by the filling itself must not count in the tests.
        _hinted.Clear();
    }

    public void Dispose() => _game.Dispose();

    static GameData_Item Row(int id, EnumItemType type, int forceUse = 0) =>
        new() { ID = id, itemType = (int)type, forceUse = forceUse, gainShow = 1 };
    static ProtoData_Item Item(long uid, int id, int num) => new() { itemId = uid, cItemId = id, itemNum = num };

    [Fact]
    public void Currencies_are_kept_apart_from_things()
    {
        // Gold and experience are not listed as things, and the item without a row is dropped.
        Assert.Equal([3, 4, 5, 0], Bag.ListPlayerItem.Select(item => item.itemId));
        Assert.Equal((500, 500, 5, 0),
            (_game.Master.Gold, Bag.GetItemNumber(Gold), GLMisc.GetMyItemNumber(Potion), Bag.GetItemNumber(999)));
        Assert.Equal(3, GLMisc.GetItemUid(Potion));  // not the one without a unique id

        Bag.UpdateData_numIncrease([Item(1, Gold, 20)]);
        Bag.UpdateData_numDecrease([new ProtoData_UseItem { itemId = 1, cItemId = Gold, itemNum = 120 }]);
        // 500 + 20 - 120.
        Assert.Equal(400, _game.Master.Gold);
        Assert.Equal(["2", "2"], _changed);
        Assert.Empty(_hinted);

        var other = new Player { UserID = 8 };
        // Another player's gold must not reach the master's counter, and unique id 30, sent twice,
        // is kept once.
        other.PackageSubSystem.ProtoPhrase_netPlayerItemListAppend([Item(1, Gold, 9), Item(30, Core, 1), Item(30, Core, 1)]);
        Assert.Equal((400, 30), (_game.Master.Gold, Assert.Single(other.PackageSubSystem.ListPlayerItem).itemId));
    }

    [Fact]
    public void Gains_add_up_and_what_is_used_up_goes()
    {
        ProtoData_Item gain = Item(9, Core, 2);
        Bag.UpdateData_numIncrease([Item(3, Potion, 3), gain, Item(0, Potion, 50)]);
        // 5 + 3 = 8: the 50 potions with unique id 0 are neither counted nor announced.
        Assert.Equal((8, 2), (Bag.GetItemNumber(Potion), Bag.GetItemNumber_uid(9)));
        // The bag keeps an object of its own, so later changes to the message do not alter it.
        Assert.NotSame(gain, Bag.GetItem(9));
        Assert.Equal(["3 3", "9 2"], _increased);
        Assert.Equal(["100", "101"], _changed);
        Assert.Equal(2, _hinted.Count);

        // Taking 10 from a stack of 8 removes it and leaves no negative amount.
        Bag.UpdateData_numDecrease(3, 10);
        Assert.Null(Bag.GetItem(3));
        Bag.UpdateData_numDecrease(4, 1);
        // With core 4 gone, the lookup by table id moves on to 5, ahead of the newer 9.
        Assert.Equal(5, Bag.GetItemOfCsvId(Core)!.itemId);
        Assert.Equal(2, _increased.Count);
    }

    [Fact]
    public void Some_things_take_effect_when_they_come()
    {
        Singleton<PlayerDataCacheManager>.Get().Save<CSV_portrait>([new CSV_portrait { id = 5, type = 1, sort = 2 }]);
        GLMisc.SetAllPortraitAndFrame();
        // In a level the new buddy is only noted, and no request goes out; the data is fetched
        // later, in the city.
        _game.World = WorldType.Level;
        Bag.UpdateData_numIncrease([Item(0, Picture, 1), Item(0, NewBuddy, 1)]);
        // The picture's ItemEffect row gives value 5, the id of the portrait saved above.
        Assert.Equal(5, Assert.Single(Bag.ListPlayerPortraitAndFrame).id);
        Assert.Equal((true, NewBuddy), (PackageSystem.NewBuddyInfo, UI_LevelResult_pageWinReward2.ShowNewBuddyItemId));
        Assert.Equal(4, Bag.ListPlayerItem.Count);
        Assert.Empty(_changed);
        _game.ExpectSilence();

        _game.World = WorldType.City;
        bool there = false;
        PackageSystem.Proto_regetPlayerBuddyInfo(() => there = true);
        // The flag falls when the request is made, before an answer has come.
        Assert.False(PackageSystem.NewBuddyInfo);
        _game.Answer("/buddy/getBuddyList", """{"BUDDY_LIST":[{"buddyid":1,"exp":10,"awaken":1}],"CUR_BUDDYID":1}""");
        Assert.True(there);
        // The buddy list is followed by talents, teams, positions and skins; the answers must keep
        // this order, because each one is matched with the next request.
        _game.Answer("/user/talent/list", """{"DATA":[{"buddy_id":1,"talent_data":[3]}]}""");
        _game.Answer("/team/getTeamList", """{"LIST":[{"id":1,"arr":[1]}],"CURRENT":1}""");
        _game.Answer("/user/getpositions", """{"LIST":null}""");
        _game.Answer("/skin/list", """{"DATA":[6]}""");
        Buddy buddy = _game.Master.BuddySubSystem.Main!;
        Assert.Equal((1, buddy), (buddy.Talent.GetActivedTalentNumber(), _game.Master.TeamSubSystem.Current!.Captain));

        Bag.UpdateData_numIncrease_force(Item(0, Exp, 0), 25);  // experience goes to the main buddy
        // The second argument is the amount, not the item's own 0: 10 + 25 = 35, still short of
        // the 1000 for level 2.
        Assert.Equal(35, buddy.Exp);
    }

    [Fact]
    public void Using_an_item_sends_its_unique_id()
    {
        Bag.Request_Package__consume(Potion, 2);
        FakeServer.Exchange request = _game.Answer("/user/item/use",
            """{"GET_ITEMLIST":[{"itemId":1,"cItemId":2,"itemNum":7}],"USE_ITEMLIST":[{"itemId":3,"itemNum":2}]}""");
        Assert.Equal(("3", "2", "0"), (request["itemId"], request["itemNum"], request["buddyid"]));
        // The one reply both grants 7 gold and takes 2 potions from 5.
        Assert.Equal((507, 3), (_game.Master.Gold, Bag.GetItemNumber(Potion)));
    }
}

/*
 * Checks which menu paths light a red dot, and when. The constructor fills a small game world,
 * creates HintUIManager and records what Signal_Player__HintObjectInstigated reports: _states
 * keeps the latest state of a path, _reports the order of arrival. A test changes the player's
 * data, lets frames run and then reads _states by path. Settle raises the signal that asks for a
 * full check, while a test that merely runs frames relies on the changed data or the clock to
 * cause the report. xUnit builds a new instance for each test, so the constructor and Dispose
 * bracket every one of them.
 */
namespace Kazro.Client.Tests.Players;

public sealed class RedDotTests : IDisposable
{
    const int Warrior = 1, Mage = 2, AttackCore = 50, BetterCore = 51, MageCore = 52, Gem = 53, Shard = 54, Food = 55;
    const int AttackLine = 1, FactorLine = 2;

    /// <summary>
    /// The numbers are chosen to sit close together. Buddy 1 has 920 attack and AttackCore adds 30,
    /// which makes 950; BetterCore's 50 beats a fresh AttackCore but not one that has grown by 10 a
    /// level. Twenty of Shard make buddy 9, who isn't among the three buddies here.
    /// </summary>
    readonly PlayerGame _game = new PlayerGame()
        .Author(new GameData_Buddy { ID = 1, classid = Warrior, character = [11, .. new int[9]] },
            new GameData_Buddy { ID = 2, classid = Warrior }, new GameData_Buddy { ID = 3, classid = Mage })
        .Author(Row(AttackCore, EnumItemType.CoreAttack, 3), Row(BetterCore, EnumItemType.CoreAttack, 4),
            Row(MageCore, EnumItemType.CoreAttack, 5), Row(Gem, EnumItemType.GemTriangle, 1),
            Row(Shard, EnumItemType.ShardBuddy, 1), Row(Food, EnumItemType.ExpItem, 1))
        .Author(new GameData_EquipCore { ID = 1, itemId = AttackCore, classId = Warrior, baseAttack = 30, addAttack = 10 },
            new GameData_EquipCore { ID = 2, itemId = BetterCore, classId = Warrior, baseAttack = 50 },
            new GameData_EquipCore { ID = 3, itemId = MageCore, classId = Mage, baseAttack = 50 })
        .Author(new GameData_Character { ID = 11, attack = 920 })
        .Author(new GameData_EquipGem { ID = AttackLine, attributeType = (int)CharacterAttribKey.Attack, attBase = 100 },
            new GameData_EquipGem { ID = FactorLine, attributeType = (int)CharacterAttribKey.AttackFactor, attBase = 1000 })
        .Author(new GameData_ItemEffect { ID = Shard, type = 4, ext1 = "9", value = 20 }).Begin();
    readonly Dictionary<string, bool> _states = [];
    readonly List<string> _reports = [];

    public RedDotTests()
    {
        ProtoData_buddyInfoCharData fighter = new() { characterid = 11 };
        // Buddies 1 and 2 are both Warriors, but just buddy 1 wears a core, item 60. Tests that
        // hold item 60 therefore hold something already in use.
        _game.Master.BuddySubSystem.Refresh(
            [new() { buddyid = 1, core1 = 60, sel_characterid = 11, character_list = [fighter] }, new() { buddyid = 2 },
                new() { buddyid = 3 }], 1);
        Singleton<HintUIManager>.Get();
        Signals.Subscribe<Signal_Player__HintObjectInstigated>((path, state) =>
        {
            _states[path] = state;
            _reports.Add(path);
        });
        // Getting the manager sends a request for the mail list, which has to be answered here so
        // that it isn't left waiting during a test.
        Singleton<MailManager>.Get();
        _game.Answer("/user/mail/list", "{}");
        _reports.Clear();
    }

    public void Dispose() => _game.Dispose();

    static GameData_Item Row(int id, EnumItemType type, int rare) => new() { ID = id, itemType = (int)type, rare = rare };

    /// <summary>
    /// Replaces the whole package, so an item left out of the arguments is gone afterwards, and no
    /// arguments empty it. Items made here have level 0.
    /// </summary>
    void Hold(params (long Uid, int Id, int Number)[] items)
    {
        _game.Master.PackageSubSystem.ProtoPhrase_itemList(
            [.. items.Select(item => new ProtoData_Item { itemId = item.Uid, cItemId = item.Id, itemNum = item.Number })]);
        Settle();
    }

    void Settle()
    {
        // Cleared first, so that _reports holds what this one check brings and nothing from
        // before.
        _reports.Clear();
        Signals.Find<Signal_Player__HintInstigateAll>()!();
        _game.Game.Frames();
    }

    [Fact]
    public void The_tree_reports_children_before_trunks_once_a_frame()
    {
        // Raising the signal merely marks the tree for a check; the reports come with the next
        // frame.
        Signals.Find<Signal_Player__HintInstigateAll>()!();
        Assert.Empty(_reports);
        Settle();
        Assert.Equal(["menu", "chat", "everyday", "everyday2", "clearance", "business", "guild"],
            _reports.Where(path => !path.Contains('/')));
        // A leaf comes before its branch and the branch before its trunk, because a parent's state
        // is drawn from its children, which must be up to date by then.
        Assert.Equal("menu/task/get/main menu/task/get menu/task", string.Join(' ', _reports.Take(3)));
        // A path with several children is still reported once, not once for each child.
        Assert.Equal(_reports.Count, _reports.Distinct().Count());
        // Everything in the catalogue reports, except that the buddies do so one by one.
        Assert.All(typeof(HintUIManager).GetFields().Select(field => (string)field.GetRawConstantValue()!)
            .Where(path => path != "menu/role/buddy"), path => Assert.Contains(path, _reports));

        // Inside a level the request is held back: even two frames bring no report.
        _game.World = WorldType.Level;
        _reports.Clear();
        Signals.Find<Signal_Player__HintInstigateAll>()!();
        _game.Game.Frames(2);
        Assert.Empty(_reports);
    }

    [Fact]
    public void A_free_draw_that_comes_due_lights_its_dot()
    {
        // The draw is free in 2 seconds. It is still dark after 1 and lit after 3, with no signal
        // raised by the test, so the passing of time has to be noticed by itself.
        Singleton<GachaDataManager>.Get().RefreshPoolInfo([new ProtoData_Gacha__getPoolList { freeflag = 1, freeLessTime = 2 }]);
        _game.Game.Seconds(1);
        Assert.False(_states["menu/gacha"]);
        _game.Game.Seconds(2);
        Assert.True(_states["menu/gacha"]);
    }

    [Fact]
    public void A_better_core_lights_those_who_could_wear_it()
    {
        Hold((60, AttackCore, 1));
        // Buddy 2 is a Warrior without a core, yet stays dark: the one core there is sits on buddy
        // 1, and a worn core is not on offer to others.
        Assert.Equal((false, false, false), PerBuddy());
        // The worn core starts at 30 and gains 10 a level, so at level 3 it is no longer below
        // BetterCore's 50. Buddy 2 wears nothing, so for him the free core is a gain.
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([new() { itemId = 60, cItemId = AttackCore, itemNum = 1, level = 3 },
            new() { itemId = 61, cItemId = BetterCore, itemNum = 1 }]);
        Settle();
        Assert.Equal((false, true, false), PerBuddy());  // it is rarer, but what he wears has grown beyond it
        Hold((60, AttackCore, 1), (61, BetterCore, 1));
        Assert.Equal((true, true, false), PerBuddy());
        Assert.True(_states["menu/role"] && _states["menu"] && !_states["menu/role/buddy/equip/coreAttack"]);  // nobody is chosen

        // The paths below equip speak of the buddy chosen on the screen, so they stay dark until
        // one is set.
        HintObject_Role__Buddy.SetActiveBuddy(_game.Master.BuddySubSystem.GetBuddy(1));
        Settle();
        Assert.True(_states["menu/role/buddy/equip/coreAttack"]);
        // Wearing item 61 takes it off the market for buddy 1 as well. No full check is asked for
        // here: the change of wear must bring about the new reports.
        _game.Master.BuddySubSystem.GetBuddy(2)!.EquipWear.UpdateData_coreWear(61, 1);
        _game.Game.Frames();
        Assert.Equal((false, false, false), PerBuddy());

        // Item 61 has left the package, so buddy 2 is without a core and the gem is no use to him.
        // Buddy 1 still has his core and can take the gem, and the Mage core suits buddy 3.
        Hold((60, AttackCore, 1), (62, MageCore, 1), (63, Gem, 1));  // a gem needs a core
        Assert.Equal((true, false, true), PerBuddy());
        // Buddy 1 is lit for the gem alone; the leaf for his core must not light along with it, as
        // MageCore belongs to another class.
        Assert.False(Singleton<HintManager>.Get()
            .GetObject<HintObject>(HintUIManager.HINT_LEAF_PATH_ROLE_BUDDY_EQUIP__CORE_ATTACK)!.CheckState());

        (bool, bool, bool) PerBuddy() =>
            (_states["menu/role/buddy[1]"], _states["menu/role/buddy[2]"], _states["menu/role/buddy[3]"]);
    }

    [Fact]
    public void Gems_that_gain_by_those_worn_are_no_better_for_it()
    {
        // Three gems of one kind are worn while three of the other kind lie free. A flat gem gives
        // 100 and a factor gem 95. If the 300 from three worn flat gems were counted into the
        // base, a factor gem would seem to give 125 and light the dot wrongly.
        List<ProtoData_Item> attacks = Gems(80, AttackLine), factors = Gems(90, FactorLine);
        _game.Master.PackageSubSystem.ProtoPhrase_itemList(
            [new() { itemId = 60, cItemId = AttackCore, itemNum = 1 }, .. attacks, .. factors]);
        Buddy buddy = _game.Master.BuddySubSystem.GetBuddy(1)!;
        Assert.Equal((false, true), (IsLitWith(attacks), IsLitWith(factors)));  // 100 against a tenth of 950

        static List<ProtoData_Item> Gems(long first, int line) => [.. Enumerable.Range(0, 3)
            .Select(i => new ProtoData_Item { itemId = first + i, cItemId = Gem, itemNum = 1, attr1 = line })];

        bool IsLitWith(List<ProtoData_Item> gems)
        {
            buddy.EquipWear.UpdateData_gemWearBatch(gems, 1);
            Settle();
            return _states["menu/role/buddy[1]"];
        }
    }

    [Fact]
    public void Shards_light_when_they_make_a_buddy_that_is_missing()
    {
        // One short of the 20 that the shard's row asks for.
        Hold((70, Shard, 19));
        Assert.False(_states["menu/role/unlockBuddy"]);
        // The number sent is an increase, 19 + 1 = 20, and the change itself has to trigger the
        // check. Buddy 1 can't be unlocked, being owned already.
        _game.Master.PackageSubSystem.UpdateData_numIncrease([new ProtoData_Item { itemId = 70, cItemId = Shard, itemNum = 1 }]);
        _game.Game.Frames();
        Assert.True(_states["menu/role/unlockBuddy"] && HintObject_Role__UnlockBuddy.IsBuddyCanBeUnlock(9)
            && !HintObject_Role__UnlockBuddy.IsBuddyCanBeUnlock(1));
    }

    [Fact]
    public void Widgets_show_what_waits_at_any_of_their_paths()
    {
        // The row is inactive while the component is added, so that the widget wakes with its dot
        // and paths already in place.
        SceneObject dot = new("Dot"), row = new("Row") { Active = false };
        var widget = row.AddComponent<UIRedDot>();
        widget.uiObj_redDot = dot;
        widget.HintPaths = ["menu/trade", "menu/taskDele/open"];
        row.Active = true;
        Assert.True(dot.Active);
        // One path has been seen but the other still waits, so the dot stays until both are dark.
        HintObject__Trade.SetOpenShown();
        _game.Game.Frames();
        Assert.True(dot.Active);
        HintObject__TaskDele.SetOpenShown();
        _game.Game.Frames();
        Assert.False(dot.Active);

        // New paths replace the old ones and their present state shows at once, without a frame in
        // between.
        widget.SetHintPath(["menu/role/buddy[3]"]);
        Assert.False(dot.Active);
        Hold((62, MageCore, 1));
        Assert.True(dot.Active);
        widget.SetHintPath(null);
        Hold();
        Assert.True(dot.Active);  // it watches nothing
        // The widget is destroyed while it still watches a path. There is no assertion: a report
        // that reached the dead widget and threw would fail the test.
        widget.SetHintPath(["menu/trade"]);
        Objects.DestroyNow(row);
        Settle();
    }

    [Fact]
    public void Seen_marks_belong_to_an_account_and_outlive_the_game()
    {
        HintObject__Trade.SetOpenShown();
        HintObject_Dungeon.AddClearanceIdToLocalcache(5);
        Settle();
        Assert.Equal((false, true), (_states["menu/trade"], _states["menu/dungeon"]));
        // Under another account both answers turn round: trade hasn't been opened there and
        // clearance 5 was not noted.
        _game.Master.UserID = 8;
        Settle();
        Assert.Equal((true, false), (_states["menu/trade"], _states["menu/dungeon"]));
        _game.Master.UserID = PlayerGame.UserId;
        HintObject_Dungeon.RemoveChapterId(5);
        Settle();
        Assert.Equal((false, false), (_states["menu/trade"], _states["menu/dungeon"]));
        // Clearing the cache drops the marks, so trade lights as if it had not been opened.
        Singleton<PlayerDataCacheManager>.Get().ClearCache();
        Settle();
        Assert.True(_states["menu/trade"]);
    }

    [Fact]
    public void Goods_light_until_their_tab_was_opened()
    {
        ClientCsvCacheSystem.Proto_RefreshShopCsv(null, false);
        _game.Answer("/ShopItem/",
            """{"DATA":{"version":1,"gameData":[{"id":1,"shop_type":1,"type":2,"sell_flag":1},{"id":2,"shop_type":1,"type":3,"sell_flag":1},{"id":3,"shop_type":1,"type":2}]}}""");
        // Row 3 has no sell_flag and 404 has no row at all; neither may keep the shop lit once
        // types 2 and 3 have been seen.
        HintObject_Shop.UpdateData_shopItem([new ProtoData_Shop { id = 1 }, new ProtoData_Shop { id = 2 },
            new ProtoData_Shop { id = 3 }, new ProtoData_Shop { id = 404 }]);
        Assert.True(HintObject_Shop.IsShopTypeItemTypeShowRedDot(1, 2));
        // Marks are kept by shop type and item type together. Type 2 goes dark, while the shop
        // stays lit through type 3.
        HintObject_Shop.SetRedDotShown(1, 2);
        Assert.Equal((false, true),
            (HintObject_Shop.IsShopTypeItemTypeShowRedDot(1, 2), HintObject_Shop.IsShopTypeShowRedDot(1)));
        HintObject_Shop.SetRedDotShown(1, 3);
        Settle();
        Assert.False(_states["menu/shop"]);
        HintObject_Shop.UpdateData_shopItem(null);
    }
}

/*
 * Checks the composite value, a rating summed from the buddies placed on positions, and how its
 * parts and changes are reported. The tables use round numbers in which 10,000 stands for the
 * whole, so results can be worked out by hand. The constructor gives the player three buddies.
 * Position then places them in the tests that need it, and until then the total is 0.
 */
namespace Kazro.Client.Tests.Players;

public sealed class RatingTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Author(new GameData_GlobalConf
    {
        ID = 1,
        name = GlobalConfigKey.COMPOSITE_VALUE_MAIN,
        value = 10_000,
    }, new GameData_GlobalConf { ID = 2, name = GlobalConfigKey.COMPOSITE_VALUE_SUB, value = 3000 },
        new GameData_GlobalConf { ID = 3, name = GlobalConfigKey.COMPOSITE_VALUE_HP_BONUS, value = 500 })
        .Author([.. new[] { 1, 2, 3 }.Select(id => new GameData_Buddy { ID = id, character = [id, .. new int[9]] })])
        .Author(new GameData_Character { ID = 1, hp = 700, attack = 300 }, new GameData_Character { ID = 2, hp = 999 },
            new GameData_Character { ID = 3, hp = 5000 })
        .Author(new GameData_BuddyAwaken { ID = 1, buddyID = 1, level = 2, hp = 9999, hpFactor = 1000 })
        .Author(new GameData_Item { ID = 50, itemType = (int)EnumItemType.CoreAttack },
            new GameData_Item { ID = 51, itemType = (int)EnumItemType.GemTriangle })
        .Author(new GameData_EquipCore { ID = 1, itemId = 50, baseHp = 200 })
        .Author(new GameData_EquipGem { ID = 4, attributeType = 0, attBase = 100 },
            new GameData_EquipGem { ID = 5, attributeType = (int)CharacterAttribKey.HPFactor, attBase = 500 }).Begin();

    CompositeValueSystem Rating => _game.Master.CompositeValueSubSystem;

    public RatingTests() => _game.Master.BuddySubSystem.Refresh([Info(1), Info(2), Info(3)], 1);

    /// <summary>
    /// CompositeValueNotify keeps its last value in the class, so without the reset it would reach
    /// the next test.
    /// </summary>
    public void Dispose()
    {
        CompositeValueNotify.ResetValue();
        _game.Dispose();
    }

    /// <summary>
    /// Buddy 1 names a core and a gem by unique id, but they add nothing until the bag holds items
    /// 60 and 61.
    /// </summary>
    static ProtoData_buddyInfo Info(int id, int awaken = 1) =>
        new()
        {
            buddyid = id,
            awaken = awaken,
            sel_characterid = id,
            character_list = [new ProtoData_buddyInfoCharData { characterid = id }],
            core1 = id == 1 ? 60 : 0,
            gem1 = id == 1 ? 61 : 0
        };

    [Fact]
    public void Buddies_count_by_the_position_that_they_are_placed_on()
    {
        Assert.Equal(0, Rating.GetCompositeValue(0, 0));
        // Positions may come in any order, and buddy 0 leaves position 3 empty.
        Rating.RefreshFromProto([Position(3, 0, 0), Position(1, 0, 1), Position(2, 1, 2)]);
        // Buddy 1 on a main position counts in full, 700 + 300 = 1000; buddy 2 on a sub position
        // gives 999 * 0.3 = 299.7, cut to 299. The bonus is 1299 * 0.05 = 64.95, cut to 64.
        Assert.Equal((1299, 300, 64),
            (Rating.GetCompositeValue(0, 0), Rating.GetCompositeValue_attack(0, 0), Rating.GetCompositeValueBonus_hp(0, 0)));
        Assert.Equal((2, 3, 3, -1), (Rating.GetPositionStatus().x, Rating.GetPositionStatus().y, Rating.GetFirstFreePosition(),
            Rating.GetPositionOfBuddyId(3)));
        Assert.True(Rating.IsPositionSame([1, 2]) && !Rating.IsPositionSame([1, 3]) && !Rating.IsPositionSame(null));
        Rating.UpdateData_buddyDown(1);
        Rating.UpdateData_buddyUp(1, 3);
        Assert.Equal(3, Rating.GetPositionOfBuddyId(1));
        // The list form fills positions from the first. Buddy 1 is moved and not doubled, so with
        // buddy 2 still on position 2 the occupied count stays 2.
        Rating.UpdateData_buddyUp([1]);
        Assert.Equal((1, 2), (Rating.GetPositionOfBuddyId(1), Rating.GetPositionStatus().x));
    }

    [Fact]
    public void Awakening_and_gems_raise_all_that_is_flat()
    {
        _game.Master.PackageSubSystem.ProtoPhrase_itemList(
            [new ProtoData_Item { itemId = 60, cItemId = 50, itemNum = 1 },
                new ProtoData_Item { itemId = 61, cItemId = 51, itemNum = 1, attr1 = 4, attr2 = 5 }]);
        _game.Master.BuddySubSystem.Refresh([Info(1, awaken: 2)], 1);
        Buddy buddy = _game.Master.BuddySubSystem.Main!;
        // The flat part is 700 + 200 + 100 = 1000. The gem's factor of 500 adds 50 and awakening's
        // 1000 adds 100, both taken from that sum and not from each other; the awaken row's own hp
        // of 9999 does not show up.
        Assert.Equal((700, 200, 100 + 50, 100, 1150),
            (CompositeValueCalculator.GetCompositeValue_hp__level(buddy, 0),
                CompositeValueCalculator.GetCompositeValue_hp__core(buddy, 0),
                    CompositeValueCalculator.GetCompositeValue_hp__gem(buddy, 0),
                        CompositeValueCalculator.GetCompositeValue_hp__awaken(buddy, 0),
                            CompositeValueCalculator.GetCompositeValue_hp(buddy, 0)));
    }

    [Fact]
    public void Changes_are_told_from_the_second_value_on()
    {
        _game.Game.ShowInterface();
        List<string> heard = PlayerGame.Hear<Signal_Player__MasterDataChangeCompositeValue>();
        Rating.RefreshFromProto([Position(1, 0, 1)]);
        // After a reset the first update just stores 1000, and the second finds no difference;
        // neither raises a signal.
        CompositeValueNotify.ResetValue();
        CompositeValueNotify.UpdateValue();
        CompositeValueNotify.UpdateValue();
        // Buddy 3 takes position 1 from buddy 1, so the total goes from 1000 to his 5000 hp.
        Rating.UpdateData_buddyUp(3, 1);
        CompositeValueNotify.UpdateValue();
        Assert.Equal(["1000 5000"], heard);
        Assert.Equal([1000, 5000], _game.Game.Commands[^1].Args);
        Assert.Equal(nameof(UICmd_UI_CompositeValueNotify__SetContent), _game.Game.Commands[^1].Name);
    }

    static ProtoData_CompositeValue__position Position(int id, int type, int buddy) =>
        new() { id = id, type = type, bid = buddy };
}

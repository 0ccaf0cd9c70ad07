/*
 * Checks how a buddy's cores, force and gems are put on, moved and taken off, and what they add to
 * skills and attributes. The field initializer authors the tables, then the constructor dresses
 * two buddies by the unique ids of items and keeps the wear of the main one. The tests change that
 * wear and read back its lists, in which 0 is an empty slot. xUnit makes a new instance for each
 * test, so none sees another's changes.
 */
namespace Kazro.Client.Tests.Players;

public sealed class EquipWearTests : IDisposable
{
    const int First = 11, Second = 12, Third = 13, Triangle = 1, Square = 2;

    readonly PlayerGame _game = new PlayerGame().Author(new GameData_GlobalConf
    {
        ID = 1,
        name = GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION1,
        value = First,
    }, new GameData_GlobalConf { ID = 2, name = GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION2, value = Second },
        new GameData_GlobalConf { ID = 3, name = GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION3, value = Third })
        .Author(new GameData_Buddy { ID = 1 }, new GameData_Buddy { ID = 2 })
        .Author(new GameData_Item { ID = 50, itemType = (int)EnumItemType.CoreAttack },
            new GameData_Item { ID = 51, itemType = (int)EnumItemType.GemTriangle },
            new GameData_Item { ID = 52, itemType = (int)EnumItemType.Force })
        .Author(new GameData_EquipCore { ID = 1, itemId = 50, skillId = 9, baseHp = 100, addHp = 10 })
        .Author(new GameData_EquipForce { ID = 1, itemId = 52, skillId = 9 })
        .Author(new GameData_EquipGem { ID = 4, attributeType = 1, attBase = 5, attAdd = 1 })
        .Author(new GameData_Skill { ID = 9 }).Begin();
    readonly EquipWear _wear;

    public EquipWearTests()
    {
        // Both buddies wear gem 4, which the last test needs; the closing 1 makes buddy 1 the main
        // one.
        _game.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo
        {
            buddyid = 1,
            core1 = 1,
            core2 = 2,
            force = 3,
            gem1 = 4,
            gem2 = 5,
            gem3 = 6,
            gem5 = 7,
            gem6 = 8,
            gem7 = 9,
        }, new ProtoData_buddyInfo { buddyid = 2, gem1 = 4 }], 1);
        _wear = _game.Master.BuddySubSystem.Main!.EquipWear;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_core_takes_its_gems_along()
    {
        // Unique id 0 empties core slot 1, and the triangle gems 4, 5 and 6 go with it; the square
        // gems stay.
        _wear.UpdateData_coreWear(0, 1);
        Assert.Equal([0, 2, 3, 0, 0, 0, 7, 8, 9], _wear.AllWear);
        // Replacing a core, unlike removing it, leaves gems 7, 8 and 9 in place.
        _wear.UpdateData_coreWear(20, 2);
        Assert.Equal([0, 20, 3, 0, 0, 0, 7, 8, 9], _wear.AllWear);
    }

    [Fact]
    public void Gems_move_between_positions_and_are_worn_once()
    {
        // Gem 4 leaves the first position and displaces 6 from the third.
        _wear.UpdateData_gemWear(4, Triangle, Third);
        Assert.Equal([0, 5, 4], _wear.GemTriangle);
        _wear.UpdateData_gemWear(7, Square, 999);  // an unknown position is the first
        Assert.Equal((7, Third, Second, 0),
            (_wear.GetGemWear(Square, First), _wear.GetGemPosition(4), _wear.GetGemPosition(8), _wear.GetGemPosition(404)));
        // The batch fills positions from the first and empties the rest, so 9 goes.
        _wear.UpdateData_gemWearBatch([new ProtoData_Item { itemId = 30 }, new ProtoData_Item { itemId = 31 }], Square);
        Assert.Equal([30, 31, 0], _wear.GemSquare);
        _wear.UpdateData_gemUnwear(31);
        Assert.Equal([0, 5, 4, 30, 0, 0], _wear.Gem);
    }

    [Fact]
    public void What_is_held_gives_values_and_skills_and_what_is_gone_is_worn_by_nobody()
    {
        Assert.Null(_wear.CoreSkill);
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([Item(1, 50, 3), Item(4, 51, 2), Item(3, 52, 6)]);
        CharacterAttribute sum = _wear.GetAttributes();
        // HP is 100 + 10 * 3 from the core's level 3, attack 5 + 1 * 2 from the gem's level 2;
        // attr2 = 404 has no gem row and adds nothing.
        Assert.Equal((130, 7), (sum.Get(CharacterAttribKey.HP), sum.Get(CharacterAttribKey.Attack)));
        Assert.Equal((9, 6, true), (_wear.CoreSkill!.Data!.ID, _wear.ForceSkill!.RawLevel, _wear.CoreCondSkill is null));

        _game.Master.PackageSubSystem.UpdateData_numDecrease(4, 1);
        Assert.All(_game.Master.BuddySubSystem.Collection!, buddy => Assert.DoesNotContain(4, buddy.EquipWear.AllWear));

        static ProtoData_Item Item(long uid, int id, int level) =>
            new() { itemId = uid, cItemId = id, itemNum = 1, level = level, attr1 = 4, attr2 = 404 };
    }
}

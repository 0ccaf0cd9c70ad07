/*
 * Checks how a player's buddies are kept in step with the server and how their attributes add up.
 * The shared fixture authors tables for two buddies, and each test feeds server records, mostly
 * built by Info, into BuddySystem.Refresh. Talents, worn cores and level effects arrive through
 * calls of their own, and the sums are read from the buddy, its character or its skills. Author
 * has to run before the code under test looks up the rows.
 */
namespace Kazro.Client.Tests.Players;

public sealed class BuddyTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Author(new GameData_Buddy { ID = 1, character = Ids(11, 12) },
        new GameData_Buddy { ID = 2, type = 1, character = Ids(21) })
        .Author(new GameData_Character { ID = 11, hp = 1000 }, new GameData_Character { ID = 12 },
            new GameData_Character { ID = 21, skills = new int[9] })
        .Author(Exp(1, 1, 0), Exp(2, 1, 100), Exp(3, 2, 300), Exp(4, 3, 900))
        .Author(new GameData_CharacterLevel { ID = 1, characterID = 11, level = 2, hp = 50 })
        .Author(new GameData_BuddyAwaken { ID = 1, buddyID = 1, level = 1, hp = 7, skillBonus = "1001 2|1002 1|1001 3" },
            new GameData_BuddyAwaken { ID = 2, buddyID = 1, level = 2, hp = 8 })
        .Author(new GameData_Talent { ID = 5, hp = 3, Skill_id = 1001, skillCd = -10 },
            new GameData_Talent { ID = 7, attack = 4, Skill_id = 1001, skillCd = -5 }).Begin();

    BuddySystem Buddies => _game.Master.BuddySubSystem;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Fills the list up to ten entries with zeros. More than ten ids would throw, since the
    /// padding's length would be negative.
    /// </summary>
    static int[] Ids(params int[] ids) => [.. ids, .. new int[10 - ids.Length]];

    /// <summary>
    /// Exists for buddy 1 alone. The level's exp is the total needed to reach it, and awaken the
    /// awakening it demands.
    /// </summary>
    static GameData_BuddyExp Exp(int level, int awaken, int exp) =>
        new() { ID = level, buddyID = 1, level = level, awakenLevel = awaken, exp = exp };

    /// <summary>
    /// Character 99 has no table row, so it must not turn up among the unlocked ones. The selected
    /// character defaults to the buddy's id times ten plus one.
    /// </summary>
    static ProtoData_buddyInfo Info(int id, int exp = 0, int awaken = 1, int character = 0) => new()
    {
        buddyid = id,
        exp = exp,
        awaken = awaken,
        sel_characterid = character == 0 ? id * 10 + 1 : character,
        character_list =
            [new ProtoData_buddyInfoCharData { characterid = id * 10 + 1 }, new ProtoData_buddyInfoCharData { characterid = 99 }],
    };

    [Fact]
    public void Those_who_stay_keep_their_characters_and_those_who_go_lose_them()
    {
        // Buddy 77 has no table row and is left out of the collection.
        Buddies.Refresh([Info(1), Info(2), Info(77)], 1);
        Buddy one = Buddies.GetBuddy(1)!, two = Buddies.GetBuddy(2)!;
        Character character = one.BindChar!, gone = two.BindChar!;
        Assert.Equal([one, two], Buddies.Collection!);
        Assert.Equal((one, one, one), (Buddies.Current, Buddies.Main, Buddies.Star));
        Assert.Equal([character], one.UnlockedChars);

        // A null list changes nothing, not even the main buddy, though 2 is passed along with it.
        Buddies.Refresh(null, 2);
        Assert.Equal(one, Buddies.Main);
        character.SetLocation(new(1, 2, 3), System.Numerics.Quaternion.Identity);
        character.Activate(true, ModelType.City);
        // The new buddy's character takes over the place and the active state of the old one,
        // hence the Y of 2.
        Buddies.ChangeBuddy(2);
        Assert.Equal((false, true, 2), (character.Active, gone.Active, gone.Position.Y));
        Buddies.Refresh([Info(1, character: 12)], 1);
        // Lets the frames run in which dropped characters are destroyed, before the references are
        // compared below.
        _game.Game.Frames();
        Assert.Same(one, Assert.Single(Buddies.Collection!));
        Assert.Equal(12, one.BindChar!.Data!.ID);
        // The variable still refers to an object, so "== null" can hold only because the
        // comparison treats a destroyed character as null. Character 11 lives on although 12 is
        // now selected.
        Assert.True(character != null && gone == null);
    }

    [Fact]
    public void Experience_grows_as_far_as_the_awakening_lets_it()
    {
        List<string> exp = PlayerGame.Hear<Signal_Buddy__ExpChange>(), level = PlayerGame.Hear<Signal_Buddy__LevelChange>();
        // The first load sets the starting point and raises no signal.
        Buddies.Refresh([Info(1, 50)], 1);
        Assert.Empty(exp);
        // Awakening 1 allows level 2 at most, so 250 is cut to that level's 100. With awakening 2
        // the limit moves to level 3 and 310 is cut to 300.
        Buddies.Refresh([Info(1, 250)], 1);
        Assert.Equal((100, 2), (Buddies.Main!.Exp, Buddies.Main.Level));
        Buddies.Refresh([Info(1, 310, awaken: 2)], 1);
        // The same record again must raise no second signal.
        Buddies.Refresh([Info(1, 310, awaken: 2)], 1);
        Assert.Equal(["1 100", "1 300"], exp);
        Assert.Equal(["1 1 2", "1 2 3"], level);
    }

    [Fact]
    public void Talents_and_awakening_add_to_the_character_and_its_skills()
    {
        Buddies.Refresh([Info(1, 100)], 1);
        // The repeated 5 is dropped and so counts once in the sums. 404 stays in the list though
        // it has no row, and adds nothing.
        Buddies.ProtoParse_talent([new ProtoData_TalentGetList { buddy_id = 1, talent_data = [5, 7, 5, 404] },
            new ProtoData_TalentGetList { buddy_id = 2, talent_data = [9] }]);
        Buddy buddy = Buddies.Main!;
        Assert.Equal([5, 7, 404], buddy.Talent.GetNowTalent());
        CharacterAttribute sum = buddy.BindChar!.GetAttributes();
        // HP is 1000 from the character, 50 from level 2, 7 from awakening 1 and 3 from talent 5.
        // The 8 of awakening 2 is not reached yet.
        Assert.Equal((1000 + 50 + 7 + 3, 4), (sum.Get(CharacterAttribKey.HP), sum.Get(CharacterAttribKey.Attack)));

        SkillAttribute skill = buddy.GetSkillAttribute(1001);
        // The awakening names skill 1001 twice, with 2 and 3, and the result is 3, not 5. The
        // cooldowns of both talents do add up: -10 and -5 make -15.
        Assert.Equal((3, -15), (skill.Get(SkillAttribKey.LevelAdd), skill.Get(SkillAttribKey.CD)));
        List<SkillAttribute> all = [];
        List<int> ids = [];
        // Covers talents only, merged by skill, so 1002 from the awakening does not appear.
        buddy.Talent.GetAllSkillAttribute(all, ids);
        Assert.Equal((1001, -15), (Assert.Single(ids), Assert.Single(all).Get(SkillAttribKey.CD)));
    }

    [Fact]
    public void Without_a_choice_a_buddy_wears_the_skin_that_suits_its_owner()
    {
        // Disposition 2 stands for bit 2. Row 2 lacks it; row 3 has it in 6 and is chosen over row
        // 1, whose type is 1. For buddy 2 nothing fits: row 2 has the wrong disposition, and the
        // "21" of row 3 must not be read as a 2.
        _game.Author(
            new GameData_ModelAvatar { ID = 1, type = 1, buddyId = "1", disposition = 4 },
            new GameData_ModelAvatar { ID = 2, buddyId = "1|2", disposition = 1 },
            new GameData_ModelAvatar { ID = 3, buddyId = "21|1", disposition = 6, modelId = 8 });
        _game.Author(new GameData_Model { ID = 8 });
        _game.Master.Disposition = 2;
        Buddies.Refresh([Info(1), Info(2)], 1);
        Assert.Equal((3, 8, null),
            (Buddies.Main!.Avatar!.Data!.ID, Buddies.Main.Avatar.ModelData!.ID, Buddies.GetBuddy(2)!.Avatar!.Data));
        // An explicit choice ignores the disposition. The unknown 404 then leaves skin 2 in place,
        // which names no model.
        Buddies.Main.SetAvatar(2);
        Buddies.Main.SetAvatar(404);
        Assert.Equal((2, null), (Buddies.Main.Avatar.Data.ID, Buddies.Main.Avatar.ModelData));
    }

    [Fact]
    public void Cores_and_gems_grow_with_their_level_and_never_shrink()
    {
        var set = new CharacterAttribute();
        set.Refresh(new GameData_EquipCore
        {
            baseHp = 100,
            addHp = -5,
            baseDodge = 10,
            addDodge = 3,
            baseAttack = -4,
            addToughness = 1,
            baseCd = 9,
        }, 4);
        // Growth is the step times the level: dodge is 10 + 3 * 4 = 22. The negative step of -5 is
        // ignored and HP stays at 100, while a negative base such as -4 is kept.
        Assert.Equal([100, -4, 22, 4, 9],
            new[] { CharacterAttribKey.HP, CharacterAttribKey.Attack, CharacterAttribKey.Dodge, CharacterAttribKey.Toughness,
            CharacterAttribKey.CD }.Select(set.Get));
        // The gem adds to the set instead of replacing it: 500 + 500 * 4 = 2500 ten-thousandths,
        // which lift 100 HP to 125.
        set.Refresh(new GameData_EquipGem { attributeType = (int)CharacterAttribKey.HPFactor, attBase = 500, attAdd = 500 }, 4);
        Assert.Equal(125, GLMisc.GetValue(set, CharacterAttribKey.HP));
        Assert.Equal(22, GLMisc.GetValue(set, CharacterAttribKey.Dodge));
        // Subtracting null gives 0 here, not the set's own 100.
        Assert.Equal(0, CharacterAttribute.Minus(set, null).Get(CharacterAttribKey.HP));
        // -4 * 3333 / 10000 is -1.33, and rounding down would give -2.
        Assert.Equal(-1, (set * 3333).Get(CharacterAttribKey.Attack));
    }

    [Fact, Logs("unreadable dates")]
    public void Levels_raise_those_who_wear_certain_cores()
    {
        _game.Author(new GameData_Item { ID = 202, itemType = (int)EnumItemType.CoreAttack });
        // The package links the owned item 60 to table row 202; the buddy wears 60, while the
        // effects name 202.
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([new ProtoData_Item { itemId = 60, cItemId = 202, itemNum = 1 }]);
        Buddies.Refresh([Info(1)], 1);
        Buddies.Main!.EquipWear.UpdateData_coreWear(60, 1);
        string now = $"{Misc.GetServerTime_tsMs() - 5000}", later = $"{Misc.GetServerTime_tsMs() + 5000}";
        // The stray "x" among the attribute changes must not spoil the readable pairs beside it.
        string Gain(int id, int type, string core, string start) =>
            $$"""{"id":{{id}},"level_id":3,"effect_type":{{type}},"effect_extra_id":"{{core}}","attribute_change":"1 150|9 300|22 1|x","start_date":"{{start}}","end_date":"{{later}}","daily_start_date1":"00:00:00","daily_end_date1":"23:59:59"}""";
        ClientCsvCacheSystem.Proto_RefreshDungeonGainCsv(null, false);
        // Three dollar signs let the JSON end in two closing braces, which would clash with the
        // holes of a string that has only two.
        _game.Answer("/LevelEffect/",
            $$$"""{"DATA":{"version":1,"gameData":[{{{Gain(1, 3, "101|202", now)}}},{{{Gain(2, 2, "202", now)}}},{{{Gain(5, 3, "|202", now)}}},{{{Gain(3, 3, "202", later)}}},{{{Gain(4, 3, "202", "soon")}}}]}}""");

        CharacterAttribute bonus = Buddies.Main.GetBonusAttribute(3);
        // Each row offers 150 attack, so a second one counting on top would give 300. Row 3 has
        // not started, and the start of row 4 is no number, which is logged.
        Assert.Equal((150, 300), (bonus.Get(CharacterAttribKey.Attack), bonus.Get(CharacterAttribKey.HPFactor)));
        Assert.Contains("unreadable", _game.Game.LogText);
    }
}

/*
 * Checks many small GLMisc answers: rows found by id, level or type, texts chosen by kind, buddies
 * and their models, worn things and their worth, room lists, and simple moves and bounds. The
 * tests author their rows, call Begin, and give the player buddies or items where the question is
 * about what is owned. Much of what is compared is the answer for a missing row, which may be
 * null, zero, an empty text or an empty list, depending on the method. Dispose empties the loaded
 * texts before it ends the game.
 */
using System.Text;

namespace Kazro.Client.Tests.Helpers;

/// <summary>Small questions that many screens ask of the tables, of the player's things and of the ground.</summary>
public sealed class TableOfCasesTests : IDisposable
{
    readonly PlayerGame _game = new();

    public void Dispose()
    {
        // The texts are static and outlive the game, so a later test would otherwise read the ones
        // loaded here.
        Localization.Load([]);
        _game.Dispose();
    }

    /// <summary>
    /// Brings a list of character ids to ten entries, with zeros for empty places that the lookups
    /// have to skip.
    /// </summary>
    static int[] Ids(params int[] ids) => [.. ids, .. new int[10 - ids.Length]];

    static ProtoData_Item Thing(long uid, int id, int level = 1, int number = 1) =>
        new() { itemId = uid, cItemId = id, level = level, itemNum = number };

    /// <summary>
    /// Loads a small CSV whose heading names the key column and one language, so each line has to
    /// be a key, a comma and its text.
    /// </summary>
    static void Texts(params string[] lines) =>
        Localization.Load(Encoding.UTF8.GetBytes("key,ja-jp\n" + string.Join('\n', lines)));

    [Fact]
    public void Levels_know_their_kind_and_their_run()
    {
        _game.Author(new GameData_Level
        {
            ID = 7,
            gveType = 3,
            difficulty = 2,
        }, new GameData_Level { ID = 8, gveType = 3, difficulty = 1 }, new GameData_Level { ID = 9, gveType = 3, difficulty = 1 })
            .Author(new GameData_LongLevelReward { ID = 30, levelId = 7 }, new GameData_LongLevelReward { ID = 10, levelId = 7 },
                new GameData_LongLevelReward { ID = 20, levelId = 8 })
            .Author(new GameData_LongLevelTutorial { ID = 1, levelId = 7, dungeonId = 10, triggerId = 2 },
                new GameData_LongLevelTutorial { ID = 2, levelId = 7, dungeonId = 10, triggerId = 3 },
                new GameData_LongLevelTutorial { ID = 3, levelId = 7, dungeonId = 10, triggerId = 2 })
            .Author(new GameData_Buff { ID = 5 }, new GameData_Buff { ID = 6 })
            .Author(new GameData_LongLevelBuff { ID = 1, buffID = [6, 0, 404, 5, 0] })
            .Author(new GameData_ClearanceChallenge
            {
                ID = 1,
                openLevel = 1,
            }, new GameData_ClearanceChallenge { ID = 2, openLevel = 4 },
                new GameData_ClearanceChallenge { ID = 3, openLevel = 4 }).Begin();
        // Level 1 has no row and is reported as locked.
        Assert.Equal((false, true), (GLMisc.GetLevelLockState(7), GLMisc.GetLevelLockState(1)));
        // Difficulty decides the order and ties keep that of the table: 8 and 9 have 1, 7 has 2.
        // Asking for difficulty 1 therefore finds 8, and a type or difficulty without rows gives
        // 0.
        Assert.Equal([8, 9, 7], GLMisc.GetGVELevelListByType(3)!.Select(static level => level.ID));
        Assert.Equal((8, 7, 0, 0),
            (GLMisc.GetLevelIdByGVETypeAndDiff(3, 1), GLMisc.GetLevelIdByGVETypeAndDiff(3, 2),
                GLMisc.GetLevelIdByGVETypeAndDiff(3, 3), GLMisc.GetLevelIdByGVETypeAndDiff(9, 1)));
        // The index counts from 1 within a level and goes by ID, not by table order: level 7 has
        // rewards 10 and 30, so 30 is the second. The single reward of level 8 is the first there,
        // and an unknown id gives 0.
        Assert.Equal([2, 1, 1, 0], new[] { 30, 10, 20, 404 }.Select(GLMisc.GetLongLevelDungeonIndex));
        Assert.Equal([1, 2, 3], GLMisc.GetLongLevelDesign(7)!.Select(static row => row.ID));
        // Level, dungeon and trigger must all match; row 2 has trigger 3 and falls out.
        Assert.Equal([1, 3], GLMisc.GetLongLevelRandomDesign(7, 10, 2).Select(static row => row.ID));
        // Zeros and the id 404, which has no buff row, are skipped, and the rest keep their order.
        Assert.Equal([6, 5], GLMisc.GetLongLevelSubBuffGroup(1).Select(static buff => buff.ID));
        Assert.Empty(GLMisc.GetLongLevelSubBuffGroup(2));
        // Three rows share two values of openLevel, 1 and 4, and it is those values that are
        // counted.
        Assert.Equal(2, GLMisc.GetClearanceChallengeLevelCount());
    }

    [Fact]
    public void Words_are_those_of_their_kind()
    {
        Texts("UI_Character__attackFactor,Attack", "Code_GLMisc__attriDesc2,ATK {0}", "Code_GLMisc__skillAttriDescSP,SP {0}",
            "Code_GLMisc__skillAttriDescCD,wait {0}",
            "UI_TaleStory_v2__rnk,none", "Code_UI_Buddy_rare3,SSR", "Code_UI_GachaItem_rare3,gold", "UI_Rank_titleDamage,damage",
                "UI_DungeonGain_consume,cheaper");
        _game.Author(new GameData_Skill { ID = 4, name = "Cut" })
            .Author(new GameData_ClearanceLevel { ID = 2, name = "Second" }).Begin();
        Assert.Equal(("Attack", "", ""),
            (GLMisc.GetAttributeTitle(10), GLMisc.GetAttributeTitle(22), GLMisc.GetAttributeTitle(-1)));
        Assert.Equal(("ATK {0}", ""), (GLMisc.GetAttributeKeyText(1), GLMisc.GetAttributeKeyText(-1)));
        // The unit depends on the attribute: 1550 of attribute 10 is 15.5 percent, 1500 of
        // attribute 21 is 1.5, and attribute 1 is shown as it is. Gains get a plus sign, and zero
        // gets no sign.
        Assert.Equal(("+15.5%", "-20", "+1.5", "0"),
            (GLMisc.GetAttributeValueString(10, 1550), GLMisc.GetAttributeValueString(1, -20),
                GLMisc.GetAttributeValueString(21, 1500), GLMisc.GetAttributeValueString(0, 0)));
        // A level without a row, or below zero, falls back to the text loaded above as none.
        Assert.Equal(("Second", "none", "none"),
            (GLMisc.GetClearanceText(2), GLMisc.GetClearanceText(3), GLMisc.GetClearanceText(-1)));
        // Item types 33 and 14 take their word from the buddy texts and type 1 from the gacha
        // texts, although itemRare is 3 for all three.
        Assert.Equal(("-", "SSR", "SSR", "gold"),
            (GLMisc.GetRareText(null), Rare(33), Rare(14), Rare(1)));
        // Twelve billion does not fit into an int, so the value has to travel as a long. A kind
        // without a title gives an empty text.
        Assert.Equal(("damage:12000000000", ""), (GLMisc.GetRankValueStr(3, 12_000_000_000), GLMisc.GetRankValueStr(4, 1)));
        Assert.Equal(("cheaper", ""), (GLMisc.GetGainDescText(2), GLMisc.GetGainDescText(0)));
        // Statuses 0 and 1 pass unchanged, while 2 and 7 both become 30.
        Assert.Equal([0, 1, 30, 30], new[] { 0, 1, 2, 7 }.Select(GLMisc.ConvertBehaviourToTaskStepStatus));

        SkillAttribute changed = new();
        // Without a change object there is no text at all. One in which nothing has changed leaves
        // the skill's name and the space after it.
        Assert.Equal(("", "Cut "), (GLMisc.GetSkillAttributeDesc(4, null), GLMisc.GetSkillAttributeDesc(4, changed)));

        static string Rare(int type) => GLMisc.GetRareText(new CSV_GachaItem { itemType = type, itemRare = 3 });
    }

    [Fact]
    public void Buddies_and_their_skins_are_found()
    {
        _game.Author(new GameData_GlobalConf { ID = 1, name = GlobalConfigKey.GLOBAL_CONFIG_BUDDY_STATE_1, valueStr = "1_2" })
            .Begin();
        // The refresh follows Begin, so that the config reads the row just authored.
        GlobalConfig.Refresh(null);
        _game.Author(new GameData_Buddy { ID = 1, classid = 2, character = Ids(11, 12) },
            new GameData_Buddy { ID = 2, classid = 3, character = Ids(21) })
            .Author(new GameData_Character { ID = 11, icon = "he", attackType = 1 }, new GameData_Character { ID = 12 },
                new GameData_Character { ID = 21, icon = "she", attackType = 1 })
            .Author(new GameData_CharacterLevel { ID = 1, characterID = 11, level = 5 })
            .Author(new GameData_BuddyAwaken { ID = 1, buddyID = 1, level = 1, skillOpenLevel = 6 })
            .Author(new GameData_Model { ID = 1 }, new GameData_Model { ID = 2 }, new GameData_Model { ID = 3 })
            .Author(new GameData_ModelAvatar { ID = 1, buddyId = "1|2", defaultModel = 1, modelId = 1, icon = "first" },
                new GameData_ModelAvatar { ID = 2, buddyId = "2", defaultModel = 1, modelId = 2, icon = "later" },
                new GameData_ModelAvatar { ID = 3, type = 1, charId = "11", defaultModel = 1, modelId = 3 },
                new GameData_ModelAvatar { ID = 4, type = 1, charId = "11", modelId = 2 }).Begin();
        _game.Master.BuddySubSystem.Refresh(
            [new ProtoData_buddyInfo { buddyid = 1, awaken = 1, sel_characterid = 11,
            character_list = [new ProtoData_buddyInfoCharData { characterid = 11 }] }], 1);
        // Buddy 2 is in the tables but not among the player's own, so it gives null here and level
        // 0 below. Buddy 1 was sent without a level and counts as level 1.
        Assert.Equal((1, null), (GLMisc.GetBuddyOfMine(1)?.ID, GLMisc.GetBuddyOfMine(2)));
        Assert.Equal((1, 0), (GLMisc.GetMyBuddyLevel(1), GLMisc.GetMyBuddyLevel(2)));
        // The ids come from the table row of the owned buddy, so 12 is listed although the
        // player's data names just 11. The filling zeros are dropped.
        Assert.Equal([11, 12], GLMisc.GetCharactersId());
        // Zero must give null even though zeros fill up both buddies' character lists.
        Assert.Equal((1, 2, null, null),
            (GLMisc.GetBuddyDataOfCharacterId(12)?.ID, GLMisc.GetBuddyDataOfCharacterId(21)?.ID,
                GLMisc.GetBuddyDataOfCharacterId(0), GLMisc.GetBuddyDataOfCharacterId(5)));
        Assert.Equal((1, null), (GLMisc.GetCharacterLevelData(11, 5)?.ID, GLMisc.GetCharacterLevelData(11, 6)));
        Assert.Equal(("he", "she"), (GLMisc.GetMasterPortraitName(true), GLMisc.GetMasterPortraitName(false)));
        Assert.Equal((3, 0), (GLMisc.GetBuddyClassID(2), GLMisc.GetBuddyClassID(9)));
        // The row must match the awakening level exactly; levels 0 and 2 have none and give 0.
        Assert.Equal((6, 0, 0),
            (GLMisc.GetOpenSkillMaxLevel(1, 1), GLMisc.GetOpenSkillMaxLevel(1, 0), GLMisc.GetOpenSkillMaxLevel(1, 2)));
        Assert.Single(GLMisc.GetBuddyAwakenDataList(1));

        // Avatars 1 and 2 are both defaults for buddy 2, and the later one wins with model 2. For
        // character 11 the rows of type 1 fill li instead of biao, and avatar 4 does not replace
        // avatar 3 because it is no default.
        GLMisc.GetDefaultModelOfBuddy(2, out GameData_Model? biao, out GameData_Model? li);
        Assert.Equal((2, null), (biao?.ID, li));
        GLMisc.GetDefaultModelOfCharacter(11, out biao, out li);
        Assert.Equal((null, 3), (biao, li?.ID));
        Assert.Equal(("first", ""), (GLMisc.GetCharacterDefaultBiaoIcon(1), GLMisc.GetCharacterDefaultBiaoIcon(9)));

        Assert.Equal([2, 3], GLMisc.GetAllClassList().Order());
        // Classes and traits are tied through the attackType of a buddy's characters. Characters
        // 11 and 21 have 1, so trait 1 lists classes 2 and 3. Character 12 has 0 and adds no trait
        // to class 2.
        Assert.Equal([2, 3], GLMisc.GetClassListByTraitId(1).Order());
        Assert.Equal([1], GLMisc.GetTraitListByClassId(2)!);
        Assert.Null(GLMisc.GetTraitListByClassId(7));
        // The map is filled again from the player's collection, and the trait must not be listed
        // twice after that.
        GLMisc.RefreshDictClassMap(_game.Master.BuddySubSystem.Collection);
        Assert.Equal([1], GLMisc.GetTraitListByClassId(2)!);
    }

    [Fact]
    public void What_is_worn_has_its_rows_and_its_worth()
    {
        _game.Author(new GameData_Equip { ID = 1, itemId = 50, level = 1, positionId = 4, buddyId = "3|x|5" })
            .Author(new GameData_EquipCore { ID = 1, itemId = 60, baseHp = 100 },
            new GameData_EquipCore { ID = 2, itemId = 61, baseAttack = 100 },
            new GameData_EquipCore { ID = 3, itemId = 62 })
            .Author(new GameData_EquipForce { ID = 9, itemId = 63 }, new GameData_EquipForce { ID = 10, itemId = 64 })
            .Author(new GameData_EquipGem { ID = 1, type = 2, attributeType = 1, odds = 1 },
            new GameData_EquipGem { ID = 2, type = 2, attributeType = 0, odds = 5 }, new GameData_EquipGem { ID = 3, type = 2 })
            .Author(new GameData_EquipGemLevel { ID = 2, itemId = 70, level = 2 },
                new GameData_EquipGemLevel { ID = 1, itemId = 70, level = 1 })
            .Author(new GameData_EquipForceLevel { ID = 5, itemId = 63, level = 1 })
            .Author(new GameData_Trade { ID = 60 })
            .Author(new GameData_Item { ID = 60 }, new GameData_Item { ID = 61 }, new GameData_Item { ID = 81 })
            .Author(new GameData_Skill
            {
                ID = 1,
                type = 0,
                aloneConsumeItemId = 80,
                aloneConsumeItemNum = 2,
                ConsumeItemId = [81, 0, 0],
                ConsumeItemNum = [3, 0, 0]
            })
            .Author(new GameData_SkillLevel { ID = 1, skillId = 1, skillLevel = 2, awakenLevel = 1 },
            new GameData_SkillLevel { ID = 2, skillId = 1, skillLevel = 1 })
            .Begin();
        Assert.Equal((4, 0), (GLMisc.GetEquipCsvPosition(50), GLMisc.GetEquipCsvPosition(51)));
        // A part that is no number becomes 0 and keeps its place, so the others do not move.
        Assert.Equal([3, 0, 5], GLMisc.GetEquipBuddyId(50));
        Assert.Empty(GLMisc.GetEquipBuddyId(51));
        // Gem row 3 has no odds and is left out, and row 2 comes before row 1. A type without rows
        // gives null.
        Assert.Equal([2, 1], GLMisc.GetGemAttrByType(2)!.Select(static row => row.ID));
        Assert.Null(GLMisc.GetGemAttrByType(3));
        // Level 2 is authored first, so the level itself must be looked up and not the place in
        // the list.
        Assert.Equal((1, 2, null, null),
            (GLMisc.GetEquipGemLevelData(70, 1)?.ID, GLMisc.GetEquipGemLevelData(70, 2)?.ID, GLMisc.GetEquipGemLevelData(70, 0),
            GLMisc.GetEquipGemLevelData(70, 3)));
        Assert.Equal((5, 1), (GLMisc.GetEquipForceLevelData(63, 1)?.ID, GLMisc.GetLevelDataOfEquipForce(63).Count));
        Assert.Equal((true, false), (GLMisc.IsItemCanTrade(60), GLMisc.IsItemCanTrade(61)));
        Assert.Equal((60, 60, null), (GLMisc.CsvId(Thing(1, 60)), GLMisc.CsvData(Thing(1, 60))?.ID, GLMisc.CsvData(null)));

        // A hundred attack outweighs a hundred HP, so thing 2 wins. The null and the id without a
        // row are skipped, and a core that adds nothing is not chosen even when it is alone.
        Assert.Equal(2, GLMisc.GetMaxBonusCore([null!, Thing(1, 60), Thing(2, 61), Thing(3, 62), Thing(4, 404)])!.itemId);
        Assert.Null(GLMisc.GetMaxBonusCore([Thing(3, 62)]));
        Assert.Null(GLMisc.GetMaxBonusCore(null));
        _game.Master.PackageSubSystem.ProtoPhrase_itemList([Thing(1, 60), Thing(2, 61), Thing(3, 81, number: 3)]);
        // The numbers are uids of things put into the package just before, and 0 means nothing
        // worn. The two cores add up: one brings the HP, the other the attack.
        CharacterAttribute all = GLMisc.GetEquipAttributes(_game.Master, 1, 2, 0, [0, 0]);
        Assert.Equal((100, 100), (all.Get(CharacterAttribKey.HP), all.Get(CharacterAttribKey.Attack)));

        _game.Author(new GameData_Buddy { ID = 1, character = Ids(11) })
            .Author(new GameData_Character { ID = 11, hp = 40, skills = [1, .. new int[8]] }).Begin();
        _game.Master.BuddySubSystem.Refresh(
            [new ProtoData_buddyInfo { buddyid = 1, core1 = 1, core2 = 2, sel_characterid = 11,
                character_list = [new ProtoData_buddyInfoCharData
                {
                    characterid = 11,
                    sel_skill = [1],
                    skill = [new() { id = 1, s = 1, lvl = 1 }],
                }] }], 1);
        Buddy buddy = GLMisc.GetBuddy(1)!;
        // The answer goes by slot and not by what the core adds: core1 is the attack core although
        // its item 60 raises HP.
        Assert.Equal((1, 2, null),
            (GLMisc.GetEquipCoreAttackData(buddy)?.ID, GLMisc.GetEquipCoreLifeData(buddy)?.ID, GLMisc.GetEquipForceData(buddy)));
        // The entry for 5 is put in beforehand to show that the call empties the dictionary before
        // filling it by character id.
        var skills = new Dictionary<int, List<Skill>> { [5] = [] };
        GLMisc.GetSkillOfBuddy(buddy, skills);
        Assert.Equal("11: 1",
            string.Join(", ",
                skills.Select(
                    static entry => $"{entry.Key}: {string.Join(' ', entry.Value.Select(static skill => skill.Data!.ID))}")));
        // The 140 are 40 HP of character 11 and 100 from core 60. No buddy gives 0.
        Assert.Equal((0, 140),
            (GLMisc.GetAttributeValueWithCompositeValue(null, 0, 0, 0),
                GLMisc.GetAttributeValueWithCompositeValue(buddy, 0, 0, 0)));

        GameData_Skill skill = Singleton<DataHub>.Get().GetData<GameData_Skill>(1)!;
        // The player holds three of item 81, just as many as the skill asks for, and that is
        // enough. Item 80 is not held and does not count here.
        Assert.Equal((true, false), (GLMisc.IsMySkillUnlockOk(skill), GLMisc.IsMySkillUnlockOk(null)));
        // This changes the very row the check is given, so it has to come after the case that
        // succeeds.
        skill.ConsumeItemNum[0] = 4;
        Assert.False(GLMisc.IsMySkillUnlockOk(skill));
        Assert.False(GLMisc.IsSkillTypeCanUpgrade(null));
        // Rows come by skillLevel, so ID 2 with level 1 leads. The flag keeps just those that have
        // an awakenLevel.
        Assert.Equal([2, 1], GLMisc.GetSkillLevels(1, false).Select(static row => row.ID));
        Assert.Equal([1], GLMisc.GetSkillLevels(1, true).Select(static row => row.ID));
    }

    [Fact]
    public void Rooms_list_their_players_in_order()
    {
        var brief = new Dictionary<int, Proto_getUserDataBatch_userBriefData> { [8] = new() { user_name = "Mika", lvl = 12 } };
        // The order of the ids is kept. User 9 has no brief data but still gets an entry, with an
        // empty name and level 0, and the second argument names the leader.
        List<GVETeam_player> players = GLMisc.GetGVETeamPlayerList([9, 8], 8, brief);
        Assert.Equal(["9  0 False", "8 Mika 12 True"],
            players.Select(static player => $"{player.userId} {player.name} {player.lvl} {player.isLeader}"));
        // Missing data is answered in two ways: player lists and portrait frames come back empty
        // and can be looped over, while the other lookups give null and need a check.
        Assert.Empty(GLMisc.GetGVETeamPlayerList(null, 8, brief));
        Assert.Null(GLMisc.CreatePlayer(5, null));
        Assert.Null(GLMisc.GetTeamRoomData(null, brief));
        Assert.Empty(GLMisc.GetAllPortraitFrame());
        Assert.Null(GLMisc.GetBusinessUIList(1));
        Assert.Null(GLMisc.GetBusinessTaskReward(1));
        Assert.Null(GLMisc.GetGainOfTypeByLevelId(1));
        Assert.Equal(0, GLMisc.GetFrameTime());
    }

    /// <summary>
    /// The phase is the share of a two-second cycle that has passed. The icon is on the ground at
    /// 0.3, at 5 for both 0.65 and 0.75, and at half that height at 0.95.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.65f, 5)]
    [InlineData(0.75f, 5)]
    [InlineData(0.95f, 2.5f)]
    public void An_icon_hops_twice_in_its_cycle(float phase, float height)
    {
        Transform icon = new SceneObject("icon").Transform;
        icon.LocalPosition = new Vector3(3, 9, 4);
        HeadlessPlatform platform = _game.Game.Platform;
        // The next frame is made long enough to land on the wanted phase. At 3 seconds and phase
        // 0.3, the even second ahead is 6, so the frame lasts 6 + 0.6 - 3 = 3.6 and ends at 6.6;
        // half of that is 3.3, whose fraction is 0.3.
        platform.SecondsPerFrame = Math.Ceiling(platform.Seconds / 2 + 1) * 2 + phase * 2 - platform.Seconds;
        _game.Game.Frames();
        double at = Clock.RealTime / 2 - Math.Floor(Clock.RealTime / 2);
        Assert.Equal(phase, at, 0.001);
        GLMisc.BounceIcon(icon);
        // The starting height of 9 is replaced rather than added to, while x and z stay as they
        // were.
        Assert.Equal(0, Vector3.Distance(new Vector3(3, height, 4), icon.LocalPosition), 0.2f);
    }

    [Fact]
    public void Places_are_kept_within_reach()
    {
        // The bound holds the least x, the least z, the greatest x and the greatest z. Height is
        // not part of it, so 50 stays.
        Vector4 bound = new(-1, -2, 3, 4);
        Assert.Equal(new Vector3(-1, 50, 4), GLMisc.CheckWithXOZBound(bound, new Vector3(-9, 50, 9)));
        Assert.Equal(new Vector3(2, 0, -2), GLMisc.CheckWithXOZBound(bound, new Vector3(2, 0, -2.5f)));
        // No ground is baked in this test, and the wanted place comes back unchanged.
        Assert.Equal(new Vector3(5, 0, 0), GLMisc.FindNavValidPoint(Vector3.Zero, new Vector3(5, 0, 0), 1));

        BoxCollider Box(float x)
        {
            BoxCollider box = new SceneObject("box").AddComponent<BoxCollider>();
            box.Transform.Position = new Vector3(x, 0, 0);
            box.Size = new Vector3(2, 2, 2);
            return box;
        }
        // The boxes are 2 wide: left spans -1 to 1, near 0.5 to 2.5 and far 8 to 10. Left and near
        // share 0.5 to 1, and the middle of that is the 0.75 expected below.
        BoxCollider left = Box(0), near = Box(1.5f), far = Box(9);
        Assert.Equal((true, false, false),
            (GLMisc.CheckTwoCollisionIntersection(left, near), GLMisc.CheckTwoCollisionIntersection(left, far),
            GLMisc.CheckTwoCollisionIntersection(left, null)));
        Assert.Equal(0.75f, GLMisc.FindApproximateCollisionPoint(left, near).X, 0.001f);

        Assert.True(GLMisc.GetButtonEnable(left.Object));
        // A button counts as enabled while its collider is on; a null object counts as disabled.
        left.IsOn = false;
        Assert.False(GLMisc.GetButtonEnable(left.Object) || GLMisc.GetButtonEnable(null));
        GLMisc.SetLocalZ(left.Transform, 7);
        Assert.Equal(new Vector3(0, 0, 7), left.Transform.LocalPosition);
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f, 0.5f), GLMisc.LerpColor(default, new Color(1, 1, 1, 1), 0.5f));
        // A share above 1 is held at the end colour instead of running past it.
        Assert.Equal(new Color(1, 1, 1, 1), GLMisc.LerpColor(default, new Color(1, 1, 1, 1), 7));
        // The search begins at the object itself, so its own component is found.
        Assert.Same(near, GLMisc.GetComponentInChild<BoxCollider>(near.Object));
    }
}

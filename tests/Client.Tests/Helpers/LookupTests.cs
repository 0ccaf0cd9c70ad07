/*
 * Checks the GLMisc methods that group, sort and rate table rows and the player's own things:
 * tasks, items, equipment, gems, awakening stages, exam teams, portraits, levels and their
 * bonuses. A test authors the rows it asks about, sets up the player through MasterPlayer where
 * needed, and compares answers, often as lists of ids so that order counts too. Rows must be
 * authored before Begin, or before GLMisc.Init in the first test, because the groups are built
 * from the rows present at that moment.
 */
namespace Kazro.Client.Tests.Helpers;

public sealed class LookupTests : IDisposable
{
    readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Fills the list with zeros up to ten entries. More than ten ids would ask for an array of
    /// negative length and throw.
    /// </summary>
    static int[] Ids(params int[] ids) => [.. ids, .. new int[10 - ids.Length]];

    [Fact]
    public void Groups_keep_the_tables_order_however_often_they_are_made()
    {
        // The common task and the business task share ID 5, so a step id alone does not name a
        // task; the kind must go with it.
        _game.Author(new GameData_Task { ID = 5, name = "common" })
            .Author(new GameData_BusinessTask
            {
                ID = 5,
                days = 2,
                seasonId = 1,
            }, new GameData_BusinessTask { ID = 6, days = 2, seasonId = 9 })
            .Author(new GameData_BuddyAwaken
            {
                ID = 1,
                buddyID = 1,
                level = 2,
            }, new GameData_BuddyAwaken { ID = 2, buddyID = 1, level = 1 })
            .Author(new GameData_Level
            {
                ID = 7,
                gveType = 3,
                difficulty = 2,
            }, new GameData_Level
            {
                ID = 8,
                gveType = 1,
                difficulty = 1,
            }, new GameData_Level
            {
                ID = 9,
                gveType = 3,
                difficulty = 2,
            }, new GameData_Level { ID = 10, gveType = 3, difficulty = 1 }, new GameData_Level { ID = 11 })
            .Author(new GameData_ClearanceChallenge
            {
                ID = 2,
                openLevel = 1,
                mainType = 1,
            }, new GameData_ClearanceChallenge { ID = 1, openLevel = 1, mainType = 3 });
        // The second round runs on the same tables. If Init added to its groups instead of
        // rebuilding them, the lists would double and the unique ids would no longer start at
        // 1000.
        for (int i = 0; i < 2; i++)
        {
            GLMisc.Init();
            Assert.Equal((1000, 1001, -1),
                (GLMisc.GetCommonTaskUniIDByStepId(5), GLMisc.GetUniIDByStepId(5, "_businessTask"),
                    GLMisc.GetStepIdByUniID(999)));
            // Season 1 has one task on day 2, since ID 6 belongs to season 9. A day without tasks
            // gives null, not an empty list.
            Assert.Equal("_businessTask", Assert.Single(GLMisc.GetBusinessTaskByDay(1, 2)!).AcquireId);
            Assert.Null(GLMisc.GetBusinessTaskByDay(1, 3));
            // Level 2 is authored before level 1, so the answers must go by level and not by
            // place: level 1 is ID 2, and the last stage is ID 1. Levels 0 and 3 lie outside the
            // rows and give null.
            Assert.Equal((2, 1, null, null),
                (GLMisc.GetAwakenData(1, 1)!.ID, GLMisc.GetLastAwakenData(1)!.ID, GLMisc.GetAwakenData(1, 0),
                    GLMisc.GetAwakenData(1, 3)));
            // Kinds come in the order the table first names them, so 3 stands before 1. Inside a
            // kind the levels go by difficulty and ties keep table order: 10 has difficulty 1,
            // then 7 and 9 share 2. ID 11 has no gveType and is left out.
            Assert.Equal("3: 10 7 9, 1: 8",
                string.Join(", ", GLMisc.GetAllGVELevelList()
                .Select(static kind => $"{kind.Key}: {string.Join(' ', kind.Value.Select(static level => level.ID))}")));
            // END does not narrow the choice: rows of mainType 1 and 3 both come, in order of ID
            // although 2 was authored first.
            Assert.Equal([1, 2],
                GLMisc.GetClearanceChallengeOfLevel(1, EnumClearanceChallengeGroup.END).Select(static row => row.ID));
            // Experence matches the row with mainType 3.
            Assert.Equal(1, Assert.Single(GLMisc.GetClearanceChallengeOfLevel(1, EnumClearanceChallengeGroup.Experence)).ID);
        }
    }

    [Fact, Logs("same uid", "error uid")]
    public void Things_are_sorted_by_the_chosen_key_first()
    {
        _game.Author(new GameData_Item { ID = 1, rare = 3 }, new GameData_Item { ID = 2, rare = 1 },
            new GameData_Item { ID = 3, rare = 3, itemSortType = 2 });
        // The arguments are uid, table id and level. Ids 9 and 4 have no row in the item table.
        List<ProtoData_Item> things =
            [Thing(0, 9, 9), Thing(11, 3, 1), Thing(12, 1, 1), Thing(13, 2, 7), Thing(14, 1, 5), Thing(15, 4, 1)];
        string Sorted(EnumItemSort key, bool ascending)
        {
            GLMisc.SortItemOrder(things, key, ascending);
            return string.Join(' ', things.Select(static thing => thing.itemId));
        }
        // Thing 15 has no row and counts as least rare, then comes 13 with rare 1. The other three
        // tie at rare 3 and are ordered by their levels 1, 3 and 5. Uid 0 stays last in both
        // directions, whatever its level.
        Assert.Equal("15 13 12 11 14 0", Sorted(EnumItemSort.Rare, true));
        Assert.Equal("14 11 12 13 15 0", Sorted(EnumItemSort.Rare, false));
        // Levels run 7, 5, 3, 1, 1. Things 12 and 15 tie, and rarity puts 12 first.
        Assert.Equal("13 14 11 12 15 0", Sorted(EnumItemSort.Level, false));
        // A null among the things must not break the sort. Where it ends up is left open, because
        // OfType drops it before the comparison.
        things.Insert(2, null!);
        GLMisc.SortItemOrder(things, EnumItemSort.Rare, true);
        Assert.Equal([15, 13, 12, 11, 14, 0], things.OfType<ProtoData_Item>().Select(static thing => thing.itemId));
        Assert.Empty(GLMisc.SortItemOrder(null, EnumItemSort.Type, true));

        // Uid 7 is registered twice and keeps its first id, 1. Uids 7 and 8 then share that id,
        // and the way back from it finds 7. The unknown uid 123 comes back unchanged and is
        // logged, while 0 gives 0.
        GLMisc.AddDictItemId(7, 1);
        GLMisc.AddDictItemId(7, 2);
        GLMisc.AddDictItemId(8, 1);
        Assert.Equal((1, 7, 123, 0),
            (GLMisc.GetItemCsvId(7), GLMisc.GetItemUid(1), GLMisc.GetItemCsvId(123), GLMisc.GetItemCsvId(0)));
        Assert.Contains("same uid item:7:12", _game.Game.LogText);
        Assert.Contains("error uid:123", _game.Game.LogText);

        static ProtoData_Item Thing(long uid, int id, int level) =>
            new() { itemId = uid, cItemId = id, itemNum = 1, level = level };
    }

    [Fact]
    public void Equipment_rises_by_levels_stars_and_sets()
    {
        // Integer division makes the stars: levels 1 to 20 give 20/20 up to 39/20, which is 1, and
        // levels 21 to 40 give 2.
        _game.Author([.. Enumerable.Range(1, 40).Select(static level => new GameData_Equip
            {
                ID = level, itemId = 50, level = level, star = (level + 19) / 20, positionId = 6, suit2Id = 1, suit4Id = 2,
                    levelUpExp = level switch { 1 => 50, 2 => 100, _ => 500 },
            })])
            .Author(new GameData_EquipSuit { ID = 1 }, new GameData_EquipSuit { ID = 2 })
            .Author(new GameData_EquipStar
            {
                ID = 1,
                itemId = 50,
                star = 1,
                costItemId = [0, 4, 0, 0, 0],
                costItemNum = [0, 2, 0, 0, 0],
            })
            .Author([.. Enumerable.Range(1, 20)
            .Select(static level => new GameData_EquipCoreLevel
            {
                ID = level,
                itemId = 60,
                level = level,
                breakLevel = (level - 1) / 10,
            })])
            .Begin();
        // The position and suit questions below are asked by uid, so the uids must first be tied
        // to item 50. Its positionId 6 becomes 5 for the client, and such a piece fits places 4
        // and 5 but not 3.
        for (int uid = 1; uid <= 4; uid++) GLMisc.AddDictItemId(uid, 50);
        Assert.Equal((5, true, true, false),
            (GLMisc.GetEquipPosition_client(1), GLMisc.IsEquipMatchPosition(1, 4), GLMisc.IsEquipMatchPosition(1, 5),
                GLMisc.IsEquipMatchPosition(1, 3)));
        // Star 3 has no rows, and the answer is then 1, not 0.
        Assert.Equal((20, 40, 1),
            (GLMisc.GetEquipMaxLevelOfStar(50, 1), GLMisc.GetEquipMaxLevelOfStar(50, 2), GLMisc.GetEquipMaxLevelOfStar(50, 3)));
        // From level 3 on the rows ask for 500, more than the 30 in hand and the 200 added, so the
        // answer cannot climb past the cheap first rows.
        Assert.Equal(2, GLMisc.GetEquipCanUpgradeLevel(new ProtoData_Item { cItemId = 50, level = 1, curexp = 30 }, 200));
        // The empty first place in the cost lists is passed over, so item 4 with its 2 leads. A
        // need made of zeros follows, which a caller has to expect.
        Assert.Equal(["4 2 0", "0 0 0"],
            GLMisc.GetNeedsOfUpgradeStar(new ProtoData_Item { cItemId = 50, star = 1 }, true)
                .Select(static need => $"{need.x} {need.y} {need.z}"));
        // Listening starts before the suits are asked for, since the signals come from inside
        // those calls. Two pieces give suit 1, four give both suits, and a uid of 0 counts as
        // nothing worn.
        List<string> told = PlayerGame.Hear<Signal_Equip__suitWear>();
        Assert.Equal([1], GLMisc.GetEquipSuit([1, 2, 0], false).Select(static suit => suit.ID));
        Assert.Equal([1, 2], GLMisc.GetEquipSuit([1, 2, 3, 4], true).Select(static suit => suit.ID));
        Assert.Equal(["2", "4"], told);
        // Levels 1 to 10 share breakLevel 0 and levels 11 to 20 share 1, so the limit is the last
        // level of the same group: 3 and 10 give 10, 11 gives 20. Level 25 has no row and comes
        // back as it is.
        Assert.Equal([10, 10, 20, 25],
            new[] { 3, 10, 11, 25 }.Select(static level => GLMisc.GetEquipCoreLevelBreakLimit(60, level)));
    }

    [Fact]
    public void The_best_gems_are_those_that_add_most()
    {
        _game.Author(new GameData_Buddy { ID = 1, character = Ids(11) }).Author(new GameData_Character { ID = 11, attack = 1000 })
            .Author(
                new GameData_EquipGem { ID = 1, attributeType = (int)CharacterAttribKey.AttackFactor, attBase = 500 },
                new GameData_EquipGem { ID = 2, attributeType = (int)CharacterAttribKey.Attack, attBase = 20 })
            .Begin();
        CharacterAttribute all = new(), extra = new();
        all.Set(CharacterAttribKey.Attack, 1000);
        extra.Set(CharacterAttribKey.Attack, 20);
        extra.Set(CharacterAttribKey.AttackFactor, 500);
        // The factor counts in ten-thousandths: 1000 * 500 / 10000 is 50, and the flat 20 makes it
        // 70.
        Assert.Equal(70, GLMisc.GetExtraValue(all, extra, CharacterAttribKey.Attack));
        // A negative factor turns the whole answer to 0; the flat 20 is not given either.
        extra.Set(CharacterAttribKey.AttackFactor, -1);
        Assert.Equal(0, GLMisc.GetExtraValue(all, extra, CharacterAttribKey.Attack));

        _game.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo { buddyid = 1, sel_characterid = 11 }], 1);
        // On an attack of 1000, gem 4 adds 20 + 50 = 70, gem 2 adds 50 and gem 1 adds 20. Gems 3
        // and 5 have no lines and are left out, as is the null put before them.
        ProtoData_Item[] gems = [Gem(1, 2, 0), Gem(2, 1, 0), Gem(3, 0, 0), Gem(4, 2, 1), Gem(5, 0, 0)];
        Assert.Equal([4, 2, 1],
            GLMisc.GetMaxBonusGems(_game.Master.BuddySubSystem.Main, [null!, .. gems])!.Select(static gem => gem.itemId));

        static ProtoData_Item Gem(long uid, int line1, int line2) => new() { itemId = uid, attr1 = line1, attr2 = line2 };
    }

    [Fact]
    public void Awakening_tells_what_each_stage_adds()
    {
        _game.Author(
                Stage(1, 100, "101 1"), Stage(2, 160, "101 1|102 2"), Stage(3, 250, ""))
            .Author(new GameData_BuddyExp { ID = 1, buddyID = 1, level = 40 },
            new GameData_BuddyExp { ID = 2, buddyID = 1, level = 50, awakenLevel = 1, exp = 9 })
            .Begin();
        // A row holds the total reached at its stage, so the gain is the difference to the row
        // before: 160 - 100 = 60 and 250 - 160 = 90. The first stage gains its whole 100, and
        // stages 0 and 4 have no row and gain 0.
        Assert.Equal([0, 100, 60, 90, 0], Enumerable.Range(0, 5).Select(static stage => GLMisc.GetBasisIncrement(1, stage).x));
        // Hit is a tenth of hp in these rows, so stage 2 adds 16 - 10 = 6. HP gives 0 here
        // although the rows differ; its gain is told by GetBasisIncrement.
        Assert.Equal((6, 0),
            (GLMisc.GetAttriIncrement(CharacterAttribKey.Hit, 1, 2), GLMisc.GetAttriIncrement(CharacterAttribKey.HP, 1, 2)));
        // Stage 1 yields nothing although its row names 101 1. Stage 2 repeats that entry and adds
        // 102 2, so just the new one is reported.
        Assert.Empty(GLMisc.GetSkillIncrement(1, 1));
        Assert.Equal([KeyValuePair.Create(102, 2)], GLMisc.GetSkillIncrement(1, 2));
        // No row fits the second question, and the answer is then 1 rather than 0.
        Assert.Equal((9, 1), (GLMisc.GetBuddyAllExp(1), GLMisc.GetBuddyLevelExp(2, 3)));

        static GameData_BuddyAwaken Stage(int level, int hp, string skills) =>
            new() { ID = level, buddyID = 1, level = level, hp = hp, hit = hp / 10, skillBonus = skills };
    }

    [Fact]
    public void An_exam_lends_the_buddy_of_the_players_sex()
    {
        _game.Author(new GameData_Buddy { ID = 1, character = Ids(11) }, new GameData_Buddy { ID = 2, character = Ids(12) },
            new GameData_Buddy { ID = 3, character = Ids(12) })
            .Author(new GameData_Character { ID = 11, skills = [501, .. new int[8]] }, new GameData_Character { ID = 12 })
            .Author(new GameData_Skill { ID = 501, type = (int)SkillType.Ougi, sp = 30 }).Begin();
        // Each entry fills one place in the team. A pair such as 1|2 is chosen from by the
        // player's sex: buddy 1 at first, buddy 2 once Sex is 1. Buddy 77 has no row and leaves
        // null in its place.
        var exam = new GameData_ClearanceChallenge { buddyId = ["1|2", "3", "77"] };
        Assert.Equal([1, 3, null], GLMisc.GetTeamByClearanceData(exam)!.Standings.Select(static buddy => buddy?.ID));
        Assert.Equal("30 SP",
            GLMisc.GetSkillConsumeText(GLMisc.GetOugiSkillOfCharacter(_game.Master.TeamSubSystem.GetTeam(0)!.Captain!.BindChar)));
        _game.Master.Sex = 1;
        Assert.Equal(2, GLMisc.GetTeamByClearanceData(exam)!.Captain!.ID);

        ProtoData_buddyInfo[] others = [.. new[]
        {
            1,
            3,
        }.Select(static id => new ProtoData_buddyInfo { buddyid = id, character_list = [new ProtoData_buddyInfoCharData()] })];
        // curTeamId counts from zero, so 1 takes the second team. Its order 3, 1 is kept and the
        // third place is null.
        var teams = new ProtoData_TeamList
        {
            curTeamId = 1,
            list = [new ProtoData_TeamBuddy(), new ProtoData_TeamBuddy { arr = [3, 1] }],
        };
        Assert.Equal([3, 1, null], GLMisc.GetSomeoneCurrentTeam(teams, others, null).Select(static buddy => buddy?.ID));
    }

    [Fact]
    public void Portraits_fall_back_to_the_players_nature()
    {
        Singleton<PlayerDataCacheManager>.Get().Save<CSV_portrait>(
        [
            new() { id = 1, def = 4, sort = 2 }, new() { id = 2, def = 1, sort = 1 }, new() { id = 3, def = 1, sort = 2 },
            new() { id = 5001, type = 1 }, new() { id = 5002, type = 1 },
        ]);
        MasterPlayer master = _game.Master;
        master.Disposition = 1;
        master.Portrait_headId = 5002;
        master.Portrait_frameId = 0;
        // 5002 is a row of type 1, a frame, and cannot serve as a head. The portrait falls back to
        // the rows whose def equals the disposition 1, and of 2 and 3 the one with the larger sort
        // is taken. Frame 0 has no row, and 5001 stands in for it.
        Assert.Equal((3, 5001), (GLMisc.GetMyPortrait()!.id, GLMisc.GetPlayerPortraitFrame()!.id));
        master.Portrait_headId = 1;
        master.Portrait_frameId = 5002;
        // Head 1 has a row but is not owned yet, so the fallback stays until UpdatePortrait adds
        // it.
        Assert.Equal((3, 5002), (GLMisc.GetMyPortrait()!.id, GLMisc.GetPlayerPortraitFrame()!.id));
        master.PackageSubSystem.UpdatePortrait([1]);
        Assert.Equal(1, GLMisc.GetMyPortrait()!.id);
        Assert.False(GLMisc.CheckPortraitIsOwn(0));
    }

    [Fact]
    public void Levels_tell_their_time_their_sweeps_and_their_chapters()
    {
        _game.Author(new GameData_Level
        {
            ID = 1,
            type = 2,
            chapterId = 2,
            dungeonId = 2,
            sweepCond = "1 10 1|11 99 3",
            loseCondition = "15 0 x|16 0 60|16 0 90",
        }, new GameData_Level
        {
            ID = 2,
            type = 2,
            chapterId = 2,
            dungeonId = 1,
        }, new GameData_Level
        {
            ID = 3,
            type = 2,
            chapterId = 2,
            dungeonId = 1,
        }, new GameData_Level { ID = 4, type = 2, chapterId = 1, dungeonId = 5 },
            new GameData_Level { ID = 5, type = 2, chapterId = 3, preLevel = 4 }).Begin();
        // The condition beginning with 15 has no bearing on the time, so its unreadable x does no
        // harm. Of the two beginning with 16, the later and larger gives the limit.
        Assert.Equal(90, GLMisc.GetNowLevelTimeLimit(Singleton<DataHub>.Get().GetData<GameData_Level>(1)));
        // A sweep condition reads as from, to and count. Rank 12 lies in 11 to 99 and gets 3, rank
        // 0 lies in no range and gets 0, and least is 1 for both.
        foreach ((int rank, int count) in ((int, int)[])[(12, 3), (0, 0)])
        {
            _game.Master.ClearanceSubSystem.Level = rank;
            Assert.Equal((count, 1), (GLMisc.GetLevelSweepTotalCount(1, out int least), least));
        }
        // Chapters come by number and their levels by dungeonId, so 2 stands before 1. Level 3
        // repeats the dungeon of level 2 and is dropped. Level 5, which has a preLevel and no
        // dungeon, does not appear, nor does its chapter.
        Assert.Equal("4 | 2 1",
            string.Join(" | ",
                GLMisc.GetLevelDataByChapterId()
                    .Select(static chapter => string.Join(' ', chapter.Select(static level => level.ID)))));
        // A reward with missing fields becomes null at its place, so the list keeps the length of
        // the JSON array.
        Assert.Equal(["1 2 3 4 5", "none"], GLMisc.GetIntegralRewardList("""[{"type":1,"item_id":2,"item_num":3,"star":4,"level":5},{"type":1}]""")
            .Select(static reward => reward is null ? "none" : string.Join(' ', reward)));
    }

    [Fact]
    public void Bonuses_of_a_level_favour_a_line_up_once_a_kind()
    {
        _game.Author(new GameData_Buddy { ID = 1, character = Ids(11) }).Author(new GameData_Character { ID = 11 })
            .Author(new GameData_ModelAvatar { ID = 70, buddyId = "1", disposition = 1, defaultModel = 1 })
            .Author(new GameData_Level { ID = 3, name = "門" }).Begin();
        _game.Master.BuddySubSystem.Refresh([new ProtoData_buddyInfo { buddyid = 1, sel_characterid = 11 }], 1);
        string now = $"{Misc.GetServerTime_tsMs() - 5000}", later = $"{Misc.GetServerTime_tsMs() + 5000}";
        string Gain(int id, int strike, string who, int gain, string dates = "") => $$"""
            {"id":{{id}},"priority":{{id}},"level_id":3,"effect_type":{{strike}},"effect_extra_id":"{{who}}","effect_result":{{gain}},"use_change":-{{id}},"reward_show":"5 {{id}} 1 1|6 1"{{dates}}}
            """;
        // The ids are powers of two, so a sum tells which rows took part. Row 64 is within its
        // dates, but its daily window is a moment before midnight, and outside that it adds
        // nothing.
        string[] gains = [Gain(1, 1, "9", 1), Gain(2, 1, "9|1", 1), Gain(4, 1, "1", 1), Gain(8, 2, "70", 1), Gain(16, 1, "1", 2), Gain(32, 0, "", 2), Gain(64, 0, "", 2, $$""","start_date":"{{now}}","end_date":"{{later}}","daily_start_date1":"23:59:58","daily_end_date1":"23:59:59" """),];
        ClientCsvCacheSystem.Proto_RefreshDungeonGainCsv(null, false);
        _game.Answer("/LevelEffect/", $$$"""{"DATA":{"version":1,"gameData":[{{{string.Join(',', gains)}}}]}}""");

        Buddy?[] lineUp = [null, _game.Master.BuddySubSystem.Main];
        // Row 1 asks for buddy 9, who is absent. Rows 2 and 4 are of one kind and both fit buddy
        // 1, but just row 2 counts; row 8 fits through avatar 70. That makes 2 + 8. The short
        // reward entry 6 1 yields nothing.
        Assert.Equal([5, 2 + 8, 1, 1], Assert.Single(GLMisc.GetExtraOutputGain(3, lineUp)!));
        Assert.Equal(-(16 + 32), GLMisc.GetConsumeDecreaseGain(3, lineUp));
        // Without a line-up, row 16 has no buddy to fit, while row 32 asks for nobody and still
        // counts.
        Assert.Equal(-32, GLMisc.GetConsumeDecreaseGain(3, []));
        Assert.Equal((true, 4), (GLMisc.CheckHasGainOfBuddy(3, lineUp[1], out int strike), strike));
        Assert.Null(GLMisc.GetExtraOutputGain(4, lineUp));
    }
}

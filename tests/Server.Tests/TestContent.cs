using Kazro.Tables;

namespace Kazro.Server.Tests;

/// <summary>A little content that gives every feature something to work with.</summary>
static class TestContent
{
    public const int Gold = 2, StaminaItem = 3, ExpItem = 100, Material = 101, Core = 110, LifeCore = 111, Gem = 112,
        CoreFood = 113, Gift = 120, TaskItem = 121, Shard = 130, BuddyItem = 131, Skin = 132, Coin = 140;
    public const int LevelGold = 100;
    public const int Level = 1000, SweepLevel = 1001, RiskLevel = 1002, ClimbLevel = 1003, BossLevel = 1004, SeasonLevel = 1005;
    public const int ClimbActivity = 3, BossActivity = 4, SeasonActivity = 5;

    public static void Write(string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "server"));

        void Table<T>(params T[] rows) where T : DataBase
        {
            TableWriter writer = new();
            foreach (T row in rows) row.Encode(writer);
            File.WriteAllBytes(Path.Combine(folder, "server", typeof(T).Name), writer.ToArray());
        }

        void Server(string name, string csv) => File.WriteAllText(Path.Combine(folder, "server", name), csv);

        Table(new GameData_Item { ID = 1, itemType = 1 }, new GameData_Item { ID = Gold, itemType = 2 },
            new GameData_Item { ID = StaminaItem, itemType = 3 }, new GameData_Item { ID = 4, itemType = 4 },
            new GameData_Item { ID = 5, itemType = 30 }, new GameData_Item { ID = ExpItem, itemType = 5 },
            new GameData_Item { ID = Material, itemType = 99, maxquantity = 500, exchangeId = 1, decomposeGet = "2 10 1 1" },
            new GameData_Item { ID = Core, itemType = 18 }, new GameData_Item { ID = LifeCore, itemType = 19 },
            new GameData_Item { ID = Gem, itemType = 20 }, new GameData_Item { ID = CoreFood, itemType = 23 },
            new GameData_Item { ID = Gift, itemType = 6, giftId = 1 }, new GameData_Item { ID = TaskItem, itemType = 12 },
            new GameData_Item
            {
                ID = Shard,
                itemType = 33,
            }, new GameData_Item { ID = BuddyItem, itemType = 14, forceUse = 1, rare = 5 },
            new GameData_Item { ID = Skin, itemType = 32, forceUse = 1, maxquantity = 1 },
            new GameData_Item { ID = Coin, itemType = 16 });
        Table(new GameData_ItemEffect
        {
            ID = ExpItem,
            value = 50,
        }, new GameData_ItemEffect { ID = CoreFood, value = 100, itemId1 = Gold, itemNum1 = 1 },
            new GameData_ItemEffect { ID = Shard, type = 4, value = 5, ext1 = "3" },
            new GameData_ItemEffect { ID = BuddyItem, type = 2, value = 4 },
            new GameData_ItemEffect { ID = Skin, type = 6, value = 70 });
        Table(new GameData_ItemExchange
        {
            ID = 1,
            itemId = Material,
            itemNum = 1,
            useItemId = Gold,
            useItemNum = 10,
            frequency = 2,
            useItemMutiply = 1,
            useItemAdd = 5,
            type = 1,
            limit = "1 99 5"
        });
        Table(
            Buddy(1, 11), Buddy(2, 21), Buddy(3, 31), Buddy(4, 41, 42));
        Table(new GameData_Character { ID = 11, attack = 1000, skills = [500, 0, 0, 0, 0, 0, 0, 0, 0] },
            new GameData_Character { ID = 21, attack = 1000, skills = [500, 501, 0, 0, 0, 0, 0, 0, 0] },
            new GameData_Character { ID = 31 }, new GameData_Character { ID = 41 },
            new GameData_Character { ID = 42, consumeItemId1 = Gold, consumeItemNum1 = 1 });
        Table([.. Enumerable.Range(1, 4)
            .SelectMany(buddy => Enumerable.Range(1, 10)
                .Select(level => new GameData_BuddyExp
                {
                    ID = buddy * 100 + level,
                    buddyID = buddy,
                    level = level,
                    awakenLevel = level > 5 ? 2 : 1,
                    exp = (level - 1) * 100,
                }))]);
        Table(new GameData_BuddyAwaken { ID = 1, buddyID = 2, level = 1 },
            new GameData_BuddyAwaken { ID = 2, buddyID = 2, level = 2, item1 = Material, num1 = 2 });
        Table([.. Enumerable.Range(1, 3)
            .Select(level => new GameData_SkillLevel
            {
                ID = level,
                skillId = 500,
                skillLevel = level,
                awakenLevel = 1,
                costItemId1 = Gold,
                costItemNum1 = 5,
            })]);
        Table(new GameData_Talent { ID = 600, buddyId = 2, costTalentItem = Gold, costItemNum = 1 });
        Table(new GameData_ModelAvatar { ID = 70, buddyId = "2" },
            new GameData_ModelAvatar { ID = 71, type = 1, charId = "1", defaultModel = 1 });
        Table(new GameData_EquipCore { ID = 1, itemId = Core, classId = 1, type = 1 },
            new GameData_EquipCore { ID = 2, itemId = LifeCore, classId = 1, type = 2 });
        Table([.. Enumerable.Range(1, 4)
            .Select(level => new GameData_EquipCoreLevel { ID = level, itemId = Core, level = level, breakLevel = (level + 1) / 2,
            exp = 100, ownexp = 10,
            breakItemId1 = Gold, breakItemNum1 = 7 })]);
        Table([.. Enumerable.Range(1, 4)
            .Select(line => new GameData_EquipGem { ID = line, type = 1, attributeType = line, odds = 10 })]);
        Table(new GameData_Level
        {
            ID = Level,
            gveType = 1,
            type = 2,
            succ_itemid = StaminaItem,
            succ_itemnum = 6,
            rewardType = $"{Gold} {LevelGold}|4 120|101 3",
            starCondition = "20|21",
            canRespawn = 1,
            respawnNum = 2,
            respawnId = 1,
            consume_id = Gold,
            consume_num = 1
        },
            new GameData_Level
            {
                ID = SweepLevel,
                preLevel = Level,
                canSweep = 1,
                sweepCond = "1 99 2",
                rewardType = "2 10|101 1",
                fail_itemid = Gold,
                fail_itemnum = 1
            },
            new GameData_Level { ID = RiskLevel }, new GameData_Level { ID = ClimbLevel },
            new GameData_Level { ID = BossLevel, respawnId = 1 },
                new GameData_Level { ID = SeasonLevel });
        Table(new GameData_LevelStar { ID = 20, type = 4, parameter = 5, op = ">=", rewardItem = "2 1" },
            new GameData_LevelStar { ID = 21, type = 3, parameter = 2, op = "<=", rewardItem = "2 1" });
        Table(new GameData_Respawn { ID = 1, itemId = Gold });
        Table(new GameData_LongLevelReward { ID = 1, levelId = RiskLevel, rewardShow = "2 5" });
        Table(new GameData_ClearanceLevel
        {
            ID = 1,
            burnLimit = 2,
            levelExp = 10,
            rewardShow1 = "2 1",
            rewardShow2 = "2 1",
            rewardShow3 = "2 1",
        }, new GameData_ClearanceLevel { ID = 2, levelExp = 50, rewardShow1 = "2 1", rewardShow2 = "2 1", rewardShow3 = "2 1" });
        Table(new GameData_ClearanceChallenge { ID = 1, buddyId = ["", "", ""], mainType = 1, openLevel = 1, rewardExp = 5 },
            new GameData_ClearanceChallenge { ID = 2, buddyId = ["", "", ""], mainType = 2, openLevel = 1, rewardExp = 5 },
            new GameData_ClearanceChallenge
            {
                ID = 3,
                buddyId = ["", "", ""],
                mainType = 3,
                openLevel = 1,
                challengeParam2 = 2,
                rewardExp = 5,
            });
        Table(new GameData_Task { ID = 1, goal = "5 1000 1|11 0 3", rewardShow = "2 10", autoNextStepId = 2 },
            new GameData_Task { ID = 2 }, new GameData_Task
            {
                ID = 3,
                taskType = 2,
                goal = "1 30001 5",
                costItem = "2 1",
                rewardShow = "2 1",
                ext2 = "20",
            }, new GameData_Task
            {
                ID = 4,
                taskType = 5,
                ext1 = "1",
            }, new GameData_Task
            {
                ID = 5,
                taskType = 1,
                rewardShow = "2 1",
            }, new GameData_Task { ID = 6, taskType = 7, costItem = "2 1", rewardShow = "2 1" },
            new GameData_Task { ID = 7, taskType = 4, taskId = 800, goal = "2 2 1", rewardShow = "2 1" });
        Table(new GameData_TaskDele { ID = 800, cost = "2 1", refund = "2 1", reward = "2 2" });
        Table(new GameData_TaskType { ID = 1, taskType = 2, value = 20, rewardShow = "2 1" },
            new GameData_TaskType { ID = 2, taskType = 5, value = 1, rewardShow = "2 1" });
        Table(new GameData_TaleStory { ID = 1, taleID = 1, stepID = 5 });
        Table(new GameData_BusinessTask { ID = 1, seasonId = 1, days = 1, costItem = "2 1", rewardShow = "2 1" });
        Table(new GameData_BusinessTaskReward { ID = 1, seasonId = 1, days = 1, item = "2 1" });
        Table(new GameData_ActivityFund { ID = 1 });
        Table(new GameData_Trade { ID = Material, TabType = 1, LowPrice = 1, HighPrice = 9, Tax = 1000 });
        Table(new GameData_Guild { ID = 1, lvl = 1, exp = 1000, max_s = 10, max_v = 1 });
        Table(new GameData_XBossConf { ID = 1, levelId = BossLevel, gameTime = 600 });
        Table(new GameData_World { ID = 1, mainScene = ["", ""], gameScene = ["", ""], city = 1, playerSync = 1 },
            new GameData_World { ID = 2, mainScene = ["", ""], gameScene = ["", ""], city = 2 });
        Table(new GameData_Teleport { ID = 1, portWorldId = 1 },
            new GameData_Teleport { ID = 2, portWorldId = 2, staminaCost = 3 });
        Table(new GameData_SortReward { ID = 1, sortid = 1, rank_range_begin = 1, rank_range_end = 100 });
        Table(new GameData_SurvivalLevelReward { ID = 1, seasonId = 3, level = 1, rewardShow = "2 1" });
        Table(new GameData_SurvivalReset { ID = 1, seasonId = 3, resetCount = 1, itemId = Gold, itemNum = 1 });
        (string Name, int Value, string Text)[] config = [("GLOBAL_CONFIG_TELEPORT_CROSS_CITY_COST", 2, ""),
            ("GLOBAL_CONFIG_RENAME_ITEM", 0, "2 1"), ("GLOBAL_CONFIG_GEM_POSITION2", 2, ""),
            ("GLOBAL_CONFIG_GEM_POSITION3", 3, ""), ("GLOBAL_CONFIG_GEM_ITEMID", Gold, ""), ("GLOBAL_CONFIG_GEM_ITEMNUM", 1, ""),
            ("GLOBAL_CONFIG_FRIEND_GIFT_ID", Gold, ""), ("GLOBAL_CONFIG_FRIEND_GIFT_NUM", 1, ""),
            ("GLOBAL_CONFIG_ANOTHER_GOLD", Coin, ""), ("GLOBAL_CONFIG_PASSPORT_UPGRADE_ONE", 1, ""),
            ("GLOBAL_CONFIG_PASSPORT_UPGRADE_TWO", 1, ""), ("GLOBAL_CONFIG_PASSPORT_UPGRADE_EXP", 5, ""),
            ("GLOBAL_CONFIG_CREATE_GUILD", 0, "2 1"), ("GLOBAL_CONFIG_GUILD_CHANGE_NAME", 0, "2 1"),
            ("GLOBAL_CONFIG_GUID_DONATE_COUNT", 5, ""), ("GLOBAL_CONFIG_GUID_DONATE_USED_ITEM", 0, "2 1"),
            ("GLOBAL_CONFIG_GUID_DONATE_GET_ITEM", 0, "101 1"), ("GLOBAL_CONFIG_GUID_COIN", 50, ""),
            ("GLOBAL_CONFIG_DELE_MAX_PUBLISH_NUM", 5, ""), ("GLOBAL_CONFIG_DELE_REFRESH_COST", 0, "2 1"),
            ("GLOBAL_CONFIG_REWARD_MAX_REFRESH_NUM", 5, ""), ("GLOBAL_CONFIG_DELE_CREDIT_RATE", 10, ""),];
        Table([.. config.Select((entry, i) => new GameData_GlobalConf
        {
            ID = i + 1,
            name = entry.Name,
            value = entry.Value,
            valueStr = entry.Text,
        })]);

        Server("Start",
            "kind,id,num\nitem,1,100\nitem,2,1000\nitem,3,100\nitem,100,10\nitem,101,50\nitem,110,2\nitem,111,1\nitem,112,1\n"
            + "item,113,9\n"
                + "item,120,2\nitem,130,5\nitem,140,900\ntask,1,\nmail,1,\nskin,70,\nportrait,1,");
        Server("ShopItem",
            "id,item_id,shop_type,amount,pay_item_id,pay_value,sale_value,discount_info,sell_flag,limit,terms_type,"
            + "sale_end_at\n1,101,3,2,2,10,8,80%,1,"
                + "1 0 3,1,9999999999999\n2,101,1,1,2,10,0,100%,1,,0,0");
        foreach (string table in "SystemOpen LevelEffect GachaDetail GachaStage ActivityAccuReward ActivitySortReward SortConfig"
            .Split(' '))
        {
            Server(table, "id\n1");
        }
        Server("MonthlyCard", "day,item_id,num\n1,2,1");
        Server("XbossReward", "boss_id\n1");
        Server("BusinessGlobalConf", "id,enum_name,value\n1,GLOBAL_CONFIG_RENAME_ENABLE,1");
        Server("BusinessSeason", "season_id,season_type,begin_time,end_time\n1,2,0,9999999999999");
        Server("Season",
            $"season_id,act_id,begin_time,end_time,itemid,itemnum\n3,{ClimbActivity},0,9999999999999,2,1\n5,{SeasonActivity},0,"
                + $"9999999999999,2,1");
        Server("Passport", "id,season_id,level,exp,reward,better_reward,buy_level\n1,1,1,0,2 1,2 1,1 1\n2,1,2,50,2 1,2 1,1 1");
        Server("ActivityBoss", $"id,bossblood,actid\n1,1000,{BossActivity}");
        Server("Activity",
            $"act_id,type,level_id,is_show,item_id1,item_num1,max_player\n{Level},1,{Level},1,2,1,3\n{ClimbActivity},3,"
            + $"{ClimbLevel},1,0,0,1\n"
                + $"{BossActivity},2,{BossLevel},1,2,1,0\n{SeasonActivity},5,{SeasonLevel},1,0,0,0");
        Server("GachaPool",
            "id,type,one_lottery_id1,one_lottery_itemid,one_lottery_itemnum,ten_lottery_itemid,ten_lottery_itemnum\n"
                + "1,2,1,2,1,2,9");
        Server("GachaItem", "id,poolid,itemid,itemnum,rate\n1,1,101,1,100\n2,1,131,1,1");
        Server("GachaRule", "id,poolid,type,count,rare,item_type,name\n1,1,2,60,1,0,Sure");
        Server("Portrait", "id,def\n1,0");
        Server("Business", "id,cond_type,cond_val,reward_1\n1,1,1,2 1");
        Server("SignIn", "day,itemid,itemnum\n1,2,1");
        Server("GuildShop",
            "id,item_id,shop_type,amount,pay_item_id,sale_value,limit,sale_end_at\n1,101,1,1,2,1,1 0 "
                + "5,2999-12-31-00:00:00\n2,101,2,1,0,1,1 0 5,");
        Server("RandomPlay", "worldId,positionId,levelId\n1,1,1000");
        Server("Mail", "id,title,itemlist,read_display\n1,Welcome,2 5|101 1,1\n2,Over,101 499,1");
        Server("SigninLimit", "id,act_days,reward_day1\n1,1,2 1");
        Server("StoryGift", "kind,id,step\nbuddy,4,1\nmail,1,1\nmail,2,1");
        Server("Gift", "id,itemlist\n1,2 5|132 1");
        Server("ExchangeCode", "code,itemlist\nHELLO,2 5");
        Server("Citizen", "name,buddyid,level,lines\nAki,1,20,Hello|Nice day\nRin,2,30,\"Shall we, then?\"");

        static GameData_Buddy Buddy(int id, int character, int other = 0) =>
            new() { ID = id, classid = 1, character = [character, other, 0, 0, 0, 0, 0, 0, 0, 0] };
    }
}

using System.Reflection;
using System.Text.Json.Nodes;
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Kazro.Client.Tests;
using Kazro.Client.World;
using Kazro.Protocol;
using Xunit;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

/// <summary>
/// Every request of the client, sent through its own class: it must succeed, and its reply must fill every field that the client
/// knows.
/// </summary>
public sealed class RequestTests : IDisposable
{
    /// <summary>Fields that the client fills itself, and two lists that no screen reads.</summary>
    static readonly string[] NotAnswered = ["ProtoData_Task_getList._flag", "ProtoData_Friend_Info.IsOnline",
        "ProtoData_Item.ClientUse",
        .. "user_name lvl portrait box loginTime offTime comval".Split(' ')
            .Select(field => "ProtoData_Guild__guildMember_info1." + field), "Proto_Buddy_getUserData_userData.ITEM_LIST",
        "Proto_Buddy_getUserData_userData.TALENT_DATA",];

    /// <summary>
    /// Refused by design, since nobody here owns a card or old equipment, or needing a running battle or a master long away.
    /// </summary>
    static readonly Type[] Refused = [typeof(Proto_MonthCard__getAward), typeof(Proto_WeekCard__getAward),
        typeof(ProtoData_GrowthFund__getReward), typeof(Proto_Room_Create), typeof(Proto_GVETeam_continue),
        typeof(Proto_Guild__replaceMaster), typeof(Proto_Equip__putOn), typeof(Proto_Equip__takeOff),
        typeof(Proto_Equip__upgradeLevel), typeof(Proto_Equip__upgradeStar),];

    readonly TestServer _server = new();
    readonly HashSet<Type> _sent = [];
    readonly HashSet<string> _filled = [];

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Every_request_is_answered_with_all_that_the_client_reads()
    {
        TestPlayer me = new(_server, "me") { Watch = Watch }, friend = TestPlayer.Create(_server, "Friend");
        friend.Watch = Watch;
        SignIn(me);
        Grow(me);
        Trade(me);
        Meet(me, friend);
        Play(me);
        Work(me, friend);
        Found(me, friend);
        Leave(me);

        foreach (Type refused in Refused) _sent.Add(refused);
        HashSet<string> expected = [];
        foreach (var entry in RequestCatalogue.All) if (!Refused.Contains(entry.Type)) Expect(entry.Type, expected);
        string[] unsent = [.. RequestCatalogue.All.Select(entry => entry.Type).Except(_sent).Select(type => type.Name)];
        string[] unfilled = [.. expected.Except(_filled).Where(field => !NotAnswered.Contains(field))];
        Assert.True(unsent.Length == 0, "not sent: " + string.Join(' ', unsent));
        Assert.True(unfilled.Length == 0, "not answered: " + string.Join(' ', unfilled));
    }

    void Watch(Type request, JsonObject reply)
    {
        _sent.Add(request);
        Note(request, reply);
    }

    /// <summary>Notes which fields of a record came; one record's fields count wherever that record is used.</summary>
    void Note(Type type, JsonNode? node)
    {
        if (node is JsonArray array) foreach (JsonNode? element in array) Note(type, element);
        if (node is not JsonObject record) return;
        foreach (FieldInfo field in Fields(type))
        {
            if (record[field.Name] is not { } value) continue;
            _filled.Add($"{type.Name}.{field.Name}");
            if (RecordOf(field) is { } inner) Note(inner, value);
        }
    }

    static IEnumerable<FieldInfo> Fields(Type type) =>
        type.GetFields().Where(field => !field.IsStatic && field.DeclaringType != typeof(Proto_Base));

    static Type? RecordOf(FieldInfo field)
    {
        Type type = field.FieldType.GetElementType() ?? field.FieldType;
        return type.Namespace == typeof(Proto_Base).Namespace ? type : null;
    }

    static void Expect(Type type, HashSet<string> expected)
    {
        foreach (FieldInfo field in Fields(type))
        {
            if (expected.Add($"{type.Name}.{field.Name}") && RecordOf(field) is { } inner) Expect(inner, expected);
        }
    }

    /// <summary>The way of a new account to the city.</summary>
    static void SignIn(TestPlayer me)
    {
        me.Watch!(typeof(Proto_CheckVersion), JsonNode.Parse(me.Post(Proto_CheckVersion.GetUrl("1", "kazro"), []))!.AsObject());
        me.Watch!(typeof(Proto_GetServerStatus),
            JsonNode.Parse(me.Post(Proto_GetServerStatus.GetUrl("kazro", "1"), []))!.AsObject());
        Assert.Equal(2, me.SignIn().STATUS);
        me.Send<Proto_Log>(Proto_Log.GetUrl, "{}");
        Table<Proto_CSV__shop>("ShopItem");
        Table<Proto_CSV__signInLimit>("SigninLimit");
        Table<Proto_CSV__systemOpen>("SystemOpen");
        Table<Proto_CSV__dungeonGain>("LevelEffect");
        Table<Proto_CSV__businessSeason>("BusinessSeason");
        Table<Proto_CSV__businessGlobalConfig>("BusinessGlobalConf");
        Table<Proto_CSV__gachaItem>("GachaItem");
        Table<Proto_CSV__gachaDetail>("GachaDetail");
        Table<Proto_CSV__gachaStage>("GachaStage");
        me.Send<Proto_Gacha__getPoolList>(Proto_Gacha__getPoolList.GetUrl);
        Table<Proto_CSV__monthlyCard>("MonthlyCard");
        Table<Proto_CSV__passport>("Passport");
        Table<Proto_CSV__activityAccuReward>("ActivityAccuReward");
        Table<Proto_CSV__activityBoss>("ActivityBoss");
        Table<Proto_CSV__activitySortReward>("ActivitySortReward");
        Table<Proto_CSV__season>("Season");
        Table<Proto_CSV__rank>("SortConfig");
        Table<Proto_CSV__guildBossReward>("XbossReward");

        me.Send<Proto_FirstBattleOver>(Proto_FirstBattleOver.GetUrl);
        string name = me.Send<Proto_Register_getRandomName>(Proto_Register_getRandomName.GetUrl, 1).NAME!;
        me.Send<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl, 2, name, "", 1, 1);

        me.Batch(me.Make<Proto_Package_getAll>(Proto_Package_getAll.GetUrl));
        Assert.Equal(name, me.Send<Proto_accountInfo>(Proto_accountInfo.GetUrl).USER_NAME);
        me.Send<Proto_Rank__getTitle>(Proto_Rank__getTitle.GetUrl, new[] { me.Id });
        me.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl);
        me.Send<Proto_Portrait__get>(Proto_Portrait__get.GetUrl, 0);
        me.Send<Proto_business__list>(() => Proto_business__list.GetUrl(0));
        me.Send<Proto_Package_getAll>(Proto_Package_getAll.GetUrl);
        me.Send<Proto_Tutorial__set>(Proto_Tutorial__set.GetUrl, 1, 2);
        me.Send<Proto_Tutorial__getList>(Proto_Tutorial__getList.GetUrl);
        me.Send<Proto_CompositeValue__position>(Proto_CompositeValue__position.GetUrl);
        me.Send<Proto_PayInfo>(Proto_PayInfo.GetUrl);
        me.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl);
        me.Send<Proto_ClearanceList>(Proto_ClearanceList.GetUrl);
        me.Send<Proto_Activity_GetList>(Proto_Activity_GetList.GetUrl);
        me.Send<Proto_Shop_getAll>(Proto_Shop_getAll.GetUrl);
        me.Send<Proto_LimitedSign__info>(Proto_LimitedSign__info.GetUrl);
        me.Send<Proto_SeasonPassCard__info>(Proto_SeasonPassCard__info.GetUrl);
        me.Send<Proto_SignIn_GetList>(Proto_SignIn_GetList.GetUrl);
        me.Send<Proto_MonthCard__info>(Proto_MonthCard__info.GetUrl);
        me.Send<Proto_WeekCard__info>(Proto_WeekCard__info.GetUrl);
        me.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl);
        me.Send<Proto_EveryDayBusinessTask__info>(Proto_EveryDayBusinessTask__info.GetUrl);
        me.Send<Proto_User__loginDays>(Proto_User__loginDays.GetUrl);
        me.Send<ProtoData_GrowthFund__getInfo>(ProtoData_GrowthFund__getInfo.GetUrl);
        me.Send<Proto_EveryDayTask__info>(Proto_EveryDayTask__info.GetUrl);
        me.Send<Proto_Param_set>(Proto_Param_set.GetUrl, "story", 3);
        Assert.Equal("""{"story":3}""", me.Send<Proto_Param_getAll>(Proto_Param_getAll.GetUrl).BT_INFO);
        me.Send<Proto_Param_clearAll>(Proto_Param_clearAll.GetUrl);
        me.Send<Proto__GeneralCallServerAfterLoginAndCrossDay>(Proto__GeneralCallServerAfterLoginAndCrossDay.GetUrl);
        me.Send<Proto_Gate_serverInfo>(Proto_Gate_serverInfo.GetUrl);
        me.Send<Proto_Notify_serverInfo>(Proto_Notify_serverInfo.GetUrl);
        me.Send<Proto_Channel_serverInfo>(Proto_Channel_serverInfo.GetUrl);
        me.Send<Proto_clientReport>(Proto_clientReport.GetUrl, "all well");
        me.Send<Proto_checkstamina>(Proto_checkstamina.GetUrl);
        me.Send<Proto_GetCityRandomPlayList>(Proto_GetCityRandomPlayList.GetUrl);
        me.Send<Proto_EnterCityRandomLevel>(Proto_EnterCityRandomLevel.GetUrl, 1, 1);
        Assert.Equal(5, me.Send<Proto_Teleport>(Proto_Teleport.GetUrl, 1, 2).USE_ITEMLIST![0].itemNum);

        void Table<T>(string table) where T : Proto_Base, new() => me.Send<T>(() => Proto_CSV<object>.GetUrl(table, 0));
    }

    /// <summary>Buddies and what they wear.</summary>
    static void Grow(TestPlayer me)
    {
        long Uid(int table) => me.Item(table).itemId;
        Assert.Equal(3, me.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl,
            Uid(TestContent.ExpItem), 4, 2, 0).ADDEXP!.lvl);
        Assert.Equal(3, me.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl, Uid(TestContent.Shard), 5, 0,
            0).UN_BUDDY!.buddyData!.buddyid);
        // What takes effect on receipt needs no room, so two of it don't ask.
        me.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl, Uid(TestContent.Gift), 2, 0, 0);
        me.Send<Proto_Buddy__awaken>(Proto_Buddy__awaken.GetUrl, 2);
        me.Send<Proto_Buddy_unlockBuddy>(Proto_Buddy_unlockBuddy.GetUrl, 4);
        me.Send<Proto_Buddy_activecharacter>(Proto_Buddy_activecharacter.GetUrl, 4, 42);
        me.Send<Proto_Buddy_selectcharacter>(Proto_Buddy_selectcharacter.GetUrl, 4, 42);
        me.Send<Proto_ChangeMainBuddy>(Proto_ChangeMainBuddy.GetUrl, 3);
        Assert.Equal(2, me.Send<Proto_Skill_levelUp>(Proto_Skill_levelUp.GetUrl, 2, 500).DATA!.level);
        me.Send<Proto_Skill_unlock>(Proto_Skill_unlock.GetUrl, 21, 500, 1);
        me.Send<Proto_Skill_selectBuddySkill>(Proto_Skill_selectBuddySkill.GetUrl, 21, new[] { 501, 500 });
        me.Send<Proto_TalentUpdate>(Proto_TalentUpdate.GetUrl, 2, 600);
        me.Send<Proto_TalentGetList>(Proto_TalentGetList.GetUrl);
        me.Send<Proto_Skin__getPool>(Proto_Skin__getPool.GetUrl);
        me.Send<Proto_Skin__set>(() => Proto_Skin__set.GetUrl(0, 2, 70));
        me.Send<Proto_Portrait__set>(Proto_Portrait__set.GetUrl, 1, 0);
        me.Send<Proto_CompositeValue__exchangePosition>(Proto_CompositeValue__exchangePosition.GetUrl, 1, 2, 0, 0);
        me.Send<Proto_CompositeValue__autoExchangeAll>(Proto_CompositeValue__autoExchangeAll.GetUrl, "[3,2,4]");
        Assert.Equal([3, 2, 4],
            me.Send<Proto_CompositeValue__position>(Proto_CompositeValue__position.GetUrl).LIST!.Take(3)
                .Select(position => position.bid));

        long core = Uid(TestContent.Core), gem = Uid(TestContent.Gem);
        me.Send<Proto_Equip__newWear>(Proto_Equip__newWear.GetUrl, 2, new List<VecLongInt> { new(core, 1), new(gem, 3) });
        ProtoData_buddyInfo wearer =
            me.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl).BUDDY_LIST!.First(buddy => buddy.buddyid == 2);
        Assert.Equal((core, 0, gem), (wearer.core1, wearer.gem1, wearer.gem3));
        List<VecLongIntInt> food = [new(Uid(TestContent.CoreFood), 3, 1)];
        // the stage ends at 2
        Assert.Equal((2, 200), Level(me.Send<Proto_Equip__newUpgrade>(Proto_Equip__newUpgrade.GetUrl, core, food, false)));
        Assert.Equal((4, 0),
            Level(me.Send<Proto_Equip__newUpgrade>(Proto_Equip__newUpgrade.GetUrl, core, new List<VecLongIntInt>(), true)));
        me.Send<Proto_Equip__GemReroll>(Proto_Equip__GemReroll.GetUrl, gem);
        me.Send<Proto_Equip__GemRerollConfirm>(Proto_Equip__GemRerollConfirm.GetUrl, gem);
        me.Send<Proto_Equip__newUnWear>(Proto_Equip__newUnWear.GetUrl, 2, 1, core);
        Assert.All(me.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl).BUDDY_LIST!,
            buddy => Assert.Equal((0, 0), (buddy.core1, buddy.gem3)));
        me.Send<Proto_Equip__nowWear>(Proto_Equip__nowWear.GetUrl);

        static (int, int) Level(Proto_Equip__newUpgrade reply) => (reply.DATA!.level, reply.DATA.curexp);
    }

    /// <summary>Items, shop, market and gacha.</summary>
    static void Trade(TestPlayer me)
    {
        ProtoData_Item material = me.Item(TestContent.Material);
        me.Send<Proto_Proto_Package_getItem>(() => Proto_Proto_Package_getItem.GetUrl(TestContent.Gold));
        me.Send<Proto_Package_add>(Proto_Package_add.GetUrl, TestContent.TaskItem, 1, 0, 0);
        me.Send<Proto_Package__lock>(() => Proto_Package__lock.GetUrl(material.itemId));
        me.Send<Proto_Package__unlock>(() => Proto_Package__unlock.GetUrl(material.itemId));
        Assert.Equal(20, me.Send<Proto_Package__decompose>(Proto_Package__decompose.GetUrl,
            new List<VecLongInt> { new(material.itemId, 2) }).DATA!.GET_ITEMLIST![0].itemNum);
        int gold = me.Count(TestContent.Gold);
        Assert.Equal(2, me.Send<Proto_Shop_buy>(() => Proto_Shop_buy.GetUrl(1, 2)).NUM);
        Assert.Equal(gold - 16, me.Count(TestContent.Gold));  // at the sale price
        me.Send<Proto_Shop_getAll>(Proto_Shop_getAll.GetUrl);
        Assert.Equal(10 + 10 + 15,
            me.Send<Proto_ItemExchange__exchange>(Proto_ItemExchange__exchange.GetUrl, TestContent.Material, 3, TestContent.Gold,
                35).USE_ITEMLIST![0].itemNum);
        Assert.Equal(3, me.Send<Proto_ItemExchange__exchangedCount>(Proto_ItemExchange__exchangedCount.GetUrl,
            TestContent.Material).DATA!.count);
        me.Send<Proto_SnGet>(Proto_SnGet.GetUrl, "HELLO");

        var market = me.Send<Proto_Trade__sellList>(Proto_Trade__sellList.GetUrl, 1, 1, 1, """{"rare":0,"star":0}""", 1);
        me.Send<Proto_Trade__buy>(Proto_Trade__buy.GetUrl, market.DATA!.list![0].goodid);
        me.Send<Proto_Trade__sell>(Proto_Trade__sell.GetUrl, material.itemId, 2, 3, 5);
        Assert.Equal(2, me.Send<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl).LIST!.Single().itemNum);

        Assert.Single(me.Send<Proto_Gacha__lottery>(Proto_Gacha__lottery.GetUrl, 1, true).GET_ITEMLIST!,
            item => item.cItemId != TestContent.Shard);
        me.Send<Proto_Gacha__lotterySpecial>(Proto_Gacha__lotterySpecial.GetUrl, 1, false);
        Assert.Equal(1, me.Send<Proto_Gacha__poolHistory>(Proto_Gacha__poolHistory.GetUrl, 1).FLAG);
    }

    /// <summary>Other players: friends, mail and rankings.</summary>
    static void Meet(TestPlayer me, TestPlayer friend)
    {
        me.Send<Proto_Friend__getSuggestFriend>(Proto_Friend__getSuggestFriend.GetUrl);
        Assert.Equal(friend.Id,
            me.Send<Proto_Friend__searchUser>(Proto_Friend__searchUser.GetUrl, "friend").USER_DATA!.Single().user_id);
        friend.Send<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl, me.Id, "hello");
        me.Send<Proto_Friend__getRequestList>(Proto_Friend__getRequestList.GetUrl);
        Assert.Equal(2, me.Send<Proto_Friend__acceptRequest>(Proto_Friend__acceptRequest.GetUrl,
            true, friend.Id).FRIEND_DATA!.type);
        me.Send<Proto_Friend__SpecialInterestOn>(Proto_Friend__SpecialInterestOn.GetUrl, friend.Id);
        Assert.Equal(1, me.Send<Proto_Friend__Getlist>(Proto_Friend__Getlist.GetUrl).FRIEND_LIST!.Single().follow);
        me.Send<Proto_Friend__SpecialInterestOff>(Proto_Friend__SpecialInterestOff.GetUrl, friend.Id);
        me.Send<Proto_Friend__sendFriendPoint>(Proto_Friend__sendFriendPoint.GetUrl, friend.Id);
        friend.Send<Proto_Friend__sendFriendPoint>(Proto_Friend__sendFriendPoint.GetUrl, me.Id);
        me.Send<Proto_Friend__acceptFriendPoint>(Proto_Friend__acceptFriendPoint.GetUrl, friend.Id);
        using (TestSocket gate = TestSocket.Gate(friend))
        {
            gate.Send(Cmd.GateChatCsPubmsg,
                new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Person, TargetID = me.Id, Content = "Are you there?" });
            gate.Wait<GATE_SC_ChatRecvMsg>();
        }
        Assert.Equal("Are you there?",
            me.Send<Proto_Friend_getOfflineMsg>(Proto_Friend_getOfflineMsg.GetUrl).LIST!.Single().Content);
        Assert.Empty(me.Send<Proto_Friend_getOfflineMsg>(Proto_Friend_getOfflineMsg.GetUrl).LIST!);
        me.Send<Proto_LikeUser>(Proto_LikeUser.GetUrl, friend.Id);
        me.Send<Proto_BlackList_Add>(() => Proto_BlackList_Add.GetUrl(friend.Id));
        me.Send<Proto_BlackList_RequestList>(Proto_BlackList_RequestList.GetUrl);
        me.Send<Proto_BlackList_Remove>(() => Proto_BlackList_Remove.GetUrl(friend.Id));
        me.Send<Proto_BlackList_SetBlockState>(() => Proto_BlackList_SetBlockState.GetUrl(1));
        me.Send<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl, me.Id, 1023);
        me.Send<Proto_Buddy_getUserDataBatch>(Proto_Buddy_getUserDataBatch.GetUrl, new[] { friend.Id });

        me.Send<Proto_Mail__clientRequestSend>(() => Proto_Mail__clientRequestSend.GetUrl(1));
        me.Send<Proto_Mail__clientRequestSend>(() => Proto_Mail__clientRequestSend.GetUrl(2));
        ProtoData_Mail_BaseInfo[] mails = me.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl, 1).MAIL_LIST!;
        me.Send<Proto_Mail_Read>(Proto_Mail_Read.GetUrl, mails[1].id, mails[1].type);
        me.Send<Proto_Mail_Receive>(Proto_Mail_Receive.GetUrl, mails[1].id, mails[1].type);
        Assert.Equal([TestContent.Material],
            me.Send<Proto_Mail_ReceiveAll>(Proto_Mail_ReceiveAll.GetUrl).MAIL_LIST!.First(
                mail => mail.MAIL_ID == mails[0].id).OVER_ITEMLIST!);
        me.Send<Proto_Mail_Del>(Proto_Mail_Del.GetUrl, mails[0].id, mails[0].type);
        Assert.Equal(2, me.Send<Proto_Mail_DelAll>(Proto_Mail_DelAll.GetUrl).MAIL_LIST!.Length);

        me.Send<Proto_Rank__data>(Proto_Rank__data.GetUrl, 1);
        me.Send<Proto_Rank__useTitle>(Proto_Rank__useTitle.GetUrl, 1);
        Assert.Equal(1, me.Send<Proto_Rank__getTitle>(Proto_Rank__getTitle.GetUrl, new[] { me.Id }).LIST!.Single().titleId);
        me.Send<Proto_Rank__refresh>(Proto_Rank__refresh.GetUrl);
        me.Send<Proto_Friend__deleteFriend>(Proto_Friend__deleteFriend.GetUrl, friend.Id);
        me.Send<Proto_CSV__reName>(Proto_CSV__reName.GetUrl, "Mika");
    }

    /// <summary>Teams, levels, activities and the player rank.</summary>
    static void Play(TestPlayer me)
    {
        me.Send<Proto_Team_Select>(Proto_Team_Select.GetUrl, 1);
        me.Send<Proto_Team_Adjust>(Proto_Team_Adjust.GetUrl, 1, "First", new[] { 2, 3 });
        me.Send<Proto_Team_AddToTeam>(Proto_Team_AddToTeam.GetUrl, 4);
        me.Send<Proto_Team_SelectTeamLeadeer>(Proto_Team_SelectTeamLeadeer.GetUrl, 4);
        me.Send<Proto_Team_ChangePos>(Proto_Team_ChangePos.GetUrl, 0, 1);
        me.Send<Proto_Team_DelToTeam>(Proto_Team_DelToTeam.GetUrl, 3);
        Assert.Equal([2, 4], me.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl).LIST!.First(team => team.id == 1).arr!);
        me.Send<Proto_Team_EnterLevel>(Proto_Team_EnterLevel.GetUrl, TestContent.Level, new[] { 2, 4 });

        Assert.Equal(12,
            me.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(TestContent.Level, 2)).USE_ITEMLIST![0].itemNum);
        me.Send<Proto_Level_respawnInfo>(Proto_Level_respawnInfo.GetUrl);
        me.Send<Proto_Level_respawn>(Proto_Level_respawn.GetUrl);
        ProtoData_LevelResultReward reward = Win(TestContent.Level);
        Assert.Equal((200, 240), (reward.gold, reward.exp));  // paid for twice
        me.Send<Proto_Level_resultExtraBonus>(Proto_Level_resultExtraBonus.GetUrl, TestContent.Level);
        Enter(TestContent.SweepLevel);
        Win(TestContent.SweepLevel);
        me.Send<Proto_Level_sweep>(() => Proto_Level_sweep.GetUrl(TestContent.SweepLevel));
        Assert.Equal(1, me.Send<Proto_Level_getLevelHistory>(Proto_Level_getLevelHistory.GetUrl).LEVEL_LIST!.First(level =>
            level.id == TestContent.SweepLevel).sweep_count);
        Enter(TestContent.RiskLevel);
        me.Send<ProtoData_GroupRisk__getReward>(ProtoData_GroupRisk__getReward.GetUrl, 2, TestContent.RiskLevel, 1);

        me.Send<Proto_Activity_Participate>(Proto_Activity_Participate.GetUrl, TestContent.Level);
        me.Send<Proto_IntegralActivity__buyItem>(Proto_IntegralActivity__buyItem.GetUrl, TestContent.SeasonActivity);
        me.Send<Proto_IntegralActivity__data>(Proto_IntegralActivity__data.GetUrl, TestContent.SeasonActivity);
        Enter(TestContent.SeasonLevel);
        me.Post("/api" + Proto_Level_result.GetUrl(),
            System.Text.Encoding.ASCII
                .GetBytes($"result=2&levelId={TestContent.SeasonLevel}&star=1&starList=[]&attackCnt=1&sufferCnt=1&finishTime=1&"
                    + $"totalScore=1&seasonScore=40"));
        Assert.Equal(40,
            me.Send<Proto_IntegralActivity__rank>(Proto_IntegralActivity__rank.GetUrl,
                TestContent.SeasonActivity).LIST!.Single().score);
        int climb = TestContent.ClimbActivity;
        me.Send<Proto_Survival__info>(Proto_Survival__info.GetUrl, climb);
        me.Send<Proto_Activity_Participate>(Proto_Activity_Participate.GetUrl, climb);
        me.Send<Proto_Survival__participate>(Proto_Survival__participate.GetUrl, climb);
        me.Send<Proto_Survival__begin>(Proto_Survival__begin.GetUrl, climb);
        me.Send<Proto_Survival__end>(Proto_Survival__end.GetUrl, climb, 1, 1, 60);
        me.Send<Proto_Survival__getReward>(Proto_Survival__getReward.GetUrl, climb, 1);
        me.Send<Proto_Survival__rewardInfo>(Proto_Survival__rewardInfo.GetUrl, climb);
        me.Send<Proto_Survival__rank>(Proto_Survival__rank.GetUrl, climb);
        me.Send<Proto_Survival__reset>(Proto_Survival__reset.GetUrl, climb);

        int boss = TestContent.BossActivity;
        string room = me.Send<Proto_Activity_WorldBoss_Enter>(() => Proto_Activity_WorldBoss_Enter.GetUrl(boss)).ROOM_ID!;
        FightBoss(me, me.Send<Proto_room_addIn>(() => Proto_room_addIn.GetUrl(room)).ROOM_INFO!.roomAddr);
        me.Send<Proto_Activity_WorldBoss_Info>(() => Proto_Activity_WorldBoss_Info.GetUrl(boss));
        me.Send<Proto_Activity_WorldBoss__getRank>(() => Proto_Activity_WorldBoss__getRank.GetUrl(boss));
        me.Send<Proto_Activity_WorldBoss__getRespawnInfo>(
            () => Proto_Activity_WorldBoss__getRespawnInfo.GetUrl(TestContent.BossLevel, 1));
        me.Send<Proto_Room_getAll>(Proto_Room_getAll.GetUrl);

        me.Send<Proto_ClearanceAbilityFinish>(Proto_ClearanceAbilityFinish.GetUrl, 1, 0, 0, 9);
        me.Send<Proto_ClearanceSkillFinish>(Proto_ClearanceSkillFinish.GetUrl, 2, 0, 0, 9);
        Assert.Equal(2, me.Send<Proto_ClearanceExperenceUpdateOrFinish>(Proto_ClearanceExperenceUpdateOrFinish.GetUrl,
            new[] { 3 }, 0, 0, 2).COUNT);
        me.Send<Proto_ClearanceGetScore>(Proto_ClearanceGetScore.GetUrl, 1);
        Assert.Equal(2, me.Send<Proto_ClearanceGetScore>(Proto_ClearanceGetScore.GetUrl, 2).DATA!.level);
        me.Send<Proto_ClearanceGetScore>(Proto_ClearanceGetScore.GetUrl, 3);
        me.Send<Proto_ClearanceGetLevelReward>(Proto_ClearanceGetLevelReward.GetUrl, 2);
        me.Send<Proto_ClearanceGetClearReward>(Proto_ClearanceGetClearReward.GetUrl, 1);
        me.Send<Proto_ClearanceGetSalary>(Proto_ClearanceGetSalary.GetUrl);
        me.Send<Proto_ClearanceList>(Proto_ClearanceList.GetUrl);

        void Enter(int level) => me.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(level, 1));
        ProtoData_LevelResultReward Win(int level) =>
            me.Send<Proto_Level_result>(Proto_Level_result.GetUrl, 2, level, null!).REWARD!;
    }

    /// <summary>Tasks and daily programmes.</summary>
    static void Work(TestPlayer me, TestPlayer friend)
    {
        ProtoData_Task_getList[] steps = me.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl).USER_TASK_LIST!;
        Assert.Equal("5 1000 1|11 0 9999", steps.First(step => step.step_id == 1).cond_list);  // the level was won before
        me.Send<Proto_Task_updateProgress>(Proto_Task_updateProgress.GetUrl,
            new List<VecIntIntStrInt> { new(Acquired(3), 1, "30001", 4) });
        me.Send<Proto_Task_updateBusinessProgress>(Proto_Task_updateBusinessProgress.GetUrl, new List<VecIntIntStrInt>());
        Assert.Equal("1 30001 4",
            me.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl).USER_TASK_LIST!.First(step => step.step_id == 3).cond_list);
        me.Send<Proto_Task_updateProgress>(Proto_Task_updateProgress.GetUrl,
            new List<VecIntIntStrInt> { new(Acquired(3), 1, "30001", 5) });
        me.Send<Proto_Task_completeStep>(() => Proto_Task_completeStep.GetUrl(Acquired(3)));
        me.Send<Proto_EveryDayTask__getActiveReward>(() => Proto_EveryDayTask__getActiveReward.GetUrl(20));
        me.Send<Proto_Task_completeStep>(() => Proto_Task_completeStep.GetUrl(Acquired(4)));
        me.Send<Proto_EveryDayTask__get7DayAllCompleteReward>(() => Proto_EveryDayTask__get7DayAllCompleteReward.GetUrl(1));
        me.Send<Proto_EveryDayTask__info>(Proto_EveryDayTask__info.GetUrl);
        int tale = me.Send<Proto_Task_acceptStep>(() => Proto_Task_acceptStep.GetUrl(5)).ACQUIRE_TASK!.acquire_id;
        me.Send<Proto_Task_completeStep>(() => Proto_Task_completeStep.GetUrl(tale));
        me.Send<Proto_taleComplete>(() => Proto_taleComplete.GetUrl(5));
        me.Send<Proto_Tale_getRank>(Proto_Tale_getRank.GetUrl);
        int business = me.Send<Proto_EveryDayBusinessTask__info>(
            Proto_EveryDayBusinessTask__info.GetUrl).USER_TASK_LIST!.Single().acquire_id;
        me.Send<Proto_EveryDayBusinessTask__submitTask>(() => Proto_EveryDayBusinessTask__submitTask.GetUrl(business));
        me.Send<Proto_EveryDayBusinessTask__getExtReward>(() => Proto_EveryDayBusinessTask__getExtReward.GetUrl(1, 1));
        Assert.Equal([1],
            me.Send<Proto_EveryDayBusinessTask__rewardInfo>(
                () => Proto_EveryDayBusinessTask__rewardInfo.GetUrl(1)).DATA!.reward_list!);
        me.Send<Proto_SignIn_sign>(Proto_SignIn_sign.GetUrl);
        me.Send<Proto_LimitedSign_sign>(() => Proto_LimitedSign_sign.GetUrl(1));
        me.Send<Proto_SeasonPassCard__buyLevel>(() => Proto_SeasonPassCard__buyLevel.GetUrl(2));
        me.Send<Proto_SeasonPassCard__upgradeNormal>(Proto_SeasonPassCard__upgradeNormal.GetUrl);
        me.Send<Proto_SeasonPassCard__getAllReward>(Proto_SeasonPassCard__getAllReward.GetUrl);
        me.Send<Proto_SeasonPassCard__info>(Proto_SeasonPassCard__info.GetUrl);
        friend.Send<Proto_SeasonPassCard__upgradeAdvance>(Proto_SeasonPassCard__upgradeAdvance.GetUrl);
        me.Send<Proto_business__getReward>(() => Proto_business__getReward.GetUrl(1, 1));
        me.Send<Proto_business__list>(() => Proto_business__list.GetUrl(0));

        me.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl);
        me.Send<Proto_TaskDelegate__waitPostRefresh>(Proto_TaskDelegate__waitPostRefresh.GetUrl);
        me.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
        me.Send<Proto_TaskDelegate__cancelPosted>(() => Proto_TaskDelegate__cancelPosted.GetUrl(Posted()));
        me.Send<Proto_TaskDelegate__waitPostRefresh>(Proto_TaskDelegate__waitPostRefresh.GetUrl);
        me.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
        long mine = Posted();
        friend.Send<Proto_TaskDelegate__accept>(() => Proto_TaskDelegate__accept.GetUrl(mine));
        int done = friend.Send<Proto_TaskDelegate__acceptedList>(
            Proto_TaskDelegate__acceptedList.GetUrl).DATA!.deleTasks!.Single().acquire_id;
        friend.Send<Proto_TaskDelegate__completeAccepted>(() => Proto_TaskDelegate__completeAccepted.GetUrl(done));
        me.Send<Proto_TaskDelegate__getOwnerReward>(() => Proto_TaskDelegate__getOwnerReward.GetUrl(mine));
        me.Send<Proto_TaskDelegate__waitAcceptRefresh>(Proto_TaskDelegate__waitAcceptRefresh.GetUrl);
        me.Send<Proto_TaskDelegate__cancelAccepted>(() => Proto_TaskDelegate__cancelAccepted.GetUrl(Accept()));
        int taken = Accept();
        me.Send<Proto_TaskDelegate__acceptedList>(Proto_TaskDelegate__acceptedList.GetUrl);
        me.Send<Proto_TaskDelegate__completeAccepted>(() => Proto_TaskDelegate__completeAccepted.GetUrl(taken));
        me.Send<Proto_TaskDelegate__getExecutorReward>(() => Proto_TaskDelegate__getExecutorReward.GetUrl(taken));

        int Acquired(int step) => steps.First(held => held.step_id == step).acquire_id;
        long Posted() => me.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!.Single().dele_id;
        int Accept()
        {
            long offer = me.Send<Proto_TaskDelegate__waitAcceptList>(
                Proto_TaskDelegate__waitAcceptList.GetUrl).DATA!.tasks![0].dele_id;
            return me.Send<Proto_TaskDelegate__accept>(() => Proto_TaskDelegate__accept.GetUrl(offer)).DATA!.acquireId;
        }
    }

    /// <summary>A guild from its founding to its end, and co-op rooms.</summary>
    static void Found(TestPlayer me, TestPlayer friend)
    {
        me.Send<Proto_Guild__create>(Proto_Guild__create.GetUrl, "Lanterns", "1", "Welcome");
        int guild = me.Send<Proto_Guild__myGuildInfo>(Proto_Guild__myGuildInfo.GetUrl).DATA!.guildInfo!.id;
        me.Send<Proto_Guild__search>(Proto_Guild__search.GetUrl, "lant", 0, 0, 4);
        friend.Send<Proto_Guild__joinRequest>(Proto_Guild__joinRequest.GetUrl, new[] { guild });
        me.Send<Proto_Guild__joinRequestList>(Proto_Guild__joinRequestList.GetUrl);
        me.Send<Proto_Guild__joinRequestReject>(Proto_Guild__joinRequestReject.GetUrl, new[] { friend.Id });
        me.Send<Proto_Guild__joinRequestRejectAll>(Proto_Guild__joinRequestRejectAll.GetUrl);
        Assert.Equal([friend.Id],
            me.Send<Proto_Guild__joinRequestAccept>(Proto_Guild__joinRequestAccept.GetUrl, new[] { friend.Id }).DATA!);
        friend.Send<Proto_Guild__joinRequest>(Proto_Guild__joinRequest.GetUrl, new[] { guild });
        me.Send<Proto_Guild__joinRequestAccept>(Proto_Guild__joinRequestAccept.GetUrl, new[] { friend.Id });
        me.Send<Proto_Guild__changeGuildIcon>(Proto_Guild__changeGuildIcon.GetUrl, "2");
        me.Send<Proto_Guild__changeGuildAnnounce>(Proto_Guild__changeGuildAnnounce.GetUrl, "Hello");
        me.Send<Proto_Guild__changeGuildName>(Proto_Guild__changeGuildName.GetUrl, "Lamps");
        me.Send<Proto_Guild__donate>(Proto_Guild__donate.GetUrl, 2);
        me.Send<Proto_Guild__getSalary>(Proto_Guild__getSalary.GetUrl);
        me.Send<Proto_Guild__getShopCoin>(Proto_Guild__getShopCoin.GetUrl);
        me.Send<Proto_Guild__shopBuyMember>(Proto_Guild__shopBuyMember.GetUrl, 1, 1);
        me.Send<Proto_Guild__shopBuyMaster>(Proto_Guild__shopBuyMaster.GetUrl, 2, 1);
        me.Send<Proto_Guild__shopList>(Proto_Guild__shopList.GetUrl);
        int step = me.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl).USER_TASK_LIST!.Single(
            held => held.step_id == 6).acquire_id;
        me.Send<Proto_Task_completeGuildStep>(Proto_Task_completeGuildStep.GetUrl, step);
        me.Send<Proto_Guild__guildRank>(Proto_Guild__guildRank.GetUrl, 0, 10);
        me.Send<Proto_Guild__guildInfo>(Proto_Guild__guildInfo.GetUrl, guild);
        me.Send<Proto_Guild__bossOpen>(Proto_Guild__bossOpen.GetUrl, 1);
        FightBoss(me, me.Send<Proto_Guild__bossEnter>(Proto_Guild__bossEnter.GetUrl, 1).DATA!.sceneAddr);
        Assert.Equal("Battle",
            me.Send<Proto_Guild__bossInfo>(Proto_Guild__bossInfo.GetUrl, guild, new[] { 1 }).DATA!.Single().status);
        me.Send<Proto_Guild__bossRank>(Proto_Guild__bossRank.GetUrl, guild, 1);
        me.Send<Proto_Guild__changeGuildMemberClass>(Proto_Guild__changeGuildMemberClass.GetUrl, friend.Id, 2);
        Assert.Equal(2, me.Send<Proto_Guild__guildMember>(Proto_Guild__guildMember.GetUrl, guild,
            0, 10).DATA!.memberlist!.Length);
        me.Send<Proto_Guild__guildLog>(Proto_Guild__guildLog.GetUrl, guild);
        Assert.NotEqual(1, me.Try<Proto_Guild__replaceMaster>(Proto_Guild__replaceMaster.GetUrl, me.Id).RESULT);
        me.Send<Proto_Guild__guildKick>(Proto_Guild__guildKick.GetUrl, friend.Id);
        me.Send<Proto_Guild__leaveGuild>(Proto_Guild__leaveGuild.GetUrl);

        me.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl, TestContent.Level, 1, 1, "");
        me.Send<Proto_GVETeam_setReady>(Proto_GVETeam_setReady.GetUrl);
        me.Send<Proto_GVETeam_getRecentPlayerList>(Proto_GVETeam_getRecentPlayerList.GetUrl);
        Assert.NotEqual(1, me.Try<Proto_GVETeam_continue>(Proto_GVETeam_continue.GetUrl).RESULT);  // no battle runs
        me.Send<Proto_pvp_report>(Proto_pvp_report.GetUrl, TestContent.Level, friend.Id, 1);
    }

    static void FightBoss(TestPlayer me, string address)
    {
        using TestSocket battle = TestSocket.Battle(me, address);
        battle.Strike(me, battle.Wait<BATTLE_SC_SyncStart>().Salt, 10);
        battle.Wait<BATTLE_SC_HpChange>();
    }

    /// <summary>To another device, and away.</summary>
    static void Leave(TestPlayer me)
    {
        Assert.All(["", "  "],
            empty => Assert.NotEqual(1, me.Try<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl, empty).RESULT));
        string earlier = me.Send<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl, "abcd").DATA!.migrateCode!;
        string code = me.Send<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl, "abcd").DATA!.migrateCode!;
        string session = me.Send<Proto_ulvar_getSession>(Proto_ulvar_getSession.GetUrl, "tablet",
            "Tablet", 2).DATA!.data!.sessionid!;
        Assert.NotEqual(1,
            me.Try<Proto_ulvarMigrate>(Proto_ulvarMigrate.GetUrl, session, "abcd", earlier, "Tablet", 2, 1).RESULT);
        me.Send<Proto_ulvarMigrate>(Proto_ulvarMigrate.GetUrl, session, "abcd", code, "Tablet", 2, 1);
        Assert.Equal(-9012, me.Try<Proto_accountInfo>(Proto_accountInfo.GetUrl).RESULT);
        me.SignIn();  // from the old device: a new account
        me.Send<Proto_deleteAccount>(Proto_deleteAccount.GetUrl);
        Assert.Equal(-1004, me.Try<Proto_accountInfo>(Proto_accountInfo.GetUrl).RESULT);
    }
}

/*
 * Follows the links found in the tables, the announcements and some codex texts, and checks where
 * the game ends up. For each link the test compares the top screen with what IsAt expects, or
 * accepts a floating message where the place may still be closed. If the link is the source of
 * items, Gives then looks for them in the reward tables or on the shop's labels. Faults are
 * gathered and reported together, while a failed return to the street ends the test at once, since
 * the next link starts from there.
 */
using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.Pages;

namespace Kazro.Game.Tests;

/// <summary>Every link of the tables, the events and the codex, followed in the game.</summary>
public sealed class LinkTests
{
    /// <summary>The shop doesn't offer Aoi the look that she was made with.</summary>
    const int OwnLook = 3201;

    /// <summary>
    /// hasPlayed tells whether the account must have its levels and the sign-in page open; it has
    /// to fit the account beside it.
    /// </summary>
    [Theory]
    [InlineData("newcomer", false)]
    [InlineData("veteran", true)]
    public void A_link_opens_its_place_or_says_what_is_missing_and_an_item_is_to_be_had_there(string account, bool hasPlayed)
    {
        using RealGame game = new(account);
        game.CloseAll();
        // An item with the sources "a|b" is entered under both links. An empty gotoUI ends up
        // under the empty link, which the loop leaves out.
        ILookup<string, GameData_Item> sources = Rows<GameData_Item>().Where(static item => item.ID != OwnLook)
            .SelectMany(static item => item.gotoUI.Split('|'), static (item, link) => (item, link))
            .ToLookup(static way => way.link, static way => way.item);
        List<string> faults = [];
        // Union drops duplicates, so a link shared by several rows is followed once. Links that
        // come from OtherLinks alone have no items in the lookup, which then returns an empty
        // sequence, and just their place is checked.
        foreach (string link in sources.Select(static source => source.Key).Union(OtherLinks())
            .Where(static link => link.Length > 0))
        {
            string[] parts = link.Split('/');
            game.Follow(link);
            // Difficulties 2 and 3 may be closed to both accounts. For the newcomer a link to a
            // level, or to the sign-in page, may be closed as well. That merely permits a refusal:
            // the message must still be on screen to pass.
            bool mayBeClosed = parts is ["挑战", "2" or "3", ..] || (!hasPlayed && parts is ["挑战", _, _] or ["目标", "签到"]);
            if (!IsAt(parts) && !(mayBeClosed && game.IsOpen(Name_UI.UI_FloatText)))
                faults.Add($"{link} leads to {UIMgr.GetNowTopUINameInNotFrontMostLayer()}");
            else
            {
                // Also reached when the place is closed and says so; the items of a level are then
                // looked up in its row, which needs no open screen.
                faults.AddRange(sources[link].Where(item => !Gives(parts, item))
                    .Select(item => $"{link} doesn't give item {item.ID}"));
            }

            // A message left open would pass for the refusal of the next link.
            UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_FloatText);
            // A level's entrance lies on the map, and a page on the character's sheet.
            for (int presses = 0; presses < 2 && !InStreet; presses++)
            {
                game.Press(Key.Escape);
                game.Settle();
            }
            Assert.True(InStreet, game.Explain($"the way back from {link}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The menu button within reach means that no screen covers the street.
    /// </summary>
    static bool InStreet => ScreenSearch.Find("Menu") is [{ Reachable: true }, ..];

    /// <summary>
    /// Advice is a list like "words#link|words#link": the part after the last # is the link, and
    /// "0" stands for none. "Train#角色/技能|Rest#0" yields 角色/技能 alone.
    /// </summary>
    static IEnumerable<string> OtherLinks() =>
    [
        .. Rows<GameData_Task>().Select(static row => row.gotoUI),
        .. Rows<GameData_BusinessTask>().Select(static row => row.gotoUI),
        .. Rows<GameData_ClearanceChallenge>().Select(static row => row.gotoUI),
        .. Rows<GameData_ModelAvatar>().Select(static row => row.gotoUI),
        .. Enum.GetValues<EnumAnnouncePageType>().SelectMany(UI_Announce.GetPageTypeBusiness).Select(static row => row.gotoUI),
        // Advice, after a defeat and in the codex, has its link behind its words.
        .. Rows<GameData_Level>().Select(static row => row.failGoto)
            .Concat(((string[])["Codex_2_2_03", "Codex_2_2_05", "Codex_4_4_07"]).Select(Localization.Get))
            .SelectMany(static list => list.Split('|')).Select(static advice => advice.Split('#')[^1])
            .Where(static link => link != "0"),
    ];

    /// <summary>
    /// The number of parts matters as much as the words, and a link of unknown form counts as a
    /// fault, so a new kind of link needs an arm here. Difficulties count from 1 and the buttons
    /// from 0: 挑战/2 looks at index 1. With a level given, the map must show its name and
    /// difficulty, and the link's difficulty must agree with the level's row.
    /// </summary>
    static bool IsAt(string[] link) => link switch
    {
        ["挑战"] => Top<UI_Chapter>() is { NowPanel: 0 },
        ["挑战", var difficulty] => Top<UI_Chapter>()?.uiArrObj_diffSelected[int.Parse(difficulty) - 1].Active == true,
        ["挑战", var difficulty, var level] => Top<UI_Chapter>() is { NowPanel: 1 } map && LevelOf(level) is var row
            && map.uiLabel_name.Text == row.NameParts.Item2 && map.uiArrObj_diffSelected[row.difficulty - 1].Active
            && difficulty == $"{row.difficulty}",
        ["活动", var level] =>
            Top<UI_Activity>()?.Object.GetComponentBelow<ActivityPanel>()?.uiLabel_title.Text == LevelOf(level).name,
        ["商店", "1"] => IsInShop("Normal"),
        ["商店切页", var type, _] => IsInShop(type),
        ["礼包"] => IsInShop("Gift"),
        ["外观"] => IsInShop("Skin"),
        ["目标", "活跃度"] => Shown<UI_TaskEveryDay_pageActive>(),
        ["目标", "七日"] => Shown<UI_TaskEveryDay_page7Day>(),
        ["目标", "签到"] => Shown<UI_TaskEveryDay_pageCheckin>(),
        ["目标", "活动每日任务", _] => Shown<UI_TaskEveryDay_pageBusinessTask>(),
        ["角色", "提升等级"] => Top<UI_Character_attribute>() != null,
        ["角色", "核心"] => Top<UI_Character_equipCoreAndGem>() != null,
        ["角色", "技能"] => Top<UI_Character_skill>() != null,
        ["角色", "星盘"] => Top<UI_Character_talent>() != null,
        ["角色", "觉醒"] => Top<UI_Character_awake>() != null,
        ["抽卡"] => Top<UI_Gacha>() != null,
        ["抽卡", var pool] => Top<UI_Gacha>()?.NowPool?.id == int.Parse(pool),
        ["好友"] => Top<UI_Chat>()?.NowPage == UI_Chat.EnumChatPage.Friend,
        ["段位评级"] => Top<UI_Clearance_intro>() != null,
        ["委托"] => Top<UI_TaskDelegate>() != null,
        ["交易"] => Top<UI_Trade>() != null,
        ["故事"] => Top<UI_TaleStory>() != null,
        ["地图"] => Top<UI_Teleport>() != null,
        ["新手引导图"] => Top<UI_FirstStepIntro>() != null,
        _ => false,
    };

    /// <summary>Asked while the place is shown.</summary>
    static bool Gives(string[] link, GameData_Item item)
    {
        // The arms for these two must stand before the general one for 活动, which would otherwise
        // take them and look at the level's own rewards. That general arm reads the last part as
        // the level, so 挑战/2/1105 asks for level 1105.
        const string Tower = "831", Arena = "841";
        return link switch
        {
            ["挑战"] => Rows<GameData_LevelStar>().Exists(star => Holds(star.rewardItem)),
            ["活动", Tower] => Rows<GameData_SurvivalLevelReward>().Exists(floor => Holds(floor.rewardShow)),
            ["活动", Arena] => ClientCsvCacheSystem.GetAll_season()
                .SelectMany(static season => ClientCsvCacheSystem.GetAll_activitySortReward(season.season_id))
                .Any(place => place.mail_itemlist.Contains($"\"item_id\":{item.ID},")),
            ["挑战" or "活动", .., var level] => Holds(LevelOf(level).rewardType),
            ["目标", "活跃度"] => Rows<GameData_TaskType>().Exists(chest => Holds(chest.rewardShow)),
            ["目标", "活动每日任务", _] => Rows<GameData_BusinessTask>().Exists(task => Holds(task.rewardShow))
                || Rows<GameData_BusinessTaskReward>().Exists(day => Holds(day.item)),
            ["抽卡"] => ClientCsvCacheSystem.GetAll_gachaPoolItem(Page<UI_Gacha>().NowPool!.id)
                .Exists(prize => prize.itemId == item.ID),
            ["故事"] => Rows<GameData_Task>().Exists(step => Holds(step.rewardShow)),
            ["委托"] => Rows<GameData_TaskDele>().Exists(commission => Holds(commission.reward)),
            ["好友"] => item.ID == GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_FRIEND_GIFT_ID),
            ["交易"] => item.ID == GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_ANOTHER_GOLD),
            // The item itself, or the box that its source is called after.
            _ => Top<UI_Shop>()?.ShopList.Object.GetComponentsBelow<Label>()
                .Any(label => label.Text.StartsWith(item.name, StringComparison.Ordinal)
                    || label.Text == item.getDesc.Split('|')[0]) == true,
        };

        // Rewards are written as "ID number|ID number". The bar in front and the space behind keep
        // an ID from matching part of another or a number: in "101 5|20 1" item 20 is found, but
        // item 1 is not.
        bool Holds(string rewards) => $"|{rewards}".Contains($"|{item.ID} ", StringComparison.Ordinal);
    }

    /// <summary>
    /// Null when another screen is on top, which makes the comparisons in IsAt false. The name of
    /// the class must equal the name of the screen.
    /// </summary>
    static T? Top<T>() where T : UIBase => UIMgr.GetNowTopUINameInNotFrontMostLayer() == typeof(T).Name ? Page<T>() : null;

    /// <summary>
    /// The pages of this screen share one name, so the component below it tells which is shown.
    /// </summary>
    static bool Shown<T>() where T : ProgrammePage => Top<UI_TaskEveryDay>()?.Object.GetComponentBelow<T>() != null;

    static bool IsInShop(string type) => Top<UI_Shop>()?.uiState_ctrl.currentStateName == type;

    /// <summary>
    /// A link to a level must hold a number; int.Parse throws on anything else and ends the test.
    /// </summary>
    static GameData_Level LevelOf(string id) => LevelRows.Find(int.Parse(id))!;

    static List<T> Rows<T>() where T : class, DataBase, new()
    {
        // The type of the out variable tells GetDataList which table is wanted.
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        return rows;
    }
}

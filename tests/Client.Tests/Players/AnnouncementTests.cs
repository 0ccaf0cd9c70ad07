/*
 * Checks which announcements a page shows and in what order. The business rows are saved to the
 * player's data cache, the player's own progress arrives through ProtoParse_announceInfo, and
 * GetPageTypeBusiness combines the two. Most rows differ from a shown one in a single respect, so
 * a wrong id in the result points to the rule that broke.
 */
namespace Kazro.Client.Tests.Players;

public sealed class AnnouncementTests : IDisposable
{
    /// <summary>
    /// Not begun here, because the test authors its configuration tables first.
    /// </summary>
    readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_page_lists_what_is_open_for_the_player_in_its_order()
    {
        const int open = 2, byReward = 1;
        // Ties business 8 to the first purchase. The ids 90 and 91 match no row below, so the
        // other two settings hide nothing.
        _game.Author(
            new GameData_GlobalConf { ID = 1, name = GlobalConfigKey.D7ay_RELATED_BUSSINESS_ID, value = 90 },
            new GameData_GlobalConf { ID = 2, name = GlobalConfigKey.FIRST_CHARGE_RELATED_BUSSINESS_ID, value = 8 },
            new GameData_GlobalConf { ID = 3, name = GlobalConfigKey.LIMITED_SIGN_RELATED_BUSSINESS_ID, value = 91 }).Begin();
        _game.Master.FirstCharge = true;
        Singleton<PlayerDataCacheManager>.Get().Save<CSV_business>(
        [
            new() { id = 1, show_type = 1, closed = open, prior = 5 },
            new() { id = 2, show_type = 1, closed = open, prior = 1 },
            // as important as 1, but newer
            new() { id = 3, show_type = 1, closed = open, prior = 5 },
            new() { id = 4, show_type = 0, closed = open },                                           // never shown
            new() { id = 5, show_type = 1, closed = open, cond_type = 201 },                          // of the other page
            new() { id = 6, show_type = 1, end_date = 1 },                                            // over
            new() { id = 7, show_type = 1, end_date = long.MaxValue, prior = 9 },
            // the first purchase was made
            new() { id = 8, show_type = 1, closed = open },
            new() { id = 9, show_type = 1, closed = byReward, reward_1 = "2 1 1 1", reward_2 = "2 1 1 1", prior = 10 },
            new() { id = 10, show_type = 1, closed = byReward, reward_1 = "2 1 1 1" },                // all was taken
            new() { id = 11, show_type = 1, closed = byReward, reward_1 = "2 1 1 1" },                // not for this player
        ]);
        // Row 6 gets an entry so that its end date alone can hide it. Rows 9 and 10 have both had
        // reward 1 taken: 9 still has a second one to give, 10 has none. Row 11 gets no entry.
        UI_Announce.ProtoParse_announceInfo([.. new[]
        {
            6,
            7,
            9,
            10,
        }.Select(id => new ProtoData_business__list_userInfo { buss_id = id, reward_flag = id < 9 ? null : [1] })]);

        // Lower prior comes first, and equal values put the higher id first: 2 has 1, then 3 and 1
        // share 5, then 7 has 9 and 9 has 10.
        Assert.Equal([2, 3, 1, 7, 9], UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameEvent).Select(row => row.id));
        Assert.Equal([5], UI_Announce.GetPageTypeBusiness(EnumAnnouncePageType.GameAnnounce).Select(row => row.id));
    }
}

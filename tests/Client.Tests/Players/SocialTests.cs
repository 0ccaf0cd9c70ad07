/*
 * Checks mail, friends, the block list and free draws against answers written out as JSON. A test
 * calls a manager, which sends a request, and _game.Answer then supplies the server's reply for
 * that address; the manager's lists are read afterwards. What the player gets to see is checked
 * through LastCommand, the latest command the game has issued. Time is moved by running the game
 * for some seconds, which drives repeated requests and draws that come due.
 */
namespace Kazro.Client.Tests.Players;

public sealed class SocialTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame()
        .Author(
            new GameData_Item { ID = 100, itemType = (int)EnumItemType.Gift, name = "Tea" },
                new GameData_Item { ID = 101, itemType = (int)EnumItemType.CoreAttack })
        .Begin();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Gives an empty string while no command was issued, so that an assertion fails with a
    /// readable message instead of an index error.
    /// </summary>
    string LastCommand =>
        _game.Game.Commands.Count == 0 ? "" : $"{_game.Game.Commands[^1].Name} {string.Join(' ', _game.Game.Commands[^1].Args)}";

    /// <summary>
    /// One mail for each case: 1 is unread with an item, 2 read with its item still inside, 3 read
    /// with nothing inside, 4 in a status that belongs to no group, and 5 unread without items.
    /// Mails 2 and 3 carry read_display.
    /// </summary>
    const string Mails = """
        {"PAGE_TOTAL":1,"MAIL_LIST":[{"id":1,"status":0,"itemlist":[{"item_id":100}]},{"id":2,"status":1,"itemlist":[{"item_id":100}],"read_display":1},
         {"id":3,"status":1,"read_display":1,"itemlist":[]},{"id":4,"status":2},{"id":5,"status":0}]}
        """;

    static string Ids(List<ProtoData_Mail_BaseInfo> mails) => string.Join(' ', mails.Select(mail => mail.id));

    [Fact]
    public void Mails_are_grouped_by_what_is_left_to_do_with_them()
    {
        MailManager mail = Singleton<MailManager>.Get();
        _game.Answer("/user/mail/list", Mails);
        // Mail 4 appears in the full list and in none of the three groups.
        Assert.Equal(("1 2 3 4 5", "1 5", "2", "3"),
            (Ids(mail.GetData), Ids(mail.GetUnRead), Ids(mail.GetreadButNotRecive), Ids(mail.GetRead)));

        // Mail 5 holds nothing and has no read_display, so reading it removes it.
        mail.ReadMail(5, 0);
        _game.Answer("/user/mail/read", "{}");
        mail.ReadMail(1, 0);
        // This refusal is an expected one: mail 1 stays unread and no error is logged.
        _game.Answer("/user/mail/read", """{"RESULT":-10063}""");
        Assert.Equal(("1 2 3 4", "1"), (Ids(mail.GetData), Ids(mail.GetUnRead)));
        Assert.DoesNotContain("Response error", _game.Game.LogText);

        // Steps a second at a time until the manager asks for the list by itself, which should
        // take about 600 seconds. The range leaves 5 seconds on either side for the steps.
        int asked = _game.Requests;
        double start = _game.Game.Platform.Seconds;
        while (_game.Requests == asked) _game.Game.Seconds(1);
        Assert.InRange(_game.Game.Platform.Seconds - start, 595, 605);
        // A null list counts as an empty one and clears what was there before.
        _game.Answer("/user/mail/list", """{"MAIL_LIST":null}""");
        Assert.Empty(mail.GetData);
    }

    [Fact]
    public void Taking_all_leaves_what_the_player_has_no_room_for()
    {
        MailManager mail = Singleton<MailManager>.Get();
        _game.Answer("/user/mail/list", Mails);
        mail.ReceiveALL();
        // Three outcomes in one reply. Mail 1 is taken whole; mail 5 names item 100 in
        // OVER_ITEMLIST, so its 50 must not be booked; mail 2 is taken and adds to the same stack
        // as mail 1.
        _game.Answer("/user/mail/receive_all", """
            {"MAIL_LIST":[{"MAIL_ID":1,"GET_ITEMLIST":[{"itemId":3,"cItemId":100,"itemNum":2},{"itemId":4,"cItemId":101,"itemNum":1}]},
             {"MAIL_ID":5,"OVER_ITEMLIST":[100],"GET_ITEMLIST":[{"itemId":3,"cItemId":100,"itemNum":50}]},
             {"MAIL_ID":2,"GET_ITEMLIST":[{"itemId":3,"cItemId":100,"itemNum":3},{"itemId":5,"cItemId":101,"itemNum":1}]}]}
            """);
        // Mail 1 disappears after it was taken. Mail 2 stays because of read_display but has
        // nothing left to receive, and mail 5 is still unread.
        Assert.Equal(("2 3 4 5", "5", ""), (Ids(mail.GetData), Ids(mail.GetUnRead), Ids(mail.GetreadButNotRecive)));
        Assert.Equal([3L, 4, 5], _game.Master.PackageSubSystem.ListPlayerItem.Select(item => item.itemId));
        // The numbers are increases: 2 from mail 1 and 3 from mail 2. Counting mail 5 would give
        // 55.
        Assert.Equal(5, _game.Master.PackageSubSystem.GetItemNumber(100));
        Assert.EndsWith("UI_Mail_GetMaxTips Tea", LastCommand);

        mail.Receive(5, 0);
        // An item id without a row has no name to show, yet the mail must stay just the same.
        _game.Answer("/user/mail/receive", """{"MAIL_LIST":[{"MAIL_ID":5,"OVER_ITEMLIST":[0]}]}""");
        Assert.Equal("5", Ids(mail.GetUnRead));
    }

    [Fact]
    public void Friends_online_come_first_and_then_those_who_left_last()
    {
        FriendManager friends = Singleton<FriendManager>.Get();
        friends.Proto_getFriendList(true, null);
        // Whoever logged in after he last left is online: 5 (9 after 8) and 3 (2 after 1). Of the
        // others, 2 left at 6 and 1 at 4, so 2 comes first.
        _game.Answer("/user/friend/list", """
            {"FRIEND_LIST":[{"friend_id":5,"loginTime":9,"offTime":8},{"friend_id":1,"loginTime":3,"offTime":4},{"friend_id":2,"loginTime":3,"offTime":6},{"friend_id":3,"loginTime":2,"offTime":1}]}
            """);
        Assert.Equal([3, 5, 2, 1], friends.ListFriend.Select(friend => friend.friend_id));

        friends.Proto_Friend__getRequestList();
        // User 5 is a friend already, so his application is dropped from the list.
        _game.Answer("/user/friend/applylist", """{"APPLY_LIST":[{"user_id":5},{"user_id":9}]}""");
        Assert.Equal(9, Assert.Single(friends.RequestLists).user_id);

        // The type may come as a number or as text and is returned as text. A level that can't be
        // read must not spoil the notice, which makes 9 a friend and settles his request.
        Assert.Equal(("2", 9), friends.ProcessFriendNotify("""{"type":2,"friend_id":9,"user_name":"Ann","lvl":"x"}""", 9));
        Assert.Empty(friends.RequestLists);
        Assert.EndsWith("haveANewFriend Ann", LastCommand);
        _game.World = WorldType.Level;
        Assert.Equal(("6", 5), friends.ProcessFriendNotify("""{"type":"6"}""", 5));
        // Text that isn't JSON yields an empty type and id 0 instead of an exception.
        Assert.Equal(("", 0), friends.ProcessFriendNotify("nonsense", 5));
        // Friend 5 was removed by the notice of type 6, and 9 has joined at the end.
        Assert.Equal([3, 2, 1, 9], friends.ListFriend.Select(friend => friend.friend_id));
        Assert.EndsWith("haveANewFriend Ann", LastCommand);

        friends.AddSpecialInterest(0);
        friends.AddSpecialInterest(2);
        _game.Answer("/user/friend/follow", "{}");
        Assert.True(friends.IsFriendSpecialInterest(2));
    }

    [Fact]
    public void A_notice_of_an_item_has_its_count_read_again()
    {
        // The notice carries no count, so the manager asks the server for it; the 30 in the reply
        // is the new total.
        Singleton<FriendManager>.Get().ProcessFriendNotify("""{"type":"7"}""", 0);
        _game.Answer("/user/item/getcitem", """{"ITEM_DATA":{"itemId":5,"cItemId":100,"itemNum":30}}""");
        Assert.Equal(30, GLMisc.GetMyItemNumber(100));
        Assert.Contains("itemArrived", LastCommand);
    }

    [Fact]
    public void A_refused_friend_list_ends_the_sign_in()
    {
        List<string> failed = PlayerGame.Hear<Signal_Login__Fail>();
        // The callback fails the test when it runs, since sign-in must not continue after a
        // refusal.
        Singleton<FriendManager>.Get().Proto_getFriendList(true, () => Assert.Fail("it goes on"));
        _game.Answer("/user/friend/list", """{"RESULT":-5}""");
        Assert.StartsWith("-5 ", Assert.Single(failed));
    }

    [Fact, Logs("Response error")]
    public void The_block_list_changes_once_the_server_has_agreed()
    {
        BlackListManager blocked = Singleton<BlackListManager>.Get();
        blocked.RequestBlackList();
        // A refusal leaves the list uninitialized, so that it can be requested again.
        _game.Answer("/chat/getblacklist", """{"RESULT":-1}""");
        Assert.False(blocked.IsInitialized());
        blocked.RequestBlackList();
        _game.Answer("/chat/getblacklist", """{"BLACK_LIST":[{"target_id":4,"target_name":"Bob"}]}""");
        // Nothing here would change anything: 4 is blocked already, 5 is not, and strangers aren't
        // shut out. No request may go out.
        blocked.AddBlackList(4, "Bob");
        blocked.RemoveBlackList(5);
        blocked.SetBlockPM(false);
        _game.ExpectSilence();
        blocked.AddBlackList(5, "Eve");
        // The list waits for the reply; changing it at once would show a block the server might
        // refuse.
        Assert.False(blocked.IsInList(5));
        _game.Answer("/chat/addblacklist", "{}");
        blocked.SetBlockPM(true);
        Assert.EndsWith("/1", _game.Answer("/chat/setchatblockstranger", "{}").Address);
        Assert.True(blocked.IsInList(5) && blocked.GetBlockPM());
    }

    [Fact]
    public void A_free_draw_is_told_once_for_each_list()
    {
        List<string> free = PlayerGame.Hear<Signal_Gacha__freeRecover>();
        GachaDataManager.Proto_GetGachaPoolList(null, false);
        _game.Answer("/gacha/list", """
            {"GACHA_LIST":[{"id":1,"poolpriority":1,"freeflag":1,"freeLessTime":9},{"id":2,"type":1,"freeflag":1},{"id":3,"poolpriority":8,"freeflag":1,"freeLessTime":5},{"id":4,"freeLessTime":1}]}
            """);
        GachaDataManager gacha = Singleton<GachaDataManager>.Get();
        // Sorted by poolpriority from high to low: 8, 1, 0. Pool 2, with type 1, is left out.
        Assert.Equal([3, 1, 4], gacha.Pool.Select(pool => pool.id));
        // Pool 4 has run out its second by now but lacks freeflag, so it stays silent.
        _game.Game.Seconds(2);
        Assert.Empty(free);
        // After 10 seconds both 5 and 9 have passed, and still there is a single signal.
        _game.Game.Seconds(8);
        Assert.Single(free);
        Assert.True(gacha.HintGacha);
    }
}

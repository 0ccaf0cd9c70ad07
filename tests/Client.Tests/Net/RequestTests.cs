/*
 * Checks what requests send, what they show in logs and how replies are read. RequestCatalogue
 * supplies samples for rules that hold across requests, while Forms pins the posted fields of
 * chosen ones. Arguments go into Param_FormFuncArgs before GetFrom builds the form, and Parser
 * then fills the same request object from the reply's JSON. The session is static, so Dispose
 * resets it after a test.
 */
using System.Text;
using System.Text.Json;

namespace Kazro.Client.Tests.Net;

public sealed class RequestTests : IDisposable
{
    public void Dispose() => SessionVarify.Reset();

    [Fact]
    public void Every_request_puts_the_session_behind_its_path_and_posts_each_field_once()
    {
        string[] withoutSession = ["/version/check", "/get/servers", "/ulvar/auth", "/ulvar/migrate", "/log/client/update"];
        // Without a lower bound, an empty catalogue would let the loop below pass without checking
        // anything.
        Assert.True(RequestCatalogue.All.Length >= 247);
        foreach (RequestEntry entry in RequestCatalogue.All)
        {
            // The URL is sampled once without a session and once with it, so the session must be
            // cleared again on each round.
            SessionVarify.Reset();
            string before = entry.SampleUrl();
            SessionVarify.SetSession("id");
            SessionVarify.SetToken("token");

            bool open = withoutSession.Contains(entry.Path.Split('?')[0]);
            // The session goes between the path and the arguments: a path "/a" with the sample
            // "/a/3" becomes "/a/id@token/3". The slice relies on the sample beginning with the
            // path.
            Assert.Equal(open ? before : entry.Path + "/id@token" + before[entry.Path.Length..], entry.SampleUrl());

            Proto_Base request = entry.Sample();
            string first = Text(request.GetFrom());
            // Building the form a second time must not append its fields again.
            Assert.Equal(first, Text(request.GetFrom()));
            Assert.Equal(entry.Form.Length, entry.Form.Distinct().Count());
            Assert.DoesNotContain("token", request.UrlForLog);
        }
    }

    [Fact]
    public void No_two_requests_share_a_path_by_mistake()
    {
        string[] shared = ["/user/config/check", "/monthly/info"];
        // Grouping leaves the offending paths in the collection, so a failure names them.
        Assert.Empty(RequestCatalogue.All.GroupBy(x => x.Path).Where(x => x.Count() > 1 && !shared.Contains(x.Key))
            .Select(x => x.Key));
    }

    /// <summary>
    /// Arguments are positional and need not match the form's order or values: [5, 11] gives
    /// flag=11 before userId=5, and accepting a friend sends type 2 where refusing sends 1. The
    /// item id 1L &lt;&lt; 40 shows that ids beyond the int range survive. An item's own count of 9
    /// is posted as 1, and a null third argument to the level result leaves the later fields at the
    /// constants shown.
    /// </summary>
    public static TheoryData<Proto_Base, object?[], string> Forms => new()
    {
        { new Proto_Buddy_getUserData(), [5, 11], "flag=11&userId=5" },
        { new Proto_Team_ChangePos(), [1, 2], "srcPos=2&descPos=1" },
        { new Proto_Friend__acceptRequest(), [true, 7], "type=2&friendId=7" },
        { new Proto_Friend__acceptRequest(), [false, 7], "type=1&friendId=7" },
        { new Proto_Gacha__lottery(), [3, false], "poolid=3&onelottery=2" },
        { new Proto_Rank__getTitle(), [new[] { 9 }], "userIds=[9]" },
        { new Proto_Team_Adjust(), [1, "a b", new[] { 4, 6 }], "id=1&name=a+b&arr=[4,6]" },
        { new Proto_Param_set(), ["a\"", 3], """bt_info={"a\u0022":3}""" },
        { new Proto_Equip__newUpgrade(), [8L, new List<VecLongIntInt>(), true], "itemId=8&itemList=[]&breakflag=1" },
        { new Proto_Equip__newWear(), [1, new List<VecLongInt> { new(1L << 40, 2), new(5, 3) }],
            """buddyId=1&list=[{"positionId":2,"itemId":1099511627776},{"positionId":3,"itemId":5}]""" },
        { new Proto_Equip__upgradeStar(), [8L, new List<ProtoData_Item> { new() { itemId = 4, itemNum = 9, level = 2 } }],
            """itemid=8&itemList=[{"itemid":4,"item_num":1,"level":2}]""" },
        { new Proto_Task_updateProgress(), [new List<VecIntIntStrInt> { new(1, 2, "\"x", 4) }],
            """list=[{"acquireId":1,"jobType":2,"jobId":"\u0022x","jobNum":4}]""" },
        { new Proto_Level_result(), [2, 10, null],
            "result=2&levelId=10&star=1&starList=[]&attackCnt=1&sufferCnt=1&finishTime=1&totalScore=1&seasonScore=0" },
    };

    [Theory, MemberData(nameof(Forms))]
    public void Forms_carry_these_fields_in_this_order(Proto_Base request, object?[] arguments, string expected)
    {
        request.Param_FormFuncArgs = arguments!;
        string posted = Text(request.GetFrom());

        // Splitting comes before decoding, so an escaped ampersand inside a value cannot be taken
        // for a separator. UnescapeDataString leaves the plus sign alone, which is why "a b" is
        // expected as "a+b".
        string[] decoded = [.. posted.Split('&').Select(x => Uri.UnescapeDataString(x))];
        Assert.Equal(expected, string.Join('&', decoded));
        Assert.Equal(posted, Encoding.ASCII.GetString(Convert.FromBase64String(request.FormBase64String)));
    }

    [Fact]
    public void Log_texts_hold_no_secret()
    {
        SessionVarify.SetSession("id");
        SessionVarify.SetToken("token");
        var login = new Proto_login
        {
            Param_FormFuncArgs = ["credential", "1.0"],
            Param_Url = Proto_login.GetUrl("1", "2", "uid", "ja/jp", "2", "Linux?", "dev", "push", 3)
        };
        login.Param_FullUrl = "http://server" + login.Param_Url;
        var migrate = new Proto_ulvarMigrate { Param_FormFuncArgs = ["session", "password", "code", "phone", 1, 1] };

        // Slash and question mark are escaped, so "ja/jp" stays one path segment and "Linux?"
        // starts no query.
        Assert.EndsWith("/user/login/id@token/1/2/uid/ja%2Fjp/2/Linux%3F/dev/push/3", login.Param_Url);
        // The credential is really posted; the mask applies to the log texts alone.
        Assert.Contains("credential", Text(login.GetFrom()));
        // Everything behind the request's path is cut, which hides the session and the user id
        // together.
        Assert.Equal("http://server/user/login/***", login.UrlForLog);
        Assert.Equal("""{"extParams":"***","gameVer":"1.0"}""", login.FormJsonString);

        // The form has to be built before its JSON can be read; for the login above, GetFrom did
        // that.
        migrate.CreateForm();
        Assert.Equal("""{"sessionid":"***","password":"***","migrateCode":"***","deviceName":"phone","store":1,"copy":1}""", migrate.FormJsonString);
    }

    [Fact]
    public void A_reply_fills_the_fields_that_it_names()
    {
        var request = new Proto_Shop_buy { Param_FullUrl = "http://server", RESULT = 7, LIMIT = 5 };
        // Besides the plain fields, the reply names an unknown member, which must be skipped, and
        // Param_FullUrl, which a server must not be able to overwrite.
        Parser.FillObject(request, """
            {"RESULT":1,"CURRENT_TIME":1700000000123,"Param_FullUrl":"http://elsewhere","LIMIT":6,"later":{"x":[1]},
             "ERROR_MESSAGE":null,"USE_ITEMLIST":[{"itemId":1099511627776,"itemNum":2},null],"GET_ITEMLIST":null}
            """);

        // RESULT and LIMIT change from 7 and 5 to the reply's 1 and 6. NUM is not named and stays
        // at -1. The time needs a long.
        Assert.Equal((1, 1700000000123, -1, 6), (request.RESULT, request.CURRENT_TIME, request.NUM, request.LIMIT));
        Assert.Equal("http://server", request.Param_FullUrl);
        Assert.Equal(1099511627776, request.USE_ITEMLIST![0].itemId);
        Assert.Null(request.GET_ITEMLIST);
        Assert.Throws<JsonException>(() => Parser.FillObject(request, """{"NUM":"many"}"""));
        Assert.Throws<JsonException>(() => Parser.FillObject(request, "<html>"));

        var other = new Proto_Shop_buy();
        Parser.FillObject(other, "{}");
        // A fresh request starts with LIMIT at -1, so a limit missing from the reply differs from
        // a limit of 0.
        Assert.Equal((0, -1), (other.RESULT, other.LIMIT));
    }

    [Fact, Logs("left out")]
    public void An_unreadable_row_costs_nothing_but_itself()
    {
        var request = new Proto_Activity_GetList();
        // Row 2 fails because 4102444800 exceeds the int maximum of 2147483647. Its name holds
        // "[{" so that skipping the row by counting brackets in the raw text would go wrong.
        Parser.FillObject(request, """
            {"ACTIVITY_LIST":[{"act_id":1},{"act_id":2,"end_date":4102444800,"name":"[{"},{"act_id":[1]},null,7,{"act_id":3}],"RESULT":1}
            """);
        // The explicit null stays as an entry, while the rows with a bad value and the bare 7
        // vanish.
        Assert.Equal([1, null, 3], request.ACTIVITY_LIST!.Select(row => row?.act_id));
        // RESULT stands behind the list, so reading it proves that skipping bad rows left the
        // reader in the right place.
        Assert.Equal(1, request.RESULT);
        // Leniency ends at the rows: a list that is no array fails the whole reply.
        Assert.Throws<JsonException>(() => Parser.FillObject(request, """{"ACTIVITY_LIST":{"act_id":1}}"""));
    }

    /// <summary>
    /// The second "a" overwrites the first but keeps its place. Fractions are cut towards zero, so
    /// -1.5 becomes -1 even in the text map. Strings, booleans, objects and null count as 0 among
    /// the numbers. Text that is broken, empty or no object yields an empty map instead of an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("""{"a":2.9,"b":"x","c":true,"d":-1.5,"e":1700000001,"a":3}""", "a=3 b=0 c=0 d=-1 e=1700000001", "a=3 b=x c=True d=-1 e=1700000001")]
    [InlineData("""{"a":{"x":1},"b":null}""", "a=0 b=0", "a= b=")]
    [InlineData("[1]", "", "")]
    [InlineData("{", "", "")]
    [InlineData("", "", "")]
    public void Flat_objects_are_read_into_maps(string json, string numbers, string texts)
    {
        Dictionary<string, int> ints = [];
        Dictionary<string, string> strings = [];
        Parser.ParseJsonStr(json, ints);
        Parser.ParseJsonStr(json, strings);
        Assert.Equal(numbers, string.Join(' ', ints.Select(x => $"{x.Key}={x.Value}")));
        Assert.Equal(texts, string.Join(' ', strings.Select(x => $"{x.Key}={x.Value}")));
    }

    [Fact]
    public void Guild_members_take_their_first_summary()
    {
        var request = new Proto_Guild__guildMember();
        Parser.FillObject(request, """
            {"DATA":{"memberlist":[{"user_id":1},{"user_id":2}],
             "userSummaryList":[{"user_id":1,"user_name":"a","comval":5},{"user_id":1,"user_name":"b"}]}}
            """);
        // Joins the summaries to the members by user id, so it has to run after the reply has been
        // read. User 1 has two summaries and keeps the first; user 2 has none and gets an empty
        // name.
        request.FillClientData();
        Assert.Equal(["a", ""], request.DATA!.memberlist!.Select(x => x.user_name));
        Assert.Equal(5, request.DATA.memberlist![0].comval);
    }

    static string Text(HttpForm form) => Encoding.ASCII.GetString(form.ToBytes());
}

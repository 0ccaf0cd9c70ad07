/*
 * Runs LoginProcess against a fake web server and checks the order of its requests, its single
 * result and what the managers hold afterwards. Start begins a login, Serve answers whatever the
 * client asks until it falls quiet, and Known strips arguments so that the paths can be compared
 * with the expected lists. Replies come from a dictionary that each test fills before it calls
 * Serve; anything not listed there is simply accepted. The last two tests enter at the gate step,
 * where a line is chosen or asked for again.
 */
namespace Kazro.Client.Tests.App;

public sealed class LoginTests : IDisposable
{
    const string Accepted = """{"RESULT":1}""";

    /// <summary>
    /// Tables and Account are compared in sequence, so the order of the entries is part of what is
    /// tested.
    /// </summary>
    static readonly string[] Tables = ["ShopItem", "SigninLimit", "SystemOpen", "LevelEffect", "BusinessSeason",
        "BusinessGlobalConf", "GachaItem", "GachaDetail", "GachaStage", "/gacha/list", "MonthlyCard", "Passport",
        "ActivityAccuReward", "ActivityBoss", "ActivitySortReward", "Season", "SortConfig", "XbossReward",];

    /// <summary>
    /// The repeated /monthly/info is deliberate: the chain asks for it twice, and the comparison
    /// counts both.
    /// </summary>
    static readonly string[] Account =
    [
        "/user/get", "/sort/get", "/buddy/getBuddyList", "/portrait/get", "/buss/list", "/user/item/list",
        "/user/gettutorial", "/dungeon/list", "/user/getpositions", "/pay/info", "/team/getTeamList",
        "/user/friend/list", "/user/friend/applylist", "/chat/getblacklist", "/clearance/list", "/activity/list",
        "/user/talent/list", "/skin/list", "/shop/list", "/guild/get/me", "/signIn/limit/get", "/passport/get",
        "/signIn/get", "/monthly/info", "/monthly/info", "/task/list", "/business/task/list", "/user/login/days",
        "/business/getFundList", "/task/ext/info", "/user/bt/get", "/user/login/after",
    ];

    readonly TestGame _game = new();
    readonly Dictionary<string, string> _replies = [];
    readonly List<int> _results = [];

    /// <summary>
    /// Retrying starts switched off, so that finding it on after a full login proves that the login
    /// turned it on.
    /// </summary>
    public LoginTests()
    {
        _game.ShowInterface();
        _game.Online.RetryHttpRequest = false;
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Overwrites the reply for /user/login each time, so a test that wants the login itself
    /// refused must set its reply after this call. The status decides how far the chain runs: 3
    /// goes through to the end, 2 and 0 leave it early.
    /// </summary>
    void Start(int status = 3)
    {
        _replies["/user/login"] = $$"""{"RESULT":1,"SESSION_ID":"session","USER_ID":7,"ACCESS_TOKEN_REGEN":"secret-token","STATUS":{{status}}}""";
        LoginProcess.Start(new KZMain.AccountInfo("ulvar", "0", "u/1", "ja", "2", "os", "device", "{}"), 5, _results.Add);
    }

    /// <summary>Answers request after request until none comes any more; gives their paths, tables by name.</summary>
    List<string> Serve()
    {
        List<string> paths = [];
        // Each answer sets the count back, so the loop ends after a few frames in a row without a
        // request. A step that takes longer than that to send its next request would be missed.
        for (int idle = 0; idle < 5; idle++, _game.Frames())
        {
            while (_game.Web.Requests.Count > 0)
            {
                FakeServer.Exchange request = _game.Web.Requests[0];
                _game.Web.Requests.RemoveAt(0);
                // The session part is cut out so that paths before and after the login look alike.
                // For a table check the fifth piece of the split path is the table's name, as the
                // leading slash makes the first piece empty.
                string path = request.Address[TestGame.Server.Length..].Replace("/session@secret-token", "");
                paths.Add(path.StartsWith("/user/config/check/") ? path.Split('/')[4] : path);
                // An exact name wins; otherwise the first reply whose key begins the path is used,
                // and Accepted when none does. The prefix reaches far: the reply for /user/login
                // also serves /user/login/days, which works because its RESULT is 1.
                request.Answer(_replies.GetValueOrDefault(paths[^1],
                    _replies.FirstOrDefault(reply => path.StartsWith(reply.Key), new("", Accepted)).Value));
                // The client needs a frame to take in the answer and send what follows from it.
                _game.Frames();
                idle = 0;
            }
        }
        return paths;
    }

    /// <summary>
    /// Requiring a slash after the known name keeps /user/get from swallowing /user/getpositions.
    /// An unknown path passes unchanged, so it shows up in the failed comparison.
    /// </summary>
    static string[] Known(IEnumerable<string> paths, string[] expected) =>
        [.. paths.Select(path => expected.FirstOrDefault(known => path == known || path.StartsWith(known + "/")) ?? path)];

    [Fact, Logs("Error Gate Socket Info")]
    public void A_ready_account_is_loaded_step_by_step()
    {
        _replies["/user/get"] = """{"RESULT":1,"USER_NAME":"アオイ","USER_ID":7}""";
        _replies["/portrait/get"] = """{"RESULT":1,"CONF_DATA":{"svrVersion":9,"portrait":[{"id":4,"res":"face"}]},"PORTRAIT":{"portrait":4,"list":[4]}}""";
        _replies["/buss/list"] = """{"RESULT":1,"DATA":{"gameData":{"version":8},"bussInfoList":[{"buss_id":3}]}}""";
        _replies["/user/bt/get"] = """{"RESULT":1,"BT_INFO":"{\"intro\":2}"}""";
        _replies["/user/gettutorial"] = """{"RESULT":1,"TUTORIAL_LIST":[{"i":11,"s":2}]}""";
        _replies["/gate/get"] = """{"RESULT":-5}""";
        Start();
        // A second start while the first is running must add no request: the tables have to follow
        // directly on the one login, and a single result is reported.
        Start();
        List<string> paths = Serve();

        // The slash inside the account's u/1 must arrive escaped, or it would split the address
        // into one piece too many.
        Assert.Equal("/user/login/ulvar/0/u%2F1/ja/2/os/device//5", paths[0]);
        string[] expected = [.. Tables, .. Account];
        Assert.Equal(expected, Known(paths.Skip(1).Take(expected.Length), expected));
        Assert.Equal("/gate/get", paths[^1]);
        // The gate's refusal with -5 comes after the account is loaded, so the result stays 1 and
        // the refusal merely appears in the log.
        Assert.Equal([1], _results);
        Assert.True(_game.Online.RetryHttpRequest);

        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        Assert.Equal((7, "アオイ", "secret-token", 4), (master.UserID, master.Name, master.NetToken, master.Portrait_headId));
        Assert.Equal(2, Singleton<TaskManager>.Get().Param_get("intro"));
        Assert.True(Singleton<TutorialManager>.Get().IsComplete(11));
        Assert.NotNull(UI_Announce.GetAnnounceInfo(3));
        CSV_Version version = Singleton<PlayerDataCacheManager>.Get().Load<CSV_Version>().Single();
        // The two versions come from different replies, 9 from the portraits and 8 from the
        // business list, and must end up in the same stored row.
        Assert.Equal((9, 8), (version.portraitVersion, version.businessVersion));
        Assert.Equal("face", Singleton<PlayerDataCacheManager>.Get().Load<CSV_portrait>().Single().res);
        Assert.DoesNotContain("secret-token", _game.LogText);
    }

    [Theory]
    [InlineData(2, new string[0])]
    [InlineData(0, new[] { "/user/get", "/buddy/getBuddyList" })]
    public void A_new_account_leaves_the_chain_and_comes_back(int status, string[] afterTables)
    {
        // Status 2 stops right after the tables, while 0 still loads the user and the buddies.
        // Neither may report a result yet.
        Start(status);
        List<string> paths = Serve();
        Assert.Equal([.. Tables, .. afterTables], Known(paths.Skip(1), Tables));
        Assert.Empty(_results);

        // The factor tells the callbacks apart: 100 shows that the one given to Continue was
        // called, and a lone entry that the one given to Start was not.
        LoginProcess.Continue(result => _results.Add(result * 100));
        Assert.Equal("/user/get", Serve()[0]);
        Assert.Equal([100], _results);
    }

    [Theory, Logs("Login Error")]
    [InlineData("/user/login", -1002)]
    [InlineData("Season", -7)]
    [InlineData("/portrait/get", -7)]
    [InlineData("/monthly/info", -7)]
    [InlineData("/task/ext/info", -7)]
    public void A_refusal_anywhere_ends_the_login_once(string path, int code)
    {
        Start();
        // The login request is already on its way, but it is answered in Serve, so a reply set now
        // still counts.
        _replies[path] = $$"""{"RESULT":{{code}}}""";
        List<string> paths = Serve();
        // The refused path must be the last one asked for, which shows that the chain stopped
        // there.
        Assert.EndsWith(path, Known(paths, [path])[^1]);
        Assert.Equal([code], _results);
        Assert.Equal("", SessionVarify.Get());

        // Nothing of it is left for the next login.
        _replies.Remove(path);
        Start();
        Serve();
        Assert.Equal([code, 1], _results);
    }

    [Fact, Logs("Request Error", "Login Error")]
    public void A_server_that_falls_silent_ends_the_login()
    {
        Start();
        // Nothing is answered here, so the login has to give up by itself within 16 seconds and
        // report 0.
        _game.Seconds(16);
        Assert.Equal([0], _results);
    }

    [Theory]
    [InlineData(-1, 2)]
    [InlineData(1, 1)]
    [InlineData(4, 2)]
    public void The_fullest_open_line_is_taken_unless_another_was_asked_for(int wanted, int expected)
    {
        using FakePeer peer = new();
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        _replies["/gate/get"] = $$"""
            {"RESULT":1,"ROOM_INFO":{"maxLinePlayerCount":10,"serverList":[{"serverID":1,"ipAddr":"127.0.0.1","port":{{peer.Port}} }],
             "lineList":[{"lineNo":1,"serverID":1,"playerCount":5},{"lineNo":2,"serverID":1,"playerCount":9},{"lineNo":3,"serverID":1,"playerCount":9},{"lineNo":4,"serverID":1,"playerCount":10}] } }
            """;
        LoginProcess.ManualLineNumber = wanted;
        LoginProcess.CreateGateConnect(1);
        // The second call comes while the first is under way and must not ask the gate again.
        LoginProcess.CreateGateConnect(0);
        Assert.Equal(["/gate/get"], Serve());
        _game.Until(() => Singleton<MessageManager>.Get().LineID == expected);
        // The wish holds for one connection and is cleared, even when it could not be met.
        Assert.Equal(-1, LoginProcess.ManualLineNumber);
    }

    [Fact]
    public void Without_an_open_line_the_gate_is_asked_again()
    {
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        LoginProcess.CreateGateConnect(0);
        // The gate gets the plain Accepted reply, which names no lines. The next question must
        // come between 2.5 and 3.5 seconds later.
        Serve();
        _game.Seconds(2.5);
        Assert.Empty(_game.Web.Requests);
        _game.Seconds(1);
        Assert.Single(_game.Web.Requests);
    }
}

/*
 * Plays account scenarios against a running test server: creation and restart, damaged storage,
 * sessions and tokens, deletion, a clock set back, refused batches and malformed requests. A
 * TestPlayer carries the requests; Try, a Batch or a raw Post serves where a refusal is examined.
 * State is then read back through further requests, and in two tests also from the files on disk,
 * which are touched after the server has stopped.
 */
using System.Text;
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Xunit;

namespace Kazro.Server.Tests;

public sealed class AccountTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, InlineData rows included, so each case
    /// starts with a server of its own.
    /// </summary>
    readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_new_account_makes_its_character_and_keeps_it_over_a_restart()
    {
        TestPlayer player = new(_server, "secret-installation");
        // STATUS is 2 when the sign-in makes an account and 3, as after the restart below, when it
        // finds one.
        Assert.Equal(2, player.SignIn().STATUS);
        int id = player.Id;
        player.Send<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl, 1, "Mika", "", 1, 1);
        Assert.NotEqual(1,
            player.Try<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl, 2, "Again", "", 1, 1).RESULT);
        player.Send<Proto_Shop_buy>(() => Proto_Shop_buy.GetUrl(1, 1));
        // Kept before the second SignIn replaces them, so that the search for secrets below covers
        // the old pair and the new one.
        string session = player.Session, token = player.Token;

        _server.Restart();

        Assert.Equal("Mika", player.Send<Proto_accountInfo>(Proto_accountInfo.GetUrl).USER_NAME);  // the session lives on
        Assert.Equal((3, id), (player.SignIn().STATUS, player.Id));
        // One purchase costs 8 gold and brings 2 of the material: 1000 becomes 992 and 50 becomes
        // 52.
        Assert.Equal((1000 - 8, 50 + 2), (player.Count(TestContent.Gold), player.Count(TestContent.Material)));
        Assert.Equal(1, player.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl).BUDDY_LIST!.Single().buddyid);
        Assert.Contains(player.Send<Proto_Team_getAll>(Proto_Team_getAll.GetUrl).LIST!, team => team.arr!.Contains(1));
        Assert.Contains(player.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl).USER_TASK_LIST!, task => task.step_id == 1);
        Assert.Single(player.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl, 1).MAIL_LIST!);

        _server.Server.Stop();
        // Latin1 turns each byte into one character, so binary files become a string in which
        // ASCII text can be searched for.
        string stored = string.Concat(Directory.GetFiles(Path.Combine(_server.Folder, "data"))
            .Select(file => Encoding.Latin1.GetString(File.ReadAllBytes(file)))), log = string.Join('\n', _server.Log);
        foreach (string secret in new[] { "secret-installation", session, token, player.Session, player.Token })
        {
            Assert.DoesNotContain(secret, stored);
            Assert.DoesNotContain(secret, log);
        }
    }

    [Theory, Logs("is damaged")]
    [InlineData("a page", "page:restored")]
    [InlineData("emptied", "page:restored")]
    [InlineData("the spare too", "page:lost")]
    public async Task A_damaged_file_gives_way_to_its_spare_and_the_player_is_told(string damage, string notice)
    {
        TestPlayer.Create(_server, "Mika");
        _server.Server.Stop();
        string file = Path.Combine(_server.Folder, "data", "server.db");
        // The page cases overwrite bytes 4096 to 8191, so the file must hold at least 8192 bytes
        // or Array.Fill throws. The emptied case has nothing to fill and skips this.
        byte[] bytes = damage == "emptied" ? [] : File.ReadAllBytes(file);
        if (bytes.Length > 0) Array.Fill<byte>(bytes, 0xAB, 4096, 4096);
        File.WriteAllBytes(file, bytes);
        if (damage == "the spare too") File.WriteAllBytes(file + ".spare", bytes);
        _server.ComeBack();
        // With a good spare the account is found again, status 3; with both files damaged the same
        // sign-in makes a new one, status 2.
        Assert.Equal(notice == "page:restored" ? 3 : 2, new TestPlayer(_server, "Mika").SignIn().STATUS);
        Assert.Equal(bytes, File.ReadAllBytes(file + ".damaged"));
        using HttpClient web = new();
        Assert.Contains(notice, await web.GetStringAsync(_server.Server.DirectoryAddress + "/version/check"));
    }

    [Fact]
    public void Only_the_newest_session_with_its_own_token_speaks_for_an_account()
    {
        TestPlayer first = TestPlayer.Create(_server, "First"), second = TestPlayer.Create(_server, "Second");
        // The session and token in the path decide who is asking, so the first player's connection
        // can carry a foreign or broken pair.
        string Ask(string session) => first.Post($"/api/user/get/{session}", []);

        Assert.Contains("First", Ask($"{first.Session}@{first.Token}"));
        Assert.Contains("-1004", Ask($"{first.Session}@{second.Token}"));
        Assert.Contains("-1004", Ask($"{first.Session}@"));
        Assert.Contains("-1004", Ask(""));
        Assert.NotEqual(1,
            new TestPlayer(_server,
                "").Try<Proto_login>(() => Proto_login.GetUrl("ulvar", "kazro", "device", "JA", "2", "2", "device", "NA", 1),
                    "{}", "1.0").RESULT);

        string before = $"{first.Session}@{first.Token}";
        first.SignIn();
        // A replaced pair is answered with -9012, a token that does not match with -1004, so the
        // two cases can be told apart.
        Assert.Contains("-9012", Ask(before));
        Assert.Contains("First", Ask($"{first.Session}@{first.Token}"));
    }

    [Fact]
    public void An_account_that_goes_takes_nothing_from_others()
    {
        TestPlayer leaver = TestPlayer.Create(_server, "Leaver"), owner = TestPlayer.Create(_server, "Owner");
        owner.Send<Proto_TaskDelegate__waitPostList>(Proto_TaskDelegate__waitPostList.GetUrl);
        owner.Send<Proto_TaskDelegate__post>(() => Proto_TaskDelegate__post.GetUrl(800));
        long commission =
            owner.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!.Single().dele_id;
        leaver.Send<Proto_TaskDelegate__accept>(() => Proto_TaskDelegate__accept.GetUrl(commission));
        // The code must be fetched while the account still exists; it is tried after the deletion.
        string code = leaver.Send<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl, "abcd").DATA!.migrateCode!;
        leaver.Send<Proto_deleteAccount>(Proto_deleteAccount.GetUrl);

        // Others can take his commission now.
        Assert.Equal(1, owner.Send<Proto_TaskDelegate__postedList>(Proto_TaskDelegate__postedList.GetUrl).DATA!.Single().status);

        // His code opens nothing: a device that tries it keeps its own account.
        string session = owner.Send<Proto_ulvar_getSession>(Proto_ulvar_getSession.GetUrl, "Owner",
            "Tablet", 2).DATA!.data!.sessionid!;
        Assert.Equal(-16001,
            owner.Try<Proto_ulvarMigrate>(Proto_ulvarMigrate.GetUrl, session, "abcd", code, "Tablet", 2, 1).RESULT);
        int id = owner.Id;
        owner.SignIn();
        Assert.Equal(id, owner.Id);
    }

    [Fact]
    public void A_clock_that_is_set_back_takes_no_stamina()
    {
        TestPlayer player = TestPlayer.Create(_server, "Mika");
        _server.Clock.Ahead = TimeSpan.FromHours(9);
        player.Send<Proto_Teleport>(Proto_Teleport.GetUrl, 1, 2);
        int left = player.Count(TestContent.StaminaItem);
        _server.Clock.Ahead = default;
        Assert.Equal(left, player.Count(TestContent.StaminaItem));
        // 400 seconds after the set-back time bring one point, so recovery does not wait for the
        // clock to pass the ninth hour again.
        _server.Clock.Ahead = TimeSpan.FromSeconds(400);
        Assert.Equal(left + 1, player.Count(TestContent.StaminaItem));
    }

    [Fact]
    public void A_refused_request_changes_nothing_and_leaves_its_batch_alone()
    {
        TestPlayer player = TestPlayer.Create(_server, "Mika"), other = TestPlayer.Create(_server, "Other");
        // Each has 50 of the material. The first request below asks for 1 and then 50 from one
        // stack, 51 in all, so its second part cannot be met.
        ProtoData_Item material = player.Item(TestContent.Material), theirs = other.Item(TestContent.Material);

        // The first of each pair could be done alone.
        var sold = player.Make<Proto_Package__decompose>(Proto_Package__decompose.GetUrl,
            new List<VecLongInt> { new(material.itemId, 1), new(material.itemId, 50) });
        var stolen = player.Make<Proto_Package__decompose>(Proto_Package__decompose.GetUrl,
            new List<VecLongInt> { new(material.itemId, 1), new(theirs.itemId, 1) });
        var negative = player.Make<Proto_Package__decompose>(Proto_Package__decompose.GetUrl,
            new List<VecLongInt> { new(material.itemId, 1), new(material.itemId, -5) });
        var bought = player.Make<Proto_Shop_buy>(() => Proto_Shop_buy.GetUrl(1, 1));
        // The valid purchase stands third, so it has to survive refusals both before and after it.
        player.Batch(sold, stolen, bought, negative);

        Assert.All([sold, stolen, negative], request => Assert.NotEqual(1, request.RESULT));
        Assert.Equal(1, bought.RESULT);
        // If the first part of a refused pair had been carried out, Mika's material would not come
        // to 52.
        Assert.Equal((50 + 2, 1000 - 8, 50),
            (player.Count(TestContent.Material), player.Count(TestContent.Gold), other.Count(TestContent.Material)));
    }

    /// <summary>
    /// The rows cover cut-off JSON, a null or an object in place of the list's pairs, a number too
    /// large for 32 bits beside a negative one, missing arguments, broken batch entries, an unknown
    /// path and invalid escapes.
    /// </summary>
    [Theory]
    [InlineData("/user/item/decompose", "itemList=[[1")]
    [InlineData("/user/item/decompose", "itemList=[null]")]
    [InlineData("/user/item/decompose", "itemList=%7B%22a%22%3A%5B%5D%7D")]
    [InlineData("/shop/purchase", "", "/99999999999/-1")]
    [InlineData("/shop/purchase", "")]
    [InlineData("/main/batches", "list=[{\"url\":\"http://127.0.0.1/api/user/get\",\"body\":\"%%%\"}]")]
    [InlineData("/main/batches", "list=[null,7]")]
    [InlineData("/no/such/request", "a=b")]
    [InlineData("/user/get", "%00%ff=&&&==%")]
    [InlineData("/main/batches", "list=[{}]")]
    public void Malformed_requests_are_refused_in_the_common_form(string path, string form, string arguments = "")
    {
        TestPlayer player = TestPlayer.Create(_server, "Mika");
        // Finding RESULT shows that the server answered in its usual form instead of breaking off;
        // the value is not checked.
        Assert.Contains("\"RESULT\":",
            player.Post($"/api{path}/{player.Session}@{player.Token}{arguments}", Encoding.ASCII.GetBytes(form)));
        Assert.Equal(1000, player.Count(TestContent.Gold));
        Assert.DoesNotContain(_server.Log, line => line.Contains(player.Token));
    }
}

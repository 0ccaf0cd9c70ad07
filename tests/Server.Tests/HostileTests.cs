using System.Net;
using System.Net.Sockets;
using Kazro.Client.Net;
using Kazro.Protocol;
using Xunit;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

/// <summary>Programs that mean harm, or a page in a browser: they reach the server, and must not spoil anybody's game.</summary>
public sealed class HostileTests : IDisposable
{
    const int MostWaiting = 4 << 20;

    readonly TestServer _server = new();
    readonly TestPlayer _mika, _sora;

    public HostileTests()
    {
        _mika = TestPlayer.Create(_server, "Mika");
        _sora = TestPlayer.Create(_server, "Sora");
    }

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Nobody_is_pestered_with_more_than_some_notices_a_minute()
    {
        using TestSocket mika = TestSocket.Gate(_mika), sora = TestSocket.Gate(_sora);
        for (int i = 0; i < 60; i++)
        {
            _sora.Try<Proto_Friend__requestBeFriend>(Proto_Friend__requestBeFriend.GetUrl, _mika.Id, "hello");
            if (i == 0)
            {
                Assert.Equal(_sora.Id,
                    mika.Wait<GATE_SC_NotifyMsg>() is { Playload: var text } ? int.Parse(text.Split(':', ',')[1]) : 0);
            }
        }
        _sora.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl, TestContent.Level, 1, 1, "");
        sora.Wait<GATE_SC_TeamCreate>();
        for (int i = 0; i < 300; i++) sora.Send(Cmd.GateCsTeamInvite, new GATE_CS_TeamInvite { TargetID = _mika.Id });
        _sora.Send<Proto_Guild__create>(Proto_Guild__create.GetUrl, "Lanterns", "1", "Welcome");
        int guild = _sora.Send<Proto_Guild__myGuildInfo>(Proto_Guild__myGuildInfo.GetUrl).DATA!.guildInfo!.id;
        _mika.Send<Proto_Guild__joinRequest>(Proto_Guild__joinRequest.GetUrl, new[] { guild });
        _sora.Send<Proto_Guild__joinRequestAccept>(Proto_Guild__joinRequestAccept.GetUrl, new[] { _mika.Id });
        for (int i = 0; i < 60; i++)
        {
            _sora.Try<Proto_Guild__changeGuildMemberClass>(Proto_Guild__changeGuildMemberClass.GetUrl, _mika.Id, 1 + i % 2);
        }
        sora.Send(Cmd.GateChatCsPubmsg,
            new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Person, TargetID = _mika.Id, Content = "done" });

        int requests = 1, invitations = 0, ranks = 0;
        for (bool isDone = false; !isDone;)
        {
            switch (mika.Read())
            {
                case GATE_SC_NotifyMsg { Type: (int)NOTIFY_TYPE.Friend }: requests++; break;
                case GATE_SC_NotifyMsg { Type: (int)NOTIFY_TYPE.GuildNotify }: ranks++; break;
                case GATE_SC_TeamInvite: invitations++; break;
                case GATE_SC_ChatRecvMsg { MsgData.Content: "done" }: isDone = true; break;
                case null: Assert.Fail("the victim was cut off"); break;
            }
        }
        Assert.InRange(requests, 1, 40);  // the minute may have turned
        Assert.InRange(invitations, 1, 40);
        Assert.InRange(ranks, 2, 41);
    }

    [Fact]
    public void One_post_holds_no_thousands_of_requests()
    {
        _mika.Batch(Requests(50));
        Assert.NotEqual(1, _mika.Try<Proto_Batches>(() => Proto_Batches.GetUrl("test"), (object)Requests(1000)).RESULT);

        Proto_Base[] Requests(int count) =>
            [.. Enumerable.Range(0, count).Select(_ => _mika.Make<Proto_checkstamina>(Proto_checkstamina.GetUrl))];
    }

    [Theory]
    [InlineData(150, Code.Success)]
    [InlineData(100_000, Code.BadRequest)]
    public void No_list_is_longer_than_a_game_makes_it(int entries, int result) =>
        Assert.Equal(result, _mika.Try<Proto_ClearanceExperenceUpdateOrFinish>(Proto_ClearanceExperenceUpdateOrFinish.GetUrl,
            Enumerable.Repeat(3, entries).ToArray(), 0, 0, 1).RESULT);

    [Fact]
    public void Who_asks_and_asks_but_reads_nothing_is_cut_off_before_he_fills_the_memory()
    {
        using TestSocket mika = TestSocket.Gate(_mika);
        mika.Send(Cmd.GateCsCreateChatGroup, new GATE_CS_CreateChatGroup { Name = "Tea" });
        int group = mika.Wait<GATE_SC_CreateChatGroup>().Info.GroupID;
        for (int i = 0; i < 30; i++)
        {
            mika.Send(Cmd.GateChatCsPubmsg,
                new GATE_CS_ChatPubMsg { Type = (int)CHAT_TYPE.Group, TargetID = group, Content = new string('長', 85) });
        }
        long before = GC.GetTotalMemory(forceFullCollection: true);
        Assert.Throws<IOException>(() =>
        {
            for (int i = 0; i < 30_000; i++)
            {
                mika.Send(Cmd.GateCsChatGroupInfo, new GATE_CS_ChatGroupInfo());
                if (i > 3000) Thread.Sleep(1);
            }
        });
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 4 * MostWaiting);
    }

    [Fact]
    public void A_boss_that_all_share_loses_no_more_than_the_reporters_team_can_do()
    {
        const int Health = 1_000_000, Rating = 1000;
        string address = "";
        BossRoom room = null!;
        _server.Server.Run(world =>
        {
            room = world.Battles.OpenBoss("boss", () => new BossRoom(world, "boss", Health, 0, long.MaxValue, 0));
            room.Invite(_mika.Id, "Mika", Rating);
            address = world.Battles.Address;
        });
        using TestSocket mika = TestSocket.Battle(_mika, address);
        string salt = mika.Wait<BATTLE_SC_SyncStart>().Salt;
        for (int i = 0; i < 10; i++) mika.Strike(_mika, salt, int.MaxValue - i);
        mika.Wait<BATTLE_SC_RankPos>(place => place.HarmHp > 0);
        Assert.InRange(mika.Wait<BATTLE_SC_RankPos>().HarmHp, Rating, 12 * Rating);
        room.Finish();
    }

    [Fact]
    public void The_room_of_a_deleted_account_goes_with_it()
    {
        _sora.Send<Proto_GVETeam_createTeam>(Proto_GVETeam_createTeam.GetUrl, TestContent.Level, 1, 1, "");
        _sora.Send<Proto_deleteAccount>(Proto_deleteAccount.GetUrl);
        using TestSocket mika = TestSocket.Gate(_mika);
        mika.Send(Cmd.GateCsTeamList, new GATE_CS_TeamList { ActID = TestContent.Level });
        Assert.DoesNotContain(mika.Wait<GATE_SC_TeamList>().TeamList, room => room.LeaderID == _sora.Id);
    }

    [Theory]
    [InlineData("Origin", "http://evil.test"), InlineData("Origin", "null"), InlineData("Sec-Fetch-Site", "cross-site")]
    public async Task A_page_of_somebody_elses_is_answered_nothing(string header, string value)
    {
        using HttpClient browser = new() { DefaultRequestHeaders = { { header, value } } };
        using HttpResponseMessage answer = await browser.PostAsync(_server.Server.DirectoryAddress + "/api/login",
            new StringContent(""));
        Assert.Equal(HttpStatusCode.Forbidden, answer.StatusCode);
    }

    [Fact]
    public void Strangers_who_only_connect_keep_no_player_out()
    {
        string gate = TestSocket.GateOf(_mika);
        List<TestSocket> strangers = [];
        for (int i = 0; i < 300; i++) strangers.Add(new TestSocket(gate));
        using TestSocket mika = TestSocket.Gate(_mika);
        Assert.Null(strangers[0].Read());
        strangers.ForEach(stranger => stranger.Dispose());
        mika.Send(Cmd.GateCsTeamInfo, new GATE_CS_TeamInfo());
        mika.Wait<GATE_SC_TeamInfo>();
    }

    [Fact]
    public async Task Strangers_who_only_connect_to_the_api_cut_off_no_player()
    {
        int connections = 0;
        using HttpClient game = new(new SocketsHttpHandler
        {
            ConnectCallback = async (server, cancel) =>
            {
                connections++;
                TcpClient client = new();
                await client.ConnectAsync(server.DnsEndPoint.Host, server.DnsEndPoint.Port, cancel);
                return client.GetStream();
            },
        });
        await Ask();
        List<TestSocket> strangers = [];
        for (int i = 0; i < 300; i++) strangers.Add(new TestSocket(new Uri(_server.Server.DirectoryAddress).Authority));
        // Which of them goes first is up to the server's threads.
        Assert.True(SpinWait.SpinUntil(() => strangers.Exists(static stranger => stranger.IsClosed), TimeSpan.FromMinutes(1)));
        await Ask();
        Assert.Equal(1, connections);
        strangers.ForEach(stranger => stranger.Dispose());

        async Task Ask() => (await game.PostAsync(_mika.Make<Proto_checkstamina>(Proto_checkstamina.GetUrl).Param_FullUrl,
            new FormUrlEncodedContent([]))).EnsureSuccessStatusCode();
    }

    [Fact]
    public void A_hundred_made_up_accounts_keep_no_player_out()
    {
        const int Places = 100;
        List<TestSocket> others = [];
        for (int i = 0; i < Places; i++) Come();
        using TestSocket mika = TestSocket.Gate(_mika), owner = TestSocket.Gate(TestPlayer.Create(_server, TestServer.Owner));
        for (int i = 0; i < 5; i++) Come();
        foreach (TestSocket player in (TestSocket[])[mika, owner])
        {
            player.Send(Cmd.GateCsTeamInfo, new GATE_CS_TeamInfo());
            player.Wait<GATE_SC_TeamInfo>();
        }
        others.ForEach(other => other.Dispose());

        void Come()
        {
            TestPlayer other = new(_server, $"player {others.Count}");
            other.SignIn();
            others.Add(new TestSocket(TestSocket.GateOf(other)));
            others[^1].Send(Cmd.CsLogin, new CS_LOGIN
            {
                UserId = other.Id,
                SessionId = other.Session,
                Token = other.Token,
                LineNo = 1 + others.Count % Gate.Lines,
            });
            others[^1].Read();
        }
    }

    [Fact]
    public void The_accounts_are_the_users_own_also_in_files_of_before()
    {
        if (OperatingSystem.IsWindows()) return;
        string file = Path.Combine(_server.Folder, "data", "server.db");
        _server.Server.Stop();
        File.SetUnixFileMode(file, File.GetUnixFileMode(file) | UnixFileMode.GroupRead | UnixFileMode.OtherRead);
        _server.ComeBack();
        foreach (string found in Directory.GetFiles(Path.GetDirectoryName(file)!, "server.db*"))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(found));
    }
}

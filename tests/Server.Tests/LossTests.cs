using Kazro.Client.Net;
using Kazro.Tables;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>What goes away takes nothing else with it.</summary>
public sealed class LossTests : IDisposable
{
    readonly TestServer _server = new();
    readonly TestPlayer _mika, _sora;

    public LossTests() => (_mika, _sora) = (TestPlayer.Create(_server, "Mika"), TestPlayer.Create(_server, "Sora"));

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_guild_whose_master_deletes_his_account_gets_another()
    {
        _mika.Send<Proto_Guild__create>(Proto_Guild__create.GetUrl, "Lanterns", "1", "Welcome");
        int guild = _mika.Send<Proto_Guild__myGuildInfo>(Proto_Guild__myGuildInfo.GetUrl).DATA!.guildInfo!.id;
        _sora.Send<Proto_Guild__joinRequest>(Proto_Guild__joinRequest.GetUrl, new[] { guild });
        _mika.Send<Proto_Guild__joinRequestAccept>(Proto_Guild__joinRequestAccept.GetUrl, new[] { _sora.Id });
        _mika.Send<Proto_deleteAccount>(Proto_deleteAccount.GetUrl);
        _sora.Send<Proto_Guild__changeGuildAnnounce>(Proto_Guild__changeGuildAnnounce.GetUrl, "Hello");
    }

    [Fact]
    public void A_gem_that_finds_no_buyer_comes_back_as_it_was()
    {
        _server.Server.Stop();
        TableWriter table = new();
        new GameData_Trade { ID = TestContent.Gem, TabType = 1, LowPrice = 1, HighPrice = 9 }.Encode(table);
        File.WriteAllBytes(Path.Combine(_server.Folder, "content", "server", nameof(GameData_Trade)), table.ToArray());
        _server.ComeBack();

        ProtoData_Item gem = _mika.Item(TestContent.Gem);
        Assert.NotEqual(0, gem.attr1);
        _mika.Send<Proto_Trade__sell>(Proto_Trade__sell.GetUrl, gem.itemId, 1, 9, 1);
        Assert.Equal(0, _mika.Count(TestContent.Gem));
        _server.Clock.Ahead = TimeSpan.FromDays(2);
        _mika.Send<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl);
        _mika.Send<Proto_Mail_ReceiveAll>(Proto_Mail_ReceiveAll.GetUrl);
        ProtoData_Item back = _mika.Item(TestContent.Gem);
        Assert.Equal((gem.attr1, gem.attr2, gem.attr3), (back.attr1, back.attr2, back.attr3));
    }

    [Fact]
    public void What_partners_leave_whose_game_is_killed_goes_with_the_next_start()
    {
        string left = Path.Combine(_server.Folder, "data", "partners", "one", "kazro");
        _server.Server.Stop();
        Directory.CreateDirectory(left);
        _server.ComeBack();
        Assert.False(Directory.Exists(left));
    }

    [Fact]
    public void Goods_that_left_the_tables_close_no_market()
    {
        _mika.Send<Proto_Trade__sell>(Proto_Trade__sell.GetUrl, _mika.Item(TestContent.Material).itemId, 2, 3, 5);
        _server.Server.Stop();
        File.WriteAllBytes(Path.Combine(_server.Folder, "content", "server", nameof(GameData_Trade)), []);
        _server.ComeBack();
        Assert.Empty(_sora.Send<Proto_Trade__sellList>(Proto_Trade__sellList.GetUrl, 1, 1, 1, """{"rare":0,"star":0}""", 1).DATA!.list!);
    }

    [Fact]
    public void What_letters_hold_beyond_the_bag_comes_by_another()
    {
        _server.Server.Stop();
        File.WriteAllText(Path.Combine(_server.Folder, "content", "server", "Mail"),
            "id,title,itemlist,read_display\n1,Welcome,101 300|101 300,1");
        _server.ComeBack();
        TestPlayer yuki = TestPlayer.Create(_server, "Yuki");
        yuki.Send<Proto_Mail_ReceiveAll>(Proto_Mail_ReceiveAll.GetUrl);
        Assert.Equal(500, yuki.Count(TestContent.Material));
        ProtoData_Mail_BaseInfo[] letters = yuki.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl, 1).MAIL_LIST!;
        Assert.Equal(50 + 300 + 300 - 500, letters[0].itemlist!.Single().item_num);
    }
}

/*
 * Takes one new player through a first session on the authored tables: mail, daily sign-in, shop,
 * item use, lottery, equipment, two levels and the city. The steps share one account and build on
 * each other, since what is bought, drawn or received earlier is used or counted later.
 */
using Kazro.Client.Helpers;
using Kazro.Client.Net;
using Kazro.Client.World;
using Kazro.Protocol;
using Xunit;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

/// <summary>The game's own tables, as a new player first meets them.</summary>
public sealed class AuthoredContentTests
{
    [Fact]
    public void A_new_player_can_begin_the_game_as_it_is_authored()
    {
        using TestServer server = new(AuthoredTables.Write);
        TestPlayer player = TestPlayer.Create(server, "Mika");
        Assert.Equal(120, player.Send<Proto_checkstamina>(Proto_checkstamina.GetUrl).STAMINA_DATA!.curStamina);
        ProtoData_Mail_BaseInfo mail = player.Send<Proto_Mail_Getlist>(Proto_Mail_Getlist.GetUrl, 1).MAIL_LIST![0];
        player.Send<Proto_Mail_Receive>(Proto_Mail_Receive.GetUrl, mail.id, mail.type);
        player.Send<Proto_SignIn_sign>(Proto_SignIn_sign.GetUrl);

        // Read after the mail and the sign-in, whose rewards could otherwise hide the price of
        // 500.
        int gold = player.Count(2);
        player.Send<Proto_Shop_buy>(() => Proto_Shop_buy.GetUrl(1, 1));
        Assert.Equal(gold - 500, player.Count(2));
        player.Send<Proto_Package_consume>(Proto_Package_consume.GetUrl, player.Item(11).itemId, 1, 0, 0);  // a drink for stamina
        player.Send<Proto_Gacha__lottery>(Proto_Gacha__lottery.GetUrl, 1, true);
        ProtoData_buddyInfo hero = player.Send<Proto_buddyInfo>(Proto_buddyInfo.GetUrl).BUDDY_LIST![0];
        player.Send<Proto_Equip__newWear>(Proto_Equip__newWear.GetUrl, hero.buddyid,
            new List<VecLongInt> { new(player.Item(2111).itemId, 1) });

        foreach (int level in new[] { 1101, 1102 })
        {
            player.Send<Proto_Level_enter>(() => Proto_Level_enter.GetUrl(level, 1));
            Assert.NotEmpty(player.Send<Proto_Level_result>(Proto_Level_result.GetUrl, 2, level, null!).REWARD!.userRewardList!);
        }
        // Starts at 120, gains 20 from the drink and loses 20 over the two levels together, so it
        // ends at 120.
        Assert.Equal(120 + 20 - 20, player.Count(3));

        using TestSocket gate = TestSocket.Gate(player);
        gate.Send(Cmd.GateAoiCsEnterWorld,
            new GATE_CS_AoiEnterWorldMsg { WorldID = 1, MotionData = new AoiMotionData { CurPos = new Vector3() } });
        gate.Wait<GATE_SC_AoiEnterMsg>();
        // Whatever the server logged on the way fails the test, even if the requests were
        // answered.
        Assert.Empty(server.Log);
    }
}

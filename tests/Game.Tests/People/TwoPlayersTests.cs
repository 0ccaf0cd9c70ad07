using System.Diagnostics;
using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

/// <summary>
/// A game lives on static state, so the second player is a process of his own: <see cref="Guest"/> plays the other half.
/// </summary>
public sealed class TwoPlayersTests
{
    /// <summary>Of the wall's clock, for whatever waits for the other player.</summary>
    public const int Patience = 180;

    [Fact]
    public void Two_players_talk_become_friends_and_share_a_room_and_a_guild()
    {
        using RealGame game = new("veteran") { KeepsPace = true };
        game.UntilGate();
        game.DropGuild(game.Master.UserID);
        UI_Chat chat = game.Open<UI_Chat>();
        ProcessStartInfo start = new("dotnet",
            [typeof(Guest).Assembly.Location, game.Server.DirectoryAddress, $"{game.Master.UserID}"])
        { RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        Task<string> complaints = process.StandardError.ReadToEndAsync();
        try
        {
            Wait(() => Chat.GetLineMessage().Exists(static line => line.Content == Guest.Hello));
            int guest = Chat.GetLineMessage().Find(static line => line.Content == Guest.Hello)!.SrcUserId;
            game.DropGuild(guest);
            Singleton<BlackListManager>.Get().AddBlackList(guest, "");
            game.Settle();
            game.Say("blocked");
            Wait(() => HasSpoken(guest));
            game.Say("heard");
            Wait(() => Chat.GetLineMessage().Exists(static line => line.Content == "heard"));
            Assert.Empty(Chat.GetBubbleMessage(guest));
            Assert.DoesNotContain(Chat.GetLineMessage(), static line => line.Content == "refused");
            Singleton<BlackListManager>.Get().RemoveBlackList(guest);
            game.Settle();
            game.Say("welcome");

            Wait(() => Chat.IsBubbleHaveNewMessage(guest) && Chat.IsPrivateHaveNewMessage(guest)
                && Friends.RequestLists.Exists(one => one.user_id == guest));
            game.Click("Friend");
            game.Click("AddFriend");
            game.Click($"UIComponent_chat_waitAcceptFriend_{guest}/Accept");
            game.Yes();
            game.Click("FriendChat");
            Wait(() => Friends.ListFriend.Exists(friend => friend is { user_name: Guest.Name, rece_gift_flag: 1 }));
            game.Click($"UIComponent_chat_friend_{guest}/TakeGift");

            MultiGroupPlayManager rooms = Singleton<MultiGroupPlayManager>.Get();
            game.Close(Name_UI.UI_Chat);
            game.Sample("UI_GVETeam__create");
            game.Click("Confirm");
            game.UntilScreen<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom).Callback_invite(guest);
            Wait(() => Chat.GetTeamMessage(rooms.TeamID).Exists(line => line.SrcUserId == guest));
            game.Click("TeamChat");
            game.Say(Guest.Welcome);
            Wait(() => Chat.GetPeerMessage(guest).Exists(static line => line.Content == "left"));

            game.LeaveRoom();
            game.Open<UI_Guild>();
            game.Click("FoundGuild");
            game.Click("GuildName");
            game.Type("ふたりの会");
            game.Click("Create");
            game.Click("Invite");
            Accept();
            Wait(() => Chat.GetGuildMessage(UI_Guild.MyGuild!.id).Exists(line => line.SrcUserId == guest));

            // The master's present reaches the guest by mail; he leaves, and comes back without the usual wait.
            game.Server.Run(world =>
            {
                Server.Guilds.Guild grown = Server.Guilds.Of(world.Database, guest)!;
                grown.lvl = 3;
                grown.coin = 100;
            });
            game.Sample("UI_Guild__masterShop");
            game.UntilNoScreen(Name_UI.UI_FloatText);
            game.Click("UIComponent_guildShop_21");
            game.UntilScreen<UI_Tooltip_item>(Name_UI.UI_Tooltip_item).CB_buy();
            string gone = UI_Guild_pageMyInfo__log.GetGuildLogText(Guest.Name, (int)GuildEvent.Left, 0);
            Wait(() => Chat.GetGuildMessage(UI_Guild.MyGuild!.id).Exists(line => line.Content == gone));
            game.Server.Run(world => world.Database.Player(guest).Part<Server.Guilds.Leaver>().until = 0);
            Chat.SendPeerMessage(guest, "", "again");
            game.Click("InfoTab");
            Accept();
            game.Click($"UIComponent_guildMember_{guest}/Member");
            game.Click("Expel");
            game.Yes();
            game.Until(() => process.HasExited, seconds: Patience);
            Assert.True(process.ExitCode == 0, complaints.Result);

            void Accept()
            {
                game.Click("Applicants");
                Wait(() => game.Shows($"UIComponent_guildJoinRequest_{guest}"));
                game.Click($"UIComponent_guildJoinRequest_{guest}/Accept");
                game.Click("Requests/Window/Close");
            }
        }
        finally
        {
            process.Kill();
        }

        bool HasSpoken(int guest)
        {
            bool hasSpoken = false;
            game.Server.Run(world => hasSpoken = world.Database.Player(guest).Profile.blockStranger);
            return hasSpoken;
        }

        void Wait(Func<bool> condition,
            [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
        {
            game.Until(() => condition() || process.HasExited, what, Patience);
            if (process.HasExited) Assert.Fail($"The guest left before {what}: {complaints.Result}");
        }
    }
}

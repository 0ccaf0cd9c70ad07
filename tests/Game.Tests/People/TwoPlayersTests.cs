using System.Diagnostics;
using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

/// <summary>A game lives on static state, so the second player is a process of his own: <see cref="Guest"/> plays the other half.</summary>
public sealed class TwoPlayersTests
{
    /// <summary>Of the wall's clock, for whatever waits for the other player.</summary>
    public const int Patience = 180;

    [Fact]
    public void Two_players_talk_become_friends_and_share_a_guild()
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
            Wait(() => Chat.GetLineMessage().Exists(static line => line.Content == "refused"));
            Assert.Empty(Chat.GetBubbleMessage(guest));
            Singleton<BlackListManager>.Get().RemoveBlackList(guest);
            game.Settle();
            game.Say("welcome");

            Wait(() => Chat.IsBubbleHaveNewMessage(guest) && Chat.IsPrivateHaveNewMessage(guest) && Friends.RequestLists.Exists(one => one.user_id == guest));
            game.Click("Friend");
            game.Click("AddFriend");
            game.Click($"UIComponent_chat_waitAcceptFriend_{guest}/Accept");
            game.Yes();
            game.Click("FriendChat");
            Wait(() => Friends.ListFriend.Exists(friend => friend is { user_name: Guest.Name, rece_gift_flag: 1 }));
            game.Click($"UIComponent_chat_friend_{guest}/TakeGift");
            game.Close(Name_UI.UI_Chat);

            UI_Guild guild = game.Open<UI_Guild>();
            game.Click("FoundGuild");
            game.Click("GuildName");
            game.Type("ふたりの会");
            game.Click("Create");
            game.Click("Invite");
            game.Click("Applicants");
            Wait(() => game.Shows($"UIComponent_guildJoinRequest_{guest}"));
            game.Click($"UIComponent_guildJoinRequest_{guest}/Accept");
            Wait(() => Chat.GetGuildMessage(UI_Guild.MyGuild!.id).Exists(line => line.SrcUserId == guest));
            guild.uiScript_pageMyInfo.uiScript_joinRequest.CB_close();
            game.Click($"UIComponent_guildMember_{guest}/Member");
            game.Click("Expel");
            game.Yes();
            game.Until(() => process.HasExited, seconds: Patience);
            Assert.True(process.ExitCode == 0, complaints.Result);
        }
        finally
        {
            process.Kill();
        }

        void Wait(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
        {
            game.Until(() => condition() || process.HasExited, what, Patience);
            if (process.HasExited) Assert.Fail($"The guest left before {what}: {complaints.Result}");
        }
    }
}

using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

/// <summary>The second player of <see cref="TwoPlayersTests"/>.</summary>
static class Guest
{
    public const string Hello = "こんにちは[emo1]", Welcome = "いらっしゃい[emo3]", Name = "お客さん";

    /// <param name="arguments">The server's directory address and the other player's id.</param>
    public static int Run(string[] arguments)
    {
        try
        {
            using RealGame game = new("veteran", host: arguments[0]) { KeepsPace = true };
            Play(game, int.Parse(arguments[1]));
            return 0;
        }
        catch (Exception e)
        {
            Console.Error.WriteLine(e);
            return 1;
        }
    }

    static void Play(RealGame game, int host)
    {
        Wait(() => Chat.LineID != -1);
        game.Open<UI_Chat>();
        game.Say(Hello);
        Hears("blocked");
        Chat.SendBubbleMessage(host, "", "ねえ");
        game.UntilToast(Name_FloatText.InBlackList);
        game.Say("refused");
        Singleton<BlackListManager>.Get().SetBlockPM(true);  // tells the host that he has said it
        Hears("welcome");
        Singleton<BlackListManager>.Get().SetBlockPM(false);
        Chat.SendBubbleMessage(host, "", "ねえ");

        UIComponent_chat.ShowPlayerPopWindow(host);
        game.Click("Talk");
        game.Say("フレンドになろう");
        game.Click($"UIComponent_chat_private_{host}/Portrait/Head");
        game.Click("Befriend");
        game.Click("Confirm");
        Wait(() => Friends.IsFriend(host));
        game.Open<UI_Announce>();
        game.Click("UIComponent_announce_10");
        game.Click("Claim");
        game.Close(Name_UI.UI_ItemReward);
        game.Close(Name_UI.UI_Announce);
        game.Open<UI_Rename>();
        game.Click("NewName");
        game.Type(Name);
        game.Click("Confirm");
        UI_Guild.Proto_Guild__myGuildInfo(null, false);  // the host has dropped it
        game.Click("Friend");
        game.Click($"UIComponent_chat_friend_{host}/SendGift");
        game.Yes();

        MultiGroupPlayManager rooms = Singleton<MultiGroupPlayManager>.Get();
        Wait(() => game.IsOpen(Name_UI.UI_GVETeam_InviteTip));
        game.Close(Name_UI.UI_GVETeam_InviteTip);  // the link that comes beside it does as well
        UI_Chat.TalkTo(host, "");
        game.Click("Link");
        game.Click("TeamChat");
        game.Say("来ました");
        Wait(() => Chat.GetTeamMessage(rooms.TeamID).Exists(static line => line.Content == Welcome));
        game.LeaveRoom();
        Chat.SendPeerMessage(host, "", "left");

        Join();
        game.Click("Tabs/Guild");
        game.Say("入りました");
        game.Close(Name_UI.UI_Chat);
        Wait(() => Singleton<MailManager>.Get().GetUnRead.Count == 2);
        int gold = GLMisc.GetMyItemNumber(2);
        game.Open<UI_Mail>();
        game.Click("UIComponent_mail_0");
        game.Click("Take");
        Wait(() => GLMisc.GetMyItemNumber(2) == gold + 10_000);
        game.Close(Name_UI.UI_ItemReward);
        game.Open<UI_Guild>();
        game.Click("Leave");
        game.Yes();
        game.Close(Name_UI.UI_Guild);

        Wait(() => Chat.GetPeerMessage(host).Exists(static line => line.Content == "again"));
        UI_Guild.Proto_Guild__myGuildInfo(null, false);
        Join();
        Wait(() => Toast == Localization.Get("UI_Guild__kickOut"));
        Wait(() => UI_Guild.MyGuild is null);

        // By the invitation in the world chat.
        void Join()
        {
            game.Open<UI_Chat>();
            Wait(() => game.Shows("Link"));
            game.Click("Link");
            game.Yes();
            Wait(() => UI_Guild.MyGuild?.name == "ふたりの会");
        }

        void Hears(string text) => Wait(() => Chat.GetLineMessage().Exists(line => line.Content == text), text);

        void Wait(Func<bool> condition,
            [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "") =>
            game.Until(condition, what, TwoPlayersTests.Patience);
    }
}

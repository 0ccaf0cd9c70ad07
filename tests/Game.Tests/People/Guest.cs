using static Kazro.Game.Tests.People;

namespace Kazro.Game.Tests;

/// <summary>The second player of <see cref="TwoPlayersTests"/>.</summary>
static class Guest
{
    public const string Hello = "こんにちは[emo1]", Name = "お客さん";

    /// <param name="arguments">The server's directory address and the other player's id.</param>
    static int Main(string[] arguments)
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
        Hears("welcome");
        Chat.SendBubbleMessage(host, "", "ねえ");

        UIComponent_chat.ShowPlayerPopWindow(host);
        game.Click("Talk");
        game.Say("フレンドになろう");
        game.Click($"UIComponent_chat_private_{host}/Portrait/Head");
        game.Click("Befriend");
        game.Click("Confirm");
        Wait(() => Friends.IsFriend(host));
        game.Open<UI_Rename>();
        game.Click("NewName");
        game.Type(Name);
        game.Click("Confirm");
        UI_Guild.Proto_Guild__myGuildInfo(null, false);  // the host has dropped it
        game.Click("Friend");
        game.Click($"UIComponent_chat_friend_{host}/SendGift");
        game.Yes();

        game.Click("World");
        Wait(() => game.Shows("Link"));
        game.Click("Link");
        game.Yes();
        Wait(() => UI_Guild.MyGuild?.name == "ふたりの会");
        game.Click("Tabs/Guild");
        game.Say("入りました");
        Wait(() => Toast == Localization.Get("UI_Guild__kickOut"));
        Wait(() => UI_Guild.MyGuild is null);

        void Hears(string text) => Wait(() => Chat.GetLineMessage().Exists(line => line.Content == text), text);

        void Wait(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "") =>
            game.Until(condition, what, TwoPlayersTests.Patience);
    }
}

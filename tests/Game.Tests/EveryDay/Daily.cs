using Kazro.Server;

namespace Kazro.Game.Tests.EveryDay;

/// <summary>What the tests of the programmes do over and over.</summary>
static class Daily
{
    public static EveryDayTaskManager Programmes => Singleton<EveryDayTaskManager>.Get();
    public static TaskManager Steps => Singleton<TaskManager>.Get();

    public static bool Dot(string path) => Singleton<HintManager>.Get().GetObject<HintObject>(path)!.CheckState();

    public static void OnServer(this RealGame game, Action<Call> action, params string[] arguments) =>
        game.Server.Run(world => action(new Call(world, game.Master.UserID, arguments,
            new Dictionary<string, Microsoft.Extensions.Primitives.StringValues>())));

    public static void Refuses(this RealGame game, Handler request, params object[] arguments) =>
        game.OnServer(call => Assert.Throws<Refusal>(() => request(call)),
            [.. arguments.Select(static argument => $"{argument}")]);

    public static void Follow(this RealGame game, string link)
    {
        HelperGotoUI.Go(link, true);
        game.Settle();
    }

    /// <summary>Presses a button that gives something, and puts away what shows it.</summary>
    public static void Claim(this RealGame game, string button)
    {
        game.Click(button);
        game.UntilScreen(Name_UI.UI_ItemReward).closeMe();
        game.UntilNoScreen(Name_UI.UI_ItemReward);
        game.Settle();
    }

    /// <summary>Also what opens by itself in the next seconds.</summary>
    public static void CloseAll(this RealGame game)
    {
        for (int quiet = 0; quiet < 3; quiet = UIMgr.CloseTopUI() ? 0 : quiet + 1)
        {
            game.Seconds(1);
            game.Settle();
        }
    }

    /// <summary>The game learns of a new day from the time that any answer carries.</summary>
    public static void HearFromServer(this RealGame game)
    {
        Programmes.proto_GetFundInfo();
        game.Settle();
    }
}

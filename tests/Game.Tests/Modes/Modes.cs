namespace Kazro.Game.Tests;

/// <summary>What a player does in the tower, the runs of dungeons and the season's arena.</summary>
static class Modes
{
    public const int Tower = 831, Season = 841, LongRun = 2001, Defence = 2002;

    public static GroupRiskPlayManager Risk => Singleton<GroupRiskPlayManager>.Get();
    public static SurvivalPlayManager Climb => Singleton<SurvivalPlayManager>.Get();
    public static DCombatFramePlayer Battle => DCombatFramePlayer.Current!;

    /// <summary>The monsters that live.</summary>
    public static List<DCombater> Foes()
    {
        List<DCombater> foes = [];
        Singleton<DCombatManager>.Get().GetValidCombatersByCamp(Camp.Blue, foes);
        return foes.FindAll(foe => foe.Alive);
    }

    public static void Slay(DCombater? fighter) => fighter?.CreateBuff(DCombatDefine.BuffTerminate, -1, null);

    public static void Aid(bool on)
    {
        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(on);
    }

    extension(RealGame game)
    {
        public UI_Activity OpenPage(int activity)
        {
            HelperGotoUI.Go($"活动/{activity}", false);
            UI_Activity hub = game.UntilScreen<UI_Activity>(Name_UI.UI_Activity);
            game.Settle();
            return hub;
        }

        /// <summary>How many of that title the server has for the player.</summary>
        public int Mails(string title)
        {
            int count = 0;
            game.Server.Run(world => count = world.Database.Player(game.Master.UserID)
                .Part<Server.Mails.Mailbox>().list.Count(mail => mail.title == title));
            return count;
        }

        /// <summary>From its page of the hub.</summary>
        public void Begin(int activity)
        {
            game.OpenPage(activity);
            game.Click("Buttons/Start");
            game.UntilLevel(activity);
        }

        /// <summary>Closes help pages and takes the first buff of every choice, until a screen opens.</summary>
        public void GoOnUntil(string screen, Action? meanwhile = null) => game.Until(() =>
        {
            if (game.IsOpen(screen)) return true;
            if (game.IsOpen(Name_UI.UI_LevelQuit_help)) game.Click("Window/Close");
            else if (game.IsOpen(Name_UI.UI_GroupRisk_buff)) game.TakeBuff();
            else meanwhile?.Invoke();
            return false;
        }, screen, seconds: 900);

        public void TakeBuff()
        {
            game.Click("UIComponent_GroupRisk_dungeonBuff_0/Choose");
            game.Click("Take");
            game.UntilNoScreen(Name_UI.UI_GroupRisk_buff);
        }
    }
}

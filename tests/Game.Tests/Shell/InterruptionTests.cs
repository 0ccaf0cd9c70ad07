using System.Collections;

namespace Kazro.Game.Tests;

/// <summary>What comes at any moment: a new day, the back key, a restart.</summary>
public sealed class InterruptionTests
{
    [Fact]
    public void A_login_waits_for_a_world_that_still_loads()
    {
        using RealGame game = new(null, prologue: true);
        void SignIn(Func<bool> isOver, string what) => game.Until(() =>
        {
            game.Press(Key.Enter, 0.2);
            return isOver();
        }, what, seconds: 300);
        static void Fence(bool value) => Signals.Find<Signal_SceneTaskSetFence>()!(value);
        static IEnumerator RaiseFence()
        {
            yield return Wait.EndOfFrame;
            Fence(true);
        }
        SignIn(() => game.IsOpen(Name_UI.UI_ChooseServer), "the title");
        GameMain.RunTask(RaiseFence());
        game.Worlds.CacheWorld(LoginProcess.FIRST_SCENE);
        game.Seconds(1);
        Assert.True(game.Worlds.IsLoadingWorld());
        for (int i = 0; i < 20; i++) game.Press(Key.Enter, 0.5);
        Fence(false);
        SignIn(() => game.Worlds?.CurrentWorldType == WorldType.Level, "the prologue");
    }

    [Fact]
    public void What_a_new_day_shows_waits_for_the_end_of_a_lesson()
    {
        using RealGame game = new("veteran");
        game.Sample("UI_Tutorial");
        game.Days(1);
        LoginProcess.Proto__GeneralCallServerAfterLoginAndCrossDay(null);  // any answer tells the time
        game.Seconds(5);
        Assert.True(UIMgr.GetUI<UI_City>(Name_UI.UI_City)!.IsUIContentShow(), "the button that the lesson points at is gone");

        UIMgr.CloseTopUI();
        game.Until(() => game.IsOpen(Name_UI.UI_TaskEveryDay) || game.IsOpen(Name_UI.UI_Announce));
    }

    [Fact]
    public void The_back_key_leaves_what_a_fight_cannot_do_without_and_a_restart_leads_out_of_it()
    {
        using RealGame game = new("veteran");
        game.Sample("UI_Activity_Boss_startWait");
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tutorial);
        UIMgr.CmdUI<UICmd_UI_Tutorial__KeyIndicat>.Send([], 0, 0, Name_UI.UI_Level, "");
        UIMgr.CloseTopUI();
        Assert.True(game.IsOpen(Name_UI.UI_Tutorial), "its story would wait for the keys for ever");

        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Tutorial);
        while (UIMgr.CloseTopUI()) game.Frames();
        Assert.True(game.IsOpen(Name_UI.UI_worldBossRank) && game.IsOpen(Name_UI.UI_Activity_Boss_startWait));

        game.SignInAgain();
        game.Click("Menu");
    }

    [Fact]
    public void A_talk_comes_to_its_end_although_others_have_closed_its_screens()
    {
        using RealGame game = new("veteran");
        SceneSingleton<BehaviourMgr>.Get()!.CreateDramaAgent("City/student_chat", null);
        game.UntilScreen(Name_UI.UI_Dialog);
        // Asked for before the talk: the way home from there is no way out of the talk.
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Shop);
        game.UntilScreen(Name_UI.UI_Shop).CloseBar!.CB_close();
        Assert.True(game.IsOpen(Name_UI.UI_Dialog));

        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Dialog);  // as another story does at its end
        game.ReadOn(game.IsFree);
        game.Click("Menu");
    }

    [Fact]
    public void Who_signs_in_next_is_led_to_his_tasks_whatever_the_last_one_chose()
    {
        using RealGame game = new("newcomer");
        int last = game.Master.UserID;
        UI_TaskCompass.SetTrace(-1);
        UI_AutoMove.AutoMove = true;
        UI_Guild.ListRequestedGuildId.Add(1);

        game.Platform.Preferences.Set("installation", $"{Guid.NewGuid()}");
        game.SignInAgain();
        Assert.NotEqual(last, game.Master.UserID);
        game.Until(static () => UI_TaskCompass.NowTraceUniId > 0);
        Assert.False(UI_AutoMove.AutoMove);
        Assert.Empty(UI_Guild.ListRequestedGuildId);
    }
}

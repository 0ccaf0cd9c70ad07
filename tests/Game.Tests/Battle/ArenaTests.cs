using static Kazro.Client.Combat.DCombatDefine;

namespace Kazro.Game.Tests;

public sealed class ArenaTests
{
    [Fact]
    public void Two_chosen_teams_fight_until_one_has_nobody_left_and_can_begin_again()
    {
        KZMain.BootModeOverride = KZMain.Mode.Standalone_Arena;
        using RealGame game = new(null);
        game.UntilScreen(Name_UI.UI_StandalonePK);
        game.Click("seat0");
        game.Click("Start");
        DCombatManager combat = Singleton<DCombatManager>.Get();
        DCombatTeam blue = combat.GetCombatTeamByID(1)!;
        Assert.Equal("gaku", combat.GetCombatTeamByID(0)!.GetStagedCombater()!.Data.alias);

        Signals.Find<Signal_Input__KeyPress>()?.Invoke(1, "D");
        game.Until(() => blue.GetStagedCombater()!.Data.alias == "kagero");
        Assert.Same(blue.GetStagedCombater(), DCombatFramePlayer.Current!.GetManualCombater(1));
        SkillButton attack = Objects.FindFirst<SkillCdControl>()!.uiArrScript_skillBtn[(int)SkillCdControl.NORMAL_ATTACK_KEY];
        Assert.Equal(SkillCdControl.GetSkillTrueId(combat.GetManualCombater()!.BindChar!.RemoteSerial, 10043),
            attack.SkillTrueId);

        StandaloneArenaMainMgr arena = SceneSingleton<StandaloneArenaMainMgr>.Get()!;
        for (int left = Team.Seats; left > 0; left--)
        {
            Assert.Null(arena.Winner);
            game.Until(() => blue.GetStagedCombater() is { Alive: true });
            DCombater falling = blue.GetStagedCombater()!;
            falling.CreateBuff(BuffTerminate, -1, null);
            game.Until(() => falling.BindChar is null);
        }
        Assert.Equal(0, arena.Winner);
        game.Seconds(3);

        game.Click("Pause");
        game.UntilScreen(Name_UI.UI_LevelQuit);
        Assert.True(DCombatFramePlayer.Current.Paused);
        game.Click("Retry");
        game.Until(() => arena == null && Singleton<DCombatManager>.Valid()
            && Singleton<DCombatManager>.Get().GetCombatTeamByID(1) is { Hp: > 0 });
        Assert.False(game.IsOpen(Name_UI.UI_StandalonePK));

        game.Click("Pause");
        game.Click("Quit");
        game.UntilScreen(Name_UI.UI_StandalonePK);
    }
}

using Kazro.Server;

namespace Kazro.Game.Tests;

/// <summary>A player's ways through a co-op battle with simulated partners, and back into it.</summary>
public sealed class CoopBattleTests : IDisposable
{
    const int Easy = 801, Hard = 802, Feather = 542, StepsOfLevel = 9000, MostSounds = 12;

    RealGame _game = null!;

    static MultiGroupPlayManager Room => Singleton<MultiGroupPlayManager>.Get();
    static DCombatFramePlayer? Loop => DCombatFramePlayer.Current;
    static DCombatManager Combat => Singleton<DCombatManager>.Get();
    static DCombater? Boss => Combat.GetCombaterPool().Find(static fighter => fighter.BindChar!.Trait.Check(TagEnum.BOSS));
    static UI_LevelResult Result => UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult)!;

    public void Dispose() => _game.Dispose();

    [Fact, Logs("RequstFrameList")]
    public void Partners_fight_on_while_the_player_restarts_and_he_comes_back_into_the_fight_or_to_its_rewards()
    {
        List<PartnerProcess> partners = [];
        _game = new("veteran", server: options => options with
        {
            BattlePace = 2,  // at more, the partners of a busy machine act too late to win in time
            StartPartner = ticket =>
            {
                partners.Add((PartnerProcess)options.StartPartner!(ticket));
                return partners[^1];
            },
        });
        Begin(Easy);
        Assert.Equal(3, Combat.GetCombaterPool().Select(static fighter => fighter.Team?.ID).OfType<int>().Distinct().Count());
        Assert.Equal(_game.Master.TeamSubSystem.Current!.Standings.Select(static one => one?.ID),
            Levels.Team.BindTeam.Standings.Select(static one => one?.ID));
        _game.Until(() => Boss is { } boss && boss.Hp < boss.MaxHp, "the partners' first hit");
        List<ulong> before = Record();
        uint first = Loop!.ClientFrame;
        _game.Until(() => before.Count > 60);

        Restart();
        List<ulong> after = ComeBack();
        Assert.Equal(before[..60], after.GetRange((int)first, 60));

        Restart();
        _game.KeepsPace = true;
        _game.Until(() => partners.TrueForAll(static partner => partner.Process.HasExited), "the partners' end", seconds: 300);
        Assert.True(ComeBack().Count < StepsOfLevel, "the partners haven't seen their win");
        GoOnFromFigures();
        Assert.True(Levels.Run.IsWin);
        Assert.NotEmpty(Result.uiScript_pageGVEWinReward.uiCtrl_rewardList.Rows);
        _game.Seconds(1);  // they are seen first
        _game.Touch(_game.Platform.Size * 0.6f);  // on the list, which must not swallow it
        _game.UntilCity();
        _game.Until(() => !Room.InTeam);
    }

    [Fact, Logs("RequstFrameList")]
    public void One_who_comes_back_watches_only_if_he_lies_fallen_and_all_lose_with_the_last_team()
    {
        _game = new("chapter1", server: static options => options with { BattlePace = 3, StartPartner = null });
        _game.Server.Run(world =>
        {
            Call call = new(world, _game.Master.UserID);
            call.Player.Part<Clearance.Rank>().level = 5;
            Items.Give(call, [new Reward(Feather, 1)]);
        });
        _game.SignInAgain();
        Begin(Hard);
        _game.Until(() => _game.IsOpen(Name_UI.UI_WatchBattle), seconds: 200);
        for (int i = 0; i < 5; i++) _game.PressAtOnce(Key.E, 0.3);  // he still fights
        Assert.Equal(1, GLMisc.GetMyItemNumber(Feather));
        Restart();
        ComeBack();
        _game.Until(
            () => _game.UntilScreen<UI_WatchBattle>(Name_UI.UI_WatchBattle).uiObj_btnRevive.GetComponent<Button>()!.CanPress);
        _game.Click("Revive");
        _game.Until(() => Levels.Team.Hp > 0);

        Restart();
        ComeBack();
        _game.Until(() => Levels.Team.Hp > 0
            ? _game.Shows("Assist") && !_game.IsOpen(Name_UI.UI_WatchBattle)
            : _game.IsOpen(Name_UI.UI_WatchBattle), seconds: 3);

        // No other client runs this battle, so its fighters may be struck down from here.
        foreach (DCombater fighter in Combat.GetCombaterPool().FindAll(static fighter => fighter.Team is { InManual: false }))
            fighter.Core.SetHp(0);
        if (_game.IsOpen(Name_UI.UI_WatchBattle)) Signals.Find<Signal_Combat__RespawnTeam>()!(true);
        _game.Until(() => Levels.Team.Hp > 0);
        _game.Fall();
        GoOnFromFigures();
        Assert.True(Result.uiScript_pageLose.Object.Active
            && Levels.Run.LevelPassTime < GLMisc.GetNowLevelTimeLimit(Levels.Run.LevelGameData));
        _game.Click("Quit");
        _game.UntilCity();
    }

    [Fact]
    public void Whatever_the_player_reads_meanwhile_the_battle_goes_on_for_him_too()
    {
        _game = new("veteran", server: static options => options with { StartPartner = null });
        Begin(Easy);
        LevelSwitchMgr.Open(Name_UI.UI_AssistCombat_confirm);
        _game.UntilScreen(Name_UI.UI_AssistCombat_confirm);
        uint step = Loop!.ClientFrame;
        _game.Until(() => Loop.ClientFrame > step + 30, seconds: 5);
    }

    [Fact, Logs("Socket [")]
    public void A_dead_battle_server_ends_in_a_message_and_the_way_to_the_city()
    {
        _game = new("veteran", server: static options => options with { StartPartner = null });
        Begin(Easy);
        _game.Server.Stop();
        _game.StartServer();
        _game.UntilScreen(Name_UI.UI_PopConfirm);
        _game.UntilNoScreen(Name_UI.UI_FloatText);
        _game.PressUntil(Key.Enter, () => !_game.IsOpen(Name_UI.UI_PopConfirm));
        _game.UntilWorld(WorldType.City);
    }

    /// <summary>Joins a room of simulated players, who begin when the player is ready.</summary>
    void Begin(int dungeon)
    {
        _game.UntilGate();
        UI_GVETeam.Open(dungeon);
        _game.Click("Join");
        _game.Click("Ready");
        _game.KeepsPace = true;
        _game.Until(() => Loop is { ClientFrame: > 0 }, seconds: 120);
        _game.KeepsPace = false;
    }

    /// <summary>Up to the question whether to go back.</summary>
    void Restart()
    {
        _game.Restart();
        Arrival.Begin();
        _game.Until(() => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) is { InAnimation: false }, seconds: 600);
    }

    /// <summary>The hashes of all steps from the first on.</summary>
    List<ulong> ComeBack()
    {
        UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)!.CB_OnButtonClick_yes();  // the day's announcements may lie over it
        _game.KeepsPace = true;
        _game.Until(() => DCombatFramePlayer.InLockstep);
        List<ulong> hashes = Record();
        int heard = 0;
        _game.Until(() =>
        {
            heard = Math.Max(heard, Sounds.Heard.Count());
            return Loop is { ClientFrame: > 0, InRelink: false };
        });
        Assert.True(heard < MostSounds, $"{heard} sounds at once");
        _game.KeepsPace = false;
        _game.UntilNoScreen(Name_UI.UI_GVETeam_Loading);
        return hashes;
    }

    void GoOnFromFigures()
    {
        _game.Until(() => _game.Shows("AnyKey/Hint"));
        _game.Click("GoOn");
        _game.Until(() => !Result.uiScript_pageGVEStatistics.Object.Active);
    }

    static List<ulong> Record()
    {
        List<ulong> hashes = [];
        Loop!.Stepped += () => hashes.Add(StepHash.Of(Combat));
        return hashes;
    }
}

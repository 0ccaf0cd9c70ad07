using Kazro.Protocol;

namespace Kazro.Game.Tests;

/// <summary>A player's way through a co-op battle with simulated partners, without the screens of lobby and room.</summary>
public sealed class CoopBattleTests : IDisposable
{
    const int Dungeon = 801;

    readonly RealGame _game = new("veteran");

    static MultiGroupPlayManager Room => Singleton<MultiGroupPlayManager>.Get();
    static DCombatFramePlayer? Loop => DCombatFramePlayer.Current;
    static DCombatManager Combat => Singleton<DCombatManager>.Get();
    static DCombater? Boss => Combat.GetCombaterPool().Find(static fighter => fighter.BindChar!.Trait.Check(TagEnum.BOSS));

    public void Dispose() => _game.Dispose();

    /// <summary>Joins a room of simulated players, who begin when the player is ready.</summary>
    void Begin()
    {
        bool listed = false;
        Singleton<ActivityManager>.Get().RequestDataList(null, () => listed = true);
        _game.Until(() => listed);
        Room.SendReq_joinTeamRoom(0, Room.NowDungeonId = Dungeon, 0, "");
        _game.Until(() => Room.InTeam);
        _game.Settle();
        Room.Proto_setReady(false);
        _game.KeepsPace = true;
        _game.Until(() => Loop is { ClientFrame: > 0 }, seconds: 120);
    }

    static void Aid()
    {
        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(true);
    }

    [Fact, Logs("RequstFrameList")]
    public void Partners_fight_beside_the_player_who_restarts_comes_back_and_gets_the_result()
    {
        Begin();
        int[] teams = [.. Combat.GetCombaterPool().Select(static fighter => fighter.Team?.ID).OfType<int>().Distinct()];
        Assert.Equal(3, teams.Length);
        _game.Until(() => Boss is { } boss && boss.Hp < boss.MaxHp, "the partners' first hit");
        List<ulong> before = Record();
        uint first = Loop!.ClientFrame;
        _game.Until(() => before.Count > 60);

        _game.KeepsPace = false;
        SceneSingleton<KZMain>.Get().Restart();
        _game.Frames(3);
        Arrival.Begin();
        _game.Until(() => _game.IsOpen(Name_UI.UI_PopConfirm), seconds: 600);
        _game.Until(() => UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) is { InAnimation: false });
        UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm)!.CB_OnButtonClick_yes();  // the day's announcements may lie over it
        _game.KeepsPace = true;
        _game.Until(() => DCombatFramePlayer.InLockstep);
        List<ulong> after = Record();
        _game.Until(() => Loop!.CanInput() && !Loop.InRelink);
        Assert.Equal(before[..60], after.GetRange((int)first, 60));

        Aid();
        _game.Until(() => _game.IsOpen(Name_UI.UI_LevelResult), seconds: 300);
        Assert.True(LevelSwitchMgr.GetLevelContext() is { IsWin: true, LevelResultProto: not null });
        _game.KeepsPace = false;
        LevelSwitchMgr.QuitLevel(true);
        _game.UntilWorld(WorldType.City);
        _game.Until(() => !Room.InTeam);
    }

    [Fact, Logs("Socket [")]
    public void A_dead_battle_server_ends_in_a_message_and_the_way_to_the_city()
    {
        Begin();
        _game.Server.Stop();
        _game.StartServer();
        _game.KeepsPace = false;
        _game.Until(() => _game.IsOpen(Name_UI.UI_PopConfirm));
        _game.UntilScreen(Name_UI.UI_PopConfirm);
        _game.Press(Key.Enter);
        _game.UntilWorld(WorldType.City);
    }

    static List<ulong> Record()
    {
        List<ulong> hashes = [];
        Loop!.Stepped += () => hashes.Add(StepHash.Of(Combat));
        return hashes;
    }
}

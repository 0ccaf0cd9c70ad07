namespace Kazro.Client.Battle;

/// <summary>Runs a duel of two players' teams in lockstep.</summary>
public sealed class OnlineArenaMainMgr : WorldMgrBase
{
    [Names("marker")] public string redMarker = "", blueMarker = "";

    readonly SignalListener _signals = new();
    /// <summary>What the teams call to their side.</summary>
    readonly List<Character> _called = [];
    bool _startPK;

    static MultiPlayerManager Match => Singleton<MultiPlayerManager>.Get();
    static int Me => Singleton<PlayerManager>.Get().Master.UserID;

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__KeyPress>(Callback_InputKeyPress);
        _signals.Listen<Signal_Character__Create>(Callback_CharacterCreate);
        _signals.Listen<Signal_Player__TeamActivate>(Callback_TeamBuddyActivated);
        _signals.Listen<Signal_Combat__RemoveCombater>(Callback_CombatRemoveCombater);
        DCombatFramePlayer.Init().EnterLockstep();
    }

    protected override void Term()
    {
        _signals.Dispose();
        DCombatFramePlayer.Term();
        foreach (Character character in _called) character.OrNull()?.Term();
        Match.Logout();
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        if (Match.Players is not [{ } red, { } blue]) return;
        // Before the teams: what begins with a fighter may draw and summon.
        Combat.SetRandomSeed(Match.RandomSeed);
        Combat.SetSerialBase(Match.SerialBase);
        Combat.SetAllyCamp(blue.UserID == Me ? Camp.Blue : Camp.Red);
        CreateTeam(red, Camp.Red, redMarker);
        CreateTeam(blue, Camp.Blue, blueMarker);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        Match.Start();
        _startPK = true;
    }

    static void CreateTeam(Player player, Camp camp, string marker)
    {
        Transform at = MarkerOf(marker)!.CachedTrans;
        if (player.TeamSubSystem.Chosen is { } team)
            Combat.CreateCombatTeam(player.UserID, team, camp, player.UserID == Me, at.Position, at.Rotation);
    }

    void Callback_InputKeyPress(int index, string key) => SwitchByKey(Me, key);

    void Callback_CharacterCreate(Character character)
    {
        if (character.Trait.Check(TagEnum.Player)) return;
        _called.Add(character);
        Enlist(character);
    }

    // The buff is for both sides, or their clients would fight different battles.
    void Callback_TeamBuddyActivated(Team team, Buddy? active)
    {
        if (Combat.GetCombatTeam(team) is { InManual: true })
            Singleton<CharacterManager>.Get().SetTargetCharacter(active?.BindChar);
        if (_startPK) GiveSwitchBuff(team, active);
    }

    void Callback_CombatRemoveCombater(DCombater combater)
    {
        if (combater.Team is { InManual: true } own) Combat.ManualSwitchNext(own.ID);
        else if (combater.BindChar is { } character && _called.Remove(character)) character.Term();
    }
}

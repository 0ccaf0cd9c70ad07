namespace Kazro.Client.Battle;

/// <summary>A duel of two teams on one machine, for developers: the first player steers red, a second pad blue.</summary>
public sealed class StandaloneArenaMainMgr : WorldMgrBase
{
    const int Red = 0, Blue = 1;
    const float RestartDelay = 0.1f, ResultDelay = 0.5f, FadeTime = 0.2f;

    /// <summary>The next arena begins at once, with the teams of the last.</summary>
    public static bool RestartLastPK { get; set; }

    [Names("marker")] public string redMarker = "", blueMarker = "";
    public string winAnimMarker = "Level_Victory_Marker";

    readonly Team?[] _teams = new Team?[StandalonePKManager.Sides];
    /// <summary>Those that belong to neither team.</summary>
    readonly List<Character> _charPool = [];
    readonly SignalListener _signals = new();
    bool _startPK;

    /// <summary>The side that has won; none while they fight.</summary>
    public int? Winner { get; private set; }

    protected override void Init()
    {
        _signals.Listen<Signal_World__LoadEnd>(Callback_WorldLoadEnd);
        _signals.Listen<Signal_Input__KeyPress>(SwitchByKey);
        _signals.Listen<Signal_Character__Create>(Callback_CharacterCreate);
        _signals.Listen<Signal_Player__TeamActivate>(Callback_TeamBuddyActivated);
        _signals.Listen<Signal_Combat__RemoveCombater>(Callback_CombatRemoveCombater);
        _signals.Listen<Signal_Play_StandalonePK__ChooseComplete>(Callback_StandalonePK_chooseComplete);
        DCombatFramePlayer.Init().Play();
    }

    protected override void Term()
    {
        _signals.Dispose();
        DCombatFramePlayer.Term();
        foreach (Character character in _charPool) character.OrNull()?.Term();
        foreach (Team? team in _teams) team?.Deactivate(false);
    }

    void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        if (RestartLastPK) CallLater(RestartDelay, Callback_StandalonePK_chooseComplete);
        else CallLater(RestartDelay, static () => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_StandalonePK));
        RestartLastPK = false;
    }

    void Callback_StandalonePK_chooseComplete()
    {
        Combat.SetAllyCamp(Camp.Red);
        for (int side = Red; side <= Blue; side++) _teams[side] = Singleton<StandalonePKManager>.Get().GetTeam(side);
        CreateTeam(Red, Camp.Red, redMarker);
        CreateTeam(Blue, Camp.Blue, blueMarker);
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        _startPK = true;
        UIMgr.OpenBattleScreens();
    }

    void CreateTeam(int side, Camp camp, string marker)
    {
        Transform at = MarkerOf(marker)!.CachedTrans;
        Combat.CreateCombatTeam(side, _teams[side]!, camp, true, at.Position, at.Rotation);
    }

    void Callback_CharacterCreate(Character character)
    {
        if (character.Trait.Check(TagEnum.Star, TagEnum.Buddy)) return;
        _charPool.Add(character);
        Enlist(character);
    }

    void Callback_TeamBuddyActivated(Team team, Buddy? active)
    {
        int side = Array.IndexOf(_teams, team);
        if (side == Red) Singleton<CharacterManager>.Get().SetTargetCharacter(active?.BindChar);
        else if (side == Blue) Signals.Find<Signal_Input__TargetChange>()?.Invoke(Blue, active?.BindChar);
        if (side >= 0 && _startPK) GiveSwitchBuff(team, active);
    }

    void Callback_CombatRemoveCombater(DCombater combater)
    {
        if (combater.Team is not { } team)
        {
            if (combater.BindChar is { } character && _charPool.Remove(character)) character.Term();
        }
        // By health: those on the bench don't count as alive.
        else if (team.Hp > 0) Combat.ManualSwitchNext(team.ID);
        else if (Winner is null)
        {
            Winner = team.ID == Red ? Blue : Red;
            CallLater(ResultDelay, Task_ShowResult);
        }
    }

    void Task_ShowResult()
    {
        Combat.ScaleTime(0);
        GLMisc.AddImageEffect<ColorFilter>(LastCamera,
            filter => SmoothUpdator.Create(1, 0, FadeTime, value => filter.Color = new Color(value, value, value, 1), () =>
        {
            if (this != null) ShowVictory(_teams[Winner!.Value]?.Active?.BindChar, winAnimMarker);
        }, true));
    }
}

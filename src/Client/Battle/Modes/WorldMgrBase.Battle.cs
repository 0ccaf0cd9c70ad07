namespace Kazro.Client.Battle;

// What all modes with a fight do alike: who joins it, how it is won and lost, and what is shown then.
public abstract partial class WorldMgrBase
{
    const float VictoryTimeScale = 0.2f, VictoryPoseTime = 2.6f, FadeTime = 0.2f;

    /// <summary>The camera circles during the slow motion.</summary>
    static readonly Vector2 VictoryOrbit = new(0, 0.5f);

    /// <summary>The last blow has fallen: whatever comes during the slow motion, the level is won.</summary>
    protected bool IsWinning { get; private set; }

    protected static DCombatManager Combat => Singleton<DCombatManager>.Get();
    protected static Camera? LastCamera => SceneSingleton<GameMain>.Get()?.LastCamera;

    protected static WorldMarker? MarkerOf(string name) => SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldMarkerArray?[name];

    /// <summary>
    /// Makes a character a fighter of the camp that its tags name. A friend outside the play area is brought into it.
    /// </summary>
    protected static DCombater? Enlist(Character character)
    {
        Camp camp;
        if (character.Trait.Check(TagEnum.CampRed)) camp = Camp.Red;
        else if (character.Trait.Check(TagEnum.CampBlue)) camp = Camp.Blue;
        else camp = Camp.Neutral;
        if (camp == Camp.Red && WorldPlaySand.Current.OrNull() is { } area && !area.InBox(character))
            area.GetMarker(0)?.Locate(character);
        return Combat.CreateCombater(character, camp, 0);
    }

    /// <summary>A team's fighter who has come on stage gets what a switch gives.</summary>
    protected static void GiveSwitchBuff(Team team, Buddy? active)
    {
        if (Combat.GetCombatTeam(team)?.GetCombater(active?.BindChar) is not { } combater) return;
        float seconds = GlobalConfig.Get("GLOBAL_CONFIG_COMBATER_SWITCH_BUFF_TIME") / 1000f;
        combater.CreateBuff(GlobalConfig.Get("GLOBAL_CONFIG_COMBATER_SWITCH_BUFF"), seconds, combater.SnapshotCombatContext());
    }

    /// <summary>Up and down call the second and the third of a team.</summary>
    protected static void SwitchByKey(int teamID, string key)
    {
        if (DCombatFramePlayer.Current is not { Played: true }) return;
        if (key is nameof(ControlButton.U) or nameof(ControlButton.D))
            Combat.ManualSwitch(teamID, key == nameof(ControlButton.U) ? 1 : 2);
    }

    protected static void KillCombatersByCamp(Camp camp)
    {
        foreach (DCombater combater in OfCamp(camp))
            if (combater.Alive) combater.CreateBuff(BuffTerminate, -1, null);
    }

    /// <summary>They are gone without dying.</summary>
    protected static void RemoveCombatersByCamp(Camp camp)
    {
        foreach (DCombater combater in OfCamp(camp))
            if (combater.Alive) Combat.RemoveCombater(combater.BindChar);
    }

    /// <summary>Slow motion, then the level is won.</summary>
    /// <param name="time">Seconds of the slowed battle.</param>
    protected void StartSuccessProc(float time)
    {
        IsWinning = true;
        Singleton<DCombatEffectManager>.Get().EnableShake(false);
        Singleton<DCombatEffectManager>.Get().EnableBlur(false);
        Cradle.ChangeManualRotation(VictoryOrbit);
        DCombatFramePlayer.Current?.ScaleTime(VictoryTimeScale);
        PlaySound("charactar_pitch/pitch_up");
        After(time, () =>
        {
            IsWinning = false;
            Cradle.ChangeManualRotation(Vector2.Zero);
            DCombatFramePlayer.Current?.ScaleTime(1);
            PlaySound("charactar_pitch/pitch_down");
            LevelSwitchMgr.DoLevelEnd(true);
            DCombatFramePlayer.Current?.Stop();
        });
    }

    /// <summary>
    /// Stops the battle. A team that has fallen is offered to come back where the level allows it; else the level is lost.
    /// </summary>
    protected static void StartFailProc(bool teamFail)
    {
        DCombatFramePlayer.Current?.Stop();
        Combat.ScaleTime(1);
        Cradle.ChangeManualRotation(Vector2.Zero);
        LevelContext? level = LevelSwitchMgr.GetLevelContext();
        if (!teamFail || level?.LevelGameData is not { canRespawn: 1 }) LevelSwitchMgr.DoLevelEnd(false);
        else if (!level.IsWin) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Respawn);
    }

    /// <param name="ct">None when the player has declined.</param>
    /// <param name="sync">By a command, so that all clients do it in the same step.</param>
    protected static void RespawnFromFail(DCombatTeam? ct, bool sync)
    {
        if (ct is null)
        {
            if (SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType != WorldType.GroupRisk) LevelSwitchMgr.DoLevelEnd(false);
            return;
        }
        DCombatFramePlayer.Current?.Play();
        if (sync) Combat.CreateRespawnCmd(ct.ID);
        else ct.Respawn();
        Signals.Find<Signal_Play__Respawn>()?.Invoke();
    }

    /// <summary>The victory pose, then the results.</summary>
    protected void ShowSuccessResult(Team? team, string markerName, float intervalTime) => After(intervalTime, () =>
    {
        // By the battle's time, like the results: for one who runs through its end, they would be there first and be hidden too.
        After(0.1f, static () => UIMgr.CmdUI<UICmd_HideNowShownUI>.Send());
        TargetInput.ShowVirtualInput(false);
        // One who is still falling, or was spared, would stand before the camera.
        foreach (Character character in Singleton<CharacterManager>.Get().Characters)
            if (character.Trait.Check(TagEnum.Hostile)) character.ShowModels(false);
        ShowVictory((team?.Active ?? team?[0])?.BindChar, markerName);
        team?.Deactivate(true);
        After(VictoryPoseTime, static () => Signals.Find<Signal_Level__EndShowResultUI>()?.Invoke());
    });

    /// <summary>The world turns grey, then the results.</summary>
    protected void ShowFailResult(float intervalTime)
    {
        GLMisc.AddImageEffect<Grayscale>(LastCamera,
            static grey => SmoothUpdator.Create(0, 1, FadeTime, value => grey.Fade = value, null, true));
        After(intervalTime, static () =>
        {
            UIMgr.HideNowShownUI("");
            TargetInput.ShowVirtualInput(false);
            Signals.Find<Signal_Level__EndShowResultUI>()?.Invoke();
        });
    }

    protected static void ShowVictory(Character? winner, string markerName)
    {
        if (MarkerOf(markerName) is { } marker) winner.OrNull()?.ShowVictoryAnim(marker.CachedTrans);
        else Log.Missing("marker", markerName);
    }

    /// <summary>After so many seconds of the battle, unless this world was left meanwhile.</summary>
    protected void After(float seconds, Action action) => GameTimer.Create(seconds, null, () =>
    {
        if (!_ended) action();
    });

    static List<DCombater> OfCamp(Camp camp)
    {
        List<DCombater> combaters = [];
        Combat.GetValidCombatersByCamp(camp, combaters);
        return combaters;
    }

    static void PlaySound(string name) => SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.Func, name);
}

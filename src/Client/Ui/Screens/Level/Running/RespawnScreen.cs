namespace Kazro.Client.Ui;

/// <summary>A screen on which the fallen team is revived or given up. It decides once.</summary>
public abstract class RespawnScreen : UIBase
{
    /// <summary>The player has chosen; later presses do nothing.</summary>
    protected bool _signalOut;

    bool _hasDecided;

    protected static bool HasTimeLeft => LevelSwitchMgr.GetLevelContext() is { } run
        && GLMisc.GetNowLevelTimeLimit(run.LevelGameData) is var limit && (limit < 1 || run.LevelPassTime < limit);

    protected bool IsOpen => this.IsAlive() && IsVisible;

    public override void Init()
    {
        base.Init();
        _signalOut = _hasDecided = false;
    }

    protected override void OnCreated() => _signals.Listen<Signal_Level__EndEvent>(callBack_endEvent);

    protected void Decide(bool respawns)
    {
        if (_hasDecided) return;
        _signalOut = _hasDecided = true;
        Signals.Find<Signal_Combat__RespawnTeam>()?.Invoke(respawns);
        if (IsOpen) closeMe();
    }

    protected void Proto_respawn() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Level_respawn>(Proto_Level_respawn.GetUrl(), (body, text) =>
        {
            if (body.RESULT == 1)
            {
                Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numDecrease(body.USE_ITEMLIST);
                UISound.Play("ui/Play_ui_mainmenu_click_139");
            }
            else Debug.LogError("Response error: " + text);
            Decide(body.RESULT == 1);
        });

    void callBack_endEvent(LevelEndEvent reason)
    {
        if (reason == LevelEndEvent.TimeOut && IsOpen) Decide(false);
    }
}

/*
 * Chains the confirmed hits of the team in BaseData. A hit that follows the last within the
 * configured combo time extends the chain, a later one starts again at 1, and GetValue gives the
 * longest chain.
 */
namespace Kazro.Client.World;

/// <summary>A team's longest chain of hits. A pause breaks a chain, and so does being hit.</summary>
public sealed class LevelContext_battleStatisticListener__combo : LevelContext_battleStatisticListener
{
    int _max, _this;
    float _lastComboTime;

    public LevelContext_battleStatisticListener__combo()
    {
        Listen<Signal_Combat__HarmConfirm>(callBack_harmConfirm);
        // Zeroing the time makes the gap to the next hit the whole frame time, so that hit starts
        // a new chain once this exceeds the combo time.
        Listen<Signal_Combat__HitMe>(_ => _lastComboTime = 0);
    }

    public override int GetValue() => _max;

    void callBack_harmConfirm(GameData_Bullet bulletData, DCombater? in_foot, DCombater? in_ass)
    {
        if (in_ass is null || !IsRecording || in_foot is not { Valid: true } || !IsOwn(in_foot)) return;
        float now = GLMisc.GetFrameTime();
        _this = now - _lastComboTime > GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_COMBO_TIME) ? 1 : _this + 1;
        _lastComboTime = now;
        _max = Math.Max(_max, _this);
        // Raised on each counted hit, even when the best stays the same.
        Signals.Find<Signal_BattleStatistic__combo>()?.Invoke(BaseData, _max, _this);
        if (in_foot.InManual) UIMgr.CmdUI<UICmd_UI_PlayerComboInfo__Refresh>.Send(_this);
    }
}

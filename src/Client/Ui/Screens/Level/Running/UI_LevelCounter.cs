using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>The counters of a base's defence: its health, the rounds that are left, the seconds to the next.</summary>
public sealed class UI_LevelCounter : UIBase
{
    const int _BG_WIDTH_INCRE = 90;

    public Sprite uiSprite_baseHp, uiSprite_round;
    public SceneObject uiObj_timer;
    public Label uiLabel_baseHp, uiLabel_round, uiLabel_timer;
    /// <summary>They draw a look to the base's health when something has reached it.</summary>
    public Tween[] uiArrTween_harm = [];

    int _baseHp;

    public override void Init()
    {
        base.Init();
        GroupRiskPlayManager play = Singleton<GroupRiskPlayManager>.Get();
        bool defends = SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType == WorldType.GroupRisk
            && play.PlayType == EnumGroupRiskPlayType.BaseDefence;
        uiSprite_baseHp.Object.Active = uiSprite_round.Object.Active = defends;
        uiObj_timer.Active = false;
        if (!defends) return;
        Callback_refreshBaseHP(play.BaseHp);
        Callback_refreshRound(0, play.TotalRound);
        uiSprite_baseHp.Width = uiLabel_baseHp.Width + _BG_WIDTH_INCRE;
        uiSprite_round.Width = uiLabel_round.Width + _BG_WIDTH_INCRE;
    }

    public void Callback_refreshBaseHP(int in_baseHp)
    {
        uiLabel_baseHp.Text = LevelLooks.Text("UI_GroupRisk_defHp", Math.Max(0, in_baseHp));
        if (in_baseHp < _baseHp)
        {
            foreach (Tween tween in uiArrTween_harm)
            {
                tween.PlayForward();
                tween.ResetToBeginning();
            }
        }
        _baseHp = in_baseHp;
    }

    public void Callback_refreshRound(int in_round, int in_total)
    {
        if (in_total >= 1)
            uiLabel_round.Text = LevelLooks.Text("UI_GroupRisk_defRound", Math.Max(0, in_total - in_round), in_total);
    }

    public void Callback_startTimer(int in_time) => BeginTask(CountDown(in_time));

    protected override void setupDelegateCmd() { }
    protected override void OnCreated() => _signals.Listen<Signal_Level__GroupRiskTimer>(Callback_startTimer);

    IEnumerator CountDown(int time)
    {
        const float LastStay = 0.2f;
        uiObj_timer.Active = time > 0;
        for (; ; time--)
        {
            uiLabel_timer.Text = LevelLooks.Text("UI_GroupRisk_defTime", time);
            if (time < 1) break;
            yield return Wait.Until(static () => DCombatFramePlayer.Current?.Paused != true);
            yield return Wait.Seconds(1);
        }
        yield return Wait.Seconds(LastStay);
        uiObj_timer.Active = false;
    }
}

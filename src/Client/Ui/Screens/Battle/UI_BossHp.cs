namespace Kazro.Client.Ui;

/// <summary>The bars of one or two bosses. It also counts their deaths, and tells the level when the last has fallen.</summary>
public sealed class UI_BossHp : BattleBlock
{
    const int GroupDie = 2;

    public SceneObject uiObj_oneBoss, uiObj_twoBoss;
    public BossHp uiScript_oneBoss, uiScript_twoBoss1, uiScript_twoBoss2;

    int _bossDeadCounter;
    bool _showContent;
    uint _nowBossId11, _nowBossId21, _nowBossId22;

    protected override ControlButton Place => ControlButton.BossHP;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_BossHp__SetBossSerialId)cmd_SetBossSerialId);

    public override void Init()
    {
        base.Init();
        _bossDeadCounter = 0;
        _showContent = false;
        _nowBossId11 = _nowBossId21 = _nowBossId22 = 0;
        uiObj_oneBoss.Active = uiObj_twoBoss.Active = false;
        TopPanel?.Alpha = 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Combat__BOSSFail>(callBack_bossFail);
    }

    protected override void Update()
    {
        base.Update();
        TopPanel?.Alpha = _showContent ? 1 : 0;
    }

    void cmd_SetBossSerialId(uint in_serial, uint in_serial2)
    {
        _showContent = true;
        GLMisc.SetActive(uiObj_oneBoss, in_serial2 == 0);
        GLMisc.SetActive(uiObj_twoBoss, in_serial2 != 0);
        if (in_serial2 == 0 && in_serial != _nowBossId11) uiScript_oneBoss.Init(_nowBossId11 = in_serial);
        if (in_serial2 == 0 || (in_serial, in_serial2) == (_nowBossId21, _nowBossId22)) return;
        uiScript_twoBoss1.Init(_nowBossId21 = in_serial);
        uiScript_twoBoss2.Init(_nowBossId22 = in_serial2);
    }

    void callBack_bossFail()
    {
        if (LevelSwitchMgr.GetLevelContext() is not { } level) return;
        if (GLMisc.ParseVecIISFromStr(level.LevelGameData?.endCondition).x != GroupDie)
        {
            // The first of two falls for a while, and by then the single bar shows the other.
            bool wasAlone = uiObj_oneBoss.Active && Hud.Battle?.GetValidCombater(_nowBossId11) is not { Alive: true };
            if (!(++_bossDeadCounter == 2 || (_bossDeadCounter == 1 && wasAlone))) return;
            Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.BossDead);
        }
        _showContent = false;
    }
}

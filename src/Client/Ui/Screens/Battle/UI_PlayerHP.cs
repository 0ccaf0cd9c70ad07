namespace Kazro.Client.Ui;

/// <summary>HP, SP and DP of the fighter on stage; the screen's edges turn red when little HP is left.</summary>
public sealed class UI_PlayerHP : BattleBlock
{
    const float Danger = 0.2f, LeastLength = 0.035f;

    public DynamicFadeHPBar uiScript_hp;
    public Sprite uiSprite_agiBar, uiSprite_energyBar, uiSprite_fate;
    public Label uiLabel_hp, uiLabel_agi, uiLabel_sp;

    readonly Dictionary<int, long> _dictmaxHp = [];
    (long Hp, long Max) _written;
    bool _warns;
    Camera? _warned;

    protected override ControlButton Place => ControlButton.PlayerHP;

    public override void Init()
    {
        base.Init();
        _dictmaxHp.Clear();
        _written = default;
    }

    // Or a narrow victory would be celebrated in red.
    public override void HideUIContent()
    {
        base.HideUIContent();
        Warn(false);
    }

    public void CB_clickHead() => Hud.Press(SkillCdControl.OUGI_KEY);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Combat__SpChange>(callBack_CombatChangeSp);
        _signals.Listen<Signal_Combat__DpChange>(callBack_CombatChangeDp);
        _signals.Listen<Signal_World__TargetChange>(callback_ChangeTarget);
    }

    protected override void OnDestroyed()
    {
        Warn(false);
        base.OnDestroyed();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiSprite_energyBar.FillAmount = 0;
        callback_ChangeTarget(Hud.OnStage);
    }

    protected override void Update()
    {
        base.Update();
        if (!Hud.HasInput || Hud.OnStage is not { Data: { } row } character) return;
        Hud.ShowTrait(uiSprite_fate, row.attackType);
        if (Hud.Battle?.GetManualCombatTeam()?.GetCombater(character) is not { } combater) return;
        long max = Hud.BarLength(_dictmaxHp, row.ID, combater.MaxHp);
        if (_written != (combater.Hp, max)) uiLabel_hp.Text = $"{combater.Hp}/{max}";
        _written = (combater.Hp, max);
        float ratio = (float)combater.Hp / max;
        Warn(ratio <= Danger && IsUIContentShow());
        uiScript_hp.UpdatePhase(combater.Hp > 0 ? MathF.Max(ratio, LeastLength) : ratio);
    }

    void Warn(bool warns)
    {
        if (warns == _warns) return;
        _warns = warns;
        GLMisc.RemoveImageEffect<Vignette>(_warned);
        _warned = warns ? SceneSingleton<GameMain>.Get()?.LastCamera : null;
        GLMisc.AddImageEffect<Vignette>(_warned, static edge =>
        {
            edge.Color = new Color(1, 0, 0, 1);
            edge.Size = 0.8f;
            edge.Smoothness = 0.2f;
        });
    }

    void callBack_CombatChangeSp(DCombater combater, int point)
    {
        if (Hud.IsOnStage(combater)) ShowPoints(uiSprite_energyBar, uiLabel_sp, point, combater.MaxSp);
    }

    void callBack_CombatChangeDp(DCombater combater, int point)
    {
        if (Hud.IsOnStage(combater)) ShowPoints(uiSprite_agiBar, uiLabel_agi, point, combater.MaxDp);
    }

    void callback_ChangeTarget(Character? character)
    {
        if (Hud.Battle?.GetCombater(character) is not { } combater) return;
        callBack_CombatChangeSp(combater, combater.Sp);
        callBack_CombatChangeDp(combater, combater.Dp);
    }

    static void ShowPoints(Sprite bar, Label label, int point, int max)
    {
        max = Math.Max(max, 1);
        bar.FillAmount = (float)point / max;
        label.Text = $"{point}/{max}";
    }
}

namespace Kazro.Client.Ui;

/// <summary>Counts the hits of a combo in six grades, and those on enemies in the air.</summary>
public sealed class UI_PlayerComboInfo : BattleBlock
{
    const int _X_ANIM_xx = 0, _X_ANIM_xxx = 24;
    const float GrowthPerGrade = 0.06f;

    /// <summary>A combo belongs to the first stage whose number it is above.</summary>
    static readonly int[] _RANK_NUMBER = [99, 79, 59, 39, 19, 0];
    static readonly (Color Top, Color Bottom, Color Outline)[] StageColors =
    [
        (GLMisc.Color(255, 210, 0), GLMisc.Color(255, 116, 32), GLMisc.Color(185, 0, 0)),
        (GLMisc.Color(255, 60, 0), GLMisc.Color(127, 0, 0), GLMisc.Color(127, 0, 0)),
        (GLMisc.Color(252, 0, 255), GLMisc.Color(75, 0, 127), GLMisc.Color(75, 0, 127)),
        (GLMisc.Color(45, 248, 255), GLMisc.Color(66, 97, 255), GLMisc.Color(66, 97, 255)),
        (GLMisc.Color(202, 244, 33), GLMisc.Color(128, 182, 24), GLMisc.Color(57, 102, 9)),
        (GLMisc.Color(255, 255, 255), GLMisc.Color(213, 213, 213), GLMisc.Color(123, 123, 123)),
    ];

    public Label uiLabel_combo, uiLabel_comboBg, uiLabel_comboTitle, uiLabel_float, uiLabel_floatTitle;
    /// <summary>By stage, the highest first.</summary>
    public Sprite[] uiArrSprite_comboBg = [];
    public StatePlayer uiAnim;
    public Transform uiTrans_title;

    readonly Queue<int> _listComboShowNumber = [];
    /// <summary>Real time of the last hit; none while its counter is hidden.</summary>
    float? _comboShowTime, _floatShowTime;
    int _counter, _floatEnemyCounter, _nowFloatShowNumber;

    protected override ControlButton Place => ControlButton.Combo;

    static int ShowSeconds => GlobalConfig.Get("GLOBAL_CONFIG_COMBO_TIME");

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_PlayerComboInfo__Refresh)cmd_Refresh);

    public override void Init()
    {
        base.Init();
        _listComboShowNumber.Clear();
        _nowFloatShowNumber = 0;
        uiLabel_combo.Text = uiLabel_comboBg.Text = uiLabel_float.Text = "";
        uiTrans_title.LocalPosition = uiTrans_title.LocalPosition with { X = _X_ANIM_xx };
        HideCombo();
        HideFloat();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Combat__HitByFloat>(callBack_Signal_Combat__HitByFloat);
        _signals.Listen<Signal_Combat__FloatBuffStart>(callback_FloatBuffStart);
        _signals.Listen<Signal_Combat__FloatBuffFinish>(callback_FloatBuffFinish);
    }

    protected override void Update()
    {
        base.Update();
        if (_comboShowTime is not null && _listComboShowNumber.TryDequeue(out int combo)) setComboNumberText(combo);
        if (Now - _comboShowTime > ShowSeconds) HideCombo();
        if (_floatShowTime is not null && _nowFloatShowNumber > 0)
        {
            uiLabel_float.Text = Hud.Number(_nowFloatShowNumber);
            _nowFloatShowNumber = 0;
        }
        if (Now - _floatShowTime > ShowSeconds) HideFloat();
    }

    void cmd_Refresh(int in_comboNum)
    {
        if (in_comboNum < 1) return;
        // The clip brings the number back.
        uiLabel_combo.Alpha = uiLabel_comboBg.Alpha = 0;
        uiLabel_comboTitle.Alpha = 1;
        _listComboShowNumber.Enqueue(in_comboNum);
        uiAnim.PlayClip("comboShow");
        _comboShowTime = Now;
    }

    void setComboNumberText(int combo)
    {
        int stage = 0;
        while (stage < _RANK_NUMBER.Length - 1 && _RANK_NUMBER[stage] >= combo) stage++;
        ShowBackground(stage);
        uiLabel_combo.Text = uiLabel_comboBg.Text = Hud.Number(combo);
        float scale = 1 + GrowthPerGrade * (_RANK_NUMBER.Length - 1 - stage);
        uiLabel_combo.Transform.LocalScale = uiLabel_comboBg.Transform.LocalScale = new Vector3(scale, scale, 1);
        foreach (Label label in (ReadOnlySpan<Label>)[uiLabel_combo, uiLabel_comboBg, uiLabel_comboTitle])
            (label.GradientTop, label.GradientBottom, label.OutlineColor) = StageColors[stage];
        uiTrans_title.LocalPosition = uiTrans_title.LocalPosition with { X = combo >= 100 ? _X_ANIM_xxx : _X_ANIM_xx };
    }

    void ShowBackground(int stage)
    {
        for (int i = 0; i < uiArrSprite_comboBg.Length; i++) uiArrSprite_comboBg[i].Alpha = i == stage ? 1 : 0;
    }

    void HideCombo()
    {
        _comboShowTime = null;
        uiLabel_combo.Alpha = uiLabel_comboBg.Alpha = uiLabel_comboTitle.Alpha = 0;
        ShowBackground(-1);
    }

    void HideFloat()
    {
        _floatShowTime = null;
        uiLabel_float.Alpha = 0;
        uiLabel_floatTitle.Alpha = 0;
    }

    void callBack_Signal_Combat__HitByFloat(DCombater? in_foot, DCombater in_ass)
    {
        if (in_foot is not { InManual: true } || !in_ass.Alive) return;
        _counter++;
        uiLabel_float.Alpha = uiLabel_floatTitle.Alpha = 1;
        if (_floatShowTime is null) uiLabel_float.Text = Hud.Number(_counter);
        else _nowFloatShowNumber = _counter;
        _floatShowTime = Now;
    }

    void callback_FloatBuffStart(DCombater in_combater)
    {
        if (!in_combater.InManual) _floatEnemyCounter++;
    }

    void callback_FloatBuffFinish(DCombater in_combater)
    {
        if (!in_combater.InManual && --_floatEnemyCounter <= 0) _counter = _floatEnemyCounter = 0;
    }
}

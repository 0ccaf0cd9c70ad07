namespace Kazro.Client.Ui;

/// <summary>
/// A boss's HP in layers of different colours, of which two are seen: the one that drains, and the next behind it.
/// </summary>
public sealed class BossHp : Component
{
    const float _TIME_BAR_SWITCH = 0.5f;

    static readonly Color[] _HP_COLORS =
    [
        GLMisc.Color(127, 188, 17), GLMisc.Color(17, 188, 155), GLMisc.Color(17, 141, 188), GLMisc.Color(17, 78, 188),
        GLMisc.Color(135, 0, 235), GLMisc.Color(235, 0, 253), GLMisc.Color(253, 0, 148),
    ];

    public float FrontBarScale = 1, BackBarScale = 1, FrontBarX, BackBarX, FrontBarY, BackBarY;
    /// <summary>The heights to which the layers part while they change places.</summary>
    public float FrontBarYMiddle = 6, BackBarYMiddle = -6;
    public Label uiLabel_name, uiLabel_hpStage;
    public DynamicHPBar_arch[] uiArrScript_hpBar = [];
    public Sprite uiSprite_qteBar, uiSprite_trait;
    public SceneObject uiObj_increase, uiObj_decrease;

    readonly Dictionary<int, long> _dictmaxHp = [];
    uint _bossSerial;
    bool _barInited, _prepareSwitchBar;
    int _currentStage, _totalStage = 1, _attackType = -1, _writtenCount;
    float? _switchBegingTime;

    DynamicHPBar_arch Front => uiArrScript_hpBar[_currentStage % 2];
    DynamicHPBar_arch Back => uiArrScript_hpBar[1 - _currentStage % 2];

    /// <summary>Layer 0 is the top.</summary>
    public static Color ColorOfLayer(int layer, int layers) =>
        layer >= _HP_COLORS.Length - 1 || layer == layers - 1
            ? _HP_COLORS[^1]
            : _HP_COLORS[(int)((float)_HP_COLORS.Length / Math.Min(layers, _HP_COLORS.Length) * layer)];

    public void Init(uint serial)
    {
        _bossSerial = serial;
        _barInited = false;
        _prepareSwitchBar = false;
        _switchBegingTime = null;
        _currentStage = 0;
        _totalStage = 1;
        _writtenCount = -1;
        _dictmaxHp.Clear();
        uiLabel_name.Text = "";
        ChangePlaces(1);
        Front.uiSprite_hp.Color = Back.uiSprite_hp.Color = Color.White;
        uiObj_increase.Active = uiObj_decrease.Active = false;
    }

    public void UpdateAttackBonusState(Character? onStage) =>
        Hud.ShowAdvantage(onStage, _attackType, uiObj_increase, uiObj_decrease);

    public void initHpBar(long maxHp, int hpPerLayer)
    {
        _barInited = true;
        _totalStage = (int)Math.Clamp(maxHp / Math.Max(hpPerLayer, 1), 1, int.MaxValue);
        Paint();
        Back.Object.Active = _totalStage > 1;
    }

    public void updateHpBar(float ratio)
    {
        double left = Math.Clamp(ratio, 0, 1) * (double)_totalStage;
        int stage = (int)Math.Min(_totalStage - left, _totalStage - 1);
        if (stage != _currentStage)
        {
            _currentStage = stage;
            _prepareSwitchBar = true;
            return;
        }
        Front.UpdateHpPhase((float)(left - (_totalStage - 1 - stage)));
        Back.UpdateHpPhase(stage == _totalStage - 1 ? 0 : 1);
        int count = ratio == 0 ? 0 : _totalStage - stage;
        if (count != _writtenCount) uiLabel_hpStage.Text = Localization.Get("Code_UI__NUM") + Hud.Number(_writtenCount = count);
    }

    protected override void Update()
    {
        if (_bossSerial == 0) return;
        if (_prepareSwitchBar)
        {
            _prepareSwitchBar = false;
            _switchBegingTime = Hud.Now;
        }
        updateBarSwitch();
        if (Hud.Battle?.GetValidCombater(_bossSerial) is not { Data: var row } boss) return;
        long total = Hud.BarLength(_dictmaxHp, row.ID, boss.MaxHp);
        uiLabel_name.Text = row.name;
        _attackType = row.attackType;
        UpdateAttackBonusState(Hud.OnStage);
        Hud.ShowTrait(uiSprite_trait, _attackType);
        if (!_barInited) initHpBar(total, row.bossHpBar);
        updateHpBar((float)boss.Hp / total);
        Hud.ShowQp(uiSprite_qteBar, boss);
    }

    // The layer that is used up and the next one part, then pass each other.
    void updateBarSwitch()
    {
        if (_switchBegingTime is not { } start) return;
        float t = (Hud.Now - start) / _TIME_BAR_SWITCH;
        if (t < 0.5f)
        {
            Back.Put(FrontBarX, float.Lerp(FrontBarY, FrontBarYMiddle, 2 * t), FrontBarScale);
            Front.Put(BackBarX, float.Lerp(BackBarY, BackBarYMiddle, 2 * t), BackBarScale);
            return;
        }
        Paint();
        ChangePlaces(MathF.Min(2 * t - 1, 1));
        if (t >= 1) _switchBegingTime = null;
    }

    void ChangePlaces(float u)
    {
        Front.SetInFront(true);
        Back.SetInFront(false);
        Back.Put(float.Lerp(FrontBarX, BackBarX, u), float.Lerp(FrontBarYMiddle, BackBarY, u),
            float.Lerp(FrontBarScale, BackBarScale, u));
        Front.Put(float.Lerp(BackBarX, FrontBarX, u), float.Lerp(BackBarYMiddle, FrontBarY, u),
            float.Lerp(BackBarScale, FrontBarScale, u));
    }

    void Paint()
    {
        Front.uiSprite_hp.Color = ColorOfLayer(_currentStage, _totalStage);
        Back.uiSprite_hp.Color = ColorOfLayer(Math.Min(_currentStage + 1, _totalStage - 1), _totalStage);
    }
}

namespace Kazro.Client.Ui;

/// <summary>The button of the base's weapon, with its charge.</summary>
public sealed class UI_GroupRisk_assist : BattleBlock
{
    public Label uiLabel_prog;
    public Sprite uiSprite_prog;
    public SceneObject uiObj_effect;

    CommonEffect? _effect;
    int _shownPercent = -1;

    protected override ControlButton Place => ControlButton.LongLevel;

    public override void Init()
    {
        base.Init();
        EndGlow();
        CallBack_UpdateAssistCd(1, 1);
    }

    public void CB_assist() => Signals.Find<Signal_Play_GroupRisk__StartAssist>()?.Invoke();

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Play_GroupRisk__UpdateAssist>(CallBack_UpdateAssistCd);
    }

    void CallBack_UpdateAssistCd(float current, int total)
    {
        if (total == 0) return;
        uiSprite_prog.FillAmount = MathF.Min(current / total, 1);
        int percent = (int)(MathF.Min(current / total, 1) * 100);
        if (percent != _shownPercent) uiLabel_prog.Text = $"{_shownPercent = percent}";
        if (current < total) EndGlow();
        else if (_effect == null) _effect = LevelLooks.PlayEffect("eff_UI_tafang01", uiObj_effect.Transform);
    }

    void EndGlow()
    {
        _effect.OrNull()?.Term();
        _effect = null;
    }
}

namespace Kazro.Client.Presentation;

/// <summary>The bar over a fighter's head.</summary>
public sealed class UIComponent_hPBar : UIComponentBase
{
    public SceneObject uiObj_bar, uiObj_fadeSlash, uiObj_increase, uiObj_decrease;
    public Sprite uiSprite_hp, uiSprite_fade, uiSprite_attackType, uiSprite_qte;

    readonly Dictionary<int, long> _dictmaxHp = [];
    BarSlide _slide = new();
    bool _inited;
    int _attackType = -1;

    public override void Reset()
    {
        uiObj_fadeSlash.Active = false;
        uiSprite_hp.FillAmount = uiSprite_fade.FillAmount = 1;
        _inited = false;
        _slide = new BarSlide();
    }

    public void UpdateInfo(Character? character)
    {
        if (character.OrNull() is not { ActiveModel: { } model, Data: { } row }) return;
        if (!_inited)
        {
            _inited = true;
            _attackType = row.attackType;
            UpdateAttackBonusState(Hud.OnStage);
            Hud.ShowTrait(uiSprite_attackType, _attackType);
        }
        Hud.PlaceOver(Transform, model["v_hud"].Position);
        if (Hud.Battle?.GetValidCombater(character) is not { } combater) return;
        // A bar would give away one who hides.
        GLMisc.SetActive(uiObj_bar, !combater.Cloaking && model.InShow);
        if (_slide.Set((float)combater.Hp / Hud.BarLength(_dictmaxHp, row.ID, combater.MaxHp)))
        {
            uiSprite_hp.FillAmount = _slide.Target;
            uiSprite_fade.FillAmount = _slide.Trail;
        }
        Hud.ShowQp(uiSprite_qte, combater);
    }

    public void UpdateAttackBonusState(Character? onStage) =>
        Hud.ShowAdvantage(onStage, _attackType, uiObj_increase, uiObj_decrease);

    protected override void Update()
    {
        if (_slide.Step()) uiSprite_fade.FillAmount = _slide.Trail;
    }
}

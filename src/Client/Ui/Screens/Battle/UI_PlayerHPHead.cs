namespace Kazro.Client.Ui;

/// <summary>The portrait of the fighter on stage in a ring of RP; when that is full, it is the button of the ultimate.</summary>
public sealed class UI_PlayerHPHead : BattleBlock
{
    public Sprite uiSprite_rageCircle, uiSprite_rageHead, uiSprite_rageHeadSkill;
    public SceneObject uiObj_rage, uiObj_headBg, uiObj_skillBg, uiObj_rageEffect;

    int _characterID;

    protected override ControlButton Place => ControlButton.PlayerHead;

    public override void Init()
    {
        base.Init();
        ShowFull(false);
        callback_ChangeTarget(Hud.OnStage);
    }

    public void CB_clickHead() => Hud.Press(SkillCdControl.OUGI_KEY);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Combat__RpChange>(callBack_CombatChangeRp);
        _signals.Listen<Signal_World__TargetChange>(callback_ChangeTarget);
    }

    void callBack_CombatChangeRp(DCombater combater, int point)
    {
        if (!Hud.IsOnStage(combater)) return;
        int max = Math.Max(combater.MaxRp, 1);
        uiSprite_rageCircle.FillAmount = (float)point / max;
        ShowFull(point == max);
    }

    void callback_ChangeTarget(Character? character)
    {
        if (character.OrNull()?.Data is not { } row) return;
        uiSprite_rageHead.Source =
            UIAtlasMgr.Portrait_y.GetSprite(GLMisc.GetLiPortraitBySkin(character) + GlobalConfig.PORTRAIT_SUFFIX__ROUND);
        if (GLMisc.GetOugiSkillOfCharacter(character) is { } ougi)
            uiSprite_rageHeadSkill.Source = UIAtlasMgr.Skill.GetSprite(ougi.icon);
        if (row.ID != _characterID) ShowFull(false);
        _characterID = row.ID;
        // The newcomer has told of its points before the camera turned to it.
        if (Hud.Battle?.GetCombater(character) is { } combater) callBack_CombatChangeRp(combater, combater.Rp);
    }

    void ShowFull(bool full)
    {
        GLMisc.SetActive(uiObj_rageEffect, full);
        uiSprite_rageHead.Object.Active = uiObj_headBg.Active = !full;
        uiSprite_rageHeadSkill.Object.Active = uiObj_skillBg.Active = full;
    }
}

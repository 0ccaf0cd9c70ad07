namespace Kazro.Client.Presentation;

/// <summary>The face of a skill's button: its picture, its cost, and how long it still cools.</summary>
public sealed class SkillButton : Component
{
    const float Unaffordable = 0.3f, FlashSeconds = 0.6f;
    const int MultiTap = 1, Charge = 2;

    public Sprite uiSprite_noEnergyBg, uiSprite_energySpBg, uiSprite_energyDpBg, uiSprite_skillIcon,
        uiSprite_cdMask, uiSprite_pressType;
    /// <summary>The seconds left, their unit beside them, and the cost.</summary>
    public Label uiSprite_cd, uiSprite_cdSec, uiSprite_energy;

    CommonEffect? _ougiEffect;
    float _lastAlpha;
    int _shownSeconds, _lastCdTextWidth;

    public Skill? BindSkill { get; private set; }
    public SkillAttribute Attributes { get; private set; } = new();
    /// <summary>Tells this character's skill from all others in the battle.</summary>
    public long SkillTrueId { get; private set; }
    public SkillType? Type => (SkillType?)BindSkill?.Data?.type;

    public void Init(Skill? in_skill, Buddy? in_skillOwnerBuddy)
    {
        if (in_skill?.Data is not { } row || in_skillOwnerBuddy?.BindChar.OrNull() is not { } character) return;
        SkillTrueId = SkillCdControl.GetSkillTrueId(character.RemoteSerial, row.ID);
        BindSkill = in_skill;
        Attributes = in_skill.GetAttributes(in_skill.GetLevel(in_skillOwnerBuddy), in_skillOwnerBuddy);
        EndOugiEffect();
        _lastAlpha = 0;
        CdEnd();
        uiSprite_skillIcon.Source = UIAtlasMgr.Skill.GetSprite(row.icon);
        Hud.Show(uiSprite_pressType, row.pressType switch { MultiTap => "多点", Charge => "蓄力", _ => "empty" });
        int sp = Attributes.Get(SkillAttribKey.SP), dp = Attributes.Get(SkillAttribKey.DP);
        uiSprite_energySpBg.Object.Active = sp >= 1;
        uiSprite_energyDpBg.Object.Active = sp < 1 && dp >= 1;
        if (sp >= 1) uiSprite_energy.Text = $"{Localization.Get("UI__SP")} {sp}";
        else if (dp >= 1) uiSprite_energy.Text = $"{Localization.Get("UI__AGI")} {dp}";
        else uiSprite_energy.Text = "";
    }

    /// <summary>True when the skill cools no longer.</summary>
    public bool UpdateSkillButtonCdStatus(float in_cdStartTime, float in_cdCurrentTime, float in_cdLength)
    {
        float left = in_cdStartTime > 0 && in_cdLength > 0 ? Math.Clamp(in_cdCurrentTime / in_cdLength, 0, 1) : 0;
        if (left == 0)
        {
            CdEnd();
            return true;
        }
        uiSprite_cdMask.Object.Active = uiSprite_cd.Object.Active = true;
        uiSprite_cdMask.FillAmount = left;
        int seconds = (int)MathF.Ceiling(left * (Attributes.Get(SkillAttribKey.CD) / 1000f));
        if (seconds != _shownSeconds) ShowSeconds(seconds);
        return false;
    }

    public void CdEnd()
    {
        uiSprite_cdMask.Object.Active = uiSprite_cd.Object.Active = false;
        _shownSeconds = -1;
        _lastCdTextWidth = 0;
    }

    public void UpdateSkillButtonEnergy(int in_energy)
    {
        if (Type is not { } type) return;
        int cost = Attributes.Get(type == SkillType.Dodge ? SkillAttribKey.DP : SkillAttribKey.SP);
        float alpha = uiSprite_skillIcon.Alpha = in_energy < cost ? Unaffordable : 1;
        if (type == SkillType.Dodge) return;
        if (!uiSprite_cd.Object.Active)
        {
            if (cost < 1 || type is not (SkillType.Normal or SkillType.Ougi) || in_energy < cost) EndOugiEffect();
            else if (type == SkillType.Ougi) _ougiEffect = _ougiEffect.OrNull() ?? Play("eff_UI_dazhaotishi_01");
            else if (_lastAlpha == Unaffordable) Flash();
        }
        else EndOugiEffect();
        _lastAlpha = alpha;
    }

    /// <summary>Aided battle changes nothing about a button.</summary>
    public void UpdateSkillButtonAutoFightMode() { }

    /// <summary>Tells that the skill can be used again.</summary>
    public void Flash() => Play("eff_UI_putonganjian")?.SetTimeLeft(FlashSeconds);

    void ShowSeconds(int seconds)
    {
        uiSprite_cd.Text = Hud.Number(_shownSeconds = seconds);
        int width = (int)uiSprite_cd.Width;
        uiSprite_cdSec.Transform.LocalPosition = uiSprite_cdSec.Transform.LocalPosition with { X = width / 2 };
        if (width == _lastCdTextWidth) return;
        _lastCdTextWidth = width;
        uiSprite_cd.Transform.LocalPosition = uiSprite_cd.Transform.LocalPosition with { X = -uiSprite_cdSec.Width / 2 };
    }

    // On the button's own layer: it hides with the controls.
    CommonEffect? Play(string name)
    {
        CommonEffect? effect = Object.IsActiveInTree ? GLMisc.PlayUIEffect(name, Transform, false) : null;
        if (effect != null) Misc.SetLayer(effect!.Object, Object.Layer);
        return effect;
    }

    void EndOugiEffect()
    {
        _ougiEffect.OrNull()?.Term();
        _ougiEffect = null;
    }
}

namespace Kazro.Client.Ui;

/// <summary>A skill on the skill page.</summary>
public sealed class SkillSlot : Component
{
    public Sprite uiSprite_icon;
    public SceneObject uiObj_selectFrame, uiObj_redDot;
    public Label uiLabel_name, uiLabel_level;

    public Skill? Skill { get; private set; }

    public void Init(Buddy in_nowBuddy, Skill? in_skill)
    {
        if (in_skill?.Data is not { } row) return;
        Skill = in_skill;
        uiSprite_icon.Source = UIAtlasMgr.Skill.GetSprite(row.icon);
        uiLabel_name.Text = row.name;
        uiLabel_level.Text = Localization.Get("Code_UI__Level") + in_skill.GetLevel(in_nowBuddy);
        SetChoose(false);
    }

    public void SetChoose(bool in_choose) => uiObj_selectFrame.Active = in_choose;

    public void CB_click() => UI_Character_skill.Opened?.CallBack_skillSelect(Skill);
}

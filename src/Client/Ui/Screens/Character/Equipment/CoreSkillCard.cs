namespace Kazro.Client.Ui;

/// <summary>Tells the skill that a core gives.</summary>
public sealed class CoreSkillCard : Component
{
    const int Second = 1000;

    public Label uiLabel_type, uiLabel_cd, uiLabel_desc;
    public ScrollView uiScrollView;

    /// <param name="noneKey">What is said when there is no skill.</param>
    /// <param name="cdKey">Takes the cooldown; without it that stands alone.</param>
    public void Show(int coreType, ProtoData_Item? core, string noneKey = "Code_UI_character_none", string? cdKey = null)
    {
        uiLabel_type.Text = Localization.Get(coreType == (int)EnumCoreType.Attack
            ? "UI_Character_v2_equipCoreAndGem__activeSkill"
            : "UI_Character_v2_equipCoreAndGem__switchSkill");
        uiScrollView.ResetPosition();
        if (core is null
            || CharacterPage.Row<GameData_Skill>(GLMisc.GetEquipCoreDataOfItemCsvId(core.cItemId)?.skillId ?? 0) is not { } skill)
        {
            uiLabel_cd.Text = "";
            uiLabel_desc.Text = CharacterPage.Ink(Localization.Get(noneKey));
            return;
        }
        string cooldown = skill.cd / Second + Localization.Get("Code_UI_character_sec");
        string gains = GLMisc.GetCoreGainDesc(core.cItemId);
        uiLabel_cd.Text = cdKey is null ? cooldown : CharacterPage.Text(cdKey, cooldown);
        uiLabel_desc.Text = GLMisc.ParseSkillEffectText(0, CharacterPage.Ink(skill.descEffect))
            + (gains.Length == 0 ? "" : CharacterPage.Ink($"\n{Localization.Get("UI_DungeonGain_bonus")}\n{gains}"));
    }
}

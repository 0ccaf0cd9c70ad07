namespace Kazro.Client.Ui;

/// <summary>Tells what a talent does and what it costs, and has the talent screen open it.</summary>
public sealed class UI_Tooltip_talent : UIBase
{
    /// <summary>One of them shows; each has its own icon and text.</summary>
    public SceneObject uiObj_locked, uiObj_canActive, uiObj_actived;
    public Sprite[] uiArrSprite_icon = [];
    public Label[] uiArrLabel_effect = [];
    public Label uiLabel_cost, uiLabel_costNum;
    public UIComponent_item uiScript_costItem;

    int _talentId;
    Buddy? _buddy;

    GameData_Talent? Row => Singleton<DataHub>.Get().GetData<GameData_Talent>(_talentId);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Tooltip_talent__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        _talentId = 0;
        _buddy = null;
    }

    void cmd_setContent(int in_talentId, Buddy in_buddy)
    {
        _talentId = in_talentId;
        _buddy = in_buddy;
        if (Row is not { } talent || Belongings.Row(talent.costTalentItem) is not { } cost || _buddy is null) return;
        foreach (Sprite icon in uiArrSprite_icon) icon.Source = UIAtlasMgr.UI_Character.GetSprite(talent.Icon);
        string gain = getTalentEffectDesc(talent);
        string effect = $"[cfcfcf]{talent.Name}{(gain.Contains('\n') ? "\n" : "  ")}{gain}[-]";
        foreach (Label label in uiArrLabel_effect) label.Text = effect;

        uiObj_actived.Active = _buddy.Talent.IsTalentActived(talent.ID);
        uiObj_locked.Active = !uiObj_actived.Active && talent.talentCond > 0 && !_buddy.Talent.IsTalentActived(talent.talentCond);
        uiObj_canActive.Active = !uiObj_actived.Active && !uiObj_locked.Active;
        if (!uiObj_canActive.Active) return;
        string price = Localization.Get("Code_UI_Tooltip_talent__cost");
        uiLabel_cost.Text = $"[cfcfcf]{GLMisc.Format(price, cost.name, talent.costItemNum, talent.Name)}[-]";
        uiScript_costItem.Init(cost.ID);
        uiScript_costItem.uiObj_bottom.Active = false;
        uiLabel_costNum.Text = $"{GLMisc.GetMyItemNumber(cost.ID)}/{talent.costItemNum}";
    }

    static string getTalentEffectDesc(GameData_Talent talent)
    {
        CharacterAttribute values = new();
        values.Refresh(talent);
        List<string> lines = [];
        for (CharacterAttribKey key = 0; key < CharacterAttribKey.Max; key++)
            if (values.Get(key) != 0) lines.Add(GLMisc.GetAttributeDesc((int)key, values.Get(key)));
        if (talent.Skill_id > 0)
        {
            SkillAttribute skill = new();
            skill.Refresh(talent.Skill_id, talent);
            lines.Add(GLMisc.GetSkillAttributeDesc(talent.Skill_id, skill));
        }
        return string.Join('\n', lines);
    }

    public void CB_close() => closeMe();

    public void CB_active()
    {
        if (Row is not { } talent || Belongings.Row(talent.costTalentItem) is null
            || Belongings.Lacks(talent.costTalentItem, talent.costItemNum))
        {
            return;
        }
        UIMgr.GetUI<UI_Character_talent>(Name_UI.UI_Character_talent)?.CallBack_talentTooltipTryActive(talent.ID);
        closeMe();
    }
}

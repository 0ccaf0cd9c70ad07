namespace Kazro.Client.Ui;

/// <summary>Shows the skills of a buddy at work, with the keys that they are used by.</summary>
public sealed class UI_Character_skill_video : CharacterPage
{
    const int SKILL_ICON_RADIUS_X = 13, Click = 1, Hold = 2;
    const string ClickMark = "{*}", HoldMark = "{+}";
    /// <summary>Room in the text for a key that is tapped, and for one that is held.</summary>
    static readonly string ClickRoom = new('\u3000', 5), HoldRoom = new('\u3000', 12);

    public UICtrl_Skill_buttonList uiCtrl_buttonList;
    public ScrollView uiScrollView_desc;
    public Label uiLabel_desc, uiLabel_pattern;
    /// <summary>For skills that have a clip; the others are played on the stage.</summary>
    public UITelescreen uiScript_telescreen;
    public SkillStage uiScript_stage;
    public UINode_LevelQuit_skill uiNode_template;

    readonly List<UINode_LevelQuit_skill> _listNode_skill = [];
    List<Skill> _skillList = [];
    Buddy? _buddy;
    int _choosedIndex = -1;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Character_skill_video_setContent)cmd_setContent);

    protected override void showEndProcess()
    {
        base.showEndProcess();
        uiScript_stage.Object.Active = false;
    }

    public void Callback_clickSkillButton(int index)
    {
        if (index == _choosedIndex) return;
        _choosedIndex = index;
        uiCtrl_buttonList.RefeshComponentState(index);
        uiCtrl_buttonList.CenterAtStep(index);
        if (_skillList.ElementAtOrDefault(index) is not { Data: { } row } skill) return;

        bool hasClip = row.videoName.Length > 0;
        uiScript_telescreen.Object.Active = hasClip;
        uiScript_stage.Object.Active = !hasClip;
        if (hasClip) uiScript_telescreen.Play("Video/" + row.videoName);
        else uiScript_stage.Play(_buddy!, skill);
        uiScrollView_desc.ResetPosition();
        uiLabel_desc.Text = GLMisc.ParseSkillEffectText(Math.Max(skill.GetLevel(_buddy), 1), row.descEffect);
        setSkillTut(skill, Row<GameData_SkillTutorial>(row.tutorialId)?.tutorialDesc ?? "");
    }

    void cmd_setContent(Buddy? in_buddy, int in_skillId)
    {
        _buddy = in_buddy;
        if (in_buddy is null) return;
        _skillList = [.. (in_buddy.BindChar.OrNull()?.SkillSystem.Selected ?? []).OfType<Skill>()
            .Where(static skill => !skill.IsRefSkill)];
        uiCtrl_buttonList.RefreshData(_skillList);
        Callback_clickSkillButton(Math.Max(0, _skillList.FindIndex(skill => skill.Data?.ID == in_skillId)));
    }

    // The label grows as it is written: its width tells where each key goes.
    void setSkillTut(Skill skill, string pattern)
    {
        foreach (UINode_LevelQuit_skill node in _listNode_skill) Objects.DestroyNow(node.Object);
        _listNode_skill.Clear();
        uiLabel_pattern.Text = "";
        int written = 0;
        for (int i = 0; i + ClickMark.Length <= pattern.Length; i++)
        {
            string mark = pattern.Substring(i, ClickMark.Length);
            if (mark is not (ClickMark or HoldMark)) continue;
            uiLabel_pattern.Text += pattern[written..i];
            addSkillNode(mark == ClickMark ? Click : Hold, skill);
            uiLabel_pattern.Text += mark == ClickMark ? ClickRoom : HoldRoom;
            written = i + mark.Length;
        }
        uiLabel_pattern.Text += pattern[written..];
    }

    void addSkillNode(int type, Skill skill)
    {
        UINode_LevelQuit_skill node = Objects.Copy(uiNode_template, uiLabel_pattern.Transform.Parent);
        node.Object.Active = true;
        node.Transform.LocalPosition = uiLabel_pattern.Transform.LocalPosition
            + new Vector3(SKILL_ICON_RADIUS_X + uiLabel_pattern.Width, 0, 0);
        node.Init(type, skill);
        foreach (CommonEffect effect in node.Object.GetComponentsBelow<CommonEffect>()) effect.Object.Active = false;
        _listNode_skill.Add(node);
    }
}

namespace Kazro.Client.Ui;

/// <summary>A skill and how it is used, with its button drawn into the text: "{*}" is a click, "{+}" a long press.</summary>
public sealed class UIComponent_skillTutorial : UIComponentBase
{
    const int Click = 1, Press = 2, SKILL_ICON_RADIUS_X = 13;
    /// <summary>Room for a button in the text.</summary>
    static readonly string CLICK_SKILL_OFFSET = new('\u3000', 5), PRESS_SKILL_OFFSET = new('\u3000', 12);

    public Label uiLabel_name, uiLabel_about, uiLabel_pattern, uiLabel_desc;
    public UINode_LevelQuit_skill uiScript_node;

    readonly List<UINode_LevelQuit_skill> _nodes = [];

    // A row from the pool still has the buttons of its last skill.
    public override void Reset()
    {
        foreach (UINode_LevelQuit_skill node in _nodes) Objects.DestroyNow(node.Object);
        _nodes.Clear();
    }

    public void Init(Skill? in_skill)
    {
        if (in_skill?.Data is not { } row
            || Singleton<DataHub>.Get().GetData<GameData_SkillTutorial>(row.tutorialId) is not { } tutorial)
        {
            return;
        }
        string text = tutorial.tutorialDesc;
        uiLabel_name.Text = row.name;
        uiLabel_about.Text = LevelLooks.Lines(row.desc);
        uiLabel_desc.Text = "";
        int at = Enumerable.Range(1, Math.Max(0, text.Length - 3)).FirstOrDefault(i => text[i] == '{' && text[i + 2] == '}');
        if (at == 0) return;
        uiLabel_pattern.Text = LevelLooks.Lines(text[..at]);
        while (at < text.Length)
        {
            int type = text.AsSpan(at) switch { ['{', '*', '}', ..] => Click, ['{', '+', '}', ..] => Press, _ => 0 };
            if (type != 0) addSkillNode(type, in_skill);
            uiLabel_desc.Text += type == Click ? CLICK_SKILL_OFFSET : type == Press ? PRESS_SKILL_OFFSET : text[at];
            at += type == 0 ? 1 : 3;
        }
    }

    /// <summary>Puts the button behind the text that is shown so far.</summary>
    public void addSkillNode(int inType, Skill in_skill)
    {
        UINode_LevelQuit_skill node = Objects.Copy(uiScript_node, Transform);
        _nodes.Add(node);
        node.Object.Active = true;
        node.Transform.LocalPosition = uiLabel_desc.Transform.LocalPosition
            + new Vector3(SKILL_ICON_RADIUS_X + uiLabel_desc.Width, 0, 0);
        node.Init(inType, in_skill);
    }
}

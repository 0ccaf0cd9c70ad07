namespace Kazro.Client.Ui;

/// <summary>A skill's key inside a text, to be tapped or held.</summary>
public sealed class UINode_LevelQuit_skill : Component
{
    const int Click = 1;

    public SceneObject uiObj_click, uiObj_press;
    public Sprite uiSprite_click, uiSprite_press;

    /// <param name="in_type">1 for a tap, else it is held.</param>
    public void Init(int in_type, Skill? in_skill)
    {
        if (in_skill?.Data is not { } row) return;
        uiObj_click.Active = in_type == Click;
        uiObj_press.Active = in_type != Click;
        (in_type == Click ? uiSprite_click : uiSprite_press).Source = UIAtlasMgr.Skill.GetSprite(row.icon);
    }
}

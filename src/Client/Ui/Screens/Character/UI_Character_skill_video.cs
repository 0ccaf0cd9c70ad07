namespace Kazro.Client.Ui;

/// <summary>Previews of a buddy's skills.</summary>
public class UI_Character_skill_video : Component
{
    public void Callback_clickSkillButton(int index) { }
}

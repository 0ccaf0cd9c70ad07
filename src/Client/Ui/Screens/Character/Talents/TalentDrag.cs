namespace Kazro.Client.Ui;

/// <summary>Lets the sky between the talents move their map.</summary>
public sealed class TalentDrag : Component, IDragHandler, IScrollHandler
{
    public UI_Character_talent uiTalent;

    public void OnDrag(Vector2 delta) => uiTalent.CallBack_talentDrag(delta);

    public void OnScroll(float notches) => uiTalent.CallBack_talentWheel(notches);
}

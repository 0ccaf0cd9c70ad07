namespace Kazro.Client.Ui;

/// <summary>How each skill of a character is used.</summary>
public sealed class UICtrl_SkillTutorialList() : PooledList<UIComponent_skillTutorial>(Name_UIComponent.UIComponent_skillTutorial)
{
    public Panel uiPanel;

    public void RefreshData(Skill?[]? skills)
    {
        ClearComponent();
        GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
        foreach (Skill? skill in skills ?? [])
            if (skill is { IsRefSkill: false, Data: { } row }) Add(row.ID)?.Init(skill);
    }

    protected override Vector2 PlaceOf(int index) => new(-2, 223 - 189 * index);
}

namespace Kazro.Client.Ui;

/// <summary>A tab for each skill that can be previewed.</summary>
public sealed class UICtrl_Skill_buttonList() : RowList<UIComponent_commonLeftSwitch>(1, 0, TabStep)
{
    const int TabStep = 106;

    public void RefreshData(List<Skill> skills)
    {
        ClearComponent();
        for (int i = 0; i < skills.Count; i++)
            AddRow(i)?.Init(i, skills[i].RawData.name, UIComponent_commonLeftSwitch.CommonButtonUIType.SkillVideo);
    }

    public void RefeshComponentState(int in_index)
    {
        foreach (UIComponent_commonLeftSwitch tab in _listComponent) tab.Callback_refresh(in_index);
    }

    /// <summary>Brings a tab to the top, as far as there are tabs below it.</summary>
    public void CenterAtStep(int in_index)
    {
        float way = -_listComponent.Find(tab => tab.Index == in_index)?.Transform.LocalPosition.Y ?? 0;
        float range = TabStep * _listComponent.Count - uiScrollView.Size.Y;
        if (range > 0) uiScrollView.MoveBy(new Vector2(0, Math.Min(way, range) + uiScrollView.Panel.ClipOffset.Y));
    }
}

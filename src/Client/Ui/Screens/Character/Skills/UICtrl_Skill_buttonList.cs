namespace Kazro.Client.Ui;

/// <summary>A tab for each skill that can be previewed.</summary>
public sealed class UICtrl_Skill_buttonList : RowList<UIComponent_commonLeftSwitch>
{
    const int _CHAPTER_SLOT_START_X = 117, _CHAPTER_SLOT_START_Y = 303, _CHAPTER_SLOT_OFFSET_Y = -106;

    protected override Vector2 PlaceOf(int index) => new(_CHAPTER_SLOT_START_X, _CHAPTER_SLOT_START_Y + _CHAPTER_SLOT_OFFSET_Y * index);

    public void RefreshData(List<Skill> in_skills)
    {
        ClearComponent();
        for (int i = 0; i < in_skills.Count; i++)
            AddRow(Name_UIComponent.UIComponent_commonLeftSwitch, $"{Name_UIComponent.UIComponent_commonLeftSwitch}_{i}")
                ?.Init(i, in_skills[i].RawData.name, UIComponent_commonLeftSwitch.CommonButtonUIType.SkillVideo);
    }

    public void RefeshComponentState(int in_index)
    {
        foreach (UIComponent_commonLeftSwitch tab in _listComponent) tab.Callback_refresh(in_index);
    }

    /// <summary>Brings a tab to the top, as far as there are tabs below it.</summary>
    public void CenterAtStep(int in_index)
    {
        float way = _CHAPTER_SLOT_START_Y - _listComponent.Find(tab => tab.Index == in_index)?.Transform.LocalPosition.Y ?? 0;
        float range = -_CHAPTER_SLOT_OFFSET_Y * _listComponent.Count - uiScrollView.Size.Y;
        if (range > 0) uiScrollView.MoveBy(new Vector2(0, Math.Min(way, range) + uiScrollView.Panel.ClipOffset.Y));
    }
}

namespace Kazro.Client.Ui;

/// <summary>A tab for each stage of a pool.</summary>
public sealed class UICtrl_StepList : Component
{
    const float _CHAPTER_SLOT_OFFSET_Y = -121, _CHAPTER_SLOT_START_Y = 300, _CHAPTER_SLOT_START_X = 135;

    public Transform uiTrans_addTo;
    public ScrollView uiScrollView;
    public Panel uiPanel;

    readonly List<UIComponent_commonLeftSwitch> _listComponent = [];

    public void RefreshData(List<VecInt2> in_detailList)
    {
        _listComponent.ReleaseAll();
        ResetPanelPosition();
        for (int i = 0; i < in_detailList.Count; i++)
        {
            if (_listComponent.AddPooled(Name_UIComponent.UIComponent_commonLeftSwitch2, uiTrans_addTo) is not { } tab) continue;
            string text = i == in_detailList.Count - 1
                ? Localization.Get("UI_Gacha__commonPool")
                : GLMisc.Format(Localization.Get("UI_Gacha__step"), i + 1);
            tab.Init(i, text, UIComponent_commonLeftSwitch.CommonButtonUIType.StageDetail);
            tab.Transform.LocalPosition = new Vector3(_CHAPTER_SLOT_START_X,
                _CHAPTER_SLOT_START_Y + _CHAPTER_SLOT_OFFSET_Y * (_listComponent.Count - 1), 0);
        }
    }

    public void RefeshComponentState(int in_chooseIdx)
    {
        foreach (UIComponent_commonLeftSwitch tab in _listComponent) tab.Callback_refresh(in_chooseIdx);
    }

    public void CenterAtStep(int in_index)
    {
        float way = _CHAPTER_SLOT_START_Y - _listComponent.Find(tab => tab.Index == in_index)?.Transform.LocalPosition.Y ?? 0;
        float most = -_CHAPTER_SLOT_OFFSET_Y * _listComponent.Count - uiPanel.ViewSize.Y;
        if (most > 0) uiScrollView.MoveBy(new Vector2(0, Math.Min(way, most) + uiPanel.ClipOffset.Y));
    }

    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
}

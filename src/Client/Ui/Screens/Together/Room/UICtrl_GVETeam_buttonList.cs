namespace Kazro.Client.Ui;

/// <summary>The tabs of the page of invitations.</summary>
public sealed class UICtrl_GVETeam_buttonList() : ScrolledList<UIComponent_commonLeftSwitch>("UIComponent_commonLeftSwitch3")
{
    const int _CHAPTER_SLOT_START_X = 4, _CHAPTER_SLOT_START_Y = 272, _CHAPTER_SLOT_OFFSET_Y = -110;

    public void RefreshData(List<int> types) =>
        Fill(Enumerable.Range(0, types.Count), static _ => null,
            static (tab, index) => tab.Init(index, Localization.Get("UI_GVE_inviteType" + (index + 1)),
                UIComponent_commonLeftSwitch.CommonButtonUIType.GVEInvite));

    public void RefeshComponentState(int in_index)
    {
        foreach (UIComponent_commonLeftSwitch tab in _listComponent) tab.Callback_refresh(in_index);
    }

    protected override Vector2 PlaceOf(int index) =>
        new(_CHAPTER_SLOT_START_X, _CHAPTER_SLOT_START_Y + _CHAPTER_SLOT_OFFSET_Y * index);
}

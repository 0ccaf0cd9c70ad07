namespace Kazro.Client.Ui;

/// <summary>What a card gives today.</summary>
public sealed class UICtrl_monthCardRewardList : Component
{
    const float _CHAPTER_SLOT_OFFSET_X = 178;

    public Transform uiTrans_addTo;

    readonly List<UIComponent_monthCardReward> _listComponent = [];

    /// <param name="state">It has been received.</param>
    public void RefreshData(ProtoData_Item[] in_itemDataList, bool state)
    {
        _listComponent.ReleaseAll();
        foreach (ProtoData_Item item in in_itemDataList)
        {
            if (_listComponent.AddPooled(nameof(UIComponent_monthCardReward), uiTrans_addTo) is not { } row) continue;
            row.Init(item, state);
            row.Transform.LocalPosition = new Vector3(_CHAPTER_SLOT_OFFSET_X * (_listComponent.Count - 1), 0, 0);
        }
    }
}

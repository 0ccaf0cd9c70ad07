/*
 * Lays out one card for each offer and reuses the cards from tab to tab. SetData hides all of
 * them, then fills and shows as many as it needs. UpdateData counts down the dictionary that
 * UI_Shop owns, so the shop's GetLimitTime sees the same seconds.
 */
namespace Kazro.Client.Ui;

/// <summary>The offers of a tab, side by side, and the countdown of those that end.</summary>
public sealed class UICtrl_shopList : Component
{
    const float UPDATE_INTERVAL = 1;
    const int StepX = 317;

    public Panel uiPanel;
    public Transform uiTrans_addTo;
    public ScrollView uiSV_list;

    readonly List<UIComponent_shop> _shopItemList = [];
    readonly List<int> middleMan = [];
    float _time;

    /// <summary>The card that shows an offer now, or none.</summary>
    public UIComponent_shop? Find(int offerId) => _shopItemList.Find(card => card.Object.Active && card.Id == offerId);

    public void SetData(List<CSV_shop>? rows, UI_Shop.ShopType shopType)
    {
        if (rows is null) return;
        HideAllShopItem();
        for (int k = 0; k < rows.Count; k++)
        {
            // A card is added only when the existing ones are used up. If none can be had, the
            // remaining offers are left out.
            if (k == _shopItemList.Count && _shopItemList.AddPooled(Name_UIComponent.UIComponent_shop, uiTrans_addTo) is null)
                break;
            UIComponent_shop card = _shopItemList[k];
            card.Object.Active = true;
            card.Object.Name = $"shop_{rows[k].id}";
            card.Init(rows[k], shopType);
            // The third card, k = 2, lies at 634.
            GLMisc.SetLocalXY(card.Transform, k * StepX, 0);
        }
        uiSV_list.ResetPosition();
    }

    /// <summary>Counts down the seconds that are left of each offer; called in every frame.</summary>
    public void UpdateData(Dictionary<int, long> limitTimeDic, float deltaTime)
    {
        if (limitTimeDic.Count == 0 || (_time += deltaTime) <= UPDATE_INTERVAL) return;
        _time = 0;
        middleMan.Clear();
        // The keys are copied so that the loop can write to the dictionary without walking it at
        // the same time.
        middleMan.AddRange(limitTimeDic.Keys);
        // Stops at 0, which also stands for an offer without an end.
        foreach (int id in middleMan)
            if (limitTimeDic[id] != 0) limitTimeDic[id]--;
        foreach (UIComponent_shop card in _shopItemList)
            if (limitTimeDic.TryGetValue(card.Id, out long seconds)) card.UpdateLimitTime(seconds);
    }

    public void HideAllShopItem()
    {
        foreach (UIComponent_shop card in _shopItemList) card.Object.Active = false;
    }

    public void ClearComponent() => _shopItemList.ReleaseAll();
}

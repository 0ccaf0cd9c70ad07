namespace Kazro.Client.Ui;

/// <summary>All of the bag that can be sold, stack by stack.</summary>
public sealed class UICtrl_tradeMyChooseSell : Component
{
    const int ChosenFactor = 100;
    static readonly Vector2 First = new(-565, 262), Step = new(240, -278);

    public Transform uiTrans_addTo;
    public Panel uiPanel;
    /// <summary>Says why there is nothing.</summary>
    public SceneObject uiObj_empty;

    SlotGrid<UIComponent_tradeMyChooseSell> Grid => field ??= new(uiPanel, uiTrans_addTo,
        Name_UIComponent.UIComponent_tradeMyChooseSell, First, Step,
        static (cell, record, slot) =>
        {
            cell.Object.Name = $"{Name_UIComponent.UIComponent_tradeMyChooseSell}_{slot}";
            cell.Init(record);
        });

    public void RefreshData()
    {
        Grid.Clear();
        if (UI_Trade.Open is not { } market) return;
        List<ProtoData_Item> stacks = scanMyItemCanTrade();
        uiObj_empty.Active = stacks.Count == 0;
        int way = market.ChoiceRises ? 1 : -1;
        Grid.Show(stacks.OrderBy(item => way * WeightOf(item, market.ShowSortMode, market.GoodsType)));
    }

    protected override void Update() => Grid.Follow();

    static List<ProtoData_Item> scanMyItemCanTrade() =>
        [.. Belongings.Package.ListPlayerItem.Where(static held => held is { locked: not 1, Csv: not null }
            && GLMisc.IsItemCanTrade(held.cItemId)).SelectMany(Belongings.Stacks),];

    /// <summary>
    /// Lighter things come first. The chosen key counts a hundredfold; among materials, stars and levels don't count.
    /// </summary>
    public static int WeightOf(ProtoData_Item item, EnumItemSort key, UI_Trade.EnumBuyItemType goodsType)
    {
        int weight = Factor(EnumItemSort.Rare) * item.Csv!.rare + Factor(EnumItemSort.Type) * item.Csv.itemType;
        return goodsType >= UI_Trade.EnumBuyItemType.Type4
            ? weight
            : weight + Factor(EnumItemSort.Level) * item.level + Factor(EnumItemSort.Star) * item.star;

        int Factor(EnumItemSort of) => of == key ? ChosenFactor : 1;
    }

    /// <summary>What was locked here keeps its place until the grid is built anew.</summary>
    public void SetLock(long itemId, bool isLocked)
    {
        foreach (ProtoData_Item record in Grid.Records)
            if (record.itemId == itemId) record.locked = isLocked ? 1 : 0;
        Grid.Refill();
    }
}

namespace Kazro.Client.Ui;

/// <summary>The experience that one piece of a material gives, and the gold that feeding it costs.</summary>
readonly record struct MaterialWorth(int Exp, int Gold)
{
    /// <summary>Nothing for what is no material.</summary>
    public static MaterialWorth Of(ProtoData_Item? item) => (EnumItemType?)item?.Csv?.itemType switch
    {
        EnumItemType.ExpItem when CharacterPage.Row<GameData_ItemEffect>(item!.cItemId) is { } row => new(row.value, 0),
        EnumItemType.ForceFood or EnumItemType.CoreFood or EnumItemType.GemFood
            when CharacterPage.Row<GameData_ItemEffect>(item!.cItemId) is { } row =>
            new(row.value, GoldOf(row.itemId1, row.itemNum1) + GoldOf(row.itemId2, row.itemNum2)),
        EnumItemType.Force when GLMisc.GetEquipForceLevelData(item!.cItemId, item.level) is { } row =>
            new(row.ownexp, GoldOf(row.itemId1, row.itemNum1) + GoldOf(row.itemId2, row.itemNum2)),
        EnumItemType.CoreAttack or EnumItemType.CoreLife
            when GLMisc.GetEquipCoreLevelData(item!.cItemId, item.level) is { } row =>
            new(row.ownexp, GoldOf(row.itemId1, row.itemNum1) + GoldOf(row.itemId2, row.itemNum2)),
        EnumItemType.GemTriangle or EnumItemType.GemSquare
            when GLMisc.GetEquipGemLevelData(item!.cItemId, item.level) is { } row =>
            new(row.ownexp, GoldOf(row.itemId1, row.itemNum1) + GoldOf(row.itemId2, row.itemNum2)),
        _ => default,
    };

    static int GoldOf(int item, int count) => item == GlobalConfig.ITEM_CSV_ID_GOLD ? count : 0;
}

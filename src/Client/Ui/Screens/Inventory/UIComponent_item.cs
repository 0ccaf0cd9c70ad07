namespace Kazro.Client.Ui;

/// <summary>An item as lists show it.</summary>
public class UIComponent_item : Component
{
    /// <summary>Whether a buddy can wear items of the type.</summary>
    public static bool IsEquipType(int itemType) => (EnumItemType)itemType is >= EnumItemType.Force and <= EnumItemType.GemSquare;
}

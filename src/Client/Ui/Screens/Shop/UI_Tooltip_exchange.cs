namespace Kazro.Client.Ui;

/// <summary>Offers to exchange one item for another.</summary>
public sealed class UI_Tooltip_exchange : Component
{
    /// <summary>Opens the offer for an item; false when it can't be had by exchange.</summary>
    public static bool OpenExchangeTip(int destCItemId) => false;
}

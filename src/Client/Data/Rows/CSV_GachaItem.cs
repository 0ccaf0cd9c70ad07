/*
 * Stores pool items in integer columns only; Save replaces the whole table in one transaction, so
 * no old item stays behind.
 */
namespace Kazro.Client.Data;

/// <summary>Items of gacha pools.</summary>
[GlobalCache]
public sealed class CSV_GachaItem : TableDesc
{
    public int ID;
    public int poolId;
    public int itemId;
    public int itemNum;
    public int itemStar;
    public int itemLevel;
    public int itemType;
    public int gachaType;
    public int itemRare;
    public int rate;
}

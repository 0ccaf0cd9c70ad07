/*
 * Stores shop goods, with no logic of its own. The version is in CSV_Version_shop: a changed field
 * list drops it and empties this table, so the next Load returns no rows.
 */
namespace Kazro.Client.Data;

/// <summary>Shop goods.</summary>
[GlobalCache]
public sealed class CSV_shop : TableDesc
{
    public int id;
    public int item_id;
    public string attr_list = "";
    public int shop_type;
    public int type;
    public string name = "";
    public int amount;
    public int pay_item_id;
    public int sale_value;
    public int pay_value;
    public string discount_info = "";
    public int show_order;
    public int sell_flag;
    public string mlimit = "";
    public int terms_type;
    public int terms_value;
    public int shop_type_prior;
    public long sale_start_at;
    public long sale_end_at;
    public int type_prior;
}

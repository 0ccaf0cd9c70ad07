/*
 * Fills a pooled card from one row of the shop table and keeps what buying needs: the row, the
 * shop type, the bought count and whether the sale price holds. Init does the whole filling and
 * asks the open UI_Shop for history and remaining time. Later changes come in through
 * updateHistory and UpdateLimitTime. The static helpers for rank limits, countdown texts and sales
 * need no card.
 */
namespace Kazro.Client.Ui;

/// <summary>An offer of the shop: its card, and buying it through the item tooltip.</summary>
public sealed partial class UIComponent_shop : UIComponentBase
{
    const string FullPrice = "100%", Free = "0%";
    const int Hour = 3600, Day = 86400;
    static readonly Color SaleGreen = GLMisc.Color(59, 227, 138);

    public Transform uiTrans_remain, uiTrans_limitTime, uiTrans_sale, uiTrans_noDiscount, uiTrans_cost;
    public Label uiLabel_remain, uiLabel_limitTime, uiLabel_sale, uiLabel_name, uiLabel_number, uiLabel_costOri,
        uiLabel_cost, uiLabel_salOutTitle;
    public Sprite uiSprite_iconQuality, uiSprite_icon, uiSprite_costIcon, uiSprite_costOriSlash;
    public Component_itemAddOn uiScript_iconAddOn;
    public SceneObject uiObj_saleOut, uiObj_redDot;
    /// <summary>The price with its money.</summary>
    public SceneObject uiObj_indirectPurchase;

    CSV_shop? _data;
    UI_Shop.ShopType _shopType;
    /// <summary>Bought in this period.</summary>
    int _history;
    /// <summary>
    /// Decided once in Init, so a card keeps its price until it is filled again, even if the sale
    /// begins or ends meanwhile.
    /// </summary>
    bool _isDiscount;

    public int Id => _data?.id ?? -1;
    /// <summary>
    /// A card without a row counts as limited too, because null differs from 0.
    /// </summary>
    public bool isPurchaseLimit => _data?.terms_type != 0;

    static UI_Shop? Shop => UIMgr.GetUI<UI_Shop>(Name_UI.UI_Shop);
    /// <summary>
    /// Needs a row; callers check _data or set it first.
    /// </summary>
    int Price => _isDiscount ? _data!.sale_value : _data!.pay_value;

    /// <summary>How many the player's rank lets him buy, by a list of lowest and highest rank and limit.</summary>
    public static int GetMyLimit(string limit)
    {
        if (!Singleton<PlayerManager>.Valid()) return 0;
        int rank = Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Level;
        // Takes the last entry whose lowest rank is reached, so entries must rise by rank. With
        // (1, 10, 2) and (11, 20, 5), rank 12 gets 5. The highest rank isn't tested: rank 25 gets
        // 5 as well. Below the first entry the limit is 0.
        return GLMisc.ParseMultiVec3FromStr(limit).FindLast(entry => entry.x <= rank)?.z ?? 0;
    }

    /// <summary>Time that is left, in its two largest units.</summary>
    public static string CountdownText(long seconds)
    {
        // 90000 seconds give 1 day and 1 hour. The comparison is strict, so exactly 86400 is shown
        // as 24 hours and 0 minutes.
        if (seconds > Day) return Unit(seconds / Day, "day") + Unit(seconds % Day / Hour, "hour");
        if (seconds > Hour) return Unit(seconds / Hour, "hour") + Unit(seconds % Hour / 60, "min");
        return (seconds >= 60 ? Unit(seconds / 60, "min") : "") + Unit(seconds % 60, "sec");

        static string Unit(long count, string name) => $"{count}{Localization.Get("Code_UI_Shop__" + name)}";
    }

    /// <summary>
    /// By the card's rule, which the server charges by too: with only one of its two times an offer is on sale.
    /// </summary>
    public static bool IsOnSale(CSV_shop row, long now) => row.sale_start_at != 0 && row.sale_end_at != 0
        ? row.sale_start_at < now && now < row.sale_end_at
        : row.discount_info != FullPrice || row.sale_start_at != 0 || row.sale_end_at != 0;

    public override void Reset()
    {
        _data = null;
        _history = 0;
        uiObj_saleOut.Active = uiObj_redDot.Active = uiObj_indirectPurchase.Active = false;
    }

    /// <summary>
    /// A null row leaves the card as it was. A row without a known item, a valid pay item or a
    /// money icon is logged and hides the card. The caller must have switched the card on before,
    /// since nothing here does.
    /// </summary>
    public void Init(CSV_shop? row, UI_Shop.ShopType shopType)
    {
        if (row is null) return;
        Reset();
        _data = row;
        _shopType = shopType;
        if (Belongings.Row(row.item_id) is not { } item || row.pay_item_id < 1
            || !Belongings.ShowIcon(uiSprite_costIcon, row.pay_item_id))
        {
            Debug.LogError("error shop item info");
            Object.Active = false;
            return;
        }
        // The sale is judged by server time, not by the device's clock. With both times set, now
        // must lie strictly between them; with neither, any discount_info other than "100%" means
        // a sale.
        _isDiscount = IsOnSale(row, Misc.GetServerTime_tsMs());
        uiLabel_name.Text = item.name;
        uiLabel_number.Text = $"{Localization.Get("UI_Trade__num")} {row.amount}";
        uiSprite_iconQuality.Source = UIAtlasMgr.Item?.GetSprite(UIComponent_item.GetIconOfRare(item.rare));
        UIComponent_item.SetItemIcon(item, uiSprite_icon, uiScript_iconAddOn);
        ShowPrice(row);
        uiObj_redDot.Active = HintObject_Shop.IsShopCsvShowRedDot(row);
        // Without an open shop there is no history or end time to show, so the card stops here.
        if (Shop is not { } shop) return;
        ShowBought(shop.GetHistory(row.id));
        long seconds = shop.GetLimitTime(row.id);
        uiTrans_limitTime.Object.Active = seconds > 0;
        if (seconds > 0) UpdateLimitTime(seconds);
    }

    void ShowPrice(CSV_shop row)
    {
        uiObj_indirectPurchase.Active = true;
        uiLabel_costOri.Object.Active = uiSprite_costOriSlash.Object.Active = _isDiscount;
        uiLabel_cost.Color = _isDiscount ? SaleGreen : Color.Black;
        uiLabel_cost.Text = Price == 0 ? Localization.Get("Code_UI_Shop__free") : $"{Price}";
        uiLabel_costOri.Text = $"{row.pay_value}";
        uiSprite_costOriSlash.Width = uiLabel_costOri.Width;
        const int Gap = 12;
        // Widths follow from the texts, so the old price is placed only after both are set. The
        // group is then moved by minus its own centre: a centre at 40 puts it at -40.
        GLMisc.SetLocalX(uiLabel_costOri.Transform, uiLabel_cost.Transform.LocalPosition.X + uiLabel_cost.Width + Gap);
        GLMisc.SetLocalX(uiTrans_cost, -WidgetBounds.Of(uiTrans_cost, uiTrans_cost).Center.X);

        uiTrans_noDiscount.Object.Active = false;
        // An offer at "0%" keeps its sale price but gets no discount badge.
        uiTrans_sale.Object.Active = _isDiscount && row.discount_info != Free;
        uiLabel_sale.Text = uiTrans_sale.Object.Active ? row.discount_info.Replace("%", "") : "";
    }

    void ShowBought(int count)
    {
        if (isPurchaseLimit) updateHistory(count);
        else uiLabel_remain.Text = "∞";
    }

    /// <summary>
    /// Takes the total bought in the period, not an increase. A limit of 5 with 7 bought shows 0
    /// and sold out, never -2. Only terms 1 to 3 have a text for when the offer returns; others
    /// leave it empty.
    /// </summary>
    public void updateHistory(int history)
    {
        if (_data is null) return;
        _history = history;
        int left = Math.Max(0, GetMyLimit(_data.mlimit) - history);
        uiLabel_remain.Text = $"{left}";
        uiObj_saleOut.Active = left == 0;
        uiLabel_salOutTitle.Text = _data.terms_type is >= 1 and <= 3
            ? Localization.Get($"Code_UI_Shop__out{_data.terms_type}")
            : "";
    }

    public void UpdateLimitTime(long seconds) => uiLabel_limitTime.Text = CountdownText(seconds);
}

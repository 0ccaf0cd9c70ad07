/*
 * Draws one card in the guild's shop from the goods, the player's purchase history and its expiry,
 * and counts down to the restock. Init stores the records first, because Limit, Left, Item and
 * Price are all worked out from them on each read; it then settles the discount and fills the
 * labels. refresh_hisTory picks between open, not open and sold out by the sign of the limit and
 * by what is left. Update rewrites the waiting time while a restock time is set, until Reset
 * empties the card.
 */
using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>An offer of the guild's shop. It is bought in the item's tooltip.</summary>
public sealed partial class UIComponent_guildShop : UIComponentBase
{
    /// <summary>
    /// The level also stands for "no level found": GetMyLimit gives -999 without a guild or without
    /// a usable entry.
    /// </summary>
    const int _MAX_GUILD_LEVLE = 999, Unlimited = 0;
    const float SecondsBetweenCounts = 0.5f;

    public Label uiLabel_name, uiLabel_buyTime, uiLabel_price, uiLabel_priceOld, uiLabel_priceNow, uiLabel_discount,
        uiLabel_soldOutRefreshTime, uiLabel_notOpen;
    public UIComponent_item uiScript_item;
    public SceneObject uiObj_buyTime, uiObj_price, uiObj_DiscountNone, uiObj_Discount, uiObj_soldOut, uiObj_notOpen;
    public Sprite uiSprite_priceIcon, uiSprite_priceOldLine;

    ProtoData_Guild__shopList_shop _shopData = new();
    Proto_Guild__shopList_history? _history;
    Proto_Guild__shopList_expire? _expire;
    bool _discount;
    /// <summary>When goods that are sold out come again, in the server's milliseconds; 0 for others.</summary>
    long _refreshTime;
    /// <summary>
    /// Real time of the last count; Reset puts it back to 0, so that the next card needn't wait out
    /// the interval of the one before.
    /// </summary>
    double _last;

    public int GoodsId => _shopData.id;

    int Limit => GetMyLimit(_shopData.limit);
    bool IsLimited => _shopData.terms_type != Unlimited;
    /// <summary>
    /// A limit of 5 with 3 bought leaves 2. A negative limit, for goods not yet open, gives 0 as
    /// well, so 0 alone doesn't mean sold out.
    /// </summary>
    int Left => Math.Max(0, Limit - (_history?.num ?? 0));
    bool IsForGuild => _shopData.shop_type == UI_Guild_pageMyShop.MasterShop;
    GameData_Item? Item => Singleton<DataHub>.Get().GetData<GameData_Item>(_shopData.item_id);
    /// <summary>
    /// Goods for the master cost guild coins, whatever pay_item_id says.
    /// </summary>
    GuildPrice Price =>
        new(IsForGuild ? UI_Guild_pageMyShop.GuildCoin : _shopData.pay_item_id,
            _discount ? _shopData.sale_value : _shopData.pay_value);

    /// <summary>How many the guild's level lets a member buy; below 0 the level, negated, from which on they are sold.</summary>
    public static int GetMyLimit(string limit)
    {
        if (UI_Guild.MyGuild is not { } guild) return -_MAX_GUILD_LEVLE;
        int lowest = _MAX_GUILD_LEVLE;
        List<VecInt3> entries = GLMisc.ParseMultiVec3FromStr(limit);
        // Read from the back, so the last entry that the guild's level reaches wins. With (x 2, z
        // 5) and (x 4, z 8), level 5 may buy 8, level 3 may buy 5, and level 1 gets -2. Entries
        // with z below 1 count neither as a limit nor as an opening level.
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            if (entries[i].z < 1) continue;
            if (guild.lvl >= entries[i].x) return entries[i].z;
            lowest = Math.Min(lowest, entries[i].x);
        }
        return -lowest;
    }

    /// <summary>Between its two times; without both of them, unless it says that all is paid.</summary>
    public static bool IsDiscounted(ProtoData_Guild__shopList_shop goods, DateTime now) =>
        (goods.sale_start_at, goods.sale_end_at) switch
        {
            ("", "") => goods.discount_info != "100%",
            ("", _) or (_, "") => true,
            var (start, end) => TimeOf(start) < now && now < TimeOf(end),
        };

    /// <summary>A time to wait, in its two largest units.</summary>
    public static string TimeLeft(long ms)
    {
        var left = TimeSpan.FromMilliseconds(Math.Max(0, ms));
        // The extra second keeps exactly 24 hours in the next branch, as 24 hours and 0 minutes.
        // That is why the branches below take TotalHours and TotalMinutes: Hours would be 0 there.
        if (ms >= TimeSpan.MillisecondsPerDay + 1000)
            return Of(left.Days, "Code_UI_Shop__day") + Of(left.Hours, "Code_UI_Shop__hour");
        if (ms >= TimeSpan.MillisecondsPerHour + 1000)
            return Of((int)left.TotalHours, "Code_UI_Shop__hour") + Of(left.Minutes, "Code_UI_Shop__min");
        return (left.TotalMinutes >= 1 ? Of((int)left.TotalMinutes, "Code_UI_Shop__min") : "")
            + Of(left.Seconds, "Code_UI_Shop__sec");

        static string Of(int number, string unit) => number + Localization.Get(unit);
    }

    public override void Reset()
    {
        _shopData = new();
        _history = null;
        _expire = null;
        _refreshTime = 0;
        _last = 0;
        uiLabel_soldOutRefreshTime.Text = "";
    }

    public void Init(ProtoData_Guild__shopList_shop goods, Proto_Guild__shopList_history? history,
        Proto_Guild__shopList_expire? expire)
    {
        _shopData = goods;
        _history = history;
        _expire = expire;
        // Settled before Price is read below, since Price picks sale_value or pay_value by it.
        _discount = IsDiscounted(goods, Misc.GetServerTime_dt());
        uiLabel_name.Text = Item?.name ?? "";
        // Item, count, star and level.
        RewardCell.Show(uiScript_item, [goods.item_id, goods.amount, 1, 1]);
        uiScript_item.uiCollider_bg.IsOn = false;  // the whole card takes the touch
        refresh_hisTory();
        Price.ShowIcon(uiSprite_priceIcon);
        uiObj_DiscountNone.Active = !_discount;
        uiObj_Discount.Active = _discount;
        uiLabel_price.Text = uiLabel_priceOld.Text = $"{goods.pay_value}";
        // Comes after the text, whose width the line takes.
        uiSprite_priceOldLine.Width = uiLabel_priceOld.Width;
        uiLabel_priceNow.Text = $"{goods.sale_value}";
        uiLabel_discount.Text = goods.discount_info;
    }

    protected override void Update()
    {
        if (_refreshTime < 1 || Clock.RealTime - _last < SecondsBetweenCounts) return;
        _last = Clock.RealTime;
        uiLabel_soldOutRefreshTime.Text = TimeLeft(_refreshTime - Misc.GetServerTime_tsMs());
    }

    /// <summary>
    /// Text in another form gives the earliest time: in IsDiscounted such a start counts as long
    /// past, and such an end as over.
    /// </summary>
    static DateTime TimeOf(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd-HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime time)
            ? time
            : DateTime.MinValue;

    void refresh_hisTory()
    {
        int limit = Limit;
        uiObj_price.Active = limit >= 0;
        uiObj_notOpen.Active = limit < 0;
        if (limit < 0) uiLabel_notOpen.Text = StrangerText.Format("UI_Guild__guildOpenBuy", -limit);
        uiObj_buyTime.Active = IsLimited;
        uiLabel_buyTime.Text = IsLimited ? $"{Left}" : "∞";
        // Left is 0 for goods that aren't open yet too, hence the check of the limit.
        uiObj_soldOut.Active = IsLimited && Left == 0 && limit >= 0;
        if (uiObj_soldOut.Active) _refreshTime = _history?.refresh ?? 0;
    }
}

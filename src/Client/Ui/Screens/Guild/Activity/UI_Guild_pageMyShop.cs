namespace Kazro.Client.Ui;

/// <summary>The guild's shop: for members, who pay themselves, or for the master, who pays with the guild's coins.</summary>
public sealed class UI_Guild_pageMyShop : GuildPage
{
    public const int MemberShop = 1, MasterShop = 2;

    public UICtrl_guildShop uiCtrl_guildShop;
    public SceneObject uiObj_master, uiObj_member, uiObj_btnGetShopSalary, uiObj_shopSalaryGot;

    /// <summary>One for all rows, which are made anew after each purchase.</summary>
    public SingleRequest Request { get; } = new();

    public bool IsMasterShop { get; set; }

    /// <summary>The item that the guild's coins look like.</summary>
    public static int GuildCoin => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_COIN);

    public override void Init()
    {
        if (UI_Guild.MyGuildInfo is not { } mine) return;
        uiCtrl_guildShop.ClearComponent();
        uiObj_member.Active = !IsMasterShop;
        uiObj_master.Active = IsMasterShop;
        uiObj_btnGetShopSalary.Active = mine.coinFlag == 0;
        uiObj_shopSalaryGot.Active = mine.coinFlag != 0;
        Ask<Proto_Guild__shopList>(Proto_Guild__shopList.GetUrl(), refresh_shopList);
    }

    public override void BeginDay() => Init();

    public void CB_back() => Window?.CB_switchMyActivity();

    public void CB_shopSalary() => Request.Send<Proto_Guild__getShopCoin>(Proto_Guild__getShopCoin.GetUrl(), static _ =>
    {
        UI_Guild.Shown?.BeginInit();
        UI_FloatText.Say("UI_Guild__guildCoinGot");
    });

    void refresh_shopList(Proto_Guild__shopList answer)
    {
        if (!Object.Active) return;  // the top bar is another page's by now
        int type = IsMasterShop ? MasterShop : MemberShop;
        ProtoData_Guild__shopList_shop[] goods = [.. (answer.SHOP_ITEM_LIST ?? []).Where(one => one?.shop_type == type)];
        uiCtrl_guildShop.RefreshData(goods, answer.PURCHASE_HISTORY ?? [], answer.SHOP_ITEM_EXPIRE ?? []);
        Window!.CallBack_refreshTopCostItem(IsMasterShop
            ? [GuildCoin]
            : [.. goods.Select(static one => one.pay_item_id).Distinct()]);
        if (IsMasterShop && Window.CloseBar?.arrCtrl_itemList is [var counter, ..] && UI_Guild.MyGuild is { } guild)
            counter.uiLabel_count.Text = $"{guild.coin}";
    }
}

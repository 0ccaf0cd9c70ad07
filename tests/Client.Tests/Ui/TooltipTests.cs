namespace Kazro.Client.Tests.Ui;

public sealed class TooltipTests : IDisposable
{
    const int Gold = 2, Notebook = 21, Core = 2113;
    readonly ScreenStage _stage = new();

    public void Dispose() => _stage.Dispose();

    static ProtoData_Item Item(int id, int number = 1) => new(id, number, 1, 1, 0, 0, 0, 0, 0);

    UI_Tooltip_item Open(Action content)
    {
        GLMisc.Init();
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_item);
        content();
        _stage.Seconds(0.5);
        return UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item)!;
    }

    [Theory]
    [InlineData(0, 0, "-30%", true)]
    [InlineData(0, 0, "100%", false)]
    [InlineData(-1, 0, "-30%", false)]
    [InlineData(0, 1, "100%", true)]
    [InlineData(-2, -1, "-30%", false)]
    [InlineData(-1, 1, "100%", true)]
    public void A_sale_holds_between_its_times(int start, int end, string info, bool holds)
    {
        long now = Misc.GetServerTime_tsMs();
        long At(int hours) => hours == 0 ? 0 : now + hours * 3_600_000L;
        Assert.Equal(holds,
            UI_Tooltip_item.IsShopItemDiscount(new CSV_shop
            {
                sale_start_at = At(start),
                sale_end_at = At(end),
                discount_info = info,
            }));
    }

    [Fact]
    public void As_many_are_bought_as_the_player_says_and_can_pay()
    {
        Singleton<PlayerManager>.Get().Master.PackageSubSystem.ProtoPhrase_itemList([Item(Gold, 10)]);
        UI_Tooltip_item tip = Open(() =>
            UIMgr.CmdUI<UICmd_UI_Tooltip_item__setShopContent>.Send(Item(Notebook), "",
            new CSV_shop { pay_item_id = Gold, pay_value = 3, discount_info = "100%" }));
        tip.CB_shopMax();
        Assert.Equal((3, "9"), (UI_Tooltip_item.ShopBuyNum, tip.uiLabel_total.Text));
        tip.CB_shopPlus();
        Assert.Equal(4, UI_Tooltip_item.ShopBuyNum);
        tip.uiInput_number.Value = "2";  // typed, and not yet confirmed
        Assert.Equal((2, "6"), (UI_Tooltip_item.ShopBuyNum, tip.uiLabel_total.Text));
        tip.uiInput_number.SetQuietly("x");
        tip.CallBack_inputConfirm();
        Assert.Equal(0, UI_Tooltip_item.ShopBuyNum);
        tip.CB_shopMin();
        int bought = 0;
        tip.CallBack_onButtonClick = _ => bought += UI_Tooltip_item.ShopBuyNum;
        tip.CB_buy();
        _stage.Seconds(1);
        Assert.Equal((1, false), (bought, UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tooltip_item)));
    }

    [Fact]
    public void What_a_core_does_stands_below_each_other()
    {
        UI_Tooltip_item tip = Open(static () => UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(Item(Core)));
        float[] tops = [tip.uiLabel_attribute.Transform.LocalPosition.Y, tip.uiObj_skill.Transform.LocalPosition.Y,
            tip.uiLabel_intro.Transform.LocalPosition.Y, tip.uiLabel_desc.Transform.LocalPosition.Y];
        Assert.Equal(tops.OrderDescending(), tops);
        Assert.NotEqual("", tip.uiLabel_skillEffect.Text);
        Assert.True(tip.uiObj_goto.Active);
        // Looking at the next thing leaves nothing of this one.
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(Item(Gold));
        Assert.Equal(("", false), (tip.uiLabel_attribute.Text, tip.uiObj_skill.Active));
    }
}

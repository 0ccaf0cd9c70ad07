namespace Kazro.Client.Ui;

/// <summary>The two ways to the better line of the season pass: alone, or with experience on top.</summary>
public sealed class UI_SeasonCardUpgrade : UIBase
{
    const int Gems = GlobalConfig.ITEM_CSV_ID_RMBGEM;

    public Label uiLabel_costText1, uiLabel_costText2;
    public Sprite uiSprite_castIcon1, uiSprite_castIcon2;

    static int PriceOf(bool withExp) =>
        GlobalConfig.Get(withExp
            ? GlobalConfigKey.GLOBAL_CONFIG_PASSPORT_UPGRADE_TWO
            : GlobalConfigKey.GLOBAL_CONFIG_PASSPORT_UPGRADE_ONE);

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiLabel_costText1.Text = Localization.Get("UI_LevelResult_v2__cost") + PriceOf(false);
        uiLabel_costText2.Text = Localization.Get("UI_LevelResult_v2__cost") + PriceOf(true);
        Belongings.ShowIcon(uiSprite_castIcon1, Gems);
        Belongings.ShowIcon(uiSprite_castIcon2, Gems);
    }

    public void CB_upgrade1() => Upgrade(false);
    public void CB_upgrade2() => Upgrade(true);
    public void CB_close() => closeMe();

    void Upgrade(bool withExp)
    {
        if (!IsVisible) return;  // a second press while it closes
        if (Belongings.Row(Gems) is null || Belongings.Lacks(Gems, PriceOf(withExp))) return;
        UIMgr.GetUI<UI_TaskEveryDay>(Name_UI.UI_TaskEveryDay)?.findPage(UI_TaskEveryDay.PageType.SeasonActive)
            ?.GetComponent<UI_TaskEveryDay_pageSeasonCard>()?.CallBack_cardUpgraded(withExp);
        closeMe();
    }
}

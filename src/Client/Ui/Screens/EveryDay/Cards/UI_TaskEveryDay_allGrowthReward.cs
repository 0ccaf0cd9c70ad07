namespace Kazro.Client.Ui;

/// <summary>All goals of the growth fund, a column for each line.</summary>
public sealed class UI_TaskEveryDay_allGrowthReward : UIBase
{
    const int BG_WIDTH_INCRE = 123;

    public Sprite[] arrSprite_titleBg = [];
    public Label[] arrLabel_title = [];
    public UICtrl_fundRewardList uiCtrl_fundRewardList;

    public override void Init()
    {
        base.Init();
        for (int i = 0; i < arrSprite_titleBg.Length; i++)
        {
            arrLabel_title[i].ReadKey();
            arrSprite_titleBg[i].Width = arrLabel_title[i].Width + BG_WIDTH_INCRE;
        }
        uiCtrl_fundRewardList.RefreshData(UI_TaskEveryDay_pageGrowthFund.GetRewardList());
    }

    public void CB_close() => closeMe();
}

namespace Kazro.Client.Ui;

/// <summary>Who has completed the most tales.</summary>
public sealed class UI_TaleStory_rank : UIBase
{
    const int BesideExplanation = -202;

    public SceneObject uiObj_rank, uiObj_info;
    public Label uiLabel_myRank, uiLabel_myClearance, uiLabel_myName, uiLabel_myCount, uiLabel_info;
    public UICtrl_RankList uiCtrl_list;
    public MoreIndicator uiScript_more;

    public override void Init()
    {
        base.Init();
        uiObj_rank.Active = true;
        CB_closeInfo();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        Refesh();
    }

    public void Refesh()
    {
        refreshRankInfo();
        MasterPlayer player = Singleton<PlayerManager>.Get().Master;
        if (Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(player.ClearanceSubSystem.Level) is { } rank)
            uiLabel_myClearance.Text = rank.name;
        uiLabel_myName.Text = StrangerText.Plain(player.Name);
    }

    public void refreshRankInfo() => ServerRequest.Send<Proto_Tale_getRank>(Proto_Tale_getRank.GetUrl(), body =>
    {
        if (this == null || body.DATA is not { myRank: { } mine } ranking) return;
        uiLabel_myRank.Text = mine.rank < 1
            ? Localization.Get("UI_TaleStory_v2__noRank")
            : Localization.Get("Code_UI__Number") + mine.rank;
        uiLabel_myCount.Text = Localization.Get("UI_TaleStory_v2__completedCount") + mine.count;
        uiCtrl_list.RefreshData(ranking.tops, ranking.userInfoList);
        uiScript_more.Measure(uiCtrl_list.GetCount() * UICtrl_RankList.Pitch);
    });

    public void CB_openInfo()
    {
        uiObj_info.Active = true;
        uiLabel_info.Text = Localization.Get("Code_UI_TaleRankTip__intro").Replace('^', '\n');
        GLMisc.SetLocalX(uiObj_rank.Transform, BesideExplanation);
    }

    public void CB_closeInfo()
    {
        uiObj_info.Active = false;
        GLMisc.SetLocalX(uiObj_rank.Transform, 0);
    }

    public void CB_close() => closeMe();
}

namespace Kazro.Client.Ui;

/// <summary>Who has done the most damage to a world boss.</summary>
public sealed class UI_Activity_rank : UIBase
{
    public Label uiLabel_rank, uiLabel_name, uiLabel_count;
    public UICtrl_RankList uiCtrl_rankList;
    public MoreIndicator uiScript_more;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Activity__showRank)cmd_showRank);

    public void CB_close() => closeMe();

    void cmd_showRank(List<ProtoData_Activity_WorldBoss__getRank>? in_rankList)
    {
        if (in_rankList is null) return;
        MasterPlayer player = Singleton<PlayerManager>.Get().Master;
        (uiLabel_rank.Text, uiLabel_name.Text,
            uiLabel_count.Text) = in_rankList.Find(row => row.userId == player.UserID) is { } own
            ? ($"{own.rank}", StrangerText.Plain(own.userName), $"{own.harmHp}")
            : (Localization.Get("UI_TaleStory_v2__noRank"), StrangerText.Plain(player.Name),
                Localization.Get("UI_Activity_Boss__damage2") + "--");
        uiCtrl_rankList.RefreshData(in_rankList);
        uiScript_more.Measure(in_rankList.Count * UICtrl_RankList.Pitch);
    }
}

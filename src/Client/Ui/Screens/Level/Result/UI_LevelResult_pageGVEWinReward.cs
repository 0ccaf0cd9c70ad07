namespace Kazro.Client.Ui;

/// <summary>What a won co-op battle gave.</summary>
public sealed class UI_LevelResult_pageGVEWinReward : LingeringPage
{
    const string OPEN_CLIP = "UI_Pop_open2";

    public UICtrl_LevelResult_buddyExp[] uiArrCtrl_buddy = [];
    public UICtrl_LevelResult_gveRewardList uiCtrl_rewardList;
    public StatePlayer uiAnimator;

    public void RefreshData(ProtoData_LevelResultReward? in_reward)
    {
        uiAnimator.PlayClip(OPEN_CLIP);
        BeginStay();
        if (in_reward is null) return;
        uiCtrl_rewardList.RefreshData(in_reward);
        if (Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current is not { } team) return;
        for (int i = 0; i < uiArrCtrl_buddy.Length; i++)
        {
            uiArrCtrl_buddy[i].Object.Active = i < team.Count;
            if (i < team.Count) uiArrCtrl_buddy[i].Init(team[i], in_reward.exp);
        }
    }

    public override void Confirm() => CB_quit();
    public void CB_quit() => LevelSwitchMgr.QuitLevel(true);
}

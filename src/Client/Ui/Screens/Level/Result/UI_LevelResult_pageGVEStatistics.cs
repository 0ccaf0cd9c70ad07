namespace Kazro.Client.Ui;

/// <summary>What each player did in a co-op battle, the best one first.</summary>
public sealed class UI_LevelResult_pageGVEStatistics : LingeringPage
{
    /// <summary>Centres an even number of players.</summary>
    const int _STATISTICS_START_OFFSET = -290;

    public Transform uiTrans_players;
    public UICtrl_LevelResult_statistics[] uiArrCtrl_statistics = [];

    public void RefreshData(BATTLE_SC_PvpOver? in_statistics)
    {
        if (in_statistics is null) return;
        BeginStay();
        List<VecDCombatStatistic> scores = [];
        foreach (var (user, score) in in_statistics.Scores)
        {
            scores.Insert(score.Mvp == 1 ? 0 : scores.Count,
                new VecDCombatStatistic(user, score.Harm, score.Combo, score.Hit, score.Mvp));
        }
        GLMisc.SetLocalX(uiTrans_players, scores.Count % 2 == 1 ? 0 : _STATISTICS_START_OFFSET);
        for (int i = 0; i < uiArrCtrl_statistics.Length; i++)
        {
            uiArrCtrl_statistics[i].Object.Active = i < scores.Count;
            if (i < scores.Count) uiArrCtrl_statistics[i].Init(scores[i]);
        }
    }

    protected override void GoOn(UI_LevelResult screen) => screen.GoonGVEWinReward();
}

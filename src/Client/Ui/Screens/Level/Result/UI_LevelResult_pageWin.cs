namespace Kazro.Client.Ui;

/// <summary>The figures of a won run, how they stand among all players', and its stars.</summary>
public sealed class UI_LevelResult_pageWin : LingeringPage
{
    const int FewestPlayers = 100, HeightWithoutStars = 560, StarHeight = 88;

    public Label uiLabel_combo, uiLabel_comboScore, uiLabel_beHit, uiLabel_beHitScore, uiLabel_time, uiLabel_timeScore,
        uiLabel_total, uiLabel_totalRank;
    public Sprite uiSprite_window;
    public ChallengeLine[] uiArrScript_star = [];

    /// <summary>The share of players behind a place, in per cent.</summary>
    public static string Standing(int place, int players)
    {
        players = Math.Max(FewestPlayers, players);
        long permille = place == 1 ? 1000 : Math.Max(0L, players - place) * 1000 / players;
        return permille % 10 == 0 ? $"{permille / 10}" : $"{permille / 10}.{permille % 10}";
    }

    public void RefreshData(LevelContext in_context, ProtoData_LevelResultReward? in_reward,
        ProtoData_LevelResultReward_rank? in_rank,
        List<int> in_newStarListNotNull)
    {
        BeginStay();
        setScoreShow(in_context, in_rank);
        GameData_Level level = in_context.LevelGameData;
        List<GameData_LevelStar> shown = [];
        foreach (int id in GLMisc.ParseIntFromStr(level.starCondition, '|'))
        {
            if (Singleton<DataHub>.Get().GetData<GameData_LevelStar>(id) is not { } star) continue;
            if (in_newStarListNotNull.Contains(id)) shown.Insert(0, star);
            else if (!level.HasEarned(star)) shown.Add(star);
        }
        uiSprite_window.Height = HeightWithoutStars + StarHeight * Math.Min(shown.Count, uiArrScript_star.Length);
        for (int i = 0; i < uiArrScript_star.Length; i++)
        {
            uiArrScript_star[i].Object.Active = i < shown.Count;
            if (i < shown.Count) uiArrScript_star[i].Init2(shown[i], in_newStarListNotNull.Contains(shown[i].ID));
        }
    }

    protected override void GoOn(UI_LevelResult screen) => screen.GoonWinReward();

    void setScoreShow(LevelContext run, ProtoData_LevelResultReward_rank? rank)
    {
        LevelLooks.CountUp(uiLabel_combo, "{0}", run.MasterCombo);
        LevelLooks.PlayCounting();
        LevelLooks.CountUp(uiLabel_comboScore, "+{0}" + Told(rank?.attackRank), run.MasterComboScore);
        LevelLooks.CountUp(uiLabel_beHit, "{0}", run.MasterBeHit);
        LevelLooks.CountUp(uiLabel_beHitScore, (run.MasterBeHitScore > 0 ? "-{0}" : "{0}") + Told(rank?.sufferRank),
            run.MasterBeHitScore);
        LevelLooks.CountTimeUp(uiLabel_time, run.LevelPassTime);
        LevelLooks.CountUp(uiLabel_timeScore, "+{0}" + Told(rank?.timeRank), run.LevelTimeScore);
        LevelLooks.CountUp(uiLabel_total, Localization.Get("UI_UI_LevelResult__title") + " {0}", run.GetTotalScore(), 1);
        uiLabel_totalRank.Text = Told(rank?.scoreRank);
        foreach (Label score in (Label[])[uiLabel_comboScore, uiLabel_beHitScore, uiLabel_timeScore,
            uiLabel_total, uiLabel_totalRank])
        {
            score.Object.Active = run.LevelGameData.notShowRank != 1;
        }

        string Told(int? place) => place is null || run.LevelGameData.Kind == EnumLevelType.Main ? ""
            : LevelLooks.Text("Code_UI_LevelResult_pageWin__rank", Standing(place.Value, rank!.totalNum));
    }
}

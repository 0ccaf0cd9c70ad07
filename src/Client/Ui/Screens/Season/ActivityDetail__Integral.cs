namespace Kazro.Client.Ui;

/// <summary>The hub's page of the score season: the player's place and points, and what they lead to.</summary>
public sealed class ActivityDetail__Integral : ActivityPanel
{
    /// <summary>Places beyond this one aren't counted.</summary>
    public const int NOT_RANK_NUM = 2000;

    public Label uiLabel_intro1, uiLabel_session, uiLabel_activityPointValue, uiLabel_curRank,
        uiLabel_curIntegral, uiLabel_additionNum;
    /// <summary>What an entry costs, and what the bonus does.</summary>
    public Sprite uiSprite_consumeIcon1, uiSprite_consumeIcon2;
    public Label uiLabel_consumeData1, uiLabel_consumeData2;
    public SceneObject uiObj_additionNum;
    public Sprite[] arr2DSprite_monsterTrait = [];
    public UICtrl_Activity_integral_rewardList uiCtrl_Activity_Integral_RewardList;
    public Label uiLabel_rewardTab1Tip;
    /// <summary>While a reward for points is still ahead, and once all are reached.</summary>
    public SceneObject uiObj_rewardTab1, uiObj_rewardTab2;

    readonly SingleRequest _purchase = new();
    CSV_Season? _season;

    /// <summary>Why the player has no place; none when he has one.</summary>
    public static string? Unranked
    {
        get
        {
            if (Play.Points == 0) return Localization.Get("Code_UI_Activity_Integral__notRank1");
            if (Play.Rank > NOT_RANK_NUM) return Localization.Get("Code_UI_Activity_Integral__notRank");
            return null;
        }
    }

    static IntegralPlayManager Play => Singleton<IntegralPlayManager>.Get();

    protected override ActivityType Kind => ActivityType.Integral;

    public void CB_prepare() => Play.CB_prepare();
    public void CB_rank() => OpenTip(Name_UI.UI_IntegralRankTip);
    public void CB_addupReward() => OpenTip(Name_UI.UI_IntegralAddupRewardTip);
    public void CB_rankReward() => OpenTip(Name_UI.UI_IntegralRankRewardTip);
    public void CB_showIntro() =>
        UI_PopConfirm_helpText.Explain("Code_UI_IntegralHelpTip__title", "Code_UI_IntegralHelpTip__intro");

    public void CB_addition()
    {
        if (_season is null || Belongings.Row(_season.itemid) is not { } item || !ActivityEntry.Holds((item.ID, _season.itemnum)))
            return;
        UI_PopConfirm.Ask(LevelLooks.Text("Code_UI_Activity_Integral__integralRewardTip5", item.name, _season.itemnum), () =>
            _purchase.Send<Proto_IntegralActivity__buyItem>(Proto_IntegralActivity__buyItem.GetUrl(), body =>
            {
                Belongings.Package.UpdateData_numDecrease(body.USE_ITEMLIST);
                UI_FloatText.Tell("Code_UI_Activity_Integral__buyItem");
                Play.RequestPlayerInfo(Play.ActivityId, callback_refreshInfo);
            }, _activity!.act_id));
    }

    protected override void refresh(ProtoData_Activity_ActivityData in_activity) =>
        Play.RequestActivityInfo(in_activity, callback_refreshInfo);

    protected override bool MayChooseTeam(ProtoData_Activity_ActivityData activity) =>
        Level is { } level && ActivityEntry.IsOpen(activity)
        && ActivityEntry.Holds((activity.item_id1, activity.item_num1), (level.succ_itemid, level.succ_itemnum));

    void OpenTip(string screen)
    {
        if (_activity is not null) UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
    }

    void callback_refreshInfo()
    {
        if (this == null || _activity is null || Play.CSVSeason is not { } season) return;
        _season = season;
        uiLabel_intro1.Text = $"[909090]{LevelLooks.Lines(_activity.desc)}[-]";
        uiLabel_session.Text = SeasonTimes(Play.SeasonBeginTime, Play.SeasonEndTime);
        ShowPoints(_activity);
        ShowNextReward();
        if (Level is not { } level) return;
        ShowPrice(uiSprite_consumeIcon1, uiLabel_consumeData1, level.succ_itemid, level.succ_itemnum);
        ShowPrice(uiSprite_consumeIcon2, uiLabel_consumeData2, season.itemid, season.itemnum);
        if (Object.Active)
        {
            Hub?.CallBack_refreshTopCostItem([.. new[]
            {
                season.itemid,
                level.succ_itemid,
            }.Distinct().Where(static id => id > 0)]);
        }
        LevelLooks.ShowTraits(arr2DSprite_monsterTrait, level);
    }

    void ShowPoints(ProtoData_Activity_ActivityData activity)
    {
        uiObj_additionNum.Active = Play.AdditionNum >= 1;
        uiLabel_additionNum.Text = LevelLooks.Text("Code_UI_Activity_Integral__additionNum", Play.AdditionNum);
        if (ClientCsvCacheSystem.GetAll_activityBoss().FindLast(row => row.actid == activity.act_id) is { param: var worth })
        {
            uiLabel_activityPointValue.Text = Play.AdditionNum < 1 ? $"{worth}"
                : $"{worth}[FF0000] → {worth * GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_SCORE_MULTIPLE)}[-]";
        }
        uiLabel_curRank.Text = Unranked ?? LevelLooks.Text("Code_UI_Activity_Integral__curRankNumber", Play.Rank);
        uiLabel_curIntegral.Text = $"{Play.Points}";
    }

    void ShowNextReward()
    {
        CSV_ActivityAccuReward? next = Play.Points >= Play.MaxRewardPoints ? null
            : ClientCsvCacheSystem.GetAll_activityAccuReward(Play.SeasonId).Find(static row => row.score > Play.Points);
        uiObj_rewardTab1.Active = next is not null;
        uiObj_rewardTab2.Active = next is null;
        if (next is null) return;
        uiCtrl_Activity_Integral_RewardList.RefreshData(GLMisc.GetIntegralRewardList(next.mail_itemlist));
        uiLabel_rewardTab1Tip.Text = LevelLooks.Text("Code_UI_Activity_Integral__integralRewardTip1", next.score);
    }

    static void ShowPrice(Sprite icon, Label count, int item, int number)
    {
        if (Belongings.ShowIcon(icon, item)) count.Text = LevelLooks.Times(number);
    }
}

using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>The season pass: its levels and their rewards, the better line, and levels that can be bought.</summary>
public sealed class UI_TaskEveryDay_pageSeasonCard() : ProgrammePage(Name_UI.UI_TaskEveryDay)
{
    const int _OFFSET_LIST_ONE_SLOT = UICtrl_seasonCard.Pitch / 2;

    public Label uiLabel_name, uiLabel_time, uiLabel_desc, uiLabel_level, uiLabel_exp;
    public Sprite uiSprite_exp;
    /// <summary>The best of each line.</summary>
    public UIComponent_item uiScript_finalRewardNormal, uiScript_finalRewardSpecial;
    public Label uiLabel_finalRewardNormal, uiLabel_finalRewardSpecial;
    public UICtrl_seasonCard uiCtrl_seasonCrad;
    /// <summary>The next round level beyond those in view.</summary>
    public UIComponent_seasonCard uiScript_finalReward;
    public SceneObject uiObj_btnUpgrade, uiObj_btnAddLv, uiObj_btnGetReward;

    /// <summary>The row of level n is at n - 1.</summary>
    List<CSV_Passport> _listCsvCache = [];
    int _protoData_seasonId, _nowShowFinalRewardIndex = -1;

    static int Level => Programmes.GetSeasonCardNowLevel;
    CSV_Passport? NextLevel => _listCsvCache.ElementAtOrDefault(Level);

    public void Refresh()
    {
        uiObj_btnUpgrade.Active = uiObj_btnAddLv.Active = uiObj_btnGetReward.Active = false;
        _nowShowFinalRewardIndex = -1;
        Programmes.Proto_SeasonPassCard__info(false, () =>
        {
            if (!IsHubShown || Programmes.SeasonCardProtoData is not { } state) return;
            _listCsvCache = Programmes.ListNowSeasonCardCsvCache;
            _protoData_seasonId = state.season_id;
            refresh();
        });
    }

    protected override void Update() => updateFinalRewardShow();

    void refresh()
    {
        uiLabel_name.Text = Localization.Get("UI_TaskEveryDay_v2__btnActiveSeason");
        if (ClientCsvCacheSystem.Get_businessSeason(_protoData_seasonId) is { } season)
        {
            uiLabel_time.Text = GLMisc.Format(Localization.Get("UI_TaskEveryDay_v2__seasonTime"), DateOf(season.beginTime),
                DateOf(season.endTime));
            uiLabel_desc.Text = season.desc;
        }
        uiScript_finalRewardNormal.Reset();
        uiScript_finalRewardSpecial.Reset();
        if (GLMisc.ParseIntFromStr(GlobalConfig.GetStr(GlobalConfigKey.GLOBAL_CONFIG_PASSPORT_TOP_SHOW_LV),
            '|') is [var normal, var better])
        {
            ShowHeadline(uiScript_finalRewardNormal, uiLabel_finalRewardNormal, normal,
                _listCsvCache.ElementAtOrDefault(normal - 1)?.reward);
            ShowHeadline(uiScript_finalRewardSpecial, uiLabel_finalRewardSpecial, better,
                _listCsvCache.ElementAtOrDefault(better - 1)?.better_reward);
        }
        uiObj_btnUpgrade.Active = !Programmes.IsSeasonCardBetterUpgraded;
        uiCtrl_seasonCrad.RefreshData(_listCsvCache, Programmes.GetSeasonCardRewardGot_normal,
            Programmes.GetSeasonCardRewardGot_better, Level);
        _nowShowFinalRewardIndex = -1;  // its marks change too
        updateFinalRewardShow();
        ShowExperience();
        uiObj_btnGetReward.Active = isHaveRewardCanGet();

        static string DateOf(string milliseconds) =>
            Misc.Timestamp2DateTime(long.TryParse(milliseconds, out long time) ? time / 1000 : 0).ToString("yyyy-MM-dd",
                CultureInfo.InvariantCulture);
    }

    static void ShowHeadline(UIComponent_item cell, Label label, int level, string? reward)
    {
        if (Prizes.OfPair(reward ?? "") is not { } item) return;
        cell.Init(item);
        cell.uiObj_bottom.Active = false;
        label.Text = GLMisc.Format(Localization.Get("UI_SeasonCardUpgrade__getIntro"), level);
    }

    void ShowExperience()
    {
        uiLabel_level.Text = Localization.Get("Code_UI__Level") + Level;
        uiObj_btnAddLv.Active = NextLevel is not null;
        uiLabel_exp.Text = "";
        uiSprite_exp.FillAmount = 1;
        if (NextLevel is not { } next) return;
        int floor = _listCsvCache.ElementAtOrDefault(Level - 1)?.exp ?? 0;
        int gained = Programmes.GetSeasonCardExp - floor;
        int span = next.exp - floor;
        uiLabel_exp.Text = $"{gained}/{span}";
        uiSprite_exp.FillAmount = span < 1 ? 0 : (float)gained / span;
    }

    bool isHaveRewardCanGet()
    {
        List<int> normal = Programmes.GetSeasonCardRewardGot_normal, better = Programmes.GetSeasonCardRewardGot_better;
        return _listCsvCache.Exists(row => row.level <= Level
            && (!normal.Contains(row.id) || (Programmes.IsSeasonCardBetterUpgraded && !better.Contains(row.id))));
    }

    void updateFinalRewardShow()
    {
        if (_listCsvCache.Count == 0) return;
        Panel view = uiCtrl_seasonCrad.uiPanel;
        int first = ((int)view.ClipOffset.X + _OFFSET_LIST_ONE_SLOT) / UICtrl_seasonCard.Pitch;
        int shown = (int)view.ViewSize.X / UICtrl_seasonCard.Pitch;
        int last = Math.Clamp(first + shown - 1, 0, _listCsvCache.Count - 1);
        if (last == 0) return;
        int interval = Math.Max(1, GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_PASSPORT_SHOW_INTERVAL));
        int target = Math.Min((last + interval - 1) / interval * interval, _listCsvCache.Count) - 1;
        if (target == _nowShowFinalRewardIndex) return;
        _nowShowFinalRewardIndex = target;
        uiScript_finalReward.Init(_listCsvCache[target], Programmes.GetSeasonCardRewardGot_normal,
            Programmes.GetSeasonCardRewardGot_better, Level);
    }

    public void CB_showDetail()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm_helpText);
        UIMgr.CmdUI<UICmd_UI_PopConfirm_helpText__setContent>.Send(Localization.Get("UI_TaskEveryDay_v2__showDetailIntro"),
            Localization.Get("UI_SeasonCardUpgrade__detailIntro").Replace('^', '\n'));
    }

    public void CB_upgrade() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_SeasonCardUpgrade);

    /// <param name="in_advanceUpgrade">With experience on top.</param>
    public void CallBack_cardUpgraded(bool in_advanceUpgrade)
    {
        if (!in_advanceUpgrade)
        {
            _claim.Send<Proto_SeasonPassCard__upgradeNormal>(Proto_SeasonPassCard__upgradeNormal.GetUrl(),
                body => Upgraded(body.DATA, null));
        }
        else
        {
            _claim.Send<Proto_SeasonPassCard__upgradeAdvance>(Proto_SeasonPassCard__upgradeAdvance.GetUrl(),
                body => Upgraded(body.DATA?.usedItemList, body.DATA?.newExp));
        }
    }

    void Upgraded(ProtoData_UseItem[]? paid, int? newExp)
    {
        Programmes.UpdateSeasonCardUpgrade();
        Changed(paid, newExp);
        if (IsHubOpen)
            PlayEffect("eff_UI_goumaijiesuo", uiObj_btnAddLv.Transform.Parent!, uiObj_btnAddLv.Transform.LocalPosition);
    }

    public void CB_addLv()
    {
        if (NextLevel is not { } next) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_buySeasonCardExp);
        UIMgr.CmdUI<UICmd_UI_Tooltip_buySeasonCardExp__setContent>.Send(_listCsvCache.ElementAtOrDefault(Level - 1), next,
            Programmes.GetSeasonCardExp, proto_SeasonPassCard__buyLevel);
    }

    void proto_SeasonPassCard__buyLevel()
    {
        if (NextLevel is null) return;
        _claim.Send<Proto_SeasonPassCard__buyLevel>(Proto_SeasonPassCard__buyLevel.GetUrl(Level + 1),
            body => Changed(body.DATA?.usedItemList, body.DATA?.newExp));
    }

    public void CB_getReward() =>
        _claim.Send<Proto_SeasonPassCard__getAllReward>(Proto_SeasonPassCard__getAllReward.GetUrl(), body =>
        {
            Programmes.UpdateSeasonCardAllRewardGot();
            Prizes.Receive(body.DATA, Prizes.PlainTitle);
            Changed(null, null);
        });

    void Changed(ProtoData_UseItem[]? paid, int? newExp)
    {
        if (paid is not null) Belongings.Package.UpdateData_numDecrease(paid);
        if (newExp is { } exp) Programmes.UpdateSeasonCardNewExp(exp);
        Prizes.RefreshDots();
        if (IsHubOpen) refresh();
    }
}

namespace Kazro.Client.Ui;

/// <summary>What a boss gives: to the guild, to all who hurt it, and to each place of its ranking.</summary>
public sealed class UI_Guild_pageBoss__rewardDetail : Component
{
    public UICtrl_guildBossRewardDetail uiCtrl_guildBossRewardDetail;
    public Label uiLabel_rewardMyScore, uiLabel_rewardGuildScore, uiLabel_rewardGuildExp;
    public UICtrl_Activity_Level_rewardList uiCtrl_reward;

    public void Init(ProtoData_Guild__bossInfo? boss)
    {
        uiCtrl_reward.ClearComponent();
        if (boss is not { bossID: var id } || UI_Guild_pageBoss.TermsOf(id) is not { } terms
            || UI_Guild_pageBoss.LevelOf(id) is null)
        {
            return;
        }
        uiLabel_rewardMyScore.Text = $"{terms.memberScore}";
        uiLabel_rewardGuildScore.Text = $"{terms.guildScore}";
        uiLabel_rewardGuildExp.Text = $"{terms.exp}";
        List<List<int>?> items =
            GuildBossRewards.ItemsOf(GuildBossRewards.Of(id, UIComponent_guildBossRank.NAME_CSV_TYPE2).FirstOrDefault());
        // That list wants the kind last.
        uiCtrl_reward.RefreshData(
            [.. items.OfType<List<int>>().Select(static item => item.Count == 5 ? [.. item[1..], item[0]] : item)]);
        uiCtrl_guildBossRewardDetail.RefreshData(
            [.. GuildBossRewards.Of(id, UIComponent_guildBossRank.NAME_CSV_TYPE).OrderBy(static row => row.range_begin)]);
    }

    public void CB_back()
    {
        Object.Active = false;
        UI_Guild.Shown?.uiScript_pageMyBoss.uiObj_notRank.Active = true;
    }
}

/// <summary>The rewards of a boss's ranking, a row for each range of places.</summary>
public sealed class UICtrl_guildBossRewardDetail() : RowList<UIComponent_guildBossRewardDetail>(columns: 1, stepX: 0, stepY: 236)
{
    public void RefreshData(List<CSV_GuildBossReward> rows)
    {
        ResetPanelPosition();
        ClearComponent();
        foreach (CSV_GuildBossReward row in rows) AddRow(row.id)?.Init(row);
    }
}

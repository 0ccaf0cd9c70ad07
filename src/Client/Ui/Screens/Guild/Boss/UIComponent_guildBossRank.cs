namespace Kazro.Client.Ui;

/// <summary>A member's place in the ranking of a boss, with what it earns.</summary>
public sealed class UIComponent_guildBossRank : UIComponentBase
{
    public const string NAME_CSV_TYPE = "rank", NAME_CSV_TYPE2 = "damage";

    /// <summary>One for each of the first three places; the last, with its number, for all others.</summary>
    public SceneObject[] uiObj_rankNumber = [];
    public Label uiLabel_rank, uiLabel_name, uiLabel_damage;
    public UIComponent_portrait uiComponent_portrait;
    public UIComponent_item[] uiArrScript_reward = [];

    public override void Reset() => GuildBossRewards.Show(uiArrScript_reward, null);

    public void Init(GuildBossRankInfo place) =>
        Init(place.BossId, place.RankInfo.rank, place.RankInfo.userName, place.RankInfo.harmHp,
            place.UserInfo?.portrait ?? 0, place.UserInfo?.box ?? 0);

    /// <param name="in_rank">0 for one who has no place.</param>
    public void Init(int in_bossId, int in_rank, string in_name, int in_damage, int in_portraitId, int in_frameId)
    {
        LevelLooks.ShowOne(uiObj_rankNumber, Math.Min(in_rank, uiObj_rankNumber.Length));
        uiLabel_rank.Text = $"{in_rank}";
        uiLabel_name.Text = StrangerText.Plain(in_name);
        uiLabel_damage.Text = $"{in_damage}";
        uiComponent_portrait.Init(EnumPortraitType.Other, in_portraitId, in_frameId);
        refreshReward(in_bossId, in_rank);
    }

    public void refreshReward(int in_bossId, int in_rank) =>
        GuildBossRewards.Show(uiArrScript_reward,
            GuildBossRewards.Of(in_bossId, NAME_CSV_TYPE)
                .LastOrDefault(row => row.range_begin <= in_rank && in_rank < row.range_end));
}

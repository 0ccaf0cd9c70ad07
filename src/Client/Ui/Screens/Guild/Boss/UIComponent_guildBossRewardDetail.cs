/*
 * Shows one row of the boss reward table as a range of places with its items.
 */
namespace Kazro.Client.Ui;

/// <summary>A range of places, and what each of them earns.</summary>
public sealed class UIComponent_guildBossRewardDetail : UIComponentBase
{
    public Label uiLabel_rankNumber;
    public UIComponent_item[] uiArrScript_rewardItem = [];

    public override void Reset() { }

    public void Init(CSV_GuildBossReward row)
    {
        // range_end is exclusive: 4 to 11 reads "4-10", and 1 to 2 reads "1".
        int last = row.range_end - 1;
        uiLabel_rankNumber.Text = last == row.range_begin ? $"{last}" : $"{row.range_begin}-{last}";
        GuildBossRewards.Show(uiArrScript_rewardItem, row);
    }
}

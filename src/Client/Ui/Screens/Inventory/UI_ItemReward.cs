namespace Kazro.Client.Ui;

/// <summary>Shows what the player has just received.</summary>
public sealed class UI_ItemReward : UIBase
{
    /// <summary>A buddy that comes as so many shards counts as those.</summary>
    const int ShardsOfBuddy = 10;

    public Label uiLabel_title;
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ItemReward__SetContent)cmd_SetContent);

    protected override void callBack_Release_A(int in_index) => closeMe();
    protected override void callBack_Release_B(int in_index) => closeMe();
    public void CB_yes() => closeMe();

    void cmd_SetContent(string in_title, ProtoData_Item[]? mo_rewards)
    {
        uiLabel_title.Text = in_title;
        if (mo_rewards is not { Length: > 0 }) return;
        for (int i = 0; i < mo_rewards.Length; i++)
        {
            if (mo_rewards[i] is null || IsShownAsShards(mo_rewards, i)) continue;
            if (RewardRow.Add(uiTrans_addTo, mo_rewards[i]) is null) return;
        }
        RewardRow.Place(uiTrans_addTo, mo_rewards.Length);
        Transform place = uiScrollView.Transform.Parent!;
        if (GLMisc.PlayUIEffect("eff_UI_wupin", place, false) is { } effect) Misc.SetLayer(effect.Object, place.Object.Layer);
    }

    static bool IsShownAsShards(ProtoData_Item[] rewards, int i) =>
        rewards[i].Csv?.itemType == (int)EnumItemType.BuddyItem && i + 1 < rewards.Length
        && rewards[i + 1] is { itemNum: >= ShardsOfBuddy } next && next.Csv?.itemType == (int)EnumItemType.ShardBuddy;
}

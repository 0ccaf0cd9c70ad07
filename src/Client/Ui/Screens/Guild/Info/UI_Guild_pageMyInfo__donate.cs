/*
 * Turns a wished number of donations into one that can be made, and shows its cost and rewards.
 * The buttons and the typed input go through legalCountAndRefreshUI, which writes the corrected
 * number back into the input, so the input itself is the state that Count reads. CB_donate
 * corrects once more, asks for confirmation and sends. The answer books the items and raises
 * donated_count, on which the next correction is based.
 */
namespace Kazro.Client.Ui;

/// <summary>Donations to the guild: so many at once as are left today and can be paid.</summary>
public sealed class UI_Guild_pageMyInfo__donate : GuildPage
{
    public InputField uiInput_buyCount;
    public UIComponent_item uiScript_rewardItem;
    public Label uiLabel_donateReward1, uiLabel_donateReward2, uiLabel_doanteTimesNow, uiLabel_doanteTimesTotal, uiLabel_costNum;
    public Sprite uiSprite_costIcon;
    public ItemTipTrigger uiScript_costTip;
    public SceneObject uiObj_btnDonate;

    /// <summary>
    /// Set when a donation is sent, not when it is answered; CB_close reloads the window only if it
    /// is set.
    /// </summary>
    bool _anyDonate;

    /// <summary>Of one donation.</summary>
    public static GuildPrice? Cost => GuildPrice.Of(GlobalConfigKey.GLOBAL_CONFIG_GUID_DONATE_USED_ITEM);

    static int Limit => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_DONATE_COUNT);

    int Count => GLMisc.ToInt(uiInput_buyCount.Value);

    public override void Init()
    {
        _anyDonate = false;
        CB_min();
    }

    public override void BeginDay() => legalCountAndRefreshUI(Count);

    public void CB_min() => legalCountAndRefreshUI(1);
    /// <summary>
    /// Limit is the number for the whole day; the correction lowers it to what is left and can be
    /// paid.
    /// </summary>
    public void CB_max() => legalCountAndRefreshUI(Limit);
    public void CB_increase() => legalCountAndRefreshUI(Count + 1);
    public void CB_decrease() => legalCountAndRefreshUI(Count - 1);
    public void CallBack_inputConfirm() => legalCountAndRefreshUI(Count);

    public void CB_donate()
    {
        legalCountAndRefreshUI(Count);
        // Read after the correction and captured by the dialog, so the number confirmed is the
        // number sent, even if the input changes meanwhile.
        int count = Count;
        if (GLMisc.IsTimeIntervalOk_careAboutKey(nameof(UI_Guild_pageMyInfo__donate), 1) && Cost is { Row: { } item } cost)
        {
            UI_PopConfirm.Ask(StrangerText.Format("UI_Guild__doanteConfirm", count * cost.Count, item.name),
                () => proto_Guild__donate(count));
        }
    }

    public void CB_close()
    {
        Object.Active = false;
        if (_anyDonate) Window?.BeginInit();
    }

    void legalCountAndRefreshUI(int wanted)
    {
        if (UI_Guild.Membership is not { } membership) return;
        int left = Math.Max(0, Limit - membership.donated_count);
        // Without a price, or with one of 0, nothing counts as affordable, which also avoids a
        // division by zero.
        int affordable = Cost is { Count: > 0 } price ? price.Held / price.Count : 0;
        // The upper bounds come last, so the result is 0 when nothing is left or affordable,
        // although the wish is raised to 1. With a limit of 10, 7 donated, a price of 100 and 250
        // held, a wish of 5 gives min(5, min(3, 2)) = 2.
        int count = Math.Min(Math.Max(wanted, 1), Math.Min(left, affordable));
        if (Cost is { Row: not null } cost)
        {
            cost.ShowIcon(uiSprite_costIcon, uiScript_costTip);
            uiLabel_costNum.Text = $"{cost.Count * count}";
        }
        uiInput_buyCount.Value = $"{count}";
        GLMisc.SetButtonEnable(uiObj_btnDonate, count > 0, true);
        uiLabel_doanteTimesNow.Text = $"{membership.donated_count}";
        uiLabel_doanteTimesTotal.Text = $"/{Limit}";
        uiLabel_donateReward1.Text = $"{GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_DONATE_GET_SCORE) * count}";
        uiLabel_donateReward2.Text = $"{GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_GUID_DONATE_GET_EXP) * count}";
        if (GuildPrice.Of(GlobalConfigKey.GLOBAL_CONFIG_GUID_DONATE_GET_ITEM) is { } thanks)
            RewardCell.Show(uiScript_rewardItem, [thanks.Item, thanks.Count * count, 1, 1]);
    }

    void proto_Guild__donate(int count)
    {
        if (count < 1) return;
        _anyDonate = true;
        ServerRequest.Send<Proto_Guild__donate>(Proto_Guild__donate.GetUrl(), body =>
        {
            if (body.DATA?.getItemList is { } thanks)
            {
                Bag.UpdateData_numIncrease(thanks);
                Belongings.ShowReceived(thanks);
            }
            Bag.UpdateData_numDecrease(body.DATA?.usedItemList);
            if (UI_Guild.Membership is { } membership)
                membership.donated_count = Math.Min(membership.donated_count + count, Limit);
            // Comes after the bag and donated_count are updated, because the correction reads
            // both.
            if (Window is not null) CB_min();
        }, count);
    }
}

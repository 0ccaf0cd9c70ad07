/*
 * Shows one goal of an event with its title, progress, rewards and button. The index given to Init
 * picks the goal from the '|' parts of cond_val and the rewards from the same place in Rewards;
 * CB_get later sends it with the event's id to UI_Announce. A subclass changes the buttons through
 * ShowButtons, which learns whether the reward is still to be taken and whether the goal is
 * reached.
 */
namespace Kazro.Client.Ui;

/// <summary>A goal of an event: how far the player has come, and what he gets.</summary>
public class UIComponent_announce_mode2 : UIComponentBase
{
    public Label uiLabel_title, uiLabel_progress;
    public UIComponent_item[] uiArrScript_item = [];
    public SceneObject uiObj_btnGet, uiObj_got;

    int _index, _businessId = -1;

    /// <summary>A goal, counted from 0: 1 when the event has no such goal, 0 when it is no number.</summary>
    public static int GetMyBusinessCondGoal(int in_index, CSV_business? in_csv) =>
        in_csv?.cond_val.Split('|').ElementAtOrDefault(in_index) is { } goal ? GLMisc.ToInt(goal) : 1;

    public static void SetMyBusinessRewardItem(CSV_business row, int index, UIComponent_item[] cells)
    {
        List<List<int>> rewards = GLMisc.ParseMultiIntFromStr(row.Rewards.ElementAtOrDefault(index));
        // Cells beyond the last reward are shown with null, so each cell is handled.
        for (int i = 0; i < cells.Length; i++) RewardCell.Show(cells[i], rewards.ElementAtOrDefault(i));
    }

    public override void Reset()
    {
        _index = 0;
        _businessId = -1;
    }

    public void Init(int index, CSV_business row, ProtoData_business__list_userInfo progress)
    {
        _index = index;
        _businessId = progress.buss_id;
        int goal = GetMyBusinessCondGoal(index, row);
        string item = row.cond_type == UI_Announce.AUTO_GET_NAME
            ? Singleton<DataHub>.Get().GetData<GameData_Item>(row.cond_id)?.name ?? ""
            : "";
        uiLabel_title.Text = StrangerText.Format(UI_Announce.COND_TITLE_PREFIX + row.cond_type, goal, item);
        // Capped at the goal: 130 of 100 reads 100/100.
        uiLabel_progress.Text = $"{Math.Min(goal, progress.cond_val)}/{goal}";
        SetMyBusinessRewardItem(row, index, uiArrScript_item);
        if (progress.reward_flag is not { } taken) return;
        // reward_flag counts goals from 1, _index from 0: the first goal is taken when the flags
        // contain 1.
        uiObj_got.Active = taken.Contains(index + 1);
        ShowButtons(isOpen: !uiObj_got.Active, isReached: progress.cond_val >= goal);
    }

    public void CB_get() => UI_Announce.Shown?.CallBack_tryGetReward(_businessId, _index + 1);

    protected virtual void ShowButtons(bool isOpen, bool isReached)
    {
        uiObj_btnGet.Active = isOpen;
        GLMisc.SetButtonEnable(uiObj_btnGet, isReached, true);
    }
}

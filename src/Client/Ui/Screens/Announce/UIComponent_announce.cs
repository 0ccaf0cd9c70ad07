/*
 * Shows an event or announcement as an entry with two lines and a red dot. DoClick reports the id
 * to the open UI_Announce; the chosen look comes from outside through SetChoose, so the entry
 * doesn't mark itself. The dot depends on the list of seen ids, which callers pass in at each
 * check.
 */
namespace Kazro.Client.Ui;

/// <summary>An event or announcement in the list, by the two lines of its name.</summary>
public sealed class UIComponent_announce : UIComponentBase
{
    public SceneObject uiObj_choose, uiObj_unchoose, uiObj_redDot;
    public Label uiLabel_text, uiLabel_text2;

    CSV_business? _businessData;

    public int BusinessId => _businessData?.id ?? -1;

    /// <summary>Whether it is new to the player, or has a reward for him.</summary>
    public static bool Waits(CSV_business row, List<int> seen) =>
        !seen.Contains(row.id) || HintObject_Business__EventReward.IsBusinessHasRewardCanGet(row);

    public override void Reset()
    {
        _businessData = null;
        uiLabel_text.Text = "";
        uiLabel_text2.Text = "";
        uiObj_redDot.Active = false;
        SetChoose(false);
    }

    public void Init(CSV_business row, List<int> seen)
    {
        _businessData = row;
        // "Summer|Sale" fills both lines; without a '|' the second stays empty, and a third part
        // is dropped.
        string[] lines = row.name.Split('|');
        uiLabel_text.Text = lines[0];
        uiLabel_text2.Text = lines.ElementAtOrDefault(1) ?? "";
        CheckRewardRedDot(seen);
    }

    public void CheckRewardRedDot(List<int> seen) =>
        uiObj_redDot.Active = _businessData is not null && Waits(_businessData, seen);

    public void SetChoose(bool isChosen)
    {
        uiObj_choose.Active = isChosen;
        uiObj_unchoose.Active = !isChosen;
        uiLabel_text.Color = uiLabel_text2.Color = isChosen ? Color.White : Color.Black;
    }

    public void DoClick()
    {
        UI_Announce.Shown?.CallBack_businessChoosed(BusinessId);
        // Once clicked, the entry no longer counts as new, so only a waiting reward keeps the dot.
        uiObj_redDot.Active = HintObject_Business__EventReward.IsBusinessHasRewardCanGet(_businessData);
    }
}

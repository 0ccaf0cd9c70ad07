namespace Kazro.Client.Ui;

/// <summary>Shows rewards with a text, and one thing that can be done.</summary>
public sealed class UI_PopRewardDetail : UIBase
{
    public Label uiLabel_title, uiLabel_text, uiLabel_btnText;
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;
    public SceneObject uiObj_btn;

    Action? _btnAction;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_PopRewardDetail__SetContent)cmd_SetContent);

    public override void Init()
    {
        base.Init();
        _btnAction = null;
    }

    void cmd_SetContent(string in_title, string in_text, List<ProtoData_Item>? in_rewards, bool in_showItemBottom,
        bool in_btnEnable, bool in_showNum,
        string in_btnText, Action? in_btnAction)
    {
        uiLabel_title.Text = in_title;
        uiLabel_text.Text = in_text;
        if (in_rewards is { Count: > 0 })
        {
            foreach (ProtoData_Item reward in in_rewards)
            {
                if (reward is null) continue;
                if (RewardRow.Add(uiTrans_addTo, reward) is not { } cell) return;
                cell.uiObj_bottom.Active = in_showItemBottom;
                if (in_showNum) cell.ShowNum();
            }
            RewardRow.Place(uiTrans_addTo, in_rewards.Count);
        }
        uiLabel_btnText.Text = in_btnText;
        _btnAction = in_btnAction;
        GLMisc.SetButtonEnable(uiObj_btn, in_btnEnable, false);
    }

    public void CB_btn()
    {
        Action? action = _btnAction;
        _btnAction = null;
        action?.Invoke();
        if (this.IsAlive() && IsVisible) closeMe();
    }

    public void CB_closeMe() => closeMe();
}

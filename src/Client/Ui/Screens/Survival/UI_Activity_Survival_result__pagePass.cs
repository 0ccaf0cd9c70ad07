namespace Kazro.Client.Ui;

/// <summary>A stage is passed: its times, and the way on or out.</summary>
public class UI_Activity_Survival_result__pagePass : Component
{
    public Label uiLabel_passTime, uiLabel_allTime, uiLabel_times;
    public SceneObject uiObj_btnGoon;

    int _lv;
    bool _hasChosen;

    static SurvivalPlayManager Play => Singleton<SurvivalPlayManager>.Get();

    public void Refresh(int in_lv, int in_passTime, int in_allTime)
    {
        _lv = in_lv;
        _hasChosen = false;
        uiObj_btnGoon.Active = in_lv < Play.MaxLv;
        uiLabel_passTime.Text = GLMisc.FormTimeStringInHour(in_passTime);
        uiLabel_allTime.Text = GLMisc.FormTimeStringInHour(in_allTime);
        uiLabel_times.Text = LevelLooks.Text("Code_UI_Activity_Survival__result2", in_lv);
    }

    public void CB_goon()
    {
        // A second press while the screen closes would build the stage twice.
        if (_hasChosen) return;
        _hasChosen = true;
        if (_lv < Play.MaxLv) Play.CallBack_lvBegin();
        else CB_exit();
    }

    public void CB_exit() => LevelSwitchMgr.QuitLevel(true);
}

/// <summary>The same, with the stage's reward.</summary>
public sealed class UI_Activity_Survival_result__pageEndWin : UI_Activity_Survival_result__pagePass
{
    public UICtrl_Activity_Survival_result__pageEndWin_rewardList uiCtrl_rewardList;
}

/// <summary>What a stage has given.</summary>
public sealed class UICtrl_Activity_Survival_result__pageEndWin_rewardList() : ItemLine(step: 240)
{
    protected override long KeyOf(ProtoData_Item item) => item.cItemId;
}

namespace Kazro.Client.Ui;

/// <summary>The rules and rates of a pool with stages, one stage at a time.</summary>
public sealed class UI_Gacha_stage_detail : GachaRuleSheet
{
    public UICtrl_StepList uiCtrl_StepList;

    /// <summary>For each stage, the keys of its rates and of its description.</summary>
    List<VecInt2> _listStep = [];
    int _index = -1;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GachaDetail_stage__setContent)cmd_setContent);

    void cmd_setContent(List<VecInt2>? in_dataList)
    {
        if (in_dataList is not { Count: > 0 }) return;
        _listStep = in_dataList;
        _index = -1;
        uiCtrl_StepList.RefreshData(in_dataList);
        Callback_switch(0);
    }

    public void Callback_switch(int in_index)
    {
        if (in_index == _index) return;
        _index = in_index;
        uiCtrl_StepList.RefeshComponentState(in_index);
        ShowRules(_listStep[in_index].x, _listStep[in_index].y);
    }
}

using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>The rewards of a sweep, which appear one after the other.</summary>
public sealed class UICtrl_SweepRewardList : GivenRewardList
{
    const float FirstAfter = 0.5f, NextAfter = 0.2f;

    /// <summary>Where the effect of a finished sweep plays.</summary>
    public Transform uiTrans_ce;

    TaskHandle? _reveal;

    public void RefreshData(IEnumerable<ProtoData_Item?>? normal, IEnumerable<ProtoData_Item?>? vip,
        IEnumerable<ProtoData_Item?>? in_extra)
    {
        ResetPanelPosition();
        Fill(vip, normal, in_extra);
        foreach (UIComponent_levelReward cell in _listComponent) cell.Object.Active = false;
        bool success = (normal ?? []).Concat(vip ?? []).Concat(in_extra ?? []).Any();
        if (UIMgr.GetUI<UI_Sweep>(Name_UI.UI_Sweep) is { } screen) ShowSweepReward(screen.Callback_SetSweepState, success);
    }

    public void ShowSweepReward(Action<bool, bool>? in_finish, bool in_success)
    {
        EndTask(_reveal);  // it would go over the new rows too
        _reveal = BeginTask(Reveal(in_finish, in_success));
    }

    protected override Vector2 PlaceOf(int index) => new(-547 + 239 * index, -110);

    IEnumerator Reveal(Action<bool, bool>? finish, bool success)
    {
        yield return Wait.Seconds(FirstAfter);
        foreach (UIComponent_levelReward cell in _listComponent.ToArray())
        {
            if (cell == null) continue;
            cell.Object.Active = true;
            UISound.Play("saodang/Play_saodang_jiangli_ui");
            yield return Wait.Seconds(NextAfter);
        }
        if (success) GLMisc.PlayUIEffect("eff_UI_saodangwancheng", uiTrans_ce, false);
        finish?.Invoke(true, false);
    }
}

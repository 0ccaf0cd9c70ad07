namespace Kazro.Client.Ui;

/// <summary>One of the three seats of a run. A tap empties it.</summary>
public sealed class UICtrl_GroupRisk_standing : Component
{
    /// <summary>The fighter lies over the mark of an empty seat.</summary>
    public SceneObject uiObj_dcombater, uiObj_none;
    public RiskFighterCard uiScript_card;

    GroupRiskPlayManager.DCombaterData? _dc;
    int _pos = -1;

    public void Init(GroupRiskPlayManager.DCombaterData? in_dc, int in_pos)
    {
        _dc = in_dc;
        _pos = in_pos;
        uiObj_dcombater.Active = in_dc is not null;
        if (in_dc is null) uiObj_none.Active = true;
        else uiScript_card.Show(in_dc);
    }

    public void callback_remove() =>
        Singleton<GroupRiskPlayManager>.Get().JoinOrRemoveAdvanceTeam(_pos, _dc?.BindChar.OwnerBuddy);
}

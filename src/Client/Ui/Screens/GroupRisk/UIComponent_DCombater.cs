namespace Kazro.Client.Ui;

/// <summary>A buddy in the roster of a run. A tap seats him.</summary>
public sealed class UIComponent_DCombater : UIComponentBase
{
    public SceneObject uiObj_dcombater, uiObj_dead, uiObj_inTeam;
    /// <summary>Nobody is seated: who plays with keys begins with the first who can fight.</summary>
    public SceneObject uiObj_wanted;
    public RiskFighterCard uiScript_card;

    GroupRiskPlayManager.DCombaterData? _dc;

    public override void Reset()
    {
        uiObj_dead.Active = false;
        uiObj_inTeam.Active = false;
        uiObj_dcombater.Active = true;
    }

    public void Init(GroupRiskPlayManager.DCombaterData? in_dc, Character?[]? in_advanceTeam)
    {
        _dc = in_dc;
        uiObj_dcombater.Active = in_dc is not null;
        if (in_dc is null) return;
        uiScript_card.Show(in_dc);
        uiObj_dead.Active = in_dc.Hp < 1;
        uiObj_wanted.Active = in_dc.Hp > 0 && in_advanceTeam?.All(static seated => seated == null) == true;
        uiObj_inTeam.Active = in_dc.Hp > 0
            && in_advanceTeam?.Any(seated => seated?.OwnerBuddy is { } buddy && buddy.ID == in_dc.BindChar.OwnerBuddy?.ID)
                == true;
    }

    public void callback_join()
    {
        if (_dc is { Hp: > 0 }) Singleton<GroupRiskPlayManager>.Get().JoinOrRemoveAdvanceTeam(-1, _dc.BindChar.OwnerBuddy);
        else if (_dc is not null) UI_FloatText.Tell(Name_FloatText.BuddyDead);
    }
}

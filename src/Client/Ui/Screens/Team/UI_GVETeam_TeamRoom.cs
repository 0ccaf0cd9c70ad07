namespace Kazro.Client.Ui;

/// <summary>The room where a co-op team gathers.</summary>
public class UI_GVETeam_TeamRoom : Component
{
    public UICtrl_GVETeam_pageInvite uiCtrl_pageInivite;

    public List<GVETeam_player> Callback_getCurrentPlayer() => [];
    public List<Buddy?[]?> Callback_getCurrentTeam() => [];

    /// <summary>The player whose menu is open.</summary>
    public int OpUserId => 0;

    /// <summary>The sheet has chosen a buddy for the seat; -1 for none.</summary>
    public void Callback_setTeam(int in_buddyId) { }
}

namespace Kazro.Client.Ui;

/// <summary>The room where a co-op team gathers.</summary>
public class UI_GVETeam_TeamRoom : Component
{
    public UICtrl_GVETeam_pageInvite uiCtrl_pageInivite;

    public List<GVETeam_player> Callback_getCurrentPlayer() => [];
    public List<Buddy?[]?> Callback_getCurrentTeam() => [];
}

namespace Kazro.Client.Ui;

/// <summary>
/// Shows the members of a co-op team side by side, and how far each has loaded. It stays while the world changes.
/// </summary>
public sealed class UI_GVETeam_Loading : UIBase
{
    const float _LOADER_POS_OFFSETX = 580;

    public UICtrl_GVETeam_loadPlayer[] uiCtrl_arrPlayer = [];

    public void Callback_updateProg(int in_userId, int in_step)
    {
        foreach (UICtrl_GVETeam_loadPlayer loader in uiCtrl_arrPlayer) loader.Callback_updateProg(in_userId, in_step);
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GVETeam__loading)cmd_setContent);

    void cmd_setContent(List<GVETeam_player> in_listPlayer, List<Buddy?[]?> in_listTeam, bool b_reconnect)
    {
        int count = Math.Min(uiCtrl_arrPlayer.Length, Math.Min(in_listPlayer.Count, in_listTeam.Count));
        for (int i = 0; i < uiCtrl_arrPlayer.Length; i++)
        {
            UICtrl_GVETeam_loadPlayer loader = uiCtrl_arrPlayer[i];
            loader.Object.Active = i < count;
            if (i < count) loader.Init(in_listPlayer[i], in_listTeam[i], b_reconnect);
            loader.Transform.LocalPosition =
                loader.Transform.LocalPosition with { X = _LOADER_POS_OFFSETX * (i - (count - 1) / 2f) };
        }
    }
}

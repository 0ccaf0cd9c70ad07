namespace Kazro.Client.Ui;

/// <summary>Says at the side of the screen what has happened to a task.</summary>
public sealed class UI_TaskSideUpdate : SideToast
{
    /// <summary>Where the glow lies; it is there outside the city too.</summary>
    public Transform uiTrans_effect;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaskSideUpdate__SetContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        if (GLMisc.PlayUIEffect("eff_UI_renwubiankuan", uiTrans_effect, false) is { } effect)
            Misc.SetLayer(effect.Object, Object.Layer);
    }

    void cmd_setContent(int in_uniID, string in_title, string in_text)
    {
        uiLabel_title.Text = in_title;
        uiLabel_text.Text = in_text;
    }
}

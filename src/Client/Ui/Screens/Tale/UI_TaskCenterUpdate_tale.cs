namespace Kazro.Client.Ui;

/// <summary>Says in the middle of the screen that a step of a tale has begun or ended, and goes by itself.</summary>
public sealed class UI_TaskCenterUpdate_tale : TaskToast
{
    static readonly string[] TypeIcons = [TaleManager.NAME_TYPE_ICON_1, TaleManager.NAME_TYPE_ICON_2,
        TaleManager.NAME_TYPE_ICON_3, TaleManager.NAME_TYPE_ICON_4, TaleManager.NAME_TYPE_ICON_5];

    public Label uiLabel_title, uiLabel_text, uiLabel_type, uiLabel_notify;
    public Sprite uiSprite_type, uiSprite_icon;
    public StatePlayer uiAnimator;

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_TaskCenterUpdate_tale__SetContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiAnimator.SetTrigger("show");
    }

    void cmd_setContent(int in_stepId, bool in_accept, string in_text)
    {
        uiLabel_title.Text = Localization.Get(in_accept
            ? "Code_UI_TaskCenterUpdate_tale__accept"
            : "Code_UI_TaskCenterUpdate_tale__complete");
        uiLabel_text.Text = in_text;
        if (Singleton<TaleManager>.Get().GetTaleDataOfStepID(in_stepId) is not { } tale) return;
        if (TypeIcons.ElementAtOrDefault(tale.type - 1) is { } icon)
        {
            uiLabel_type.Text = Localization.Get($"Code_TaleTypeSlot__type{tale.type}");
            uiSprite_type.Source = UIAtlasMgr.Tale.GetSprite(icon + "2");
        }
        uiLabel_notify.Text = tale.taleNotify;
        uiSprite_icon.Source = UIAtlasMgr.Tale.GetSprite(tale.taleIcon);
    }
}

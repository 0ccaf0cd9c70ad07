namespace Kazro.Client.Ui;

/// <summary>Says at the side of the screen how far a step of a tale is.</summary>
public sealed class UI_TaskSideUpdate_tale : SideToast
{
    const string TypeName = "Code_TaleTypeSlot__type";

    public Label uiLabel_title2;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaskSideUpdate_tale__SetContent)cmd_setContent);

    void cmd_setContent(int in_stepId, string in_title, string in_text)
    {
        uiLabel_title.Text = in_title;
        uiLabel_text.Text = in_text;
        if (Singleton<TaleManager>.Get().GetTaleDataOfStepID(in_stepId) is not { } tale) return;
        if (tale.type is >= 1 and <= 5) uiLabel_title.Text = Localization.Get(TypeName + tale.type);
        uiLabel_title2.Text = tale.taleNotify;
    }
}

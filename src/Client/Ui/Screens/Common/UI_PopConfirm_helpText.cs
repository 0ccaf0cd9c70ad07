namespace Kazro.Client.Ui;

/// <summary>Shows a text that explains something.</summary>
public sealed class UI_PopConfirm_helpText : UIBase
{
    const int _OFFSET_TEXT_BG = 24;

    public Label uiLabel_title, uiLabel_text;
    public Sprite uiSprite_titleBg;

    /// <summary>Opens it with the texts of these keys.</summary>
    public static void Explain(string titleKey, string textKey)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopConfirm_helpText);
        UIMgr.CmdUI<UICmd_UI_PopConfirm_helpText__setContent>.Send(Localization.Get(titleKey),
            LevelLooks.Lines(Localization.Get(textKey)));
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_PopConfirm_helpText__setContent)cmd_setContent);

    void cmd_setContent(string in_title, string in_text)
    {
        uiLabel_title.Text = string.IsNullOrEmpty(in_title) ? Localization.Get("Code_UI_PopConfirm__title") : in_title;
        uiSprite_titleBg.Width = uiLabel_title.Width + _OFFSET_TEXT_BG;
        uiLabel_text.Text = in_text;
    }

    public void CB_OnButtonClick_yes() => closeMe();
}

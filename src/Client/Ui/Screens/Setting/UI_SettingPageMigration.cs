namespace Kazro.Client.Ui;

/// <summary>Gives the code with which another device takes the account over.</summary>
public sealed class UI_SettingPageMigration : Component
{
    const int MaxLengh = 12, MinLengh = 4;

    /// <summary>Away from this device, onto this device.</summary>
    public SceneObject[] uiArr_tabs = [];
    public SceneObject uiObj_pageFrom, uiObj_pageTo;
    public InputField uiInput_psdFrom;
    public Label uiLabel_psd, uiLabel_code;
    /// <summary>What else takes the progress along: the folder that holds it.</summary>
    public Label uiLabel_folder;

    public void CB_setTab0() => selectTab(0);
    public void CB_setTab1() => selectTab(1);

    public void selectTab(int index)
    {
        for (int i = 0; i < uiArr_tabs.Length; i++) uiArr_tabs[i].GetComponent<KZButton_v2>()?.SetButtonEnable(i != index, false);
        uiObj_pageFrom.Active = index == 0;
        uiObj_pageTo.Active = index == 1;
        uiLabel_folder.Text = GLMisc.Format(Localization.Get("UI_Setting_moveFolder"), GameLoop.Platform.Folders.Data);
    }

    public void CB_changePsd()
    {
        string password = uiInput_psdFrom.Value.Trim();
        if (password.Length == 0)
        {
            Interface.Selected = uiInput_psdFrom.Object;  // shows what is missing
            return;
        }
        if (GLMisc.getStringLength(password) is < MinLengh or > MaxLengh)
        {
            UI_PopConfirm.Tell(Localization.Get("Code_UI_Migrate_error2"));
            return;
        }
        if (password.Any(static c => !char.IsAsciiLetter(c) && !char.IsNumber(c)))
        {
            UI_PopConfirm.Tell(Localization.Get("Code_UI_Migrate_error3"));
            return;
        }
        ServerRequest.Send<Proto_ulvarMigratePassword>(Proto_ulvarMigratePassword.GetUrl(), body =>
        {
            if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Setting) || this == null) return;
            uiLabel_code.Text = body.DATA?.migrateCode ?? "";
            uiLabel_psd.Text = new string('●', password.Length);
        }, password);
    }

    /// <summary>An account can only come here before anybody signs in: offers the way to the title.</summary>
    public void CB_migrate() =>
        UI_PopConfirm.Ask(Localization.Get("是否需要返回登陆界面？"), "UI_PopConfirm__toTitle",
            static () => SceneSingleton<KZMain>.Get()!.Restart(), "UI_PopConfirm__no", static () => { }, prefersNo: true);
}

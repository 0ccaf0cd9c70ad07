namespace Kazro.Client.Ui;

/// <summary>Beside the server choice: takes an account over from another device.</summary>
public sealed class UI_Migrate : UIBase
{
    /// <summary>The server moves the account; the other device loses it.</summary>
    const int Copy = 1;

    public SceneObject uiObj_pageOpen, uiObj_pageTo;
    public InputField uiInput_psdTo, uiInput_codeTo;

    string _ulvar_Sessin = "";
    /// <summary>The number of the account that this device has already; empty without one.</summary>
    string _ownAccount = "";

    protected override void setupDelegateCmd() { }

    /// <summary>The chosen server, as long as there is a choice.</summary>
    static string? ServerAddress => UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer)?.CurrentServer?.gs_http;

    public override void Init()
    {
        base.Init();
        ShowPage(false);
    }

    void ShowPage(bool transfer)
    {
        uiObj_pageTo.Active = transfer;
        uiObj_pageOpen.Active = !transfer;
    }

    // Folded up it is only a button over the title, whose keys these are.
    protected override void callBack_Release_A(int in_index)
    {
        if (uiObj_pageOpen.Active)
            UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer)?.HandleKey(in_index, nameof(ControlButton.A));
    }

    public void CB_OpenMigrate()
    {
        ShowPage(true);
        uiInput_psdTo.Value = uiInput_codeTo.Value = "";
        getUlvarSession();
    }

    public void CB_Close() => ShowPage(false);

    internal override bool TakesBackKey()
    {
        if (!uiObj_pageTo.Active) return false;
        CB_Close();
        return true;
    }

    void getUlvarSession()
    {
        if (ServerAddress is not { } server) return;
        ChannelSDKBridge bridge = SceneSingleton<ChannelSDKBridge>.Get()!;
        Singleton<GameOnlineManager>.Get()
            .UniRequest<Proto_ulvar_getSession>(server + Proto_ulvar_getSession.GetUrl(), (body, text) =>
            {
                if (body.RESULT != 1)
                {
                    Debug.LogError("Response error: " + text);
                    return;
                }
                _ulvar_Sessin = body.DATA?.data?.sessionid ?? "";
                _ownAccount = body.DATA?.platformUid ?? "";
            }, ChannelSDKBridge.Uuid, GameLoop.Platform.Device.Model, bridge.Store);
    }

    public void CB_migrate()
    {
        if (Array.Find([uiInput_codeTo, uiInput_psdTo], static input => input.Value.Length == 0) is { } missing)
        {
            Interface.Selected = missing.Object;
            return;
        }
        if (_ownAccount.Length == 0) Move();
        else UI_PopConfirm.Ask(GLMisc.Format(Localization.Get("UI_Migrate_replaces"), _ownAccount), Move, prefersNo: true);
    }

    void Move()
    {
        if (ServerAddress is not { } server) return;
        Singleton<GameOnlineManager>.Get().UniRequest<Proto_ulvarMigrate>(server + Proto_ulvarMigrate.GetUrl(), (body, text) =>
        {
            UI_PopConfirm.Tell(Localization.Get(body.RESULT == 1 ? "Code_UI_Migrate_OK" : "Code_UI_Migrate_error1"));
            if (body.RESULT == 1) UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Migrate);
            else Debug.LogError("Response error: " + text);
        }, _ulvar_Sessin, uiInput_psdTo.Value, uiInput_codeTo.Value, GameLoop.Platform.Device.Model,
            SceneSingleton<ChannelSDKBridge>.Get()!.Store, Copy);
    }
}

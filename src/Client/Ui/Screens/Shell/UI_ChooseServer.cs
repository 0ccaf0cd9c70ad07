namespace Kazro.Client.Ui;

/// <summary>The chosen game server as a ticket, and a map of all servers to choose another.</summary>
public sealed class UI_ChooseServer : UIBase
{
    public const int SERVER_EVERYPAGE_COUNT = 7;
    const int Recommended = 1, BusiestStatus = 3;

    public SceneObject uiObj_TicketNode, uiObj_SelectionNode, uiObj_btnTicket, uiObj_btnLogin, uiObj_enterTips,
        uiObj_clearCache, uiObj_loginout;
    /// <summary>One for each status.</summary>
    public SceneObject[] uiObj_severStatus_ticket = [], uiObj_severStatus_selection = [];
    public Label uiLabel_serverName, uiLabel_line, uiLabel_latestSever, uiLabel_currentSever, UILabel_version;
    public UICtrl_PageList uiPageList_serverList;

    ProtoData_ServerStatus[] _serverList = [];

    public ProtoData_ServerStatus? CurrentServer { get; private set; }
    /// <summary>The one entered last.</summary>
    public ProtoData_ServerStatus? LatestUsedServer { get; private set; }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_ChooseServer__InitContent)cmd_InitContent);

    public override void Init()
    {
        base.Init();
        uiLabel_serverName.Text = "";
        UILabel_version.Text = Localization.Get("UI_ChooseServer_version") + GameLoop.Platform.Application.Version;
        uiObj_TicketNode.Active = uiObj_enterTips.Active = true;
        uiObj_SelectionNode.Active = uiObj_btnTicket.Active = uiObj_btnLogin.Active = false;
        uiObj_loginout.Active = false;  // signing out is for the edition of a platform with accounts of its own
    }

    void cmd_InitContent(string account, int serverId, ProtoData_ServerStatus[] servers)
    {
        initServerList(serverId, servers);
        if (servers.Length > 1)
        {
            uiObj_btnTicket.Active = uiObj_btnLogin.Active = true;
            CloseMap();
            return;
        }
        uiObj_TicketNode.Active = uiObj_SelectionNode.Active = uiObj_btnTicket.Active = false;
        uiObj_enterTips.Active = uiObj_btnLogin.Active = true;
    }

    void initServerList(int usedId, ProtoData_ServerStatus[] servers)
    {
        _serverList = servers;
        LatestUsedServer = Array.Find(servers, server => server.server_id == usedId) ?? LatestUsedServer;
        // The choice stays, with what the new list says of it.
        CurrentServer = Array.Find(servers, server => server.server_id == CurrentServer?.server_id) ?? CurrentServer
            ?? LatestUsedServer ?? DrawServer();
    }

    /// <summary>A recommended one, else one of those with the most room.</summary>
    ProtoData_ServerStatus? DrawServer()
    {
        ProtoData_ServerStatus[] group = Array.FindAll(_serverList, static server => server.customize_status == Recommended);
        for (int status = 1; group.Length == 0 && status <= BusiestStatus; status++)
            group = Array.FindAll(_serverList, server => server.status == status);
        return group.Length == 0 ? null : group[Random.Shared.Next(group.Length)];
    }

    void refreshTicket()
    {
        uiLabel_serverName.Text = CurrentServer?.server_name ?? "";
        ShowStatus(uiObj_severStatus_ticket, CurrentServer);
    }

    static void ShowStatus(SceneObject[] markers, ProtoData_ServerStatus? server)
    {
        for (int i = 0; i < markers.Length; i++) markers[i].Active = i == server?.status;
    }

    public void CB_selectServer()
    {
        uiObj_clearCache.Active = uiObj_TicketNode.Active = uiObj_enterTips.Active = uiObj_btnLogin.Active = false;
        uiObj_SelectionNode.Active = true;
        refreshStation();
        ApplicationFacts program = GameLoop.Platform.Application;
        Singleton<GameOnlineManager>.Get()
            .DirRequest<Proto_GetServerStatus>(Proto_GetServerStatus.GetUrl(program.Id, program.Version), (body, _) =>
            {
                if (!this.IsAlive()) return;
                if (body.RESULT != 1) Debug.LogError("Request error!");
                else if (body.DATA is not { Length: > 0 } servers) Debug.LogError("Empty server list!");
                else initServerList(SceneSingleton<KZMain>.Get()!.LocalSI.server_id, servers);
                refreshStation();
            });
    }

    void refreshStation()
    {
        uiLabel_latestSever.Text = LatestUsedServer?.server_name ?? "";
        uiLabel_line.Text = Localization.Get("UI_ChooseServer_android");
        uiLabel_currentSever.Text = CurrentServer?.server_name ?? "";
        ShowStatus(uiObj_severStatus_selection, LatestUsedServer);
        uiPageList_serverList.RefreshData(_serverList);
    }

    protected override void callBack_Release_A(int in_index) => CB_enter();

    public void CB_back() => CloseMap();

    void CloseMap()
    {
        uiObj_clearCache.Active = uiObj_TicketNode.Active = uiObj_enterTips.Active = uiObj_btnLogin.Active = true;
        uiObj_SelectionNode.Active = false;
        refreshTicket();
    }

    public void Callback_chooseServer(ProtoData_ServerStatus? in_server)
    {
        if (in_server is null)
        {
            UI_FloatText.Tell(Name_FloatText.Code_UI_FloatText__NoRunning);
            return;
        }
        CurrentServer = in_server;
        uiLabel_currentSever.Text = in_server.server_name;
        uiPageList_serverList.Callback_refreshSelect(in_server);
        CloseMap();
    }

    public void CB_enter()
    {
        if (CurrentServer is null) return;
        uiObj_TicketNode.Active = uiObj_clearCache.Active = false;
        if (UIMgr.GetUI<UI_PopConfirm>(Name_UI.UI_PopConfirm) is { } question
            && question.uiLabel_text.Text == ClearQuestion)
        {
            UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_PopConfirm);
        }
        Signals.Find<Signal_Login__LoginGame>()?.Invoke(CurrentServer);
    }

    static string ClearQuestion => Localization.Get("UI_ChooseServer_clearCacheTips").Replace('^', '\n');

    public void CB_OnclickClearCache() => UI_PopConfirm.Ask(ClearQuestion, "UI_ChooseServer_clear", static () =>
    {
        // What the player has set is no cache.
        PlayerDataCacheManager cache = Singleton<PlayerDataCacheManager>.Get();
        List<CSV_keyPos> buttons = cache.Load<CSV_keyPos>();
        List<BATTSET> aidedBattle = cache.Load<BATTSET>();
        List<FIRSTOPEN> explained = cache.Load<FIRSTOPEN>();  // without it aided battle would end with each battle
        cache.ClearCache();
        AssetsManager.ClearCache();
        cache.Save(buttons);
        cache.Save(aidedBattle);
        cache.Save(explained);
        Singleton<GameSettingManager>.Get().Save();
        UI_FloatText.Tell("UI_ChooseServer_cleared");
    }, "UI_PopConfirm__no", static () => { }, prefersNo: true);

    public void CB_OnclickLoginOut() => SceneSingleton<ChannelSDKBridge>.Get()!.loginout();
}

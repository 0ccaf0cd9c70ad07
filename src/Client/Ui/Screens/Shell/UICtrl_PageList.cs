namespace Kazro.Client.Ui;

/// <summary>The map of the servers: pages side by side.</summary>
public sealed class UICtrl_PageList : Component
{
    const int _PAGE_START_POS_X = 0, _PAGE_START_POS_Y = -81, _PAGE_OFFSET_X = 2340;

    public Panel uiPanel;
    public Transform uiTrans_addTo;

    readonly List<UIComponent_serverPage> _serverPageList = [];
    ProtoData_ServerStatus[] _serverList = [];
    int _serverPage = -1;

    public int PageCount { get; private set; }

    static UI_ChooseServer? Screen => UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer);

    public void RefreshData(ProtoData_ServerStatus[]? in_serverList)
    {
        if (Screen is not { } screen || in_serverList is null) return;
        _serverList = in_serverList;
        foreach (UIComponent_serverPage page in _serverPageList) GLMisc.ReleaseUIComponent(page);
        _serverPageList.Clear();
        _serverPage = GetServerPageNumber(screen.CurrentServer);
        PageCount = (in_serverList.Length + UI_ChooseServer.SERVER_EVERYPAGE_COUNT - 1) / UI_ChooseServer.SERVER_EVERYPAGE_COUNT;
        for (int page = 0; page < PageCount; page++) AddPage(page);
        GLMisc.ResetDraggablePanelPosition_hori(uiPanel, -_PAGE_OFFSET_X * _serverPage);
    }

    void AddPage(int page)
    {
        if (GLMisc.GetUIComponent<UIComponent_serverPage>(Name_UIComponent.UIComponent_serverPage,
            uiTrans_addTo) is not { } component)
        {
            return;
        }
        component.Object.Name = $"{Name_UIComponent.UIComponent_serverPage}_{_serverPageList.Count}({page})";
        int first = page * UI_ChooseServer.SERVER_EVERYPAGE_COUNT;
        component.Init(_serverList[first..Math.Min(first + UI_ChooseServer.SERVER_EVERYPAGE_COUNT, _serverList.Length)], page);
        GLMisc.SetLocalXY(component.Transform, _PAGE_START_POS_X + _PAGE_OFFSET_X * page, _PAGE_START_POS_Y);
        _serverPageList.Add(component);
    }

    /// <summary>0 for one that is closed or not there.</summary>
    public int GetServerPageNumber(ProtoData_ServerStatus? in_server) =>
        in_server is not { status: > 0 }
            ? 0
            : Math.Max(0, Array.FindIndex(_serverList, server => server.server_id == in_server.server_id))
                / UI_ChooseServer.SERVER_EVERYPAGE_COUNT;

    public void Callback_refreshSelect(ProtoData_ServerStatus in_server)
    {
        _serverPage = GetServerPageNumber(in_server);
        foreach (UIComponent_serverPage page in _serverPageList) page.Callback_refreshSelect(in_server);
    }
}

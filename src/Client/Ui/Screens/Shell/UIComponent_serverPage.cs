namespace Kazro.Client.Ui;

/// <summary>Seven servers as stations of a line.</summary>
public sealed class UIComponent_serverPage : UIComponentBase
{
    public UICtrl_StationPoint[] uiArr_currentPageStation = [];
    /// <summary>The line behind each station but the last, as it runs and as it is closed.</summary>
    public SceneObject[] uiObj_lineOpen_selection = [], uiObj_lineClose_selection = [];
    /// <summary>The same to the next page.</summary>
    public SceneObject uiObj_lineEndOpen, uiObj_lineEndClose;

    public override void Reset() { }

    public void Init(ProtoData_ServerStatus[]? in_pageServerList, int in_page)
    {
        if (in_pageServerList is null || in_page < 0) return;
        for (int i = 0; i < uiArr_currentPageStation.Length; i++)
            uiArr_currentPageStation[i].Init(i < in_pageServerList.Length ? in_pageServerList[i] : null);
        for (int i = 0; i < uiObj_lineOpen_selection.Length; i++)
            ShowLine(uiObj_lineOpen_selection[i], uiObj_lineClose_selection[i], i < in_pageServerList.Length - 1);
        if (UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer) is { } screen)
            ShowLine(uiObj_lineEndOpen, uiObj_lineEndClose, in_page < screen.uiPageList_serverList.PageCount - 1);
    }

    static void ShowLine(SceneObject open, SceneObject closed, bool isOpen)
    {
        open.Active = isOpen;
        closed.Active = !isOpen;
    }

    public void Callback_refreshSelect(ProtoData_ServerStatus in_server)
    {
        foreach (UICtrl_StationPoint station in uiArr_currentPageStation) station.Callback_refreshSelect(in_server);
    }
}

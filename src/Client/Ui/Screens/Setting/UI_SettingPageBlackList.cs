namespace Kazro.Client.Ui;

/// <summary>Whom the player has blocked, each with a button that lets him in again.</summary>
public sealed class UI_SettingPageBlackList : Component
{
    /// <summary>So many rows fit without scrolling.</summary>
    const int RowsOnScreen = 8;

    public SceneObject uiObj_List, uiObj_Empty;
    public Grid uiGrid_List;
    public SceneObject uiObj_Item;
    public Panel uiPanel_ctrlScroll;

    static BlackListManager Manager => Singleton<BlackListManager>.Get();

    protected override void OnCreated() => uiObj_Item.Active = false;

    protected override void OnEnabled()
    {
        Signals.Subscribe<Signal_BlackList_ListUpdate>(init);
        Signals.Subscribe<Signal_BlackList_Remove>(cmd_Remove);
    }

    protected override void OnDisabled()
    {
        Signals.Unsubscribe<Signal_BlackList_ListUpdate>(init);
        Signals.Unsubscribe<Signal_BlackList_Remove>(cmd_Remove);
    }

    public void RefreshData()
    {
        if (Manager.IsInitialized()) init();
        else Manager.RequestBlackList();
    }

    void init()
    {
        List<ProtoData_BlackList> list = Manager.GetBlackList();
        Transform rows = uiGrid_List.Transform;
        for (int i = list.Count; i < rows.Children.Count; i++) rows.Children[i].Object.Active = false;
        while (rows.Children.Count < list.Count) Objects.Copy(uiObj_Item, rows);
        for (int i = 0; i < list.Count; i++) Fill(rows.Children[i].Object, list[i]);
        uiGrid_List.ArrangeSoon();
        uiObj_List.Active = list.Count > 0;
        uiObj_Empty.Active = list.Count == 0;
    }

    static void Fill(SceneObject row, ProtoData_BlackList blocked)
    {
        row.Name = $"{blocked.target_id}";
        row.Transform.Find("labelName")!.Object.GetComponent<Label>()!.Text = StrangerText.Plain(blocked.target_name);
        row.Transform.Find("labelID")!.Object.GetComponent<Label>()!.Text = $"{blocked.target_id}";
        row.Transform.Find("btnDelete")!.Object.GetComponent<EventTrigger>()!.Click.Set(
            () => Manager.RemoveBlackList(blocked.target_id));
        row.Active = true;
    }

    void cmd_Remove(int userId)
    {
        RefreshData();
        if (Manager.GetBlackList().Count <= RowsOnScreen) GLMisc.ResetDraggablePanelPosition_vert(uiPanel_ctrlScroll, 0);
    }
}

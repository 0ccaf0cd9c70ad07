namespace Kazro.Client.Ui;

/// <summary>The cards of a page of the commission board, side by side.</summary>
public sealed class UICtrl_TaskDelegate : Component
{
    const int Pitch = 540;

    public Panel uiPanel;
    public Transform uiTrans_addTo;

    readonly List<CommissionRow> _listComponent = [];

    public int Count => _listComponent.Count;

    public void ClearComponent() => _listComponent.ReleaseAll();

    public void RefreshData(int[]? tasks) =>
        Fill(tasks ?? [], static (UIComponent_taskDelegate__waitPost row, int task) => row.Init(task));

    public void RefreshData(ProtoData_TaskDelegate__waitAcceptList_task[]? offers) =>
        Fill(offers ?? [],
            static (UIComponent_taskDelegate__waitAccept row,
                ProtoData_TaskDelegate__waitAcceptList_task offer) => row.Init(offer));

    public void RefreshData(ProtoData_TaskDelegate__acceptedList_task[]? in_accepted) =>
        Fill(Commission.Sorted(in_accepted, static one => one.status),
            static (UIComponent_taskDelegate__accepted row, ProtoData_TaskDelegate__acceptedList_task one) => row.Init(one));

    public void RefreshData(ProtoData_TaskDelegate__postedList[]? in_posted) =>
        Fill(Commission.Sorted(in_posted, static one => one.status),
            static (UIComponent_taskDelegate__posted row, ProtoData_TaskDelegate__postedList one) => row.Init(one));

    void Fill<TRow, TData>(IEnumerable<TData> entries, Action<TRow, TData> init) where TRow : CommissionRow
    {
        ClearComponent();
        GLMisc.ResetDraggablePanelPosition_hori(uiPanel, 0);
        foreach (TData entry in entries)
        {
            if (_listComponent.AddPooled(typeof(TRow).Name, uiTrans_addTo) is not TRow row) continue;
            init(row, entry);
            GLMisc.SetLocalXY(row.Transform, (Count - 1) * Pitch, 0);
        }
    }
}

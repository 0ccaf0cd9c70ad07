namespace Kazro.Client.Ui;

/// <summary>What a run of dungeons has brought.</summary>
public sealed class UICtrl_GroupRisk_rewardList : Component
{
    public void RefreshData(List<ProtoData_Item>? in_listItem) { }
}

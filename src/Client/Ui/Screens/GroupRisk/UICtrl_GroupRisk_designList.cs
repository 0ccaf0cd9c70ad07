namespace Kazro.Client.Ui;

/// <summary>What is special about a dungeon of a run.</summary>
public sealed class UICtrl_GroupRisk_designList : Component
{
    public void RefreshData(List<GameData_LongLevelTutorial>? in_designs) { }
}

namespace Kazro.Client.Ui;

/// <summary>What a dungeon of a run has brought, or will bring.</summary>
public sealed class UICtrl_GroupRisk_rewardList() : ItemLine(step: 224);

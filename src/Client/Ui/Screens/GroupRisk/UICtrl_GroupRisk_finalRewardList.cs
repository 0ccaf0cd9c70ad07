namespace Kazro.Client.Ui;

/// <summary>The rewards at the end of a dungeon or a run.</summary>
public sealed class UICtrl_GroupRisk_finalRewardList() : ItemLine(step: 282, isCentred: true);

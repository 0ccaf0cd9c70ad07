namespace Kazro.Client.Ui;

/// <summary>The rules and rates of a pool.</summary>
public sealed class UI_Gacha_detail : GachaRuleSheet
{
    int _poolId;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GachaDetail__setContent)cmd_setContent);

    void cmd_setContent(int in_poolId, int in_detailId) { if (in_poolId != _poolId) ShowRules(_poolId = in_poolId, in_detailId); }
}

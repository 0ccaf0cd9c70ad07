namespace Kazro.Client.Ui;

/// <summary>The button that opens the roster in the middle of a run.</summary>
public sealed class UI_GroupRisk_team : BattleBlock
{
    protected override ControlButton Place => ControlButton.ChangeTeam;

    public void CB_team() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GroupRisk);
}

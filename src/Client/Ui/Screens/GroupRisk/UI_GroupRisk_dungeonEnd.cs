namespace Kazro.Client.Ui;

/// <summary>The end of one dungeon, with what it gave. A story may open it; the run itself doesn't.</summary>
public sealed class UI_GroupRisk_dungeonEnd : RiskEndScreen
{
    protected override IEnumerable<ProtoData_Item>? Rewards => Play.ListGotItem;

    public void Callback_refresh() => refresh();
    public void CB_close() => closeMe();

    public void CB_team()
    {
        closeMe();
        LevelSwitchMgr.Open(Name_UI.UI_GroupRisk);
    }

    public void CB_tutoiral()
    {
        closeMe();
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_LevelQuit_help))
            UI_LevelQuit_help.OpenAtDungeon(Run?.GroupRiskDungeonPart ?? 0);
    }
}

namespace Kazro.Client.Ui;

/// <summary>The end of a run, won or lost after its first dungeon.</summary>
public sealed class UI_GroupRisk_levelEnd : RiskEndScreen
{
    public SceneObject uiObj_won, uiObj_retreated, uiObj_baseFallen;

    protected override IEnumerable<ProtoData_Item>? Rewards => Run?.LevelResultProto?.REWARD?.userRewardList;

    public override void Init()
    {
        base.Init();
        UIMgr.LetHandsRest();  // nothing else tells what the run has brought
        bool isWon = Run?.IsWin == true;
        bool isBaseFallen = !isWon && Play is { PlayType: EnumGroupRiskPlayType.BaseDefence, BaseHp: < 1 };
        uiObj_won.Active = isWon;
        uiObj_baseFallen.Active = isBaseFallen;
        uiObj_retreated.Active = !isWon && !isBaseFallen;
    }

    public void CB_quit()
    {
        closeMe();
        LevelSwitchMgr.QuitLevel(true);
    }

    // Behind it nothing is left to play.
    internal override bool TakesBackKey()
    {
        CB_quit();
        return true;
    }

    protected override void callBack_Release_A(int in_index) => CB_quit();
}

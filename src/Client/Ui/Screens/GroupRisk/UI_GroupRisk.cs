namespace Kazro.Client.Ui;

/// <summary>
/// The roster of a run: the player fills the three seats from those who live, revives the fallen, goes on or gives up.
/// </summary>
public sealed class UI_GroupRisk : RiskScreen
{
    public SceneObject uiObj_btnRevive, uiObj_btnQuit, uiObj_btnBack;
    /// <summary>Never shown: the way back is the way on.</summary>
    [Optional] public SceneObject? uiObj_btnContinue;
    public UICtrl_GroupRisk_standing[] arrComponent_standing = [];
    public UICtrl_GroupRisk_memberList uiCtrl_memberList;
    public UICtrl_GroupRisk_rewardList uiCtrl_nowRewardList, uiCtrl_nextRewardList;

    static Team? RiskTeam => Play.GetRiskGroupTeam();

    public override void Init()
    {
        base.Init();
        Callback_refreshRiskGroup(true);
        refreshProg();
        Callback_refreshReward();
    }

    public void Callback_refreshReward()
    {
        uiCtrl_nowRewardList.RefreshData(Play.ListGotItem);
        uiCtrl_nextRewardList.RefreshData(RewardsOf(GLMisc.GetLongLevelDungeonIndex(Run?.GroupRiskDungeonId ?? 0) - 1));
    }

    public void CB_continue()
    {
        if (RiskTeam?.Standings.Any(static buddy => buddy is not null) == true)
        {
            Play.GetNowDCombatTeam()?.RefreshMembers(false);
            Play.GetNowDCombatTeam()?.RefreshStandings();
            closeMe();
        }
        else UI_FloatText.Tell(Name_FloatText.TeamEmpty);
        Signals.Find<Signal_Level__GroupRiskTransit>()?.Invoke();
    }

    public void CB_quit() => AskToGiveUp();

    public void CB_revive() => UI_Respawn.Proto_Level_respawnInfo(static body =>
    {
        if (Run?.LevelGameData is not { } level) return;
        if (body is { RESULT: 1 } && level.canRespawn == 1 && UI_Respawn.IsRespawnPossible(body.RESPAWN_DATA, level))
            LevelSwitchMgr.Open(Name_UI.UI_Respawn);
        else if (Singleton<DataHub>.Get().GetData<GameData_Respawn>(level.respawnId) is { } price
            && Belongings.Row(price.itemId) is { } item)
        {
            if (level.respawnNum >= 1 && body?.RESPAWN_DATA?.respcount >= level.respawnNum)
                UI_FloatText.Tell(Name_FloatText.ReviveNoEnough);
            else UI_FloatText.Tell(Name_FloatText.ItemNumNotEnough, item.name);
        }
    });

    // Merely closed, it would leave the battle with a team that is not the one in the seats, or with nobody.
    internal override bool TakesBackKey()
    {
        if (uiObj_btnQuit.Active) CB_quit();
        else CB_continue();
        return true;
    }

    protected override void OnCreated() => _signals.Listen<Signal_Combat__RefreshRiskGroup>(Callback_refreshRiskGroup);

    void Callback_refreshRiskGroup(bool isConstructed)
    {
        ShowStandings(arrComponent_standing);
        List<GroupRiskPlayManager.DCombaterData>? roster = Play.GetCurrentRiskGroup();
        if (RiskTeam is { } team)
        {
            uiCtrl_memberList.RefreshData(roster, Array.ConvertAll(team.Standings, static buddy => buddy?.BindChar),
                isConstructed);
            // Who has seated the last one by keys goes on to the fight.
            int free = Math.Min(team.Standings.Length, roster?.Count(static fighter => fighter.Hp > 0) ?? 0);
            if (!isConstructed && team.Standings.Count(static buddy => buddy is not null) == free)
                Interface.Selected = uiObj_btnBack;
        }
        refreshButton(roster);
    }

    void refreshButton(List<GroupRiskPlayManager.DCombaterData>? roster)
    {
        uiObj_btnContinue?.Active = false;
        uiObj_btnRevive.Active = roster is not null;
        if (roster is null) return;
        int fallen = roster.Count(static fighter => fighter.Hp < 1);
        uiObj_btnQuit.Active = fallen == roster.Count;
        uiObj_btnBack.Active = fallen < roster.Count;
        GLMisc.SetButtonEnable(uiObj_btnRevive, fallen > 0, true);
    }
}

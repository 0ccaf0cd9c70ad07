using Kazro.Protocol;

namespace Kazro.Client.Ui;

/// <summary>Who has done how much damage to a shared boss, while it is fought.</summary>
public sealed class UI_worldBossRank : UIBase
{
    const float _TIME_REFRESH_INTERVAL = 1;

    public SceneObject uiObj_btn, uiObj_rank;
    public Label uiLabel_rank, uiLabel_name, uiLabel_damage, uiLabel_myRank, uiLabel_myDamage, uiLabel_myName;

    double _lastRefreshTime;

    public override void Init()
    {
        base.Init();
        CB_closeRank();
        if (BossPlayManager.OfLevel is { Finished: true })
            UI_PopConfirm.Tell(Localization.Get("UI_Guild__BossOver"), static () => LevelSwitchMgr.QuitLevel(true));
    }

    public void CB_showRank()
    {
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Activity_Boss_startWait)) return;
        uiObj_btn.Active = false;
        uiObj_rank.Active = true;
        refresh();
    }

    public void CB_closeRank()
    {
        uiObj_btn.Active = true;
        uiObj_rank.Active = false;
    }

    protected override void setupDelegateCmd() { }

    protected override void Update()
    {
        base.Update();
        if (Clock.RealTime - _lastRefreshTime <= _TIME_REFRESH_INTERVAL) return;
        _lastRefreshTime = Clock.RealTime;
        refresh();
    }

    void refresh()
    {
        if (LevelSwitchMgr.GetLevelContext() is null) return;
        BossPlayManager? room = BossPlayManager.OfLevel;
        RankInfo[] rows = room is null
            ? []
            : [.. Enumerable.Range(0, room.GetRankListCount()).Select(room.GetRankAtIndex).OfType<RankInfo>()];
        uiLabel_rank.Text = string.Join('\n', Enumerable.Range(1, rows.Length));
        uiLabel_name.Text = string.Join('\n', rows.Select(static row => StrangerText.Plain(row.UserName)));
        uiLabel_damage.Text = string.Join('\n', rows.Select(static row => row.AccumulateHarmHp));
        uiLabel_myRank.Text = room?.MasterRankText ?? "";
        uiLabel_myDamage.Text = $"{room?.MasterHarm}";
        if (room is not null) uiLabel_myName.Text = StrangerText.Plain(Singleton<PlayerManager>.Get().Master.Name);
    }
}

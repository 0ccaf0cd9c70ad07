using static Kazro.Client.Battle.BossPlayManager;

namespace Kazro.Client.Ui;

/// <summary>The hub's page of the world boss: how it stands, who has hurt it most, and the way to it.</summary>
public sealed class ActivityDetail__Boss : ActivityPanel
{
    public Label uiLabel_intro1, uiLabel_intro2, uiLabel_bossHp, uiLabel_quota, uiLabel_status, uiLabel_consumeData;
    public UICtrl_Activity_Boss_rewardList uiCtrl_reward;
    public SceneObject uiObj_btnPrepare, uiObj_consumeNode;
    public Sprite uiSprite_consumeIcon;
    public ItemTipTrigger uiScript_consumeTip;
    public SceneObject[] uiArrObj_rewardTitle = [];

    Proto_Activity_WorldBoss__getRank? _rankData;

    protected override ActivityType Kind => ActivityType.WorldBoss;

    static WorldBossPlayManager Room => Singleton<WorldBossPlayManager>.Get();

    /// <summary>The buttons are there at any hour: the boss's state decides on the entry.</summary>
    public override void Init(ProtoData_Activity_ActivityData? in_activity, bool in_open)
    {
        uiScript_consumeTip.Reset();
        base.Init(in_activity, true);
    }

    public void CB_prepare()
    {
        if (!ActivityEntry.MayPress(nameof(CB_prepare)) || _activity is null || !MayChooseTeam(_activity)) return;
        UI_Team.EnterLevel(_activity.level_id, _buddyList, null, Kind, _activity, 1, false);
    }

    public void CB_rank() => showRankNode();

    public void showRankNode() => proto_Activity_WorldBoss__getRank(true);

    protected override bool MayChooseTeam(ProtoData_Activity_ActivityData activity) =>
        ActivityEntry.IsOpen(activity, Room.HasJoined);

    protected override void refresh(ProtoData_Activity_ActivityData in_activity)
    {
        GLMisc.SetButtonEnable(uiObj_btnPrepare, false, true);
        Room.RequestWorldBossInfo(in_activity.act_id, callback_refreshWorldBossInfo);
        uiLabel_intro2.Text = Description(in_activity);
        if (Level is { } level)
        {
            LevelLooks.ShowOne(uiArrObj_rewardTitle, level.rewardTitleType);
            uiLabel_intro1.Text = $"[909090]{level.desc}[-]";
            uiCtrl_reward.RefreshData(RewardsOf(level));
            ShowCostItem(uiSprite_consumeIcon, uiScript_consumeTip, in_activity.item_id1);
            uiLabel_consumeData.Text = Localization.Get("Code_UI__NUM") + in_activity.item_num1;
            uiObj_consumeNode.Active = in_activity.item_id1 > 0;
        }
        proto_Activity_WorldBoss__getRank(false);
    }

    void callback_refreshWorldBossInfo()
    {
        if (this == null) return;
        bool isOpen = Singleton<ActivityManager>.Get().IsValidInCurrentTime(_activity);
        bool isThere = isOpen && Room.Status is BossStatus.Battle or BossStatus.Ready;
        uiLabel_bossHp.Text = isThere ? $"{Room.BossMaxHp}" : "";
        uiLabel_quota.Text = $"{Room.PlayerNum}/{Room.MaxPlayerNum}";
        uiLabel_status.Text = Localization.Get(!isOpen ? "Code_ActivityPage__close" : Room.Status switch
        {
            BossStatus.Battle => "Code_ActivityPage__open",
            BossStatus.Ready => "UI_Activity_Boss_startWait__waitStart",
            _ => "Code_ActivityPage__over",
        });
        GLMisc.SetButtonEnable(uiObj_btnPrepare, isThere, true);
    }

    void proto_Activity_WorldBoss__getRank(bool isShow)
    {
        if (_activity is null) return;
        ServerRequest.Send<Proto_Activity_WorldBoss__getRank>(Proto_Activity_WorldBoss__getRank.GetUrl(_activity.act_id), body =>
        {
            _rankData = body;
            if (Hub is not null) refresh_rank(isShow);
        });
    }

    void refresh_rank(bool isShow)
    {
        if (!isShow) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Activity_rank);
        UIMgr.CmdUI<UICmd_UI_Activity__showRank>.Send(
            [.. (_rankData?.ROOM_RANK ?? []).Where(static row => row is not null).OrderBy(static row => row.rank)]);
    }
}

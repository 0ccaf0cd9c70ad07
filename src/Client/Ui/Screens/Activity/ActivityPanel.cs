namespace Kazro.Client.Ui;

/// <summary>
/// Base of the hub's pages, one for each kind of activity: its name, its team, and its buttons while it is open.
/// </summary>
public abstract class ActivityPanel : Component
{
    public Label uiLabel_title;
    public SceneObject uiObj_buttons;
    public TeamHeads uiScript_heads;

    protected ProtoData_Activity_ActivityData? _activity;
    protected Buddy?[]? _buddyList;

    protected abstract ActivityType Kind { get; }
    protected GameData_Level? Level => _activity is null ? null : LevelRows.Find(_activity.level_id);
    protected static UI_Activity? Hub => UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity);

    public virtual void Init(ProtoData_Activity_ActivityData? in_activity, bool in_open)
    {
        _activity = in_activity;
        uiObj_buttons.Active = in_open;
        if (in_activity is null) return;
        uiLabel_title.Text = in_activity.name;
        uiScript_heads.Show(in_activity.level_id, _buddyList = UI_Team.GetNowLevelTeam(in_activity.level_id));
        refresh(in_activity);
    }

    public void CB_team()
    {
        if (!ActivityEntry.MayPress(nameof(CB_team)) || _activity is null || !MayChooseTeam(_activity)) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Team);
        UIMgr.CmdUI<UICmd_UI_Team__ProtoBack>.Send(
            _activity.level_id, Level is { gveType: > 0 } ? ToLobby : null, null, Kind, _activity, CallBack_refreshTeamHead);

        // A co-op dungeon is entered from a room.
        void ToLobby()
        {
            UIMgr.CmdUI<UICmd_BackUI>.Send(Name_UI.UI_Team);
            UI_GVETeam.Open(_activity!.act_id);
        }
    }

    public virtual void CallBack_refreshTeamHead(Buddy?[]? in_buddyList)
    {
        if (this == null || Hub is null || _activity is null) return;
        uiScript_heads.Show(_activity.level_id, _buddyList = in_buddyList);
    }

    /// <summary>Shows all but name and team.</summary>
    protected abstract void refresh(ProtoData_Activity_ActivityData in_activity);

    protected virtual bool MayChooseTeam(ProtoData_Activity_ActivityData activity) => ActivityEntry.Allows(activity);

    /// <summary>With the team that the page shows. Buttons of the same key share their pause.</summary>
    protected void Enter(string key)
    {
        if (ActivityEntry.MayPress(key) && _activity is not null && Level is { } level && ActivityEntry.Allows(_activity, level))
            UI_Team.EnterLevel(level.ID, _buddyList, null, Kind, _activity, 1, false);
    }

    protected static string SeasonTimes(long begins, long ends)
    {
        return Time("Code_UI_Activity_Survival__start", begins) + new string(' ', 8)
            + Time("Code_UI_Activity_Survival__end", ends);

        static string Time(string key, long seconds) =>
            Localization.Get(key) + Misc.Timestamp2FormattedString(seconds, "yyyy/MM/dd HH:mm:ss");
    }

    /// <summary>The item that the activity costs, also in the top bar.</summary>
    protected static void ShowCostItem(Sprite icon, ItemTipTrigger tip, int itemId)
    {
        tip.Reset();
        if (!Belongings.ShowIcon(icon, itemId)) return;
        tip.Init(itemId, 0);
        Hub?.CallBack_refreshTopCostItem(itemId);
    }

    /// <summary>The activity's own words, with its dates and hours.</summary>
    protected static string Description(ProtoData_Activity_ActivityData activity) =>
        LevelLooks.Lines(GLMisc.Format(activity.desc, ActivityNowIntro.getTimeStr1(activity),
            ActivityNowIntro.getTimeStr2(activity)));

    /// <summary>
    /// A level's rewards: the common ones, what bonuses add for a line-up if one is given, the activity's, the month card's.
    /// </summary>
    protected static List<List<int>> RewardsOf(GameData_Level level, Buddy?[]? lineUp = null) =>
    [
        .. GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr(level.rewardType), LevelRewardType.Common) ?? [],
        .. GLMisc.ParseRewardsType(lineUp is null ? null : GLMisc.GetExtraOutputGain(level.ID, lineUp), LevelRewardType.Extra)
            ?? [],
        .. GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr(level.actRewardType), LevelRewardType.Act) ?? [],
        .. GLMisc.ParseRewardsType(GLMisc.ParseMultiIntFromStr(level.vipRewardType), LevelRewardType.Vip) ?? [],
    ];
}

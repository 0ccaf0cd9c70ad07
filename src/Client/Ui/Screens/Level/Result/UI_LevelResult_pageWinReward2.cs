using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>What a won level gave, and the ways on: back, to the story's next level, or the activity's level again.</summary>
public sealed class UI_LevelResult_pageWinReward2 : ResultPage
{
    public const int NUMBER_MAX_TEAM_MEMBER = Team.Seats;
    const float LevelUpAfter = 0.8f;

    public UICtrl_LevelResult_reward2List uiCtrl_rewardList;
    public UI_LevelResult_HeadSlot[] uiArrScript_head = [];
    public PricedWay uiScript_next, uiScript_retry;

    /// <summary>Tells of the main character's new level. Nobody leaves before.</summary>
    Action? _levelUp;

    /// <summary>The item of a buddy gained in the level, which is shown after it; -1 for none.</summary>
    public static int ShowNewBuddyItemId { get; set; } = -1;

    static GameData_Level? Played => LevelSwitchMgr.GetLevelContext()?.LevelGameData;
    static GameData_Level? Next =>
        Played is { type: (int)EnumLevelType.Main, autoNextLevel: > 0 } level ? LevelRows.Find(level.autoNextLevel) : null;

    public void RefreshData(LevelContext in_context, ProtoData_LevelResultReward? in_reward)
    {
        Buddy[] team = in_reward is null
            ? []
            : [.. Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current?.Standings.OfType<Buddy>() ?? []];
        if (in_reward is not null) uiCtrl_rewardList.RefreshData(in_reward);
        UI_LevelResult_HeadSlot.ShowAll(uiArrScript_head, team, in_reward?.exp ?? 0);
        uiScript_next.Show(Next);
        uiScript_retry.Show(Played?.IsRepeatableActivity == true ? Played : null);
        Buddy? hero = Array.Find(team, static buddy => buddy == buddy.OwnerPlayer?.BuddySubSystem.Main);
        _levelUp = hero is null ? null : LevelUpOf(hero, in_reward!.exp);
        if (_levelUp is not null) BeginTask(Task_TellLevelUp());
        if (ShowNewBuddyItemId >= 1 && Singleton<DataHub>.Get().GetData<GameData_Item>(ShowNewBuddyItemId) is { } buddy)
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_RewardShow);
            UIMgr.CmdUI<UICmd_UI_RewardShow__SetContent>.Send(buddy);
        }
        ShowNewBuddyItemId = -1;
    }

    public override void Confirm() => CB_quit();
    public void CB_quit() { if (!TellLevelUp()) LevelSwitchMgr.QuitLevel(true); }

    public void CB_nextMain()
    {
        if (TellLevelUp() || Next is not { } next || !next.CheckCost(next.CostFor(null))) return;
        LevelSwitchMgr.QuitLevel(false);
        UI_Team.EnterLevel(next.ID, UI_Team.GetNowLevelTeam(next.ID), null, ActivityType.End, null, 1, false);
    }

    public void CB_retry()
    {
        if (TellLevelUp()) return;
        if (LevelSwitchMgr.GetLevelContext() is { Activity: { } activity } run && run.LevelGameData.IsRepeatableActivity)
            ActivityDetail__Level.EnterActivityLevel(activity);
    }

    static Action? LevelUpOf(Buddy hero, int exp)
    {
        int before = GLMisc.GetBuddyLevel(hero.ID, hero.Exp - exp), now = hero.Level;
        if (before >= now || hero.BindChar.OrNull() is not { } character) return null;
        return () =>
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_LevelUp);
            UIMgr.CmdUI<UICmd_UI_LevelUp__SetContent>.Send(character, before, now);
        };
    }

    // Once the bars have run, and the new friend has been seen.
    IEnumerator Task_TellLevelUp()
    {
        yield return Wait.Seconds(LevelUpAfter);
        while (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_RewardShow)) yield return null;
        TellLevelUp();
    }

    bool TellLevelUp()
    {
        if (_levelUp is not { } tell) return false;
        _levelUp = null;
        tell();
        return true;
    }
}

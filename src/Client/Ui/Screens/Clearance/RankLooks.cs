namespace Kazro.Client.Ui;

/// <summary>What the screens of the player's rank read and draw alike.</summary>
static class RankLooks
{
    public static ClearanceSystem Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem;

    public static GameData_ClearanceLevel? Row(int level) => Singleton<DataHub>.Get().GetData<GameData_ClearanceLevel>(level);

    public static AtlasSprite? Icon(GameData_ClearanceChallenge challenge) =>
        UIAtlasMgr.UI_Clearance.GetSprite(challenge.iconName);

    public static bool IsDone(this ClearanceSystem rank, int challenge) =>
        rank.GetChallengeStatus(challenge) == EnumClearanceChallengeStatus_client.Completed;

    public static bool PointsWait(this ClearanceSystem rank, int challenge) =>
        rank.IsDone(challenge) && !rank.IsChallengeScoreGot(challenge);

    /// <summary>The player's experience since a rank began, and how much leads through it; none for the last rank.</summary>
    public static (int Have, int Span)? WayThrough(GameData_ClearanceLevel row)
    {
        int before = Row(row.ID - 1)?.levelExp ?? 0;
        return Row(row.ID + 1) is null ? null : (Math.Max(0, Rank.Exp - before), Math.Max(1, row.levelExp - before));
    }

    /// <summary>Shows what a reward holds, with a button that claims it.</summary>
    public static void Offer(string title, string rewards, bool canClaim, Action claim)
    {
        List<ProtoData_Item> items = [.. GLMisc.ParseMultiIntFromStr(rewards).Where(static entry => entry.Count == 4)
            .Select(static e => Belongings.Record(e[0], e[1], e[2], e[3]))];
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopRewardDetail);
        UIMgr.CmdUI<UICmd_UI_PopRewardDetail__SetContent>.Send(title, "", items, true, canClaim, false,
            Localization.Get("UI_TaskEveryDay_v2__get"), claim);
    }
}

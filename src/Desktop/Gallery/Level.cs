/*
 * Shows the screens around a level: some are opened outright and then fed by a command or a
 * signal, while those that belong to a battle first enter a real level. In enters the level, waits
 * until it runs calmly and then performs the action that brings up the screen. Ended builds on In:
 * it sends the signal for a win or a loss and waits for the result screen. The later pages of the
 * result run a simpler sample to its end and carry on from there, so a change to In or Ended
 * reaches them too.
 */
using Kazro.Client.Battle;
using Kazro.Client.Combat;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The ways into a level, what is shown over it, and its endings.</summary>
static class LevelSamples
{
    /// <summary>
    /// A level that costs nothing and closes once it is won, one that never closes, one with bonuses of every sort, one with
    /// stars left to earn.
    /// </summary>
    const int Free = 601, Usual = 1101, Favoured = 1203, Unplayed = 2101;

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    /// <summary>
    /// Looks the map up anew at each use, and the mark hides a possible null, so the map must be
    /// opened before this is used, as ShowMap does.
    /// </summary>
    static UI_Chapter Map => UIMgr.GetUI<UI_Chapter>(Name_UI.UI_Chapter)!;
    /// <summary>
    /// May be null in spite of the mark: Ended polls it until the screen exists, and the samples
    /// that build on Ended can then use it without a check.
    /// </summary>
    static UI_LevelResult Result => UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult)!;

    public static void UI_Chapter() => ShowMap(EnumLevelDiff.Normal, 1101, false);
    public static void UI_Chapter__hard() => ShowMap(EnumLevelDiff.Hard, Unplayed, false);
    public static void UI_Chapter__second() => ShowMap(EnumLevelDiff.Normal, Favoured, false);
    public static void UI_Chapter__entrance() => ShowMap(EnumLevelDiff.Hard, Unplayed, true);

    public static void UI_Chapter__multiplier()
    {
        ShowMap(EnumLevelDiff.Normal, Favoured, true);
        Map.CB_showBurn();
    }

    public static void UI_Team() => Client.Ui.UI_Team.Open(1101, null);

    public static void UI_LevelEntrance()
    {
        Open(Name_UI.UI_LevelEntrance);
        UIMgr.CmdUI<UICmd_UI_LevelEntrance__setContent>.Send(103);
    }

    public static void UI_LevelEntrance_Random()
    {
        Open(Name_UI.UI_LevelEntrance_Random);
        UIMgr.CmdUI<UICmd_UI_LevelEntrance_Random__setContent>.Send(Free);
    }

    public static void UI_Sweep() => Client.Ui.UI_Sweep.TryOpen(1105, Client.Ui.UI_Team.GetNowLevelTeam(1105), null);
    public static void UI_DungeonGain() => Client.Ui.UI_DungeonGain.Open(Favoured);
    public static void UI_DungeonGain__all() => Client.Ui.UI_DungeonGain.Open(Unplayed);
    public static void UI_AssistCombat_confirm() => Open(Name_UI.UI_AssistCombat_confirm);

    public static void UI_LevelUp()
    {
        Open(Name_UI.UI_LevelUp);
        UIMgr.CmdUI<UICmd_UI_LevelUp__SetContent>.Send(Master.BuddySubSystem.Main!.BindChar!, 11, 12);
    }

    public static void UI_RespawnBuy()
    {
        GameData_Respawn price = Singleton<DataHub>.Get().GetData<GameData_Respawn>(1)!;
        Open(Name_UI.UI_RespawnBuy);
        // The count follows the account instead of being fixed: it is two more than the player
        // holds of the price's item, so 3 held sends 5 and none held sends 2.
        UIMgr.CmdUI<UICmd_UI_RespawnBuy__SetContent>.Send(GLMisc.GetMyItemNumber(price.itemId) + 2, price);
    }

    public static IEnumerator UI_LevelCounter() => In(Free, static () =>
    {
        Open(Name_UI.UI_LevelCounter);
        Signals.Find<Signal_Level__GroupRiskTimer>()?.Invoke(20);
    });

    public static IEnumerator UI_Level() => In(Unplayed, static () =>
    {
        UIMgr.GetUI<UI_DungeonGain_Level>(Name_UI.UI_DungeonGain_Level)!.Callback_showDesc((int)GainSubject.All);
        Client.Ui.UI_LevelChallengeStarNotify.Tell(4, "【達成】コンボ 20/20");
    });

    public static IEnumerator UI_LevelTime() => In(Free, static () => UIMgr.CmdUI<UICmd_UI_LevelTime__SetTime>.Send(4));
    /// <summary>
    /// The action is empty because entering the level is all this sample does; what is to be seen
    /// must come from the level itself.
    /// </summary>
    public static IEnumerator UI_AssistCombat() => In(Free, static () => { });
    public static IEnumerator UI_DungeonGain_Level() => In(602, static () => { });
    public static IEnumerator UI_LevelChallengeStarNotify() =>
        In(Free, static () => Client.Ui.UI_LevelChallengeStarNotify.Tell(DecidingGoal.NoticeType + 9,
            "【達成】必須：5秒以内のダメージ 14820/12000"));
    public static IEnumerator UI_LevelQuit() => In(Unplayed, static () => Open(Name_UI.UI_LevelQuit));
    public static IEnumerator UI_LevelQuit_help() =>
        In(Free, static () => UIMgr.GetUI<UI_Level>(Name_UI.UI_Level)!.CB_showUITelescreen());

    public static IEnumerator UI_Respawn()
    {
        // Waits for the level to be calm before touching a fighter, since the manual one is looked
        // up in the running battle.
        yield return GameMain.RunTask(In(1102, static () => { }));
        // Looks up the manual fighter again every frame, so if another takes over after the first
        // falls, that one gets the buff too. A missing or dead fighter is passed over, and the
        // loop ends once the respawn screen is open or about to open.
        while (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Respawn))
        {
            if (Singleton<DCombatManager>.Get().GetManualCombater() is { Alive: true } fighter)
                fighter.CreateBuff(DCombatDefine.BuffTerminate, -1, null);
            yield return null;
        }
    }

    public static IEnumerator UI_LevelResult() => Ended(Unplayed, true);
    public static IEnumerator UI_LevelResult__lost() => Ended(1105, false);
    public static IEnumerator UI_LevelResult__lostInCity() => Ended(Free, false);

    public static IEnumerator UI_LevelResult__reward()
    {
        // The reward page is reached from the result screen, so the level has to be won and its
        // result shown first.
        yield return GameMain.RunTask(Ended(Usual, true));
        Result.GoonWinReward();
    }

    public static IEnumerator UI_LevelResult__players()
    {
        yield return GameMain.RunTask(Ended(Usual, true));
        Protocol.Body.Types.BATTLE_SC_PvpOver over = new();
        over.Scores[Master.UserID] = new() { Harm = 184_200, Combo = 46, Hit = 7, Mvp = 1 };
        // The second score belongs to the first friend in the list, so the account needs at least
        // one friend; an empty list throws here.
        over.Scores[Singleton<FriendManager>.Get().ListFriend[0].friend_id] = new() { Harm = 121_950, Combo = 31, Hit = 12 };
        Open(Name_UI.UI_LevelResult);
        UIMgr.CmdUI<UICmd_UI_LevelResult__SetGVEResult>.Send(over);
    }

    public static IEnumerator UI_LevelResult__teamReward()
    {
        // Runs the whole sample with the players' scores first, because the step after it
        // continues from the result that sample has sent to the screen.
        yield return GameMain.RunTask(UI_LevelResult__players());
        Result.GoonGVEWinReward();
    }

    static void ShowMap(EnumLevelDiff difficulty, int level, bool entrance)
    {
        // The map has to be open before it is told where to go, since Map finds nothing to call
        // until then.
        Open(Name_UI.UI_Chapter);
        Map.CallBack_gotoLevel(difficulty, level, entrance);
    }

    /// <summary>
    /// Enters with the team now set for that level and runs the action in the same step in which
    /// the wait ends. Whoever needs something that comes before the calm must not wait for this to
    /// finish; PlaceSamples starts it and watches for its own screen instead.
    /// </summary>
    internal static IEnumerator In(int level, Action show)
    {
        Client.Ui.UI_Team.EnterLevel(level, Client.Ui.UI_Team.GetNowLevelTeam(level), null, ActivityType.End, null, 1, false);
        // Both conditions must hold at the same check, so a level that is calm in its first half
        // second is still waited for.
        yield return Wait.Until(static () => GLMisc.GetFrameTime() > 0.5f && IsCalm());
        show();
    }

    /// <summary>As if its last group had fallen, or the player had given up.</summary>
    internal static void End(int level, bool won)
    {
        // A win is told as the purge of one group, whose number is the z of the level's parsed
        // endCondition: a z of 3 sends 3. The level therefore needs a row in the table, while a
        // loss sends the player's cancel and looks nothing up.
        if (won)
            Signals.Find<Signal_Level__GroupPurge>()?.Invoke(GLMisc.ParseVecIISFromStr(LevelRows.Find(level)!.endCondition).z);
        else Signals.Find<Signal_Level__PlayerCancel>()?.Invoke();
    }

    static IEnumerator Ended(int level, bool won)
    {
        yield return GameMain.RunTask(In(level, () => End(level, won)));
        yield return Wait.Until(static () => Result != null);
        // Counts from the moment the screen exists, so the samples that press on from here meet
        // one that has been up for 2.6 seconds.
        yield return Wait.Seconds(2.6f);
    }
}

/*
 * Shows the co-op screens by walking through them as a player would: the lobby opens, a quick join
 * leads to a room, and further samples press one more button. After links these steps, running the
 * earlier sample and letting it settle before the next press. The invitation and loading screens
 * skip the lobby and are filled from the friend list. Fall is no sample: Inspector runs it to make
 * the player's team lose a battle.
 */
using static Kazro.Desktop.Gallery;
using Screens = Kazro.Client.Ui;

namespace Kazro.Desktop;

/// <summary>The co-op lobby, a room of simulated players, and what is seen around their battle.</summary>
static class TogetherSamples
{
    const int Dungeon = 801;

    static Screens.UI_GVETeam Lobby => UIMgr.GetUI<Screens.UI_GVETeam>(Name_UI.UI_GVETeam)!;
    /// <summary>
    /// Null until a room has been joined, in spite of the mark; UI_GVETeam_TeamRoom waits for it
    /// before the samples that build on it use it.
    /// </summary>
    static Screens.UI_GVETeam_TeamRoom Room => UIMgr.GetUI<Screens.UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom)!;

    public static IEnumerator UI_GVETeam()
    {
        // The list of rooms is awaited below, so the connection to the gate has to stand before
        // the lobby opens.
        yield return Wait.Until(static () => Singleton<GameOnlineManager>.Get().IsSocketConnected(SocketType.Gate));
        Screens.UI_GVETeam.Open(Dungeon);
        yield return Wait.Until(static () => Lobby.uiCtrl_teamRoomList.Rows.Count > 0);
    }

    public static IEnumerator UI_GVETeam__create() => After(UI_GVETeam(), static () => Lobby.CB_createRoom());
    public static IEnumerator UI_GVETeam__search() => After(UI_GVETeam(), static () => Lobby.CB_searchTeam());
    public static IEnumerator UI_GVETeam__wait() => After(UI_GVETeam(), static () => Lobby.uiCtrl_pageWait.Open());

    public static IEnumerator UI_GVETeam_TeamRoom()
    {
        yield return GameMain.RunTask(After(UI_GVETeam(), static () => Lobby.CB_quickJoin()));
        // An empty seat appears as null in the team, so this waits until every seat is taken.
        yield return Wait.Until(static () => Room != null && !Room.Callback_getCurrentTeam().Contains(null));
    }

    public static IEnumerator UI_GVETeam_TeamRoom__menu() =>
        After(UI_GVETeam_TeamRoom(), static () => Room.Callback_moreOperate(Room.Callback_getCurrentPlayer()[0]));

    public static IEnumerator UI_GVETeam_TeamRoom__invite() => After(UI_GVETeam_TeamRoom(), static () => Room.Callback_invite());

    public static void UI_GVETeam_InviteTip()
    {
        ProtoData_Friend_Info friend = Singleton<FriendManager>.Get().ListFriend[0];
        Open(Name_UI.UI_GVETeam_InviteTip);
        UIMgr.CmdUI<UICmd_UI_GVETeam__inviteTip>.Send(new GVETeam_tip(1, friend.friend_id, 1, friend.user_name));
    }

    public static void UI_GVETeam_Loading()
    {
        // Takes up to three friends; with fewer the screen simply gets fewer players, and with
        // none an empty list.
        List<GVETeam_player> players = [.. Singleton<FriendManager>.Get().ListFriend.Take(3)
            .Select(static friend => new GVETeam_player
            {
                userId = friend.friend_id,
                name = friend.user_name,
                portrait = friend.portrait,
                frame = friend.box,
            })];
        Open(Name_UI.UI_GVETeam_Loading);
        // The second list needs one entry for each player, so the player's own standings are
        // repeated, or null where there is no current team.
        UIMgr.CmdUI<UICmd_UI_GVETeam__loading>.Send(players,
            [.. players.Select(static _ => Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current?.Standings)], false);
        // Gives each player a different progress: 100, 65 and 30. The step of 35 stays above zero
        // only for three players, so a longer list needs a smaller one.
        for (int i = 0; i < players.Count; i++)
        {
            UIMgr.GetUI<Screens.UI_GVETeam_Loading>(Name_UI.UI_GVETeam_Loading)!.Callback_updateProg(players[i].userId,
                100 - 35 * i);
        }
    }

    /// <summary>Without a battle, and so with nobody to watch.</summary>
    public static void UI_WatchBattle()
    {
        OpenAlone(Name_UI.UI_WatchBattle);
        UIMgr.GetUI<Screens.UI_WatchBattle>(Name_UI.UI_WatchBattle)!.uiObj_nodeRevive.Active = false;
    }

    /// <summary>The player's team gives in, one after the other, by a command that every client of the battle runs.</summary>
    internal static IEnumerator Fall()
    {
        // Asks for the team again each round and stops when there is none or its Hp has reached
        // zero.
        while (Singleton<DCombatManager>.Get().GetManualCombatTeam() is { Hp: > 0 } team)
        {
            // Nobody may be on stage between two fighters; that round then only waits.
            if (team.GetStagedCombater() is { } fighter)
                DCombatFramePlayer.Current!.SubmitCmd(fighter.CreateCmd(DCombatDefine.Cmd.Fail));
            yield return Wait.RealSeconds(0.3f);
        }
        // They have left with their health, which the level doesn't take for a death.
        Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.PlayerDead);
    }

    /// <summary>
    /// The sample must have finished and the screen settled before the step runs, since the steps
    /// use Lobby or Room without checking for null.
    /// </summary>
    static IEnumerator After(IEnumerator sample, Action step)
    {
        yield return GameMain.RunTask(sample);
        yield return GameMain.RunTask(Settle());
        step();
    }
}

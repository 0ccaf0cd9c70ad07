using System.Collections;

namespace Kazro.Client.Ui;

// Who sits where, as the gate tells it, and what that lets the player press.
public sealed partial class UI_GVETeam_TeamRoom
{
    const float TEAMPLAYER_START_Y = 255, TEAMPLAYER_OFFSET_Y = -225, TEAMPLAYER_MORE_OFFSET_Y = -305, MOREOP_OFFSET_Y = -44;

    /// <summary>
    /// They wait for the room's content, and behind a newcomer whose name is being fetched: he may be ready already.
    /// </summary>
    readonly Queue<GATE_SC_TeamUpdate> _updates = [];
    bool _isSeating, _isLeader;

    IEnumerable<UICtrl_GVETeam_teamPlayer> Taken => listCtrl_teamPlayer.Where(static seat => seat.Player is not null);
    bool IsMenuOpen => Coop.IsShown(uiCtrl_moreOp.Object);

    public List<GVETeam_player> Callback_getCurrentPlayer() => [.. Taken.Select(static seat => seat.Player!)];
    public List<Buddy?[]?> Callback_getCurrentTeam() => [.. Taken.Select(static seat => seat.Team)];
    public void Callback_refreshPlayerBuddy(int in_userId) => SeatOf(in_userId)?.Callback_setTeamBuddy();
    public void refreshTeam(int in_userId, GVETeam_player in_player) => SeatOf(in_userId)?.Init(in_player, false);

    /// <summary>Opens the menu below a member, or closes it when it is his already.</summary>
    public void Callback_moreOperate(GVETeam_player? in_player)
    {
        if (in_player is null) return;
        bool opens = !IsMenuOpen || uiCtrl_moreOp.Player?.userId != in_player.userId;
        Coop.Show(uiCtrl_moreOp.Object, opens);
        if (opens) uiCtrl_moreOp.Init(SeatOf(in_player.userId)?.Player, _isLeader);
        reposTeamPlayer();
    }

    public void CB_detail() => CB_closeMoreOp();

    public void CB_closeMoreOp()
    {
        if (!IsMenuOpen) return;
        Coop.Show(uiCtrl_moreOp.Object, false);
        reposTeamPlayer();
    }

    UICtrl_GVETeam_teamPlayer? SeatOf(int userId) => listCtrl_teamPlayer.Find(seat => seat.Player?.userId == userId);

    void initTeamPlayer(List<GVETeam_player> members, int max)
    {
        for (int i = 0; i < listCtrl_teamPlayer.Count; i++)
            listCtrl_teamPlayer[i].Init(i < max ? members.ElementAtOrDefault(i) : null, i >= max);
        reposTeamPlayer();
    }

    void reposTeamPlayer()
    {
        listCtrl_teamPlayer = [.. listCtrl_teamPlayer.OrderBy(
            static seat => (seat.Player is null, seat.Player?.isLeader != true, seat.Player?.userId ?? 0))];
        float y = TEAMPLAYER_START_Y;
        foreach (UICtrl_GVETeam_teamPlayer seat in listCtrl_teamPlayer)
        {
            bool hasMenu = IsMenuOpen && seat.Player is { } member && member.userId == uiCtrl_moreOp.Player?.userId;
            seat.Transform.LocalPosition = seat.Transform.LocalPosition with { Y = y };
            if (hasMenu)
                uiCtrl_moreOp.Transform.LocalPosition = uiCtrl_moreOp.Transform.LocalPosition with { Y = y + MOREOP_OFFSET_Y };
            y += hasMenu ? TEAMPLAYER_MORE_OFFSET_Y : TEAMPLAYER_OFFSET_Y;
        }
    }

    void refreshButtons()
    {
        UICtrl_GVETeam_teamPlayer? own = SeatOf(Master.UserID);
        _isLeader = own?.Player!.isLeader ?? _isLeader;
        bool isReady = own is { Ready: true }, allReady = Taken.All(seat => seat.Ready || seat == own);
        bool areEnough = Taken.Count() >= _roomData!.minPlayer && Taken.Count() <= _roomData.maxPlayer;
        bool canPay = Level is not { } level || Master.PackageSubSystem.GetItemNumber(level.succ_itemid) >= level.succ_itemnum;
        uiObj_btnStart.Active = _isLeader;
        uiObj_btnReady.Active = !_isLeader && !isReady;
        uiObj_btnCancel.Active = !_isLeader && isReady;
        GLMisc.SetButtonEnable(uiObj_btnReady, canPay, false);
        firstStart.IsOn = allReady && areEnough && canPay && Level is not null;  // framed anew each time that it can be pressed
        // One who is ready and not ready in turn would keep the leader even from sending him away.
        if (!firstStart.IsOn && Interface.Selected == uiObj_btnStart && Interface.Page == Object) Interface.DeafUntil = 0;
        GLMisc.SetButtonEnable(uiObj_btnStart, firstStart.IsOn, false);
        if (!canPay) uiLabel_state.Text = Localization.Get(Name_FloatText.NotEnoughItem);
        else if (!_isLeader) uiLabel_state.Text = "";
        else if (!areEnough) uiLabel_state.Text = LevelLooks.Text("UI_GVE_needPlayers", _roomData.minPlayer);
        else if (allReady) uiLabel_state.Text = "";
        else uiLabel_state.Text = Localization.Get("UI_GVE_waitMembers");
    }

    void network_teamUpdate(GATE_SC_TeamUpdate body)
    {
        if (!IsOpen)
        {
            // The gate echoes the player's own leaving.
            if (!_hasLeft) UI_FloatText.Tell(Name_FloatText.FailCreateGroup);
            return;
        }
        _updates.Enqueue(body);
        ApplyUpdates();
    }

    void network_adjustBuddy(GATE_SC_TeamDirty body)
    {
        if (!IsOpen) Debug.LogWarning("error!");
        else if (body.UserID != Master.UserID)
        {
            Singleton<GameOnlineManager>.Get().FollowNotice($"{nameof(GATE_SC_TeamDirty)}{body.UserID}", () =>
            {
                if (IsOpen) Callback_refreshPlayerBuddy(body.UserID);
            });
        }
    }

    void ApplyUpdates()
    {
        while (_roomData is not null && !_isSeating && IsOpen && _updates.TryDequeue(out GATE_SC_TeamUpdate? update))
        {
            if (update.Method == "add") Seat(update);
            else if (update.Method == "remove" && update.Members.Contains(Master.UserID)) BeRemoved();
            else foreach (int member in update.Members) Apply(update.Method, member);
            if (IsOpen) refreshButtons();
        }
    }

    void Apply(string method, int member)
    {
        switch (method)
        {
            case "remove":
                SeatOf(member)?.Init(null, false);
                if (uiCtrl_moreOp.Player?.userId == member) CB_closeMoreOp();
                break;
            case "ready" or "active":
                SeatOf(member)?.Callback_ready(method == "ready");
                // By keys a double press would ready him again.
                if (method == "active" && member == Master.UserID && !_isLeader) UIMgr.LetHandsRest();
                break;
            case "leader":
                foreach (UICtrl_GVETeam_teamPlayer seat in Taken) seat.Callback_leader(seat.Player!.userId == member);
                if (member != Master.UserID) break;
                CB_cancelReady();
                BeginTask(LetHandsRest());
                break;
        }
    }

    /// <summary>"Start" has come to where he may still press. What lies over it keeps nobody waiting.</summary>
    IEnumerator LetHandsRest()
    {
        while (Interface.Page != Object || uiCtrl_pageInivite.Object.Active) yield return null;
        UIMgr.LetHandsRest();
    }

    // Also when the server doesn't tell who he is, a member has his seat.
    void Seat(GATE_SC_TeamUpdate update)
    {
        _isSeating = true;
        Rooms.Proto_getUserDataBatch([.. update.Members], Known, Known);

        void Known()
        {
            _isSeating = false;
            if (!IsOpen) return;
            foreach (GVETeam_player member in GLMisc.GetGVETeamPlayerList(update.Members, update.LeaderID, Rooms.UserBriefData))
                if (SeatOf(member.userId) == null)
                    listCtrl_teamPlayer.Find(static seat => seat.Player is null)?.Init(member, false);
            refreshButtons();
            ApplyUpdates();
        }
    }

    void BeRemoved()
    {
        if (!_hasLeft)
        {
            Singleton<LevelDataManager>.Get().Clear();
            Rooms.Callback_removedFrom(_roomData!.roomId);
        }
        _hasLeft = true;
        closeMe();
    }
}

namespace Kazro.Client.Ui;

/// <summary>A seat of a co-op room: a member with his buddies, or room for one.</summary>
public sealed class UICtrl_GVETeam_teamPlayer : Component
{
    public SceneObject uiObj_nodeInvite, uiObj_nodePlayer, uiObj_nodeNone, uiObj_leader, uiObj_ready, uiObj_active;
    public UICtrl_GVETeam_buddy[] arrCtrl_buddy = [];
    public UIComponent_portrait uiComponent_portrait;
    public Label uiLabel_name, uiLabel_compositeValue;

    /// <summary>Another player's buddies were made for this seat, and end with it.</summary>
    Buddy?[] _fetched = [];

    public GVETeam_player? Player { get; private set; }
    /// <summary>An empty seat keeps nobody waiting.</summary>
    public bool Ready { get; private set; } = true;
    /// <summary>None until they have arrived.</summary>
    public Buddy?[]? Team { get; private set; }

    /// <param name="b_isNone">The room doesn't have this seat.</param>
    public void Init(GVETeam_player? in_player, bool b_isNone)
    {
        if (in_player?.userId != Player?.userId) ForgetTeam();
        Player = in_player;
        Coop.Show(uiObj_nodePlayer, in_player is not null);
        Coop.Show(uiObj_nodeInvite, in_player is null && !b_isNone);
        Coop.Show(uiObj_nodeNone, in_player is null && b_isNone);
        Callback_ready(in_player is not { ready: EnumReadyStatus.Active });
        if (in_player is null) return;
        uiObj_leader.Active = in_player.isLeader;
        uiLabel_name.Text = StrangerText.Plain(in_player.name);
        uiComponent_portrait.Init(in_player.userId == Coop.Master.UserID ? EnumPortraitType.Me : EnumPortraitType.Other,
            in_player.portrait, in_player.frame);
        adjustBuddy(Team);  // showing the seat has shown both looks of its slots
        Callback_setTeamBuddy();
    }

    public void Callback_ready(bool b_ready)
    {
        Ready = b_ready;
        uiObj_ready.Active = b_ready;
        uiObj_active.Active = !b_ready;
    }
    public void Callback_leader(bool b_isLeader) => uiObj_leader.Active = Player!.isLeader = b_isLeader;

    public void Callback_setTeamBuddy()
    {
        if (Player is not { userId: var userId }) return;
        if (userId == Coop.Master.UserID) adjustBuddy(Coop.Master.TeamSubSystem.Current?.Standings);
        else
        {
            Coop.Rooms.Proto_getUserData(userId, data =>
            {
                if (!this.IsAlive() || Player?.userId != userId) return;
                ForgetTeam();
                adjustBuddy(_fetched = GLMisc.GetSomeoneCurrentTeam(data?.TEAM_DATA?.TEAM_LIST, data?.BUDDY_LIST, null));
            });
        }
    }

    public void CB_click()
    {
        if (Player is null) Coop.RoomScreen?.Callback_invite();
        else if (Player.userId != Coop.Master.UserID) Coop.RoomScreen?.Callback_moreOperate(Player);
    }

    protected override void OnDestroyed() => ForgetTeam();

    void ForgetTeam()
    {
        foreach (Buddy? buddy in _fetched) buddy?.Dispose();
        _fetched = [];
        Team = null;
    }

    void adjustBuddy(Buddy?[]? buddies)
    {
        Team = buddies;
        for (int i = 0; i < arrCtrl_buddy.Length; i++)
            arrCtrl_buddy[i].Init(buddies?.ElementAtOrDefault(i), Player?.userId ?? 0, i);
        uiLabel_compositeValue.Text =
            $"{buddies?.OfType<Buddy>().Sum(static buddy => CompositeValueCalculator.GetCompositeValue(buddy, 0)) ?? 0}";
    }
}

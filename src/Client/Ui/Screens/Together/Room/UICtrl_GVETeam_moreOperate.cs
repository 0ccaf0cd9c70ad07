namespace Kazro.Client.Ui;

/// <summary>What can be done with another member; the leader can do more.</summary>
public sealed class UICtrl_GVETeam_moreOperate : Component
{
    public SceneObject uiObj_btnShift, uiObj_btnKickout;

    public GVETeam_player? Player { get; private set; }

    public void Init(GVETeam_player? in_player, bool b_isLeader)
    {
        if (in_player is not null)
        {
            Player = in_player;
            uiObj_btnShift.Active = b_isLeader;
            uiObj_btnKickout.Active = b_isLeader;
        }
    }

    public void CB_info()
    {
        if (Player is not { userId: > 0 }) return;
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopPlayerInfo);
        UIMgr.CmdUI<UICmd_UI_PopPlayerInfo__setContent>.Send(Player.userId, null);
    }

    public void CB_shift() => Ask(Coop.Rooms.SendReq_shiftLeader);
    public void CB_kickout() => Ask(Coop.Rooms.SendReq_kickout);

    void Ask(Action<int> request)
    {
        if (Player is null) return;
        request(Player.userId);
        Coop.RoomScreen?.CB_closeMoreOp();
    }
}

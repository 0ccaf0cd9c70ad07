using Kazro.Protocol;

namespace Kazro.Client.Ui;

/// <summary>A player who can be invited into the room, once.</summary>
public sealed class UIComponent_InvitePlayer : PlayerRow
{
    public SceneObject uiObj_online, uiObj_offline, uiObj_btnInvite, uiObj_invited;
    public Label uiLabel_composite, uiLabel_rnk;

    public void Init(GVETeam_inviteInfo in_info)
    {
        ShowPlayer(in_info.userId, in_info.portrait, in_info.frame);
        ShowName(in_info.name);
        uiLabel_composite.Text = $"{in_info.compositeValue}";
        uiLabel_rnk.Text = Coop.RankName(in_info.rnk) ?? Coop.RankName(0) ?? "";
        uiObj_online.Active = in_info.status == FRIEND_STATUS.Online;
        uiObj_offline.Active = in_info.status == FRIEND_STATUS.Offline;
        uiObj_btnInvite.Active = true;
        uiObj_invited.Active = false;
    }

    public void CB_invite()
    {
        Coop.RoomScreen?.Callback_invite(UserId);
        uiObj_btnInvite.Active = false;
        uiObj_invited.Active = true;
        Interface.Selected = uiObj_invited;  // who still presses invites nobody else
    }
}

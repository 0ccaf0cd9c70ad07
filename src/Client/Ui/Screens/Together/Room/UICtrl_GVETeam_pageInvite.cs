using Kazro.Protocol;

namespace Kazro.Client.Ui;

/// <summary>Players to invite into the room: friends, the guild, and those met lately.</summary>
public sealed class UICtrl_GVETeam_pageInvite : Component
{
    const int Friends = 0, Guild = 1, Recent = 2;

    static readonly string[] _nobodyKeys = ["UI_GVE_noPlayer__friend", "UI_GVE_noPlayer__guild", "UI_GVE_noPlayer__recent"];

    public UICtrl_GVETeam_buttonList uiCtrl_buttonList;
    public UICtrl_GVETeam_invitePlayerList uiCtrl_playerList;
    public Label uiLabel_noPlayer;

    int _index = -1;

    public void Init()
    {
        uiCtrl_buttonList.RefreshData([Friends, Guild, Recent]);
        _index = -1;
        Callback_switch(Friends);
    }

    public void Callback_switch(int in_index)
    {
        if (in_index == _index) return;
        uiCtrl_buttonList.RefeshComponentState(_index = in_index);
        uiLabel_noPlayer.Text = Localization.Get(_nobodyKeys[in_index]);
        if (in_index == Friends)
        {
            Show(Singleton<FriendManager>.Get().ListFriend.Select(static one =>
                Candidate(one.friend_id, one.user_name, one.comval, one.lvl, one.portrait, one.box, one.IsOnline)));
        }
        else if (in_index == Guild)
        {
            Coop.Rooms.Proto_getMyGuildMember(members => Show(members?.Where(static one => one.user_id != Coop.Master.UserID)
                .Select(static one => Candidate(one.user_id, one.user_name, one.comval, one.lvl, one.portrait, one.box,
                    IsOnline(one.loginTime, one.offTime)))));
        }
        else
        {
            Coop.Rooms.Proto_getRecentPlayer(partners =>
                Show(partners?.Select(static one => Candidate(one.user_id, one.user_name, one.comval, one.lvl, one.portrait,
                    one.box, IsOnline(one.loginTime, one.offTime)))));
        }

        void Show(IEnumerable<GVETeam_inviteInfo>? candidates)
        {
            if (_index != in_index) return;  // too late: another tab is open
            uiCtrl_playerList.RefreshData([.. candidates ?? []]);
            uiLabel_noPlayer.Object.Active = uiCtrl_playerList.Rows.Count == 0;
        }
    }

    public void CB_cancel() => Object.Active = false;

    static bool IsOnline(int loginTime, int offTime) => loginTime > offTime || offTime <= 0;

    static GVETeam_inviteInfo Candidate(int userId, string name, int rating, int rank, int portrait, int frame, bool isOnline) =>
        new()
        {
            userId = userId,
            name = name,
            compositeValue = rating,
            rnk = rank,
            portrait = portrait,
            frame = frame,
            status = isOnline ? FRIEND_STATUS.Online : FRIEND_STATUS.Offline,
        };
}

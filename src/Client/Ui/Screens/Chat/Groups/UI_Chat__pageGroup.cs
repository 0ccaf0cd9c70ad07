using ChatGroupInfo = Kazro.Protocol.ChatGroupInfo;

namespace Kazro.Client.Ui;

/// <summary>
/// The player's chat groups, as a page for the chat window. The window has no tab for it: it works wherever a layout places it.
/// </summary>
public sealed class UI_Chat__pageGroup : ChatPage
{
    public const int MasterRole = 1;
    const int _MAX_GROUP = 4, Online = 1;

    public SceneObject[] uiArrObj_btnGroupName = [];
    public Label[] uiArrLabel_btnGroupNameText = [];
    public Color ChosenColor = Color.White, UnchosenColor = Color.Black;
    public SceneObject uiObj_nowGroup;
    public Label uiLabel_nowGroupName, uiLabel_nowGroupId, uiLabel_nowGroupAnnounce;
    public UICtrl_Chat__pageGroup uiCtrl_groupMember;

    /// <summary>A group to choose when the next list comes; -1 for none.</summary>
    [NotAuthored] public int ManualChooseGroupId = -1;

    readonly SocketListener _listener = new();
    List<ChatGroupInfo> _listGroup = [];
    ChatGroupInfo? _nowGroup;

    public override CHAT_TYPE? Channel => CHAT_TYPE.Group;

    static int MasterId => Singleton<PlayerManager>.Get().Master.UserID;

    bool IsGroupMaster => _nowGroup?.Members.FirstOrDefault(static member => member.Value == MasterRole).Key == MasterId;

    /// <summary>Asks for the player's groups.</summary>
    public void Refresh() => Send(Cmd.GateCsChatGroupInfo, new GATE_CS_ChatGroupInfo());

    public override void SendInputMessage(string text)
    {
        if (_nowGroup is not null && text.Length > 0) Chat.SendGroupChatMessage(text, _nowGroup.GroupID);
    }

    public override void CallBack_newMessage(MessageData_client line)
    {
        if (line.DesUserId == _nowGroup?.GroupID) base.CallBack_newMessage(line);
    }

    /// <summary>A slot without a group leads to a new one.</summary>
    public void CB_clickGroup(int slot)
    {
        if (slot >= _listGroup.Count) UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat_createGroup);
        else if (_listGroup[slot] != _nowGroup) Choose(_listGroup[slot]);
    }

    public void CB_leaveGroup()
    {
        if (_nowGroup is not { GroupID: var id }) return;
        UI_PopConfirm.Ask(Localization.Get(IsGroupMaster ? "UI_Chat__groupOver" : "UI_Chat__groupOver2"),
            () => Send(Cmd.GateCsDeleteChatGroup, new GATE_CS_DeleteChatGroup { GroupID = id }), prefersNo: true);
    }

    public void CallBack_memberChoosed(UIComponent_chat_groupMember? row)
    {
        if (row == null || row!.UserId == MasterId) return;
        UI_PopPlayerInfo.Open(row.UserId, !IsGroupMaster ? null :
        [
            new VecPlayerOperation(Localization.Get("UI_Chat__groupKickOut"), EnumPlayerOperation.GroupKick, KickOut),
            new VecPlayerOperation(Localization.Get("UI_Chat__groupTransferAdmin"),
                EnumPlayerOperation.GroupAdminTransfer, HandOver),
        ]);
    }

    protected override void Fill()
    {
        ManualChooseGroupId = -1;
        _listGroup = [];
        Choose(null);
        Refresh();
    }

    protected override void OnCreated()
    {
        _listener.Listen<GATE_SC_ChatGroupInfo>(Cmd.GateScChatGroupInfo, TakeGroups);
        _listener.Listen<GATE_SC_DeleteChatGroup>(Cmd.GateScDeleteChatGroup, SomebodyLeft);
        _listener.Listen<GATE_SC_ChatGroupReMaster>(Cmd.GateScChatGroupRemaster, HandedOver);
        _listener.Listen<GATE_SC_ChatGroupKickOut>(Cmd.GateScChatGroupKickout, KickedOut);
        _listener.Listen<GATE_SC_ChatGroupMemberStatus>(Cmd.GateScChatGroupMemstatus, TakeStatus);
    }

    protected override void OnDestroyed() => _listener.Dispose();

    static void Send(Cmd cmd, Google.Protobuf.IMessage body) => Singleton<GameOnlineManager>.Get().SendMsg(cmd, body);

    ChatGroupInfo? Find(int? groupId) => _listGroup.Find(group => group.GroupID == groupId);

    void Choose(ChatGroupInfo? group)
    {
        _nowGroup = group;
        for (int slot = 0; slot < _MAX_GROUP; slot++)
        {
            ChatGroupInfo? inSlot = _listGroup.ElementAtOrDefault(slot);
            bool isChosen = group is not null && inSlot == group;
            GLMisc.SetButtonEnable(uiArrObj_btnGroupName[slot], !isChosen, false);
            uiArrLabel_btnGroupNameText[slot].Text = inSlot is null ? "+" : StrangerText.Plain(inSlot.Name);
            uiArrLabel_btnGroupNameText[slot].Color = isChosen ? ChosenColor : UnchosenColor;
        }
        uiObj_nowGroup.Active = group is not null;
        ShowLines(group is null ? [] : Chat.GetGroupMessage(group.GroupID), UI_Chat.EnumChatPage.Friend);
        if (group is null) return;
        uiLabel_nowGroupId.Text = $"{group.GroupID}";
        uiLabel_nowGroupName.Text = StrangerText.Plain(group.Name);
        uiLabel_nowGroupAnnounce.Text = StrangerText.Plain(group.Annoc);
        uiCtrl_groupMember.ResetPanelPosition();
        uiCtrl_groupMember.RefreshData(group.Members, group.Online);
    }

    void TakeGroups(GATE_SC_ChatGroupInfo body)
    {
        int? chosen = _nowGroup?.GroupID;
        _nowGroup = null;
        _listGroup = [.. body.Infos.Take(_MAX_GROUP).OrderBy(static group => group.GroupID)];
        foreach (ChatGroupInfo group in _listGroup) Chat.AddGroupOfflineMessage(group.Records);
        Choose(Find(ManualChooseGroupId) ?? Find(chosen) ?? _listGroup.FirstOrDefault());
        ManualChooseGroupId = -1;
    }

    void SomebodyLeft(GATE_SC_DeleteChatGroup body)
    {
        if (body.Result != (int)ERRORCODE.Success) return;
        if (body.Dissolved || body.UserID == MasterId)
        {
            if (body.GroupID == _nowGroup?.GroupID) _msgCtrl?.ClearComponent();
            Refresh();
        }
        else if (Find(body.GroupID) is { } group)
        {
            group.Members.Remove(body.UserID);
            group.Online.Remove(body.UserID);
            if (group == _nowGroup) Choose(group);
        }
    }

    void TakeStatus(GATE_SC_ChatGroupMemberStatus body)
    {
        if (Find(body.GroupID) is not { } group) return;
        foreach (int userId in body.UserIDs)
        {
            group.Online.Remove(userId);
            if (body.Status != Online) continue;
            group.Members.TryAdd(userId, 0);
            group.Online.Add(userId);
        }
        if (group == _nowGroup) uiCtrl_groupMember.RefreshMemberStatus(body.UserIDs, body.Status);
    }

    void KickOut(int userId)
    {
        if (MayRule(userId))
            Send(Cmd.GateCsChatGroupKickout, new GATE_CS_ChatGroupKickOut { TargetID = userId, GroupID = _nowGroup!.GroupID });
    }

    void HandOver(int userId)
    {
        if (MayRule(userId))
            Send(Cmd.GateCsChatGroupRemaster, new GATE_CS_ChatGroupReMaster { TargetID = userId, GroupID = _nowGroup!.GroupID });
    }

    bool MayRule(int userId) => IsGroupMaster && userId != MasterId;

    void HandedOver(GATE_SC_ChatGroupReMaster body)
    {
        if (body.Result == (int)ERRORCODE.Success) Refresh();
    }

    void KickedOut(GATE_SC_ChatGroupKickOut body)
    {
        if (body.Result != (int)ERRORCODE.Success) return;
        _msgCtrl?.ClearComponent();
        Refresh();
    }
}

namespace Kazro.Client.Ui;

/// <summary>The card of another player, with what can be done about him.</summary>
public sealed class UI_PopPlayerInfo : UIBase
{
    public TextureWidget uiTexture_nowAvatar;
    public Label uiLabel_nowAvatar, uiLabel_name, uiLabel_compositeValue, uiLabel_userId, uiLabel_createTime, uiLabel_clearancelv;
    /// <summary>By the number of their operation.</summary>
    public SceneObject[] uiArrObj_btn = [];
    public Grid uiGrid_buttons;

    /// <summary>What is offered; with an action where it is the opener's.</summary>
    readonly Dictionary<EnumPlayerOperation, Action<int>?> _dictBtnOperation = [];
    int _userId = -1;
    string _userName = "";

    static FriendManager Friends => Singleton<FriendManager>.Get();

    public static void Open(int userId, List<VecPlayerOperation>? moreOperations)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_PopPlayerInfo);
        UIMgr.CmdUI<UICmd_UI_PopPlayerInfo__setContent>.Send(userId, moreOperations);
    }

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_PopPlayerInfo__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        _userId = -1;
        _dictBtnOperation.Clear();
        _userName = uiLabel_name.Text = uiLabel_compositeValue.Text = uiLabel_userId.Text = uiLabel_createTime.Text =
            uiLabel_clearancelv.Text = "";
        ShowButtons();
    }

    public void CB_close() => closeMe();
    public void CB_addFriend() => CloseAnd(id => UI_RequestAddFriend.Open(id, _userName));
    public void CB_privateChat() => CloseAnd(id => UI_Chat.TalkTo(id, _userName));
    public void CB_specialAttention() => CloseAnd(Friends.AddSpecialInterest);
    public void CB_specialAttentionNo() => CloseAnd(Friends.RemoveSpecialInterest);
    public void CB_blockUser() => CloseAnd(id => Singleton<BlackListManager>.Get().AddBlackList(id, _userName));
    public void CB_110() => closeMe();

    public void CB_deleteFriend() =>
        CloseAnd(static id => UI_PopConfirm.Ask(Localization.Get("Code_UIComponent_chat_v2__deleteFriend"),
            () => Friends.DeleteFriend(id), prefersNo: true));

    public void CB_groupKickOut() => AskFirst("UI_Chat__groupKickOut2", EnumPlayerOperation.GroupKick);
    public void CB_groupBeAdmin() => AskFirst("UI_Chat__groupTransferAdmin2", EnumPlayerOperation.GroupAdminTransfer);

    void AskFirst(string question, EnumPlayerOperation operation) =>
        UI_PopConfirm.Ask(Localization.Get(question), () => CloseAnd(_dictBtnOperation.GetValueOrDefault(operation)),
            prefersNo: true);

    // Closed first: a full screen that opens next would otherwise keep the card to show it again.
    void CloseAnd(Action<int>? operation)
    {
        closeMe();
        operation?.Invoke(_userId);
    }

    void cmd_setContent(int in_userId, List<VecPlayerOperation>? in_addButton)
    {
        _userId = in_userId;
        uiLabel_userId.Text = $"{in_userId}";
        _dictBtnOperation.Clear();
        if (in_userId != Singleton<PlayerManager>.Get().Master.UserID)
            foreach (EnumPlayerOperation operation in OperationsOn(in_userId)) _dictBtnOperation[operation] = null;
        foreach (VecPlayerOperation more in in_addButton ?? []) _dictBtnOperation.TryAdd(more.EnumOperation, more.Action);
        ShowButtons();
        Singleton<PlayerManager>.Get().GetPlayerAsync(in_userId, callBack_refreshPlayerInfo,
            PlayerDataFlag.BaseData, force: true);
    }

    static IEnumerable<EnumPlayerOperation> OperationsOn(int userId)
    {
        bool isFriend = Friends.IsFriend(userId);
        if (isFriend)
        {
            yield return Friends.IsFriendSpecialInterest(userId)
                ? EnumPlayerOperation.SpecialAttentionNo
                : EnumPlayerOperation.SpecialAttention;
        }
        if (!Singleton<BlackListManager>.Get().IsInList(userId)) yield return EnumPlayerOperation.BlockUser;
        yield return isFriend ? EnumPlayerOperation.DeleteFriend : EnumPlayerOperation.AddFriend;
        yield return EnumPlayerOperation.GoChat;
    }

    void ShowButtons()
    {
        for (int i = 0; i < uiArrObj_btn.Length; i++)
            uiArrObj_btn[i].Active = _dictBtnOperation.ContainsKey((EnumPlayerOperation)i);
        uiGrid_buttons.Arrange();
    }

    void callBack_refreshPlayerInfo(Player player)
    {
        if (!this.IsAlive() || player.UserID != _userId) return;
        _userName = player.Name;
        uiLabel_name.Text = StrangerText.Plain(player.Name);
        // Of the player himself, the server tells neither.
        (int rating, int skinId) = player.IsMaster()
            ? (player.CompositeValueSubSystem.GetCompositeValue(0, 0), player.BuddySubSystem.Main?.Avatar?.Data?.ID ?? 0)
            : (player.OnlineCompositeValue, player.NetPlayerSkinId);
        uiLabel_compositeValue.Text = $"{Localization.Get("UI_Character__checkDetail3")} {rating}";
        uiLabel_createTime.Text = Misc.Timestamp2FormattedString(player.CreateTime, "yyyy/MM/dd");
        uiLabel_clearancelv.Text = GLMisc.GetClearanceLvName(player.ClearanceSubSystem.Level);
        if (Singleton<DataHub>.Get().GetData<GameData_ModelAvatar>(skinId) is { } skin)
        {
            uiTexture_nowAvatar.Texture = GLMisc.LoadUITexture(skin.icon, "Skin");
            uiLabel_nowAvatar.Text = skin.name;
        }
    }
}

namespace Kazro.Client.Ui;

/// <summary>A friend: whether he is there, and the gifts that go between him and the player.</summary>
public sealed class UIComponent_chat_friend : PartnerRow
{
    const int Sent = 1, Waiting = 1, Taken = 2;
    const string GiftEffect = "eff_UI_xingxing";

    static readonly Color OfflineChosen = new(220 / 255f, 220 / 255f, 220 / 255f),
        Offline = new(120 / 255f, 120 / 255f, 120 / 255f);

    public Label uiLabel_online;
    public SceneObject uiObj_btnSendFriendPoint, uiObj_btnReceiveFriendPoint, uiObj_specialInterest;

    readonly SingleRequest _request = new();
    bool _hasSentGift, _isOnline;

    static FriendManager Friends => Singleton<FriendManager>.Get();

    public override void Reset()
    {
        _hasSentGift = _isOnline = uiObj_btnSendFriendPoint.Active = uiObj_btnReceiveFriendPoint.Active =
            uiObj_specialInterest.Active = false;
        base.Reset();
    }

    public void Init(ProtoData_Friend_Info info)
    {
        ShowPlayer(info.friend_id);
        ShowName(info.user_name);
        uiObj_newMessage.Active = Singleton<MessageManager>.Get().IsFriendHaveNewMessage(UserId);
        _hasSentGift = info.send_gift_flag == Sent;
        _isOnline = info.IsOnline;
        ShowGiftButtons(info.rece_gift_flag == Waiting);
        UpdateSpecialAttention(info.follow == 1);
        uiLabel_online.Text = _isOnline ? Localization.Get("Code_UI_OnlineText")
            : UIComponent_guildMember.GetOffTimeText(Misc.GetServerTime_dt(), Misc.Timestamp2DateTime(info.offTime));
        uiLabel_online.Color = _isOnline ? Color.White : Offline;
        GLMisc.SetSpriteEnable(uiComponent_portrait.Object, _isOnline);
    }

    public override void SetChoose(bool isChosen)
    {
        base.SetChoose(isChosen);
        if (!_isOnline) uiLabel_online.Color = isChosen ? OfflineChosen : Offline;
    }

    /// <summary>A gift has come.</summary>
    public void RecvFriendPoint() => ShowGiftButtons(giftWaits: true);

    public void UpdateSpecialAttention(bool follows) => uiObj_specialInterest.Active = follows;

    public void CB_clickSend()
    {
        int friendId = UserId;
        UI_PopConfirm.Ask(Localization.Get("Code_UI_FloatText__sendFriendGift"), () => SendGift(friendId));
    }

    public void CB_clickReceive()
    {
        int friendId = UserId;
        _request.Send<Proto_Friend__acceptFriendPoint>(Proto_Friend__acceptFriendPoint.GetUrl(), body =>
        {
            Friends.SetReceFriendgift(friendId, Taken);
            Singleton<PlayerManager>.Get().Master.PackageSubSystem.UpdateData_numIncrease(body.DATA);
            UI_FloatText.Say("Code_UI_FloatText__getFriendGift");
            if (!Shows(friendId)) return;
            ShowGiftButtons(giftWaits: false);
            Sparkle(uiObj_btnReceiveFriendPoint, "ui/Play_ui_mainmenu_click_se_1");
        }, friendId);
    }

    protected override void Choose()
    {
        uiObj_newMessage.Active = false;
        UI_Chat.Shown?.uiPage_friend.CallBack_chooseFriend(UserId, UserName);
    }

    void SendGift(int friendId) =>
        _request.Ask<Proto_Friend__sendFriendPoint>(Proto_Friend__sendFriendPoint.GetUrl(), (body, errorOrResult) =>
        {
            if (body.RESULT == 1) GiftSent(friendId);
            else if (body.RESULT == Code.GiftLimitReached) UI_PopConfirm.Tell(Localization.Get("Code_UI_maxGIFT"));
            else Debug.LogError("Response error: " + errorOrResult);
        }, friendId);

    void GiftSent(int friendId)
    {
        Friends.SetSendFriendgift(friendId, Sent);
        Signals.Find<Signal_Friend__sendFriendPoint>()?.Invoke();
        if (!Shows(friendId)) return;
        _hasSentGift = true;
        uiObj_btnSendFriendPoint.Active = false;
        Sparkle(uiObj_btnSendFriendPoint, "ui/Play_ui_mainmenu_click_se_youqing");
    }

    void ShowGiftButtons(bool giftWaits)
    {
        uiObj_btnReceiveFriendPoint.Active = giftWaits;
        uiObj_btnSendFriendPoint.Active = !giftWaits && !_hasSentGift;
    }

    // Beside the button, which is hidden by now.
    static void Sparkle(SceneObject button, string sound)
    {
        UISound.Play(sound);
        if (GLMisc.PlayUIEffect(GiftEffect, button.Transform.Parent!, false) is { } effect)
            effect.Transform.LocalPosition = button.Transform.LocalPosition;
    }
}

namespace Kazro.Client.Ui;

/// <summary>Somebody's request for friendship, to be answered.</summary>
public sealed class UIComponent_chat_waitAcceptFriend : PlayerRow
{
    const int Refused = 1, Accepted = 2, OwnListFull = 3, OtherListFull = 4;

    public Sprite uiSprite_nameBg;
    public Label uiLabel_reason, uiLabel_time;

    public void Init(ProtoData_Friend_getRequestList request)
    {
        ShowPlayer(request.user_id, player =>
        {
            ShowName(player.Name);
            uiSprite_nameBg.Width = uiLabel_name.Width + UIComponent_chat.TEXT_BG_TRART_LENGTH_NAME;
        });
        uiLabel_reason.Text = StrangerText.Plain(request.message);
        uiLabel_time.Text = Misc.Timestamp2FormattedString(request.updated_at, "yyyy/MM/dd HH:mm:ss");
    }

    public void CB_clickAccept() => Confirm("Code_UI_FloatText__acceptFriend", accept: true, UserId);
    public void CB_clickReject() => Confirm("Code_UI_FloatText__rejectFriend", accept: false, UserId);

    // The row may show another request by the time of the yes.
    static void Confirm(string question, bool accept, int userId) => UI_PopConfirm.Ask(Localization.Get(question), () =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Friend__acceptRequest>(Proto_Friend__acceptRequest.GetUrl(), (body, errorOrResult) =>
            {
                if (body.RESULT == Code.FriendRequestGone) Drop(userId);
                else if (body.RESULT != 1) Debug.LogError("Response error: " + errorOrResult);
                else if (body.FRIEND_DATA is { } outcome) Take(outcome, userId);
            }, accept, userId));

    static void Take(ProtoData_Friend__acceptRequest outcome, int userId)
    {
        switch (outcome.type)
        {
            case Refused:
                Drop(userId);
                break;
            case Accepted:
                Singleton<FriendManager>.Get().AddNewFriend(outcome);
                Drop(userId);
                UI_Chat.Shown?.uiPage_friend.uiCtrl_suggestFriend.RemoveRequestItem(userId);
                break;
            case OwnListFull:
                UI_FloatText.Tell(Name_FloatText.MyFriendMax);
                break;
            case OtherListFull:
                UI_FloatText.Tell(Name_FloatText.NetFriendMax);
                break;
        }
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    static void Drop(int userId)
    {
        Singleton<FriendManager>.Get().Proto_Friend__getRequestList();
        UI_Chat.Shown?.uiPage_friend.uiCtrl_waitAcceptFriend.RemoveRequestItem(userId);
    }
}

namespace Kazro.Client.Ui;

/// <summary>Asks a player for his friendship, with a few words.</summary>
public sealed class UI_RequestAddFriend : UIBase
{
    public InputField uiInput_message;

    int _userId;

    public static void Open(int userId, string userName)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_RequestAddFriend);
        UIMgr.CmdUI<UICmd_UI_AddFriend__Init>.Send(userId, userName);
    }

    public static void Proto_Friend__requestBeFriend(int in_id, string in_message) =>
        ServerRequest.Send<Proto_Friend__requestBeFriend>(Net.Proto_Friend__requestBeFriend.GetUrl(),
            static _ => { }, in_id, in_message);

    protected override void setupDelegateCmd() =>
        registerDelegateFunc((UICmd_UI_AddFriend__Init)((userId, _) => _userId = userId));

    public override void Init()
    {
        base.Init();
        uiInput_message.Value = StrangerText.Format("UI_Frient_MyName", Singleton<PlayerManager>.Get().Master.Name);
    }

    public void CB_inputChange()
    {
        string message = uiInput_message.Value;
        int most = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_FRIEND_INVITE_WORD_LENGTH);
        if (message.Length > most)
            uiInput_message.Value = message[..(most > 0 && char.IsHighSurrogate(message[most - 1]) ? most - 1 : most)];
    }

    public void CB_requestAdd()
    {
        if (Singleton<FriendManager>.Get().IsFriend(_userId))
        {
            UI_FloatText.Tell(Name_FloatText.AlreadyFriend);
            return;
        }
        Proto_Friend__requestBeFriend(_userId, uiInput_message.Value);
        closeMe();
    }

    public void CB_cancel() => closeMe();
}

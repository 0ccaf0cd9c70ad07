namespace Kazro.Client.Ui;

/// <summary>The chat with the players who stand near by, over the city.</summary>
public sealed class UI_ChatBubble : UIBase
{
    public ChatInput uiScript_input;
    public UICtrl_Bubble__message uiCtrl_Msg;
    public UI_ChatBubble__portraitList uiChatBubble_portraitList;

    readonly List<Player> _listNearPlayer = [];

    /// <summary>The window, while it is open.</summary>
    public static UI_ChatBubble? Shown => UIMgr.GetUI<UI_ChatBubble>(Name_UI.UI_ChatBubble);

    protected override string StartAnimation => "UI_ChatBubble_Show";
    protected override string EndAnimation => "UI_ChatBubble_Hide";

    internal override bool TakesBackKey() => uiScript_input.TakesBackKey() || base.TakesBackKey();

    protected override void setupDelegateCmd() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Chat__NewBubbleMessage>(CallBack_newMessage);
    }

    public override void Init()
    {
        base.Init();
        ShowBackground(false);
        SceneSingleton<CityJoystickControl>.Get()?.setNewBubbleMsgSprite(false);
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        Refresh();
    }

    public override void Term()
    {
        base.Term();
        ShowBackground(true);
    }

    public void Refresh()
    {
        _listNearPlayer.Clear();
        Singleton<CitySyncManager>.Get().GetNearbyPlayers(CityJoystickControl._RADIUS_SCENES_NEAR_PLAYER, _listNearPlayer);
        uiChatBubble_portraitList.Refresh(uiCtrl_Msg, _listNearPlayer);
    }

    public void CB_CloseGroup() => closeMe();

    public void CB_insertEmoji(string code) => uiScript_input.InsertEmoji(code);

    public void CB_RefreshInput() => uiScript_input.Empty();

    public void CB_chatSend()
    {
        if (uiScript_input.Take(isShare: false) is { } text) uiChatBubble_portraitList.SendInputMessage(text);
    }

    public void UpdateNearPlayerName(int in_userID, string in_name) =>
        uiChatBubble_portraitList.uiCtrl_privateChatList.UpdateNearPlayerName(in_userID, in_name);

    /// <summary>Somebody who wasn't near has written.</summary>
    public void CB_addNewChatPortraitComponent(Player player)
    {
        if (!this.IsAlive() || IsListed(player.UserID)) return;
        _listNearPlayer.Add(player);
        uiChatBubble_portraitList.uiCtrl_privateChatList.AddNewMsgComponent(player);
    }

    void CallBack_newMessage(MessageData_client line)
    {
        if (!line.IsOn(CHAT_TYPE.Bubble)) return;
        PlayerManager players = Singleton<PlayerManager>.Get();
        if (line.SrcUserId == players.Master.UserID || IsListed(line.SrcUserId))
            uiChatBubble_portraitList.CallBack_newMessage(line);
        else if (line.DesUserId == players.Master.UserID) players.GetPlayerAsync(line.SrcUserId, CB_addNewChatPortraitComponent);
    }

    bool IsListed(int userId) => _listNearPlayer.Exists(player => player.UserID == userId);

    /// <summary>What of the city's screens lies where this one does.</summary>
    static void ShowBackground(bool isShown)
    {
        if (UIMgr.GetUI<UI_Chat_v1>(Name_UI.UI_Chat_v1) is { } strip) strip.uiObj_UIContent.Active = isShown;
        if (UIMgr.GetUI<UI_City>(Name_UI.UI_City) is { } city) city.uiObj_Means.Active = isShown;
        if (SceneSingleton<CityJoystickControl>.Get() is { } controls) controls.UpdateNearPlayerBtn = isShown;
    }
}

namespace Kazro.Client.Ui;

/// <summary>The strip in the city that shows the latest line of the world chat for a moment, and opens the chat.</summary>
public sealed class UI_Chat_v1 : UIBase
{
    const float _TIME_CHAT_MAX_STAY = 5, _TEXT_FULL_WIDTH = 470;

    public SceneObject uiObj_msgNode, uiObj_textDot;
    public Label uiLabel_text;
    /// <summary>Never shown: it measures the whole line.</summary>
    public Label uiLabel_textHide;

    float _lastMsgShowTime;

    protected override void setupDelegateCmd() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        _signals.Listen<Signal_Chat__NewMessage>(CallBack_newMessage);
    }

    protected override void Update()
    {
        if (uiObj_msgNode.Active && Now - _lastMsgShowTime > _TIME_CHAT_MAX_STAY) uiObj_msgNode.Active = false;
        base.Update();
    }

    public void CB_Open() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat);

    void CallBack_newMessage(MessageData_client? line)
    {
        if (line?.IsOn(CHAT_TYPE.Line) != true) return;
        _lastMsgShowTime = Now;
        uiObj_msgNode.Active = true;
        // With its brackets, a name like "facade" would be a colour.
        string sender = StrangerText.Plain(line.IsSystemMessage()
            ? $"[{Localization.Get("UIComponent_chat_system")}] "
            : $"[{line.SrcUserName}]");
        uiLabel_text.Text = uiLabel_textHide.Text = sender + UIComponent_chat.formatChatContent(line.Shown, out _);
        uiObj_textDot.Active = uiLabel_textHide.Width > _TEXT_FULL_WIDTH;
    }
}

namespace Kazro.Client.Ui;

/// <summary>The input of a chat with its hint and its emoji panel: the same in the chat window and in the bubble chat.</summary>
public sealed class ChatInput : Component
{
    public InputField uiInput;
    public SceneObject uiObj_uiInputTitle, uiObj_EmojiNode;
    public UICtrl_Chat__emoji uiCtrl_emoji;

    /// <summary>Enter was pressed after something was typed.</summary>
    public AuthoredEvent Enter = new();

    readonly ChatSendRules _rules = new();
    /// <summary>The panel was opened by a click, not through the frame.</summary>
    bool _wasClicked;

    /// <summary>The line to send, when there is one that may be sent.</summary>
    public string? Take(bool isShare)
    {
        if (!isShare) uiInput.TypeOn();
        return _rules.Take(uiInput, isShare);
    }

    public void Empty()
    {
        CB_chatEmojiClose();
        uiInput.Value = "";
    }

    public void InsertEmoji(string code)
    {
        if (code.Length == 0) return;
        uiInput.Value += code;
        CB_chatEmojiClose();
        uiInput.TypeOn();
    }

    public void CB_chatEmoji()
    {
        if (!ChatSendRules.HasRoomForEmoji(uiInput.Value)) return;
        _wasClicked = !Interface.HasAccepted;
        uiObj_EmojiNode.Active = true;
        uiCtrl_emoji.RefreshData();
    }

    public void CB_chatEmojiClose() => uiObj_EmojiNode.Active = false;

    /// <summary>Going back closes the panel before the chat; false without one.</summary>
    public bool TakesBackKey()
    {
        if (!uiObj_EmojiNode.Active) return false;
        CB_chatEmojiClose();
        if (_wasClicked) uiInput.TypeOn(despiteFrame: true);  // the back key itself has brought the frame
        return true;
    }

    // The field also submits when it is left, for the emoji button for instance.
    public void CallBack_inputSubmit()
    {
        if (!uiInput.IsSelected) return;
        // The question whether to connect again lies over the chat: the next Enter is for that.
        if (Singleton<GameOnlineManager>.Get().Asks) uiInput.IsSelected = false;
        else if (uiInput.Value.Length > 0) Enter.Invoke();
    }

    // Framed for who uses keys, the field still says what it is for.
    protected override void Update()
    {
        bool isTyping = uiInput.IsSelected && Interface.IsTyping;
        GLMisc.SetActive(uiObj_uiInputTitle, uiInput.Value.Length == 0 && !isTyping);
    }
}

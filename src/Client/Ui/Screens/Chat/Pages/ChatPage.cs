namespace Kazro.Client.Ui;

/// <summary>A page of the chat window: fills the window's message list from one channel, and sends to it.</summary>
public abstract class ChatPage : Component
{
    /// <summary>The window's list, from when the page is first shown.</summary>
    protected UICtrl_Chat__message? _msgCtrl;

    /// <summary>Whose new lines the window hands to the page; none for a page that gets them otherwise.</summary>
    public abstract CHAT_TYPE? Channel { get; }

    protected static MessageManager Chat => Singleton<MessageManager>.Get();

    public void Refresh(UICtrl_Chat__message list)
    {
        _msgCtrl = list;
        Fill();
    }

    public virtual void CallBack_newMessage(MessageData_client line) => _msgCtrl?.CallBack_newMessage(line);

    /// <summary>Sends a text that has passed the window's rules.</summary>
    public abstract void SendInputMessage(string text);

    /// <summary>Whose conversation is shown, -1 for none.</summary>
    public virtual int GetNowTalkingUserId() => -1;

    protected abstract void Fill();

    protected void ShowLines(IEnumerable<MessageData_client> lines, UI_Chat.EnumChatPage page)
    {
        _msgCtrl?.ResetPanelPosition();
        _msgCtrl?.RefreshData(lines, page);
    }
}

namespace Kazro.Client.Ui;

/// <summary>The message list of the bubble chat.</summary>
public sealed class UICtrl_Bubble__message : MessageList<UIComponent_chatBubble>
{
    public override void CallBack_newMessage(MessageData_client? line)
    {
        base.CallBack_newMessage(line);
        if (line is not null) Singleton<MessageManager>.Get().RemoveBubbleNewMessageUserID(line.SrcUserId);
    }

    protected override float HeightOf(MessageData_client line) => UIComponent_chatBubble.GetHeight(uiLabel_test, line);
}

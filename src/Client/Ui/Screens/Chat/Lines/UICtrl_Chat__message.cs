namespace Kazro.Client.Ui;

/// <summary>The message list of the chat window.</summary>
public sealed class UICtrl_Chat__message : MessageList<UIComponent_chat>
{
    protected override float HeightOf(MessageData_client line) => UIComponent_chat.GetHeight(uiLabel_test, line);
}

namespace Kazro.Client.Ui;

/// <summary>What the game itself has said in the world chat.</summary>
public sealed class UI_Chat__pageSystem : ChatPage
{
    public override CHAT_TYPE? Channel => CHAT_TYPE.Line;

    public override void CallBack_newMessage(MessageData_client line)
    {
        if (line.IsSystemMessage()) base.CallBack_newMessage(line);
    }

    public override void SendInputMessage(string text) { }

    protected override void Fill() =>
        ShowLines(Chat.GetLineMessage().Where(static line => line.IsSystemMessage()), UI_Chat.EnumChatPage.System);
}

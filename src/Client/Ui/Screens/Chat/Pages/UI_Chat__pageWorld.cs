namespace Kazro.Client.Ui;

/// <summary>All who are on the player's line, and the way to another line.</summary>
public sealed class UI_Chat__pageWorld : ChatPage
{
    /// <summary>The number of the line.</summary>
    public InputField uiInput;

    public override CHAT_TYPE? Channel => CHAT_TYPE.Line;

    public override void SendInputMessage(string text) => Chat.SendChatMessage(text);

    public void CallBack_lineInputSubmit()
    {
        if (!Chat.ChangeGateLine(GLMisc.ToInt(uiInput.Value))) ShowLine(Chat.LineID);
    }

    protected override void Fill()
    {
        ShowLines(Chat.GetLineMessage(), UI_Chat.EnumChatPage.World);
        ShowLine(Chat.LineID);
    }

    protected override void OnCreated() => Signals.Subscribe<Signal_Chat__LineChange>(ShowLine);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Chat__LineChange>(ShowLine);

    void ShowLine(int line) => uiInput.Value = $"{line}";
}

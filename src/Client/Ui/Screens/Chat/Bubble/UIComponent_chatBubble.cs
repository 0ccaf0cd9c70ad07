namespace Kazro.Client.Ui;

/// <summary>One line of the bubble chat: a chat line that shows what is shared, but invites nowhere.</summary>
public sealed class UIComponent_chatBubble : UIComponent_chat
{
    const EnumHyperLinkType FirstInvitation = EnumHyperLinkType.GuildInvite;

    protected override EnumHyperLinkType FirstDeadLink => FirstInvitation;

    public static new float GetHeight(Label testLabel, MessageData_client line) =>
        Measure(testLabel, formatChatContent(line.Shown, out _, FirstInvitation));

    public override void Init(MessageData_client? line, UI_Chat.EnumChatPage page)
    {
        base.Init(line, page);
        // Only a warning: anybody can send this.
        if (line is not null && line.Shown.Contains(ChatHyperLinkDataBase.HYPER_LINK_FLAG_BEGIN)
            && ChatHyperLinkDataBase.FindPayload(line.Shown) is null)
        {
            Debug.LogWarning("error hyperLink: " + line.Shown);
        }
    }
}

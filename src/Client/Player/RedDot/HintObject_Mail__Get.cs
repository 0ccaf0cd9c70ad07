namespace Kazro.Client.Players;

/// <summary>Unread mail.</summary>
public sealed class HintObject_Mail__Get : HintObjectLeaf
{
    // The mailbox asks the server as soon as it is made, which must not be before the sign-in.
    public override bool CheckState() =>
        IsOpen(EnumSystemOpen.Mail) && Master.SessionID.Length > 0 && Singleton<MailManager>.Get().GetUnRead.Count > 0;
}

namespace Kazro.Client.Data;

/// <summary>Private chat history, one row a message.</summary>
public sealed class MRCML : TableDesc
{
    /// <summary>Sender's user id (-1 when the message carries none).</summary>
    public int srcUserId;

    /// <summary>Sender's name.</summary>
    public string srcUserName = "";

    /// <summary>Receiver's user id (-1 when none).</summary>
    public int destUserId;

    /// <summary>The message text, with its hyperlink and emoji codes, stored as it stands.</summary>
    public string content = "";

    /// <summary>The message's creation time as the message carries it.</summary>
    public long time;

    /// <summary>Sender's portrait id (0 when none).</summary>
    public int headIcon;

    /// <summary>Sender's portrait frame id (0 when none).</summary>
    public int headFrame;

    /// <summary>The message's type as the chat back end gives it (-1 when none).</summary>
    public int srvType;
}

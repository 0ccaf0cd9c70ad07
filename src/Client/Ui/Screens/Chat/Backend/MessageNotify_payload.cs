namespace Kazro.Client.Ui;

/// <summary>The server's notice about a friendship.</summary>
public sealed class MessageNotify_payload
{
    /// <summary>Whom it is about.</summary>
    public int userId;
    public int friendId;
    /// <summary>The notice itself, as JSON again.</summary>
    public string data = "";
}

/// <summary>The server's notice about a guild's members.</summary>
public sealed class MessageNotify_payload__guild
{
    public int sender;
    /// <summary>Whom it happened to.</summary>
    public int[]? receiver_list;
    /// <summary>A <see cref="GuildEvent"/>.</summary>
    public int op;
    /// <summary>The rank that it gave.</summary>
    public int purview;
}

namespace Kazro.Client.Data;

/// <summary>The server chosen last on the title screen; one row.</summary>
[GlobalCache]
public sealed class LUSI : TableDesc
{
    /// <summary>Id of the last server entered.</summary>
    public int server_id;

    /// <summary>Time stamp of that server's notice, which is shown again when the server list gives another one.</summary>
    public long update_at;
}

namespace Kazro.Client.Net;

/// <summary>Asks the directory whether this build may play, and for its notice, terms and resources.</summary>
public sealed class Proto_CheckVersion : Proto_Base
{
    /// <summary>"ok" when the build may play.</summary>
    public string status = "";
    public string notice = "";
    public int notice_show_type;
    public long notice_updated_at;
    public string agreement = "";
    public long agreement_updated_at;
    public string res_version = "", res_addr = "", res_gamever = "";

    public static string GetUrl(string version, string appId) =>
        FormatUrl("/version/check?version={0}&c={1}", version, appId);
}

/// <summary>The game servers to choose from.</summary>
public sealed class Proto_GetServerStatus : Proto_Base
{
    public ProtoData_ServerStatus[]? DATA;

    public static string GetUrl(string appId, string version) =>
        FormatUrl("/get/servers?c={0}&v={1}", appId, version);
}

/// <summary>A game server of the directory.</summary>
public sealed class ProtoData_ServerStatus
{
    public int server_id;
    public string server_name = "";
    /// <summary>0 when closed.</summary>
    public int status;
    /// <summary>1 when recommended.</summary>
    public int customize_status;
    public string notice = "";
    /// <summary>The HTTP address of the server's API.</summary>
    public string gs_http = "";
    public int show_type;
    /// <summary>Stamp of the notice.</summary>
    public long updated_at;
    public string version = "", res_version = "", res_addr = "";
    /// <summary>Version and address of the resources for this platform.</summary>
    public string res_version_and = "";
    public string res_addr_and = "";
}

/// <summary>The gate lines and the servers that run them.</summary>
public sealed class Proto_Gate_serverInfo : Proto_Base
{
    public ProtoData_Gate_serverInfo__room? ROOM_INFO;

    public static string GetUrl() => BuildUrl("/gate/get");
}

/// <summary>Gate lines, their servers, and how many players a line takes.</summary>
public sealed class ProtoData_Gate_serverInfo__room : Proto_Base
{
    public ProtoData_Gate_serverInfo__room_line[]? lineList;
    public ProtoData_Gate_serverInfo__room_server[]? serverList;
    public int maxLinePlayerCount;
}

/// <summary>A gate line.</summary>
public sealed class ProtoData_Gate_serverInfo__room_line : Proto_Base
{
    public int lineNo, serverID, playerCount;
}

/// <summary>A gate server.</summary>
public sealed class ProtoData_Gate_serverInfo__room_server : Proto_Base
{
    public int serverID;
    /// <summary>An IPv4 address.</summary>
    public string ipAddr = "";
    public int port;
}

/// <summary>The server of the notification room.</summary>
public sealed class Proto_Notify_serverInfo : Proto_Base
{
    public Proto_RoomInfo? ROOM_INFO;

    public static string GetUrl() => BuildUrl("/notify/getroominfo");
}

/// <summary>The server of the chat room.</summary>
public sealed class Proto_Channel_serverInfo : Proto_Base
{
    public Proto_RoomInfo? ROOM_INFO;

    public static string GetUrl() => BuildUrl("/chat/get");
}

/// <summary>Address of a server room.</summary>
public sealed class Proto_RoomInfo
{
    public int Ret;
    public string Ip = "";
    public int Port;
}

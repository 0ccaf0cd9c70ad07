namespace Kazro.Client.Net;

/// <summary>The battle rooms.</summary>
public sealed class Proto_Room_getAll : Proto_Base
{
    public ProtoData_room[]? ROOM_INFO_LIST;

    public static string GetUrl() => BuildUrl("/room/pvp/getlist");
}

/// <summary>Battle rooms.</summary>
public sealed class ProtoData_RoomList
{
    public ProtoData_room[]? roomlist;
}

/// <summary>Opens a battle room.</summary>
public sealed class Proto_Room_Create : Proto_Base
{
    public ProtoData_PvpRoom? ROOM_INFO;

    public static string GetUrl() => BuildUrl("/room/pvp/create");
}

/// <summary>A battle room with its players.</summary>
public sealed class ProtoData_PvpRoom
{
    public string roomId = "", roomAddr = "";
    public ProtoData_UserId[]? userList;
}

/// <summary>Enters a battle room.</summary>
public sealed class Proto_room_addIn : Proto_Base
{
    public ProtoData_room? ROOM_INFO;

    public static string GetUrl(string in_roomId) => BuildUrl("/room/pvp/addIn", in_roomId);
}

/// <summary>A battle room and its server's "host:port".</summary>
public sealed class ProtoData_room
{
    public string roomId = "", roomAddr = "";
}

/// <summary>The state of a world boss.</summary>
public sealed class Proto_Activity_WorldBoss_Info : Proto_Base
{
    public ProtoData_WorldBoss_RoomInfo? ROOM_INFO;

    public static string GetUrl(int in_activityId) => BuildUrl("/room/worldboss/getinfo", in_activityId);
}

/// <summary>The state of a world boss.</summary>
public sealed class ProtoData_WorldBoss_RoomInfo
{
    public int initHpStart, joinNum, joinMax;
    /// <summary>The player has entered this fight before: coming back costs no entry.</summary>
    public bool joined;
    /// <summary>Seconds until the fight.</summary>
    public int countStart;
    /// <summary>Closed, Ready, Battle or Over.</summary>
    public string status = "";
}

/// <summary>Enters a world boss activity.</summary>
public sealed class Proto_Activity_WorldBoss_Enter : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Activity_EntryData? ACTIVITY_DATA;
    public string ROOM_ID = "";
    /// <summary>Whether this entry counts.</summary>
    public bool CT;

    public static string GetUrl(int in_activityId) => BuildUrl("/room/worldboss/enterWorldBoss", in_activityId);
}

/// <summary>The damage ranking of a world boss.</summary>
public sealed class Proto_Activity_WorldBoss__getRank : Proto_Base
{
    public ProtoData_Activity_WorldBoss__getRank[]? ROOM_RANK;

    public static string GetUrl(int in_activityId) => BuildUrl("/room/worldboss/getrank", in_activityId);
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_Activity_WorldBoss__getRank
{
    public int userId;
    public string userName = "";
    public int harmHp, rank;
}

/// <summary>What reviving at once costs in a boss fight.</summary>
public sealed class Proto_Activity_WorldBoss__getRespawnInfo : Proto_Base
{
    public ProtoData_Activity_WorldBoss__getRespawnInfo? RESPAWN_DATA;

    public static string GetUrl(int in_levelId, int failureCount) =>
        BuildUrl("/room/worldboss/getrelive", in_levelId, failureCount);
}

/// <summary>The item and count that reviving at once costs.</summary>
public sealed class ProtoData_Activity_WorldBoss__getRespawnInfo
{
    public int cItemId, itemNum;
}

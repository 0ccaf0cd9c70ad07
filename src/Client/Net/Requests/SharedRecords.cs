namespace Kazro.Client.Net;

/// <summary>An item spent.</summary>
public sealed class ProtoData_UseItem
{
    public long itemId;
    public int cItemId, itemNum;
}

/// <summary>A team.</summary>
public sealed class ProtoData_TeamBuddy
{
    /// <summary>Buddy ids in slot order.</summary>
    public int[]? arr;
    public int id;
    public string name = "";
}

/// <summary>A player's teams.</summary>
public sealed class ProtoData_TeamInfo
{
    public ProtoData_TeamList? TEAM_LIST;
}

/// <summary>A player's teams and the current one.</summary>
public sealed class ProtoData_TeamList
{
    public int curTeamId;
    public ProtoData_TeamBuddy[]? list;
}

/// <summary>A user id.</summary>
public sealed class ProtoData_UserId
{
    public int userId;
}

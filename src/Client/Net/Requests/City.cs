namespace Kazro.Client.Net;

/// <summary>The random plays in the city now.</summary>
public sealed class Proto_GetCityRandomPlayList : Proto_Base
{
    public ProtoData_RandomPlay__play? DATA;

    public static string GetUrl() => BuildUrl("/randomplay/list");
}

/// <summary>The worlds with random plays.</summary>
public sealed class ProtoData_RandomPlay__play
{
    /// <summary>Until the next refresh.</summary>
    public int lessSeconds;
    /// <summary>Worlds whose plays are on now.</summary>
    public int[]? selWorldIdList;
    public ProtoData_RandomPlay__world[]? userPlayList;
}

/// <summary>A world's random plays.</summary>
public sealed class ProtoData_RandomPlay__world
{
    public int worldId;
    public ProtoData_RandomPlay__level[]? arrLevel;
}

/// <summary>A random play.</summary>
public sealed class ProtoData_RandomPlay__level
{
    public int positionId, id;
    /// <summary>1 when open.</summary>
    public int status;
    public int levelId, cItemId, itemNum;
}

/// <summary>Enters a random play.</summary>
public sealed class Proto_EnterCityRandomLevel : Proto_Base
{
    public Proto_EnterCityRandomLevel() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/randomplay/enter");

    void createForm(int in_worldId, int in_positionId)
    {
        AddValue("worldId", in_worldId);
        AddValue("positionId", in_positionId);
    }
}

/// <summary>Pays for a teleport between two points of the city.</summary>
public sealed class Proto_Teleport : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Teleport() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/consumestamina");

    void createForm(int srcTeleportId, int desTeleportId)
    {
        AddValue("srcTeleportId", srcTeleportId);
        AddValue("desTeleportId", desTeleportId);
    }
}

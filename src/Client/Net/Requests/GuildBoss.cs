namespace Kazro.Client.Net;

/// <summary>Opens the fight against a guild boss.</summary>
public sealed class Proto_Guild__bossOpen : Proto_Base
{
    public Proto_Guild__bossOpen() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/boss/start");

    void createForm(int in_bossId) => AddValue("bossId", in_bossId);
}

/// <summary>Enters the fight against a guild boss.</summary>
public sealed class Proto_Guild__bossEnter : Proto_Base
{
    public ProtoData_Guild__bossEnter? DATA;

    public Proto_Guild__bossEnter() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/boss/enter");

    void createForm(int in_bossId) => AddValue("bossId", in_bossId);
}

/// <summary>The battle server's "host:port" and the room.</summary>
public sealed class ProtoData_Guild__bossEnter
{
    public string sceneAddr = "", sceneID = "";
}

/// <summary>The state of guild bosses.</summary>
public sealed class Proto_Guild__bossInfo : Proto_Base
{
    public ProtoData_Guild__bossInfo[]? DATA;

    public Proto_Guild__bossInfo() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/boss/info");

    void createForm(int in_guildId, IReadOnlyList<int> bossIdList)
    {
        AddValue("guildId", in_guildId);
        AddValue("bossIdList", Parser.GetJsonStringOfList(bossIdList));
    }
}

/// <summary>The state of a guild boss.</summary>
public sealed class ProtoData_Guild__bossInfo
{
    public int bossID;
    /// <summary>Closed, Ready, Battle or Over.</summary>
    public string status = "";
    public int joinNum, bossHpStart, currHp, startCount, startTime, gameTime;
}

/// <summary>The damage ranking of a guild boss.</summary>
public sealed class Proto_Guild__bossRank : Proto_Base
{
    public ProtoData_Guild__bossRank[]? DATA;

    public Proto_Guild__bossRank() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/boss/rank");

    void createForm(int in_guildId, int in_bossId)
    {
        AddValue("guildId", in_guildId);
        AddValue("bossId", in_bossId);
    }
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_Guild__bossRank
{
    public int userId;
    public string userName = "";
    public int harmHp, rank;
}

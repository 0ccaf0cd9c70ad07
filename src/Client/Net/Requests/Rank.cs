namespace Kazro.Client.Net;

/// <summary>A ranking with the player's place and titles.</summary>
public sealed class Proto_Rank__data : Proto_Base
{
    public ProtoData_Rank__userdata? DATA;
    public ProtoData_Rank__rankdata[]? SORT_LIST;
    public ProtoData_Rank__titledata[]? SEG_LIST;
    public ProtoData_Rank__userTitleList[]? TITLE_LIST;

    public Proto_Rank__data() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/sort/getlist");

    void createForm(int in_type) => AddValue("type", in_type);
}

/// <summary>The player's own line.</summary>
public sealed class ProtoData_Rank__userdata
{
    public int sort;
    public string name = "";
    public int score;
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_Rank__rankdata
{
    public int sort;
    public string name = "";
    public int score, userId;
}

/// <summary>The places that a title is given for.</summary>
public sealed class ProtoData_Rank__titledata
{
    public int id, sortid, begin, end, score;
}

/// <summary>A title of the player.</summary>
public sealed class ProtoData_Rank__userTitleList
{
    public int type, sort, status;
}

/// <summary>Puts a ranking's title on, or off with -1.</summary>
public sealed class Proto_Rank__useTitle : Proto_Base
{
    public Proto_Rank__useTitle() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/sort/use");

    void createForm(int in_type) => AddValue("type", in_type);
}

/// <summary>The titles that players wear.</summary>
public sealed class Proto_Rank__getTitle : Proto_Base
{
    public ProtoData_Rank__titleData[]? LIST;

    public Proto_Rank__getTitle() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/sort/get");

    void createForm(IReadOnlyList<int> in_userIds) => AddValue("userIds", Parser.GetJsonStringOfList(in_userIds));
}

/// <summary>The title that a player wears.</summary>
public sealed class ProtoData_Rank__titleData
{
    public int type, sort, status, userId, titleId;
}

/// <summary>Has the server renew the titles.</summary>
public sealed class Proto_Rank__refresh : Proto_Base
{
    public static string GetUrl() => BuildUrl("/sort/refresh");
}

namespace Kazro.Client.Net;

/// <summary>The player's teams.</summary>
public sealed class Proto_Team_getAll : Proto_Base
{
    public ProtoData_TeamBuddy[]? LIST;
    public int CURRENT = 1;

    public static string GetUrl() => BuildUrl("/team/getTeamList");
}

/// <summary>Saves a team.</summary>
public sealed class Proto_Team_Adjust : Proto_Base
{
    public Proto_Team_Adjust() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/adjust");

    void createForm(int in_id, string in_name, IReadOnlyList<int> arr)
    {
        AddValue("id", in_id);
        AddValue("name", in_name);
        AddValue("arr", Parser.GetJsonStringOfBuddyArray(arr));
    }
}

/// <summary>Makes a team the current one.</summary>
public sealed class Proto_Team_Select : Proto_Base
{
    public Proto_Team_Select() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/select");

    void createForm(int in_id) => AddValue("id", in_id);
}

/// <summary>Names the team that enters a level.</summary>
public sealed class Proto_Team_EnterLevel : Proto_Base
{
    public Proto_Team_EnterLevel() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/enterLevel");

    void createForm(int in_levelId, IReadOnlyList<int> arr)
    {
        AddValue("levelId", in_levelId);
        AddValue("arr", Parser.GetJsonStringOfList(arr));
    }
}

/// <summary>Adds a buddy to the current team.</summary>
public sealed class Proto_Team_AddToTeam : Proto_Base
{
    public Proto_Team_AddToTeam() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/addToTeam");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Takes a buddy out of the current team.</summary>
public sealed class Proto_Team_DelToTeam : Proto_Base
{
    public Proto_Team_DelToTeam() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/delFromTeam");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Makes a buddy the captain of the current team.</summary>
public sealed class Proto_Team_SelectTeamLeadeer : Proto_Base
{
    public Proto_Team_SelectTeamLeadeer() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/selectTeamLeader");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Moves a buddy to another slot.</summary>
public sealed class Proto_Team_ChangePos : Proto_Base
{
    public Proto_Team_ChangePos() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/team/changePos");

    void createForm(int descPos, int srcPos)
    {
        AddValue("srcPos", srcPos);
        AddValue("descPos", descPos);
    }
}

/// <summary>A team by slots.</summary>
public sealed class ProtoData_Team
{
    public int post_0 = -1, post_1 = -1, post_2 = -1;
}

/// <summary>Opens a co-op room.</summary>
public sealed class Proto_GVETeam_createTeam : Proto_Base
{
    public Proto_GVETeam_createTeam() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/pvp/teamCreate");

    void createForm(int in_actId, int isPublic, int lvl, string in_pwd)
    {
        AddValue("actId", in_actId);
        AddValue("public", isPublic);
        AddValue("lvl", lvl);
        AddSecret("pwd", in_pwd);
    }
}

/// <summary>Marks the player ready in the room.</summary>
public sealed class Proto_GVETeam_setReady : Proto_Base
{
    public static string GetUrl() => BuildUrl("/pvp/teamReady");
}

/// <summary>The players of recent co-op battles.</summary>
public sealed class Proto_GVETeam_getRecentPlayerList : Proto_Base
{
    public ProtoData_GVETeam_recentPlayer[]? DATA;

    public static string GetUrl() => BuildUrl("/pvp/getTeamPlayList");
}

/// <summary>A player of a recent co-op battle.</summary>
public sealed class ProtoData_GVETeam_recentPlayer
{
    public int user_id;
    public string user_name = "";
    public int lvl, box, portrait, loginTime, offTime, comval;
}

/// <summary>Returns to a running co-op battle.</summary>
public sealed class Proto_GVETeam_continue : Proto_Base
{
    public ProtoData_GVETeam_continue? TEAM_CONTINUE;

    public static string GetUrl() => BuildUrl("/pvp/teamContinue");
}

/// <summary>Whether the battle can be continued.</summary>
public sealed class ProtoData_GVETeam_continue
{
    public int result;
}

/// <summary>Reports a player for cheating.</summary>
public sealed class Proto_pvp_report : Proto_Base
{
    public Proto_pvp_report() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/pvp/reportCheating");

    void createForm(int sceneID, int targetID, int in_type)
    {
        AddValue("sceneID", sceneID);
        AddValue("targetID", targetID);
        AddValue("type", in_type);
    }
}

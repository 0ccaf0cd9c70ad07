using System.Text.Json.Nodes;

namespace Kazro.Client.Net;

/// <summary>Signs the player in.</summary>
public sealed class Proto_login : Proto_Base
{
    public string SESSION_ID = "";
    public int USER_ID;
    /// <summary>0 or 1 before the prologue, 2 without a character, 3 ready.</summary>
    public int STATUS;
    public string ACCESS_TOKEN_REGEN = "", PLATFORMUID = "";
    public int TUTORIAL_FLAG;
    public string WEB_URL = "", GACHA_BANNER_URL = "";
    public ProtoData_login__platform? PLATFORM_DATA;

    public Proto_login()
    {
        _delegateCreateForm = createForm;
        _pathForLog = "/user/login";
    }

    public static string GetUrl(
        string channel, string subChannel, string in_uid, string language, string market,
        string os, string deviceId, string pushToken, int serverId) =>
        BuildUrl("/user/login", channel, subChannel, in_uid, language, market, os,
            deviceId, pushToken, serverId);

    void createForm(string extParams, string gameVer)
    {
        AddSecret("extParams", extParams);
        AddValue("gameVer", gameVer);
    }
}

/// <summary>The publisher's account of the player.</summary>
public sealed class ProtoData_login__platform
{
    public string accountId = "", creator = "", nickName = "";
}

/// <summary>The player's name and standing.</summary>
public sealed class Proto_accountInfo : Proto_Base
{
    public string USER_NAME = "";
    public int USER_ID;
    public string SESSION_ID = "";
    public int DISPOSITION, SEX, LIKE_NUM, CREATE_TIME, BLOCK_STRANGER_CHAT;

    public static string GetUrl() => BuildUrl("/user/get");
}

/// <summary>Whether the first charge was made.</summary>
public sealed class Proto_PayInfo : Proto_Base
{
    public ProtoData_PayInfo? DATA;

    public static string GetUrl() => BuildUrl("/pay/info");
}

/// <summary>State of the first charge.</summary>
public sealed class ProtoData_PayInfo
{
    /// <summary>1 after the first charge.</summary>
    public int first_reward;
}

/// <summary>Tells the server that the login is complete or that a day has begun.</summary>
public sealed class Proto__GeneralCallServerAfterLoginAndCrossDay : Proto_Base
{
    public static string GetUrl() => BuildUrl("/user/login/after");
}

/// <summary>The day of the programmes that the player is in.</summary>
public sealed class Proto_User__loginDays : Proto_Base
{
    public ProtoData_User__loginDay? DATA;

    public static string GetUrl() => BuildUrl("/user/login/days");
}

/// <summary>Days since the first login.</summary>
public sealed class ProtoData_User__loginDay
{
    public int loginDays;
}

/// <summary>All parameters that story scripts keep with the account.</summary>
public sealed class Proto_Param_getAll : Proto_Base
{
    /// <summary>A JSON object of names and integers.</summary>
    public string BT_INFO = "";

    public static string GetUrl() => BuildUrl("/user/bt/get");
}

/// <summary>Sets one parameter of the story scripts.</summary>
public sealed class Proto_Param_set : Proto_Base
{
    public Proto_Param_set() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/bt/update");

    void createForm(string in_name, int in_value) =>
        AddValue("bt_info", new JsonObject { [in_name] = in_value }.ToJsonString());
}

/// <summary>Forgets the parameters of the story scripts.</summary>
public sealed class Proto_Param_clearAll : Proto_Base
{
    public static string GetUrl() => BuildUrl("/user/bt/clear");
}

/// <summary>A free name for a new player.</summary>
public sealed class Proto_Register_getRandomName : Proto_Base
{
    public string NAME = "";

    public Proto_Register_getRandomName() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/generatename");

    void createForm(int serverId) => AddValue("serverId", serverId);
}

/// <summary>Redeems an exchange code.</summary>
public sealed class Proto_SnGet : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_SnGet() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/sn/get");

    void createForm(string sncode) => AddSecret("sncode", sncode);
}

/// <summary>Opens a session for moving the account between devices.</summary>
public sealed class Proto_ulvar_getSession : Proto_Base
{
    public ProtoData_UlvarSession? DATA;

    public Proto_ulvar_getSession() => _delegateCreateForm = createForm;

    public static string GetUrl() => "/ulvar/auth";

    void createForm(string uuid, string deviceName, int store)
    {
        AddSecret("uuid", uuid);
        AddValue("deviceName", deviceName);
        AddValue("store", store);
    }
}

/// <summary>The device's account and its session.</summary>
public sealed class ProtoData_UlvarSession
{
    public string platformUid = "";
    public ProtoData_ulvarData? data;
}

/// <summary>A migration session.</summary>
public sealed class ProtoData_ulvarData
{
    public string guid = "", sessionid = "";
    public int expiresat;
}

/// <summary>Moves an account onto this device.</summary>
public sealed class Proto_ulvarMigrate : Proto_Base
{
    public Proto_ulvarMigrate() => _delegateCreateForm = createForm;

    public static string GetUrl() => "/ulvar/migrate";

    void createForm(string sessionid, string password, string migrateCode, string deviceName,
        int store, int copy)
    {
        AddSecret("sessionid", sessionid);
        AddSecret("password", password);
        AddSecret("migrateCode", migrateCode);
        AddValue("deviceName", deviceName);
        AddValue("store", store);
        AddValue("copy", copy);
    }
}

/// <summary>Sets the password with which the account can be moved, and gives the code.</summary>
public sealed class Proto_ulvarMigratePassword : Proto_Base
{
    public ProtoData_Ulvarpassword? DATA;

    public Proto_ulvarMigratePassword() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/ulvar/migrate/password");

    void createForm(string password) => AddSecret("password", password);
}

/// <summary>The code that names the account on another device.</summary>
public sealed class ProtoData_Ulvarpassword
{
    public string migrateCode = "";
}

/// <summary>Deletes the account.</summary>
public sealed class Proto_deleteAccount : Proto_Base
{
    public static string GetUrl() => BuildUrl("/user/del");
}

/// <summary>Sends a diagnostic text.</summary>
public sealed class Proto_clientReport : Proto_Base
{
    public Proto_clientReport() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/client/log");

    void createForm(string in_data) => AddValue("data", in_data);
}

/// <summary>Sends a client log.</summary>
public sealed class Proto_Log : Proto_Base
{
    public Proto_Log() => _delegateCreateForm = createForm;

    public static string GetUrl() => "/log/client/update";

    void createForm(string jsonLog) => AddValue("jsonLog", jsonLog);
}

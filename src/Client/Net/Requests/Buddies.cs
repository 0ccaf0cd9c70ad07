namespace Kazro.Client.Net;

/// <summary>The player's buddies.</summary>
public sealed class Proto_buddyInfo : Proto_Base
{
    public ProtoData_buddyInfo[]? BUDDY_LIST;
    public int CUR_BUDDYID;

    public static string GetUrl() => BuildUrl("/buddy/getBuddyList");
}

/// <summary>A buddy.</summary>
public sealed class ProtoData_buddyInfo
{
    public ProtoData_buddyInfoCharData[]? character_list;
    public int awaken, exp, lvl, buddyid;
    /// <summary>The character that the buddy began with.</summary>
    public int base_characterid;
    public int sel_characterid;
    /// <summary>Unique ids of the cores and gems worn.</summary>
    public long core1;
    public long core2, force, gem1, gem2, gem3, gem5, gem6, gem7;
    public int skin_id;
}

/// <summary>A character of a buddy.</summary>
public sealed class ProtoData_buddyInfoCharData
{
    public ProtoData_buddyInfoCharSkillData[]? skill;
    public int characterid;
    public int[]? sel_skill;
    public int skin_id;
}

/// <summary>A skill of a character.</summary>
public sealed class ProtoData_buddyInfoCharSkillData
{
    public int id, lvl;
    /// <summary>Not 0 when unlocked.</summary>
    public int s;
}

/// <summary>Raises a buddy's awakening level.</summary>
public sealed class Proto_Buddy__awaken : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public int CUR_AWAKEN;

    public Proto_Buddy__awaken() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/updateawaken");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Activates a character of a buddy.</summary>
public sealed class Proto_Buddy_activecharacter : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Buddy_activecharacter() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/active/character");

    void createForm(int in_buddyId, int characterId)
    {
        AddValue("buddyId", in_buddyId);
        AddValue("characterId", characterId);
    }
}

/// <summary>Selects a character of a buddy.</summary>
public sealed class Proto_Buddy_selectcharacter : Proto_Base
{
    public Proto_Buddy_selectcharacter() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/selectCharacter");

    void createForm(int in_buddyId, int characterId)
    {
        AddValue("buddyId", in_buddyId);
        AddValue("characterId", characterId);
    }
}

/// <summary>Unlocks a buddy.</summary>
public sealed class Proto_Buddy_unlockBuddy : Proto_Base
{
    public Proto_Buddy_unlockBuddy() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/unlockBuddy");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Creates the player's own character.</summary>
public sealed class Proto_Buddy_selectMainBuddy : Proto_Base
{
    public Proto_Buddy_selectMainBuddy() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/selectMainBuddy");

    void createForm(int selectId, string in_userName, string inviteCode, int disposition, int sex)
    {
        AddValue("selectId", selectId);
        AddValue("userName", in_userName);
        AddValue("inviteCode", inviteCode);
        AddValue("disposition", disposition);
        AddValue("sex", sex);
    }
}

/// <summary>Renames the player.</summary>
public sealed class Proto_CSV__reName : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_CSV__reName() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/rename");

    void createForm(string rename) => AddValue("rename", rename);
}

/// <summary>Makes a buddy the main one.</summary>
public sealed class Proto_ChangeMainBuddy : Proto_Base
{
    public Proto_ChangeMainBuddy() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/setbuddyid");

    void createForm(int in_buddyId) => AddValue("buddyId", in_buddyId);
}

/// <summary>Another player's data, in the sections that the mask names.</summary>
public sealed class Proto_Buddy_getUserData : Proto_Base
{
    public Proto_Buddy_getUserData_userData? USER_DATA;

    public Proto_Buddy_getUserData() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/getUserData");

    void createForm(int in_userId, int in_flag)
    {
        AddValue("flag", in_flag);
        AddValue("userId", in_userId);
    }
}

/// <summary>A player's data; sections that weren't asked for are absent.</summary>
public sealed class Proto_Buddy_getUserData_userData
{
    public ProtoData_Buddy_getUserData__baseData? SUMMARY_DATA;
    public ProtoData_buddyInfo[]? BUDDY_LIST;
    public int CUR_BUDDYID;
    public ProtoData_Item[]? ITEM_LIST;
    public ProtoData_TeamInfo? TEAM_DATA;
    public ProtoData_TalentGetList[]? TALENT_DATA;
    public ProtoData_Buddy_getUserData__baseDataExt? SIMPLE_DATA;
    public ProtoData_CompositeValue__position[]? COMPOSITE_DATA;
    public ProtoData_Item[]? NEWEQUIP_DATA;
}

/// <summary>A player's name, level and looks.</summary>
public sealed class ProtoData_Buddy_getUserData__baseData
{
    public string name = "";
    public int level, disposition, buddy_create_time, portrait, box, sel_skinid, loginTime, offTime, titleId, comval;
}

/// <summary>A player's rank points and likes.</summary>
public sealed class ProtoData_Buddy_getUserData__baseDataExt
{
    public int ability, skill, experience, like_num;
}

/// <summary>A player's team.</summary>
public sealed class ProtoData_Buddy_getUserData__teamData
{
    public int TEAM_LEADER;
    public string[]? TEAM_LIST;
}

/// <summary>Names and portraits of several players.</summary>
public sealed class Proto_Buddy_getUserDataBatch : Proto_Base
{
    public Proto_getUserDataBatch_userBriefData[]? DATA;

    public Proto_Buddy_getUserDataBatch() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/buddy/get/summary");

    void createForm(IReadOnlyList<int> in_list) => AddValue("list", Parser.GetJsonStringOfList(in_list));
}

/// <summary>A player as lists show him.</summary>
public sealed class Proto_getUserDataBatch_userBriefData
{
    public int user_id;
    public string user_name = "";
    public int lvl, sel_skinid, portrait, box;
    public long loginTime, offTime;
}

/// <summary>A user id.</summary>
public sealed class Proto_userlist
{
    public int userId;
}

/// <summary>The positions that add to the composite value.</summary>
public sealed class Proto_CompositeValue__position : Proto_Base
{
    public ProtoData_CompositeValue__position[]? LIST;

    public static string GetUrl() => BuildUrl("/user/getpositions");
}

/// <summary>A position and the buddy placed there.</summary>
public sealed class ProtoData_CompositeValue__position
{
    public int id, type;
    /// <summary>0 when no buddy is placed there.</summary>
    public int bid;
}

/// <summary>Swaps two positions; zeros stand for a place without buddy.</summary>
public sealed class Proto_CompositeValue__exchangePosition : Proto_Base
{
    public Proto_CompositeValue__exchangePosition() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/exchangeposition");

    void createForm(int srcPositionId, int srcBuddyId, int desPositionId, int desBuddyId)
    {
        AddValue("srcPositionId", srcPositionId);
        AddValue("srcBuddyId", srcBuddyId);
        AddValue("desPositionId", desPositionId);
        AddValue("desBuddyId", desBuddyId);
    }
}

/// <summary>Fills all positions at once.</summary>
public sealed class Proto_CompositeValue__autoExchangeAll : Proto_Base
{
    public Proto_CompositeValue__autoExchangeAll() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/setpositions");

    void createForm(string desPositions) => AddValue("desPositions", desPositions);
}

/// <summary>The skins owned.</summary>
public sealed class Proto_Skin__getPool : Proto_Base
{
    /// <summary>Skin ids.</summary>
    public int[]? DATA;

    public static string GetUrl() => BuildUrl("/skin/list");
}

/// <summary>Puts a skin on a buddy (type 0) or on a character.</summary>
public sealed class Proto_Skin__set : Proto_Base
{
    public static string GetUrl(int in_type, int ownerId, int skinId) =>
        BuildUrl("/skin/set", in_type, ownerId, skinId);
}

/// <summary>The player's portraits, and their table when the version differs.</summary>
public sealed class Proto_Portrait__get : Proto_Base
{
    public ProtoData_Portrait__get_myInfo? PORTRAIT;
    public ProtoData_Portrait__get_allCsvInfo? CONF_DATA;

    public Proto_Portrait__get() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/portrait/get");

    void createForm(int version) => AddValue("version", version);
}

/// <summary>The portraits owned and worn.</summary>
public sealed class ProtoData_Portrait__get_myInfo
{
    public int[]? list;
    public int portrait, box;
}

/// <summary>A portrait owned.</summary>
public sealed class ProtoData_Portrait__get_myInfo_have
{
    public int id;
    public long time;
}

/// <summary>The portrait table.</summary>
public sealed class ProtoData_Portrait__get_allCsvInfo
{
    public int svrVersion;
    public ProtoData_Portrait__get_allCsvInfo_csv[]? portrait;
}

/// <summary>A row of the portrait table.</summary>
public sealed class ProtoData_Portrait__get_allCsvInfo_csv
{
    public int id, type;
    public string res = "";
    public int def, sort;
    public string name = "", desc = "";
}

/// <summary>Puts on a portrait and a frame.</summary>
public sealed class Proto_Portrait__set : Proto_Base
{
    public Proto_Portrait__set() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/portrait/set");

    void createForm(int id1, int id2)
    {
        AddValue("id1", id1);
        AddValue("id2", id2);
    }
}

namespace Kazro.Client.Net;

/// <summary>The player's friends.</summary>
public sealed class Proto_Friend__Getlist : Proto_Base
{
    public ProtoData_Friend_Info[]? FRIEND_LIST;

    public static string GetUrl() => BuildUrl("/user/friend/list");
}

/// <summary>A friend.</summary>
public sealed class ProtoData_Friend_Info
{
    public int friend_id;
    /// <summary>The friend's main buddy.</summary>
    public int buddyid;
    public int exp, lvl;
    public string user_name = "";
    public int updated_at;
    /// <summary>1 once a friendship point was sent today.</summary>
    public int send_gift_flag;
    /// <summary>1 while a point waits, 2 once it was taken.</summary>
    public int rece_gift_flag;
    public int loginTime, offTime, portrait, box;
    /// <summary>1 under special attention.</summary>
    public int follow;
    public int comval;
    /// <summary>Set by the client.</summary>
    public bool IsOnline;
}

/// <summary>The friend requests received.</summary>
public sealed class Proto_Friend__getRequestList : Proto_Base
{
    public ProtoData_Friend_getRequestList[]? APPLY_LIST;

    public static string GetUrl() => BuildUrl("/user/friend/applylist");
}

/// <summary>A friend request.</summary>
public sealed class ProtoData_Friend_getRequestList
{
    public int user_id;
    public string user_name = "", message = "";
    public int updated_at;
}

/// <summary>Finds players by name or id.</summary>
public sealed class Proto_Friend__searchUser : Proto_Base
{
    public ProtoData_Friend__searchUser[]? USER_DATA;

    public Proto_Friend__searchUser() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/search");

    void createForm(string searchkey) => AddValue("searchkey", searchkey);
}

/// <summary>A player found.</summary>
public sealed class ProtoData_Friend__searchUser
{
    public int user_id;
    public string user_name = "";
    public int portrait, box;
}

/// <summary>Players who might become friends.</summary>
public sealed class Proto_Friend__getSuggestFriend : Proto_Base
{
    public ProtoData_Friend__getSuggestFriend[]? LIST;

    public static string GetUrl() => BuildUrl("/user/friend/recommend");
}

/// <summary>A player suggested.</summary>
public sealed class ProtoData_Friend__getSuggestFriend
{
    public int user_id;
    public string user_name = "";
    public int buddyid;
    public string reason = "";
}

/// <summary>Asks a player to become a friend.</summary>
public sealed class Proto_Friend__requestBeFriend : Proto_Base
{
    public Proto_Friend__requestBeFriend() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/apply");

    void createForm(int friendId, string in_message)
    {
        AddValue("friendId", friendId);
        AddValue("message", in_message);
    }
}

/// <summary>Accepts or refuses a friend request.</summary>
public sealed class Proto_Friend__acceptRequest : Proto_Base
{
    public ProtoData_Friend__acceptRequest? FRIEND_DATA;

    public Proto_Friend__acceptRequest() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/agree");

    void createForm(bool in_accept, int friendId)
    {
        AddValue("type", in_accept ? "2" : "1");
        AddValue("friendId", friendId);
    }
}

/// <summary>What became of the request, with the new friend.</summary>
public sealed class ProtoData_Friend__acceptRequest
{
    /// <summary>1 refused, 2 now friends, 3 the player's list is full, 4 the other's is.</summary>
    public int type;
    public int exp;
    public string user_name = "";
    public int buddyid, updated_at, friend_id, lvl, send_gift_flag, rece_gift_flag, portrait, box, comval;
}

/// <summary>Ends a friendship.</summary>
public sealed class Proto_Friend__deleteFriend : Proto_Base
{
    public Proto_Friend__deleteFriend() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/delete");

    void createForm(int friendId) => AddValue("friendId", friendId);
}

/// <summary>Sends a friendship point.</summary>
public sealed class Proto_Friend__sendFriendPoint : Proto_Base
{
    public Proto_Friend__sendFriendPoint() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/sendgift");

    void createForm(int friendId) => AddValue("friendId", friendId);
}

/// <summary>Takes a friendship point.</summary>
public sealed class Proto_Friend__acceptFriendPoint : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public Proto_Friend__acceptFriendPoint() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/acceptgift");

    void createForm(int friendId) => AddValue("friendId", friendId);
}

/// <summary>Puts a friend under special attention.</summary>
public sealed class Proto_Friend__SpecialInterestOn : Proto_Base
{
    public Proto_Friend__SpecialInterestOn() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/follow");

    void createForm(int friendId) => AddValue("friendId", friendId);
}

/// <summary>Ends the special attention.</summary>
public sealed class Proto_Friend__SpecialInterestOff : Proto_Base
{
    public Proto_Friend__SpecialInterestOff() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/friend/unfollow");

    void createForm(int friendId) => AddValue("friendId", friendId);
}

/// <summary>The chat lines that came while the player was away.</summary>
public sealed class Proto_Friend_getOfflineMsg : Proto_Base
{
    public ProtoData_Frend_OfflineMsg[]? LIST;

    public static string GetUrl() => BuildUrl("/user/friend/offlinemsg");
}

/// <summary>A chat line that came while the player was away.</summary>
public sealed class ProtoData_Frend_OfflineMsg
{
    /// <summary>CHAT_TYPE</summary>
    public int Type;
    public string SrcUserName = "";
    public int SrcUserId;
    public string Content = "";
    public int CreateTime;
    public int SrcPortrait, SrcBox;
}

/// <summary>The players blocked.</summary>
public sealed class Proto_BlackList_RequestList : Proto_Base
{
    public ProtoData_BlackList[]? BLACK_LIST;

    public static string GetUrl() => BuildUrl("/chat/getblacklist");
}

/// <summary>A blocked player.</summary>
public sealed class ProtoData_BlackList
{
    public int target_id;
    public string target_name = "";
}

/// <summary>Blocks a player.</summary>
public sealed class Proto_BlackList_Add : Proto_Base
{
    public static string GetUrl(int in_userId) => BuildUrl("/chat/addblacklist", in_userId);
}

/// <summary>Unblocks a player.</summary>
public sealed class Proto_BlackList_Remove : Proto_Base
{
    public static string GetUrl(int in_userId) => BuildUrl("/chat/delblacklist", in_userId);
}

/// <summary>Blocks (1) or allows (0) private messages of strangers.</summary>
public sealed class Proto_BlackList_SetBlockState : Proto_Base
{
    public static string GetUrl(int block) => BuildUrl("/chat/setchatblockstranger", block);
}

/// <summary>Likes another player.</summary>
public sealed class Proto_LikeUser : Proto_Base
{
    public Proto_LikeUser() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/like");

    void createForm(int recvUserId) => AddValue("recvUserId", recvUserId);
}

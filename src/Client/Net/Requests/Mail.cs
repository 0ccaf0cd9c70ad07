namespace Kazro.Client.Net;

/// <summary>The mailbox.</summary>
public sealed class Proto_Mail_Getlist : Proto_Base
{
    public int PAGE_TOTAL, MAIL_TOTAL;
    public ProtoData_Mail_BaseInfo[]? MAIL_LIST;

    public Proto_Mail_Getlist() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/mail/list");

    void createForm(int indexId) => AddValue("indexId", indexId);
}

/// <summary>A mail.</summary>
public sealed class ProtoData_Mail_BaseInfo
{
    public int id, sender;
    /// <summary>1 read, 2 received.</summary>
    public int status;
    /// <summary>0 when the mail goes once it is done with.</summary>
    public int read_display;
    public string title = "", content = "";
    public ProtoData_Mail_Item[]? itemlist;
    public int created_at, type;
    public string sender_name = "";
}

/// <summary>An item attached to a mail.</summary>
public sealed class ProtoData_Mail_Item
{
    public int item_id, item_num, star, level;
}

/// <summary>Marks a mail as read.</summary>
public sealed class Proto_Mail_Read : Proto_Base
{
    public Proto_Mail_Read() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/mail/read");

    void createForm(int mailId, int in_type)
    {
        AddValue("mailId", mailId);
        AddValue("type", in_type);
    }
}

/// <summary>Takes the items of a mail.</summary>
public sealed class Proto_Mail_Receive : Proto_Base
{
    public ProtoData_ReceiveList[]? MAIL_LIST;

    public Proto_Mail_Receive() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/mail/receive");

    void createForm(int mailId, int in_type)
    {
        AddValue("mailId", mailId);
        AddValue("type", in_type);
    }
}

/// <summary>What was taken from a mail.</summary>
public sealed class ProtoData_ReceiveList
{
    public int STATUS, MAIL_ID, MAIL_TYPE;
    public ProtoData_Item[]? GET_ITEMLIST;
    /// <summary>Table ids of items that the player cannot hold more of; then nothing was taken.</summary>
    public int[]? OVER_ITEMLIST;
}

/// <summary>Takes the items of all mails.</summary>
public sealed class Proto_Mail_ReceiveAll : Proto_Base
{
    public ProtoData_ReceiveList[]? MAIL_LIST;

    public static string GetUrl() => BuildUrl("/user/mail/receive_all");
}

/// <summary>Deletes a mail.</summary>
public sealed class Proto_Mail_Del : Proto_Base
{
    public Proto_Mail_Del() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/mail/delete");

    void createForm(int mailId, int in_type)
    {
        AddValue("mailId", mailId);
        AddValue("type", in_type);
    }
}

/// <summary>Deletes the mails that are done with.</summary>
public sealed class Proto_Mail_DelAll : Proto_Base
{
    public ProtoData_DelList[]? MAIL_LIST;

    public static string GetUrl() => BuildUrl("/user/mail/delete_all");
}

/// <summary>A mail that was deleted.</summary>
public sealed class ProtoData_DelList
{
    public int id, type;
}

/// <summary>Has the server send a prepared mail to the player.</summary>
public sealed class Proto_Mail__clientRequestSend : Proto_Base
{
    public static string GetUrl(int mailId) => BuildUrl("/user/mail/send", mailId);
}

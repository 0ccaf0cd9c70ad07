namespace Kazro.Client.Data;

// What an account has seen, for the red dots: the presence of a row is the fact.

/// <summary>Activities marked new: unlocked by a higher player rank and not yet viewed.</summary>
public sealed class RD_Activity : TableDesc
{
    public int activityId;
}

/// <summary>Announcements already read.</summary>
public sealed class RD_Business : TableDesc
{
    public int businessId;
}

/// <summary>The appearance screen has been opened.</summary>
public sealed class RD_ChangeAvatar : TableDesc
{
    public int openShow;
}

/// <summary>Dungeons marked new: available and not yet chosen on the chapter screen.</summary>
public sealed class RD_Dungeon : TableDesc
{
    public int dungeonId;
}

/// <summary>The guild tasks looked at last, "101|102|103".</summary>
public sealed class RD_GuildTask : TableDesc
{
    public string lastTaskIds = "";
}

/// <summary>Shop goods whose new mark has been seen.</summary>
public sealed class RD_Shop : TableDesc
{
    public int shopId;
}

/// <summary>The task delegation screen has been opened.</summary>
public sealed class RD_TaskDele : TableDesc
{
    public int openDele;
}

/// <summary>The trade screen has been opened.</summary>
public sealed class RD_Trade : TableDesc
{
    public int openTrade;
}

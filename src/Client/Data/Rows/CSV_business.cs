/*
 * Stores announcements and campaigns, with the rewards in sixteen numbered columns that Rewards
 * gathers into an array. The version is businessVersion in CSV_Version, a row shared with the
 * portraits, so a change of columns here drops their version too.
 */
namespace Kazro.Client.Data;

/// <summary>Announcements and campaigns.</summary>
[GlobalCache]
public sealed class CSV_business : TableDesc
{
    public int id;
    public int show_type;
    public int cond_type;
    public int cond_id;
    public string cond_val = "";
    public string name = "";
    public int reward_type;
    public long start_date;
    public long end_date;

    /// <summary>A text in a column declared "INT".</summary>
    [DBTypeDesc("INT")]
    public string showDate = "";

    /// <summary>
    /// Rewards names these columns by hand in their order, so reward_1 is at index 0 and reward_16
    /// at index 15. Another column must be added there as well, or the array lacks it.
    /// </summary>
    public string reward_1 = "";
    public string reward_2 = "";
    public string reward_3 = "";
    public string reward_4 = "";
    public string reward_5 = "";
    public string reward_6 = "";
    public string reward_7 = "";
    public string reward_8 = "";
    public string reward_9 = "";
    public string reward_10 = "";
    public string reward_11 = "";
    public string reward_12 = "";
    public string reward_13 = "";
    public string reward_14 = "";
    public string reward_15 = "";
    public string reward_16 = "";
    public int prior;
    public string desc = "";
    public string desc1 = "";
    public string icon_name = "";
    public string gotoUI = "";
    public int closed;
    public string iconMenu = "";
    public string iconPreview = "";

    /// <summary>What each goal gives; empty from the last one on.</summary>
    public string[] Rewards =>
    [
        reward_1, reward_2, reward_3, reward_4, reward_5, reward_6, reward_7, reward_8,
        reward_9, reward_10, reward_11, reward_12, reward_13, reward_14, reward_15, reward_16,
    ];
}

/*
 * Stores limited sign-in campaigns and offers parts of them in handier form: rewardDay gathers the
 * twenty reward columns into an array, while startDate and endDate turn stored milliseconds into
 * text. These three are computed properties, and columns come from fields, so they add nothing to
 * the table.
 */
namespace Kazro.Client.Data;

/// <summary>Limited sign-in campaigns.</summary>
[GlobalCache]
public sealed class CSV_signInLimit : TableDesc
{
    public int id;
    public int type;
    public string name = "";
    public string theme_name = "";
    public int pos;
    public int show_type;
    public int sort;
    public int is_continue;
    public long start_date;
    public long end_date;
    public int level_limit;
    public int offline_days;
    public int act_days;
    /// <summary>
    /// Day n is at index n - 1 of rewardDay, which lists the columns by hand: reward_day20 is at
    /// index 19.
    /// </summary>
    public string reward_day1 = "";
    public string reward_day2 = "";
    public string reward_day3 = "";
    public string reward_day4 = "";
    public string reward_day5 = "";
    public string reward_day6 = "";
    public string reward_day7 = "";
    public string reward_day8 = "";
    public string reward_day9 = "";
    public string reward_day10 = "";
    public string reward_day11 = "";
    public string reward_day12 = "";
    public string reward_day13 = "";
    public string reward_day14 = "";
    public string reward_day15 = "";
    public string reward_day16 = "";
    public string reward_day17 = "";
    public string reward_day18 = "";
    public string reward_day19 = "";
    public string reward_day20 = "";

    /// <summary>The rewards of the twenty days.</summary>
    public string[] rewardDay =>
        [reward_day1, reward_day2, reward_day3, reward_day4, reward_day5, reward_day6, reward_day7, reward_day8, reward_day9,
            reward_day10, reward_day11, reward_day12, reward_day13, reward_day14, reward_day15, reward_day16, reward_day17,
            reward_day18, reward_day19, reward_day20,];

    public string startDate => LocalTime(start_date);
    public string endDate => LocalTime(end_date);

    /// <summary>
    /// The formatter is given whole seconds: the integer division drops the rest, so 1999
    /// milliseconds become 1 second, not 2.
    /// </summary>
    static string LocalTime(long milliseconds) => Misc.Timestamp2FormattedString(milliseconds / 1000, "yyyy-MM-dd-HH:mm:ss");
}

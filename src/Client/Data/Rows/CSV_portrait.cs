/*
 * Stores portraits and frames; their version is portraitVersion in CSV_Version, a row shared with
 * the announcements.
 */
namespace Kazro.Client.Data;

/// <summary>Portraits and portrait frames.</summary>
[GlobalCache]
public sealed class CSV_portrait : TableDesc
{
    public int id;
    public int type;
    public string res = "";
    public int def;
    public int sort;
    public string name = "";
    public string desc = "";
}

namespace Kazro.Client.Ui;

/// <summary>What all pages show of a guild in the same way.</summary>
public static class GuildLook
{
    const int _MAX_GUILD_ICON = 999;
    const string PlainIcon = "1";

    /// <summary>The names of all icons: numbers from 1, up to the first that has no picture.</summary>
    public static IEnumerable<string> IconNames =>
        Enumerable.Range(1, _MAX_GUILD_ICON - 1).Select(static n => $"{n}").TakeWhile(HasIcon);

    /// <summary>The plain one for a name without a picture: a row mustn't keep another guild's.</summary>
    public static AtlasSprite? Icon(string name) => UIAtlasMgr.UI_Guild.GetSprite(HasIcon(name) ? name : PlainIcon);

    public static string Level(int level) => Localization.Get("Code_UI__Level") + level;

    public static string Members(int count, int level) => $"{count}/{UI_Guild.GetGuildMaxMember(level)}";

    /// <summary>How far the player's guild is from its next level.</summary>
    public static void ShowExperience(Label label, ProgressBar bar)
    {
        if (UI_Guild.MyGuild is not { } guild) return;
        VecInt2 exp = UI_Guild.GetGuildExpStatus(guild.lvl, guild.exp);
        label.Text = exp is { x: 1, y: 1 } ? Localization.Get("UI_UseExpItem__max") : $"{exp.x}/{exp.y}";
        if (exp.y > 0) bar.Value = (float)exp.x / exp.y;
    }

    static bool HasIcon(string name) => UIAtlasMgr.LoadAtlas(UIAtlasMgr.AtlasUI_Guild)?.GetSprite(name) is not null;
}

/*
 * Shows one place of the ranking, with a guild or with its number alone. A tap goes to the rank
 * page, which marks the chosen guild through SetChoosed; empty places ignore taps.
 */
namespace Kazro.Client.Ui;

/// <summary>A place in the ranking of guilds.</summary>
public sealed class UIComponent_guildRank : UIComponentBase
{
    const float SecondsBetweenTaps = 0.333f;

    public Label uiLabel_rank, uiLabel_name, uiLabel_id, uiLabel_member, uiLabel_score;
    public Sprite uiSprite_icon;
    /// <summary>All but the number of the place.</summary>
    public SceneObject uiObj_guild, uiObj_choosed;

    /// <summary>-1 for an empty place.</summary>
    public int GuildId { get; private set; } = -1;

    public override void Reset()
    {
        GuildId = -1;
        uiLabel_rank.Text = "";
        uiObj_guild.Active = false;
        uiObj_choosed.Active = false;
    }

    /// <param name="place">From 0.</param>
    public void Init(ProtoData_Guild__guildRankTops guild, int place)
    {
        // Clears what an earlier guild left, so that an empty place keeps neither its id nor its
        // mark.
        Reset();
        uiLabel_rank.Text = $"{place + 1}";
        // Id 0 is the filler with which the page pads a short ranking: the number stays visible
        // and GuildId stays -1.
        if (guild.id == 0) return;
        GuildId = guild.id;
        uiObj_guild.Active = true;
        uiSprite_icon.Source = GuildLook.Icon(guild.icon);
        uiLabel_name.Text = StrangerText.Plain(guild.name);
        uiLabel_id.Text = $"{guild.id}";
        uiLabel_member.Text = GuildLook.Members(guild.mcount, guild.lvl);
        uiLabel_score.Text = $"{guild.score}";
    }

    public void SetChoosed(bool in_choosed) => uiObj_choosed.Active = in_choosed;

    public void DoClick()
    {
        // The key is the type's name, so the interval is shared by all places, not counted for
        // each.
        if (GuildId != -1 && GLMisc.IsTimeIntervalOk_careAboutKey(nameof(UIComponent_guildRank), SecondsBetweenTaps))
            UI_Guild.Shown?.uiScript_pageRank.CallBack_guildChoosed(GuildId);
    }
}

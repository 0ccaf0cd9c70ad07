/*
 * Shows a found guild and hands the wish to join it to the search page. The button's state follows
 * from Guild and the list of requested guilds, so Refresh_requestButtonStatus has to run after
 * either changes.
 */
namespace Kazro.Client.Ui;

/// <summary>A guild that was found, as a card.</summary>
public sealed class UIComponent_searchGuild : UIComponentBase
{
    public Label uiLable_name, uiLable_lv, uiLable_announce, uiLable_member, uiLable_score;
    public Sprite uiSprite_icon;
    public SceneObject uiObj_requestJoin;

    public ProtoData_Guild__search? Guild { get; private set; }

    public override void Reset()
    {
        // Without a guild the refresh below disables the button.
        Guild = null;
        Refresh_requestButtonStatus();
    }

    public void Init(ProtoData_Guild__search guild)
    {
        // Set before the button is refreshed at the end, which looks up this guild's id among the
        // requested ones.
        Guild = guild;
        uiSprite_icon.Source = GuildLook.Icon(guild.icon);
        uiLable_name.Text = StrangerText.Plain(guild.name);
        uiLable_announce.Text = StrangerText.Plain(guild.note);
        uiLable_lv.Text = GuildLook.Level(guild.lvl);
        uiLable_member.Text = GuildLook.Members(guild.mcount, guild.lvl);
        uiLable_score.Text = $"{guild.score}";
        Refresh_requestButtonStatus();
    }

    public void Refresh_requestButtonStatus() =>
        GLMisc.SetButtonEnable(uiObj_requestJoin, Guild is not null && !UI_Guild.ListRequestedGuildId.Contains(Guild.id), true);

    public void CB_requestJoin()
    {
        if (Guild is not null) UI_Guild.Shown?.uiScript_pageSearch.CallBack_joinRequest([Guild.id]);
    }
}

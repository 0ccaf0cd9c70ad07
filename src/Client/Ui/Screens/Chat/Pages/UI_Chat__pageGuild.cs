namespace Kazro.Client.Ui;

/// <summary>The chat of the player's guild.</summary>
public sealed class UI_Chat__pageGuild : ChatPage
{
    public Sprite uiSprite_icon;
    public Label uiLabel_name;

    public override CHAT_TYPE? Channel => CHAT_TYPE.Guild;

    /// <summary>Says so when not.</summary>
    public static bool IsInGuild()
    {
        if (UI_Guild.MyGuild is null) UI_FloatText.Say("UI_Guild__guildNone");
        return UI_Guild.MyGuild is not null;
    }

    public override void SendInputMessage(string text)
    {
        if (IsInGuild()) Chat.SendGuildChatMessage(text, UI_Guild.MyGuild!.id);
    }

    protected override void Fill()
    {
        if (UI_Guild.MyGuild is not { } guild) return;
        uiSprite_icon.Source = GuildLook.Icon(guild.icon);
        uiLabel_name.Text = StrangerText.Plain(guild.name);
        ShowLines(Chat.GetGuildMessage(guild.id), UI_Chat.EnumChatPage.Guild);
    }
}

namespace Kazro.Client.Ui;

/// <summary>Who has come, gone and risen in the guild, day by day.</summary>
public sealed class UI_Guild_pageMyInfo__log : Component
{
    /// <summary>Empty for what has no text.</summary>
    public static string GetGuildLogText(string in_usernName, int in_guildOperationType, int in_class)
    {
        string? key = ((GuildEvent)in_guildOperationType, (EnumGuildMemberClass)in_class) switch
        {
            (GuildEvent.Joined, _) => "UI_Guild__notifyJoin",
            (GuildEvent.Left, _) => "UI_Guild__notifyLeave",
            (GuildEvent.RankChanged, EnumGuildMemberClass.Member) => "UI_Guild__notifyClassChangeMember",
            (GuildEvent.RankChanged, EnumGuildMemberClass.ViceMaster) => "UI_Guild__notifyClassChangeViceMaster",
            (GuildEvent.RankChanged, EnumGuildMemberClass.Master) => "UI_Guild__notifyClassChangeMaster",
            _ => null,
        };
        return key is null ? "" : StrangerText.Format(key, in_usernName);
    }
}

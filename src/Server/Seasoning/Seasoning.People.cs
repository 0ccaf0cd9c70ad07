namespace Kazro.Server;

// Friends and a guild, made of the simulated players.
static partial class Seasoning
{
    const int FriendCount = 3, GuildMaster = 3;

    static IEnumerable<Player> Simulated(Call call) => call.Database.Common.Part<Citizens.Register>().accounts.Values.Select(call.Database.Player);

    static void MakeFriends(Call call)
    {
        foreach (Player other in Simulated(call).Take(FriendCount))
        {
            call.Player.Part<Friends.Circle>().friends.Add(new Friends.Friend { id = other.Id, since = call.World.Seconds });
            other.Part<Friends.Circle>().friends.Add(new Friends.Friend { id = call.Player.Id, since = call.World.Seconds });
        }
    }

    static void FoundGuild(Call call)
    {
        Guilds.Guild guild = new() { id = Numbers.Next(call), name = $"暁の翼{call.Player.Id % 1000}", lvl = 3, created_at = call.World.Milliseconds };
        guild.members.Add(new Guilds.GuildMember { user_id = call.Player.Id, purview = GuildMaster });
        foreach (Player other in Simulated(call).Where(other => Guilds.Of(call.Database, other.Id) == null).Take(FriendCount))
            guild.members.Add(new Guilds.GuildMember { user_id = other.Id });
        call.Database.Common.Part<Guilds.Book>().guilds.Add(guild);
    }
}

namespace Kazro.Server;

// Friends and a guild, made of the simulated players.
static partial class Seasoning
{
    const int FriendCount = 3, Applicants = 2;

    static IEnumerable<Player> Simulated(Call call) =>
        call.Database.Common.Part<Citizens.Register>().accounts.Values.Select(call.Database.Player);

    static void MakeFriends(Call call)
    {
        foreach (Player other in Simulated(call).Take(FriendCount))
        {
            call.Player.Part<Friends.Circle>().friends.Add(new Friends.Friend { id = other.Id, since = call.World.Seconds });
            other.Part<Friends.Circle>().friends.Add(new Friends.Friend { id = call.Player.Id, since = call.World.Seconds });
        }
        foreach (Player other in Simulated(call).Skip(FriendCount).Take(Applicants))
        {
            call.Player.Part<Friends.Circle>().requests.Add(new Friends.Request(other.Id, $"{other.Profile.name}です。よろしくお願いします！",
                call.World.Seconds));
        }
    }

    static void FoundGuild(Call call)
    {
        int[] free = [.. Simulated(call).Select(other => other.Id).Where(id => Guilds.Of(call.Database, id) == null)];
        Guilds.Found(call.World, new Guilds.Guild
        {
            name = $"暁の翼{call.Player.Id % 1000}",
            icon = "2",
            note = "夜明けとともに出発！毎日の寄付をお願いします。",
            lvl = 3,
            exp = 420,
            score = 3200,
            coin = 600,
            applications = [.. free.Skip(FriendCount).Take(Applicants)],
        }, [call.Player.Id, .. free.Take(FriendCount)]);
    }
}

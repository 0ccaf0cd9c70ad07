using System.Text.Json;

namespace Kazro.Server;

/// <summary>Friends, friend requests, gifts, blocked players, and private lines for those who were away.</summary>
static class Friends
{
    const int DefaultMost = 50, DefaultGifts = 10, MostBlocked = 100, MostOfflineLines = 50;

    /// <summary>That a player may send in a minute.</summary>
    const int MostRequests = 20;

    /// <summary>Outcomes of answering a request, and the events that friends are told.</summary>
    enum Event { Request = 0, Refused = 1, Accepted = 2, ListFull = 3, OtherListFull = 4, Gift = 5, Ended = 6 }

    public sealed class Circle : IRecord
    {
        static string IRecord.Name => "Circle";

        public List<Friend> friends = [];
        public List<Request> requests = [];
        public List<int> blocked = [];
        public List<OfflineLine> lines = [];
        /// <summary>How many of them, from the first on, the game was given since it signed in.</summary>
        public int handed;
    }

    public sealed class Friend
    {
        public int id, follow;
        public int giftSent, giftReceived, giftTaken;  // days
        /// <summary>Gifts that wait to be taken; earlier versions didn't count them.</summary>
        public int? gifts;
        public long since;

        internal int GiftsLeft => gifts ?? (giftReceived > giftTaken ? 1 : 0);
    }

    public sealed record Request(int user_id, string message, long updated_at);

    public sealed record OfflineLine(int Type, string SrcUserName, int SrcUserId, string Content, long CreateTime);

    public static object List(Call call) =>
        new
        {
            FRIEND_LIST = call.Player.Part<Circle>().friends.Where(friend => call.Database.FindPlayer(friend.id) != null)
            .Select(friend => Describe(call, friend))
        };

    static object Describe(Call call, Friend friend, Event? type = null)
    {
        Player other = call.Database.Player(friend.id);
        int today = call.World.Day;
        return new
        {
            type = (int?)type ?? 0,
            friend_id = friend.id,
            buddyid = other.Buddies.current,
            other.Buddies.Current.exp,
            lvl = other.Part<Clearance.Rank>().level,
            user_name = other.Profile.name,
            updated_at = friend.since,
            send_gift_flag = friend.giftSent == today ? 1 : 0,
            rece_gift_flag = friend.giftTaken == today ? 2 : friend.GiftsLeft > 0 ? 1 : 0,
            other.Profile.loginTime,
            other.Profile.offTime,
            other.Profile.portrait,
            other.Profile.box,
            friend.follow,
            comval = Buddies.Rating(other),
        };
    }

    public static object Requests(Call call) => new
    {
        APPLY_LIST = call.Player.Part<Circle>().requests.Where(request => call.Database.FindPlayer(request.user_id) != null)
            .Select(request => new
            {
                request.user_id,
                user_name = call.Database.Player(request.user_id).Profile.name,
                request.message,
                request.updated_at,
            }),
    };

    public static object Search(Call call)
    {
        string key = call.Text("searchkey").Trim();
        List<int> found = key.Length == 0 ? [] : call.Database.FindPlayers(key, 20);
        if (int.TryParse(key, out int id) && call.Database.FindPlayer(id)?.Profile.name.Length > 0 && !found.Contains(id))
            found.Insert(0, id);
        found.Remove(call.Player.Id);
        return new { USER_DATA = found.Select(call.Database.Player).Select(Profiles.Brief) };
    }

    public static object Recommend(Call call)
    {
        Circle circle = call.Player.Part<Circle>();
        List<int> strangers = call.Database.FindPlayers("", 100)
            .FindAll(id => id != call.Player.Id && !circle.friends.Exists(friend => friend.id == id)
                && !circle.blocked.Contains(id));
        return new
        {
            LIST = strangers.Take(10).Select(call.Database.Player)
            .Select(player => new
            {
                user_id = player.Id,
                user_name = player.Profile.name,
                buddyid = player.Buddies.current,
                reason = "",
            })
        };
    }

    public static object? Apply(Call call)
    {
        Player other = call.Database.Player(call.Number("friendId"));
        string message = call.Text("message");
        if (other.Id == call.Player.Id || message.Length > 200)
            throw new Refusal(Code.NotAllowed, "a request to oneself, or too long a message");
        if (!call.World.Pace.Allows(call.Player.Id, "friend", MostRequests))
            throw new Refusal(Code.LimitReached, "too many requests in a minute");
        RefuseInVain(call, other);
        Ask(call, other, message);
        return null;
    }

    /// <summary>Who is blocked isn't told so: he goes on asking as if nobody answered.</summary>
    static void RefuseInVain(Call call, Player other)
    {
        Circle mine = call.Player.Part<Circle>(), theirs = other.Part<Circle>();
        if (mine.friends.Exists(friend => friend.id == other.Id))
            throw new Refusal(Code.FriendAlready, $"{other.Id} is a friend already");
        if (mine.friends.Count >= MostFriends(call)) throw new Refusal(Code.FriendsFull, "the player's list is full");
        if (theirs.blocked.Contains(call.Player.Id)) return;
        if (theirs.friends.Count >= MostFriends(call))
            throw new Refusal(Code.OthersFriendsFull, $"the list of {other.Id} is full");
        if (theirs.requests.Exists(request => request.user_id == call.Player.Id))
            throw new Refusal(Code.FriendAskedAlready, $"{other.Id} was asked already");
    }

    /// <summary>A simulated player says yes at once.</summary>
    public static void Ask(Call call, Player other, string message)
    {
        Circle circle = other.Part<Circle>();
        if (circle.blocked.Contains(call.Player.Id) || circle.friends.Exists(friend => friend.id == call.Player.Id)) return;
        if (other.Profile.simulated)
        {
            Befriend(call, other, call.Player);
            return;
        }
        circle.requests.RemoveAll(request => request.user_id == call.Player.Id);
        circle.requests.Add(new Request(call.Player.Id, message, call.World.Seconds));
        Tell(call, other.Id, Event.Request);
    }

    public static object Answer(Call call)
    {
        Circle circle = call.Player.Part<Circle>();
        int id = call.Number("friendId");
        Request request = circle.requests.Find(request => request.user_id == id)
            ?? throw new Refusal(Code.FriendRequestGone, $"{id} has asked for no friendship");
        bool accepts = call.Text("type") == "2";
        Player other = call.Database.Player(id);
        // It waits until there is room.
        if (accepts && circle.friends.Count >= MostFriends(call)) return Outcome(Event.ListFull);
        if (accepts && other.Part<Circle>().friends.Count >= MostFriends(call)) return Outcome(Event.OtherListFull);
        circle.requests.Remove(request);
        if (!accepts) return Outcome(Event.Refused);
        return new { FRIEND_DATA = Describe(call, Befriend(call, call.Player, other), Event.Accepted) };

        object Outcome(Event outcome) => new { FRIEND_DATA = new { type = (int)outcome, friend_id = id } };
    }

    static int MostFriends(Call call) =>
        call.Tables.Config("GLOBAL_CONFIG_FRIEND_NUM_MAX") is > 0 and int most ? most : DefaultMost;

    /// <summary>Makes friends of two players and tells the one who had asked.</summary>
    static Friend Befriend(Call call, Player accepting, Player asking)
    {
        Friend mine = Add(accepting, asking.Id), theirs = Add(asking, accepting.Id);
        Tell(call, asking.Id, Event.Accepted, new Dictionary<string, string>
        {
            ["friend_id"] = accepting.Id.ToString(),
            ["user_name"] = accepting.Profile.name,
            ["buddyid"] = accepting.Buddies.current.ToString(),
            ["exp"] = accepting.Buddies.Current.exp.ToString(),
            ["lvl"] = accepting.Part<Clearance.Rank>().level.ToString(),
            ["portrait"] = accepting.Profile.portrait.ToString(),
            ["box"] = accepting.Profile.box.ToString(),
            ["comval"] = Buddies.Rating(accepting).ToString(),
            ["updated_at"] = theirs.since.ToString(),
            ["send_gift_flag"] = "0",
            ["rece_gift_flag"] = "0",
        }, about: accepting.Id);
        return mine;

        Friend Add(Player player, int other)
        {
            List<Friend> friends = player.Part<Circle>().friends;
            player.Part<Circle>().requests.RemoveAll(request => request.user_id == other);  // both may have asked
            Friend? friend = friends.Find(friend => friend.id == other);
            if (friend == null) friends.Add(friend = new Friend { id = other, since = call.World.Seconds });
            return friend;
        }
    }

    /// <summary>A friend notice: its data is a JSON text within the JSON of the notice.</summary>
    static void Tell(Call call, int player, Event type, Dictionary<string, string>? data = null, int about = 0)
    {
        data ??= [];
        data["type"] = ((int)type).ToString();
        string payload = JsonSerializer.Serialize(
            new { userId = about == 0 ? call.Player.Id : about, friendId = player, data = JsonSerializer.Serialize(data) });
        call.Push(gate => gate.Notify(player, Protocol.NOTIFY_TYPE.Friend, payload));
    }

    static Friend Get(Call call)
    {
        int id = call.Number("friendId");
        return call.Player.Part<Circle>().friends.Find(friend => friend.id == id)
            ?? throw new Refusal(Code.NotAllowed, $"{id} is no friend");
    }

    public static object? Delete(Call call)
    {
        int id = Get(call).id;
        Drop(call.Player, id);
        if (call.Database.FindPlayer(id) is { } other) Drop(other, call.Player.Id);
        Tell(call, id, Event.Ended);
        return null;

        static void Drop(Player player, int other)
        {
            Circle circle = player.Part<Circle>();
            circle.friends.RemoveAll(friend => friend.id == other);
            // Earlier versions kept a request that the friendship had answered.
            circle.requests.RemoveAll(request => request.user_id == other);
        }
    }

    /// <summary>An account that goes makes room in its friends' lists.</summary>
    public static void Forget(Call call)
    {
        foreach (Friend friend in call.Player.Part<Circle>().friends)
            call.Database.FindPlayer(friend.id)?.Part<Circle>().friends.RemoveAll(other => other.id == call.Player.Id);
    }

    public static object? Follow(Call call)
    {
        Get(call).follow = 1;
        return null;
    }

    public static object? Unfollow(Call call)
    {
        Get(call).follow = 0;
        return null;
    }

    public static object? SendGift(Call call)
    {
        Friend friend = Get(call);
        int most = call.Tables.Config("GLOBAL_CONFIG_FRIEND_GIFT_MAX") is > 0 and int gifts ? gifts : DefaultGifts;
        if (friend.giftSent == call.World.Day || call.Player.Part<Tally>().Add(call.World, "gifts", Period.Day) > most)
            throw new Refusal(Code.GiftLimitReached, "no gift left today");
        friend.giftSent = call.World.Day;
        Friend? back = call.Database.FindPlayer(friend.id)?.Part<Circle>().friends.Find(other => other.id == call.Player.Id);
        if (back != null) Receive(call, friend.id, back);
        if (call.Database.FindPlayer(friend.id)?.Profile.simulated == true && friend.giftReceived != call.World.Day)
            Receive(call, call.Player.Id, friend);  // they return the favour
        Tasks.Count(call, TaskGoal.FriendGift);
        return null;
    }

    /// <summary>Who has taken one of his today isn't told of another: it waits until tomorrow.</summary>
    static void Receive(Call call, int player, Friend from)
    {
        from.gifts = from.GiftsLeft + 1;
        from.giftReceived = call.World.Day;
        if (from.giftTaken != call.World.Day) Tell(call, player, Event.Gift, about: from.id);
    }

    /// <summary>One a day: what isn't taken waits for another.</summary>
    public static object TakeGift(Call call)
    {
        Friend friend = Get(call);
        if (friend.GiftsLeft == 0 || friend.giftTaken == call.World.Day)
            throw new Refusal(Code.NotAllowed, $"no gift of {friend.id} waits");
        friend.gifts = friend.GiftsLeft - 1;
        friend.giftTaken = call.World.Day;
        return new
        {
            DATA = Items.Give(call,
            [new Reward(call.Tables.Config("GLOBAL_CONFIG_FRIEND_GIFT_ID"),
                Math.Max(1, call.Tables.Config("GLOBAL_CONFIG_FRIEND_GIFT_NUM")))])
        };
    }

    public static object Blocked(Call call) =>
        new
        {
            BLACK_LIST = call.Player.Part<Circle>().blocked.Select(call.Database.FindPlayer).OfType<Player>()
            .Select(player => new { target_id = player.Id, target_name = player.Profile.name })
        };

    public static object? Block(Call call)
    {
        List<int> blocked = call.Player.Part<Circle>().blocked;
        int id = call.Database.Player(call.Number(0)).Id;
        if (blocked.Count >= MostBlocked) throw new Refusal(Code.LimitReached, "the block list is full");
        if (!blocked.Contains(id) && id != call.Player.Id) blocked.Add(id);
        return null;
    }

    public static bool Blocks(Database database, int player, int other) =>
        database.FindPlayer(player)?.Part<Circle>().blocked.Contains(other) == true;

    public static object? Unblock(Call call)
    {
        call.Player.Part<Circle>().blocked.Remove(call.Number(0));
        return null;
    }

    public static object? BlockStrangers(Call call)
    {
        call.Player.Profile.blockStranger = call.Number(0) == 1;
        return null;
    }

    /// <summary>A game that asks again has got what it was given before; only then that is forgotten.</summary>
    public static object TakeOfflineLines(Call call)
    {
        Circle circle = call.Player.Part<Circle>();
        circle.lines.RemoveRange(0, circle.handed);
        circle.handed = circle.lines.Count;
        return new
        {
            LIST = circle.lines.Select(line => (Line: line, Sender: call.Database.FindPlayer(line.SrcUserId)?.Profile))
                .Select(kept => new
                {
                    kept.Line.Type,
                    kept.Line.SrcUserName,
                    kept.Line.SrcUserId,
                    kept.Line.Content,
                    kept.Line.CreateTime,
                    SrcPortrait = kept.Sender?.portrait ?? 0,
                    SrcBox = kept.Sender?.box ?? 0,
                }),
        };
    }

    /// <summary>The game before may have ended without them.</summary>
    public static void HandOutAgain(Player player) => player.Part<Circle>().handed = 0;

    /// <summary>Keeps a private line for a player who is away; false when there are too many.</summary>
    public static bool Keep(Player player, OfflineLine line)
    {
        List<OfflineLine> lines = player.Part<Circle>().lines;
        if (lines.Count >= MostOfflineLines) return false;
        lines.Add(line);
        return true;
    }
}

/*
 * Keeps the guilds of the world in one Book and answers the requests about them. Requests find
 * their guild through Mine, Led or Get, check rank with Me, change the Guild object in place, and
 * report membership and rank changes through Log, which stores a line and passes it to Tell for
 * the clients. A player enters by Create, or by Apply followed by an officer's Accept and Join,
 * and goes by Remove, which also sets his waiting time in Leaver. The code keeps a player to one
 * guild and a guild to one master, so changes of members or ranks must preserve both.
 */
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Guilds: founding, joining, leading and leaving them.</summary>
static class Guilds
{
    /// <summary>
    /// Ranks are compared as numbers, 1 below 2 below 3, here and in the choice of a successor, so
    /// a new rank has to fit that order.
    /// </summary>
    public const int Master = 3;
    /// <summary>
    /// DefaultMembers holds for a guild whose level has no row in the table; MostText bounds the
    /// note, in characters.
    /// </summary>
    const int Member = 1, Vice = 2, DefaultMembers = 30, MostLog = 100, MostText = 200;

    /// <summary>That a master may give in a minute: all members are told.</summary>
    const int MostRanks = 20;

    /// <summary>For the guild that a player has left: he has gone of his own accord, and waits for all.</summary>
    const int EveryGuild = -1;

    /// <summary>
    /// Names of counters in a player's Tally. The code that adds and the code that reads must agree
    /// on both name and period: the score runs by week, the others by day.
    /// </summary>
    public const string WeekScore = "guildScore";
    public const string Donations = "donations", Wages = "wage", CoinsTaken = "guildCoin";

    /// <summary>
    /// These numbers go to clients as "op" and stay in stored log lines, so a value can't be
    /// changed or used again for something else.
    /// </summary>
    enum Change { Joined = 1, Left = 2, Rank = 3, Applied = 5 }

    /// <summary>
    /// The one record of guilds for the whole world, held in the database's common part.
    /// </summary>
    public sealed class Book : IRecord
    {
        static string IRecord.Name => "Book";

        public List<Guild> guilds = [];
        /// <summary>When the guilds next pay for their week, in Unix milliseconds.</summary>
        public long upkeepAt;
    }

    public sealed class Guild
    {
        /// <summary>
        /// The exp is what has been gathered since the last level, because GuildWork.Grow subtracts
        /// the cost of each level gained; score is what rankings sort by.
        /// </summary>
        public int id, lvl = 1, exp, score, coin;
        public string name = "", icon = "", note = "";
        public long created_at;
        public List<GuildMember> members = [];
        public List<int> applications = [];
        public List<LogLine> log = [];

        /// <summary>
        /// Worked out from the members at each reading, so it can't disagree with them, and
        /// therefore not serialized. It is 0 when nobody is master.
        /// </summary>
        [System.Text.Json.Serialization.JsonIgnore]
        public int Admin => members.Find(member => member.purview == Master)?.user_id ?? 0;
    }

    public sealed class GuildMember
    {
        /// <summary>
        /// The score_total grows with all that the member earns in this guild and starts again at 0
        /// in another, while the weekly score lies in the player's Tally.
        /// </summary>
        public int user_id, purview = Member, score_total;
    }

    /// <summary>
    /// The op is the number of a Change, sender is who caused it, receiver whom it befell, and
    /// created_at is in milliseconds.
    /// </summary>
    public sealed record LogLine(int op, int sender, int receiver, int purview, long created_at);

    /// <summary>When a player may join again after leaving.</summary>
    public sealed class Leaver : IRecord
    {
        static string IRecord.Name => "Leaver";

        /// <summary>
        /// Counted in seconds, unlike the guild times, and compared with World.Seconds. The list
        /// beside it says where the wait applies: to one guild's id, or to EveryGuild.
        /// </summary>
        public long until;
        public List<int> left = [];
    }

    /// <summary>
    /// This is the book's own list, not a copy: Create and Remove found and dissolve guilds by
    /// changing it.
    /// </summary>
    public static List<Guild> All(Call call) => call.Database.Common.Part<Book>().guilds;

    /// <summary>
    /// Takes the first guild with that member. There should be no second one, since Create and Join
    /// both turn away a player who has a guild.
    /// </summary>
    public static Guild? Of(Database database, int player) =>
        database.Common.Part<Book>().guilds.Find(guild => guild.members.Exists(member => member.user_id == player));

    public static Guild Mine(Call call) =>
        Of(call.Database, call.Player.Id) ?? throw new Refusal(Code.NotInGuild, "the player has no guild");

    public static Guild Get(Call call, int id) =>
        All(call).Find(guild => guild.id == id) ?? throw new Refusal(Code.NoSuchGuild, $"there is no guild {id}");

    /// <summary>The guild of which the player is an officer.</summary>
    public static Guild Led(Call call)
    {
        Guild guild = Mine(call);
        Me(call, guild, Vice);
        return guild;
    }

    /// <summary>The player as a member; refused when his rank is lower.</summary>
    public static GuildMember Me(Call call, Guild guild, int purview = Member)
    {
        // The player must belong to this guild, or First throws an exception that is no Refusal.
        // Callers therefore pass a guild got from Mine or Of.
        GuildMember me = guild.members.First(member => member.user_id == call.Player.Id);
        return me.purview >= purview
            ? me
            : throw new Refusal(Code.RankTooLow, "the player's rank in the guild doesn't allow this");
    }

    /// <param name="rank">Its place in the ranking, where that is asked for.</param>
    static object Describe(Guild guild, int rank = 0) => new
    {
        guild.id,
        admin = guild.Admin,
        guild.name,
        guild.lvl,
        guild.score,
        guild.exp,
        guild.icon,
        guild.note,
        guild.created_at,
        guild.coin,
        mcount = guild.members.Count,
        rank,
    };

    /// <summary>
    /// The counts come from the calling player's Tally, so the member given must be that same
    /// player.
    /// </summary>
    static object DescribeMe(Call call, GuildMember me)
    {
        Tally tally = call.Player.Part<Tally>();
        return new
        {
            me.purview,
            donated_count = tally.Get(call.World, Donations, Period.Day),
            wage_count = tally.Get(call.World, Wages, Period.Day),
        };
    }

    public static object GetMine(Call call)
    {
        // To have no guild is a normal answer here, not a refusal: both infos are null and
        // resolved is 0, while the wait for joining is still told.
        Guild? guild = Of(call.Database, call.Player.Id);
        Leaver leaver = call.Player.Part<Leaver>();
        return new
        {
            DATA = new
            {
                guildInfo = guild == null ? null : Describe(guild),
                guildUserInfo = guild == null ? null : DescribeMe(call, Me(call, guild)),
                coinFlag = call.Player.Part<Tally>().Get(call.World, CoinsTaken, Period.Day),
                quitGuildList = leaver.left,
                joinLimitSec = SecondsToJoin(call),
                resolved = guild == null ? 0 : 1,
            },
        };
    }

    /// <summary>How long a player who has left a guild waits, never longer: the clock may have been ahead when he left.</summary>
    static long SecondsToJoin(Call call) =>
        Math.Clamp(call.Player.Part<Leaver>().until - call.World.Seconds, 0, call.Tables.Config("GLOBAL_CONFIG_JOIN_GUID_TIME"));

    public static object Search(Call call)
    {
        // An empty text is contained in every name and so lists all guilds. A number has to match
        // the whole id, but may also be part of a name.
        string text = call.Text("value").Trim();
        // Pages count from 0: page 2 with 20 a page skips 40 guilds. Out-of-range values are moved
        // to the nearest bound, not refused.
        int page = Math.Max(0, call.Number("page")), size = Math.Clamp(call.Number("pageNum"), 1, 100);
        IEnumerable<Guild> found = All(call)
            .Where(guild => guild.name.Contains(text, StringComparison.CurrentCultureIgnoreCase) || guild.id.ToString() == text);
        Func<Guild, int> order = call.Number("order") switch
        {
            2 => guild => guild.members.Count,
            3 => guild => guild.lvl,
            _ => guild => guild.score,
        };
        found = found.OrderByDescending(order);
        return new { DATA = found.Skip(page * size).Take(size).Select(static guild => Describe(guild)) };
    }

    public static object Create(Call call)
    {
        if (Of(call.Database, call.Player.Id) != null) throw new Refusal(Code.InGuildAlready, "the player has a guild");
        string name = NewName(call);
        List<Reward> price = Reward.Parse(call.Tables.ConfigText("GLOBAL_CONFIG_CREATE_GUILD"));
        // The texts are checked while the guild is being built, so a bad one throws before the
        // guild is in the book.
        Guild guild = new()
        {
            id = Numbers.Next(call),
            name = name,
            icon = CheckText(call.Text("icon"), 60),
            note = CheckText(call.Text("note"), MostText),
            created_at = call.World.Milliseconds
        };
        guild.members.Add(new GuildMember { user_id = call.Player.Id, purview = Master });
        // The founding is logged as a rank that the founder gives himself.
        guild.log.Add(new LogLine((int)Change.Rank, call.Player.Id, call.Player.Id, Master, guild.created_at));
        All(call).Add(guild);
        // Score earned this week in an earlier guild must not count in the new one; Join does the
        // same.
        call.Player.Part<Tally>().Reset(WeekScore);
        Broadcasts.Send(call.World, "guildFounded", call.Player.Profile.name, name);
        call.Push(gate => gate.Society.NoticeGuildOf(call.Player.Id));
        return new { DATA = new { usedItemList = Items.Take(call, price) } };
    }

    /// <summary>
    /// A guild that has stood for a while, as a row of "CitizenGuild" describes it. The first member leads it, the second helps.
    /// </summary>
    public static Guild FoundAfter(World world, ServerData_CitizenGuild row, int[] members) => Found(world, new Guild
    {
        name = row.name,
        icon = row.icon,
        note = row.note,
        lvl = row.lvl,
        exp = row.exp,
        score = row.score,
    }, members);

    /// <summary>The same for any guild: one member has come each day, and they share its score.</summary>
    public static Guild Found(World world, Guild guild, int[] members)
    {
        // The list of members can't be empty, since its first one stands in as the caller for whom
        // the id is drawn.
        guild.id = Numbers.Next(new Call(world, members[0]));
        // One day for each member: with three, the guild was founded three days ago and the last
        // of them came yesterday.
        guild.created_at = world.Milliseconds - members.Length * TimeSpan.MillisecondsPerDay;
        foreach ((int place, int id) in members.Index())
        {
            // Shares fall evenly with the place and add up to the score, less what integer
            // division drops. For a score of 600 and three members the divisor is 3 * 4 = 12,
            // which gives 300, 200 and 100.
            int share = guild.score * 2 * (members.Length - place) / (members.Length * (members.Length + 1));
            // Places 0, 1 and 2 yield ranks 3, 2 and 1; Max keeps later ones from falling below an
            // ordinary member.
            guild.members.Add(new GuildMember { user_id = id, purview = Math.Max(Member, Master - place), score_total = share });
            // Inserted at the front, because the log runs from newest to oldest and members are
            // handled in order of joining.
            guild.log.Insert(0,
                new LogLine((int)Change.Joined, members[0], id, Member, guild.created_at + place * TimeSpan.MillisecondsPerDay));
            // A quarter of the share passes for this week's score, so 300 in total shows as 75 for
            // the week.
            world.Database.Player(id).Part<Tally>().Add(world, WeekScore, Period.Week, share / 4);
        }
        world.Database.Common.Part<Book>().guilds.Add(guild);
        return guild;
    }

    static string NewName(Call call)
    {
        string name = CheckText(call.Text("name"), 24);
        // A bracket would end the link by which the guild invites.
        if (name.Length == 0 || name.AsSpan().ContainsAny("[]\n"))
            throw new Refusal(Code.NotAllowed, "a name that can't be used");
        // The comparison is exact, so names that differ in case count as different.
        return All(call).Exists(guild => guild.name == name)
            ? throw new Refusal(Code.GuildNameTaken, "a name that a guild has")
            : name;
    }

    /// <summary>
    /// The length is measured before trimming, so outer spaces count. Line breaks pass here for the
    /// sake of notes; NewName refuses them itself.
    /// </summary>
    static string CheckText(string text, int most) =>
        text.Length <= most && !text.Any(c => char.IsControl(c) && c != '\n')
            ? text.Trim()
            : throw new Refusal(Code.NotAllowed, "a text that can't be used");

    public static object? Apply(Call call)
    {
        Leaver leaver = call.Player.Part<Leaver>();
        List<int> ids = call.Numbers("list");
        if (Of(call.Database, call.Player.Id) != null) throw new Refusal(Code.InGuildAlready, "the player has a guild");
        // One barred id refuses the whole list. Whoever was removed from guild 7 may apply to 8
        // but not to 7 and 8 together; whoever left by himself may apply nowhere until the time is
        // over.
        if (SecondsToJoin(call) > 0 && leaver.left.Exists(id => id == EveryGuild || ids.Contains(id)))
            throw new Refusal(Code.JustLeftGuild, "the player can't join a guild now");
        foreach (int id in ids) Apply(call, Get(call, id));
        return null;
    }

    public static void Apply(Call call, Guild guild)
    {
        // A repeated application does nothing, which also spares the officers a second notice.
        if (guild.applications.Contains(call.Player.Id)) return;
        guild.applications.Add(call.Player.Id);
        // It names nobody: clients write a line into the guild's chat for everybody who is named.
        Tell(call, guild.members.Where(member => member.purview >= Vice).Select(member => member.user_id),
            Change.Applied, [], Member);
    }

    public static bool HasRoom(World world, Guild guild) =>
        guild.members.Count < (LevelOf(world, guild)?.max_s ?? DefaultMembers);

    /// <summary>
    /// Null when the table has no row for the level; callers then use a default or apply no limit.
    /// </summary>
    public static GameData_Guild? LevelOf(World world, Guild guild) =>
        world.Tables.All<GameData_Guild>().Values.FirstOrDefault(row => row.lvl == guild.lvl);

    /// <summary>An application to a guild without room waits on.</summary>
    public static bool Join(Call call, Guild guild, int player)
    {
        // The order matters to Accept: false before the application is removed means that the
        // player still waits, false after it means that he has a guild or no account any more.
        if (!HasRoom(call.World, guild)) return false;
        guild.applications.Remove(player);
        if (Of(call.Database, player) != null || call.Database.FindPlayer(player) is not { } newcomer) return false;
        newcomer.Part<Tally>().Reset(WeekScore);
        guild.members.Add(new GuildMember { user_id = player });
        // His other applications end here, so that no other guild goes on listing him.
        foreach (Guild other in All(call)) other.applications.Remove(player);
        Log(call, guild, Change.Joined, player, Member);
        return true;
    }

    /// <summary>Keeps the change in the guild's log and tells all whom it concerns.</summary>
    static void Log(Call call, Guild guild, Change change, int player, int purview)
    {
        guild.log.Insert(0, new LogLine((int)change, call.Player.Id, player, purview, call.World.Milliseconds));
        // One line is added at a time, so dropping the one at index 100 is enough to keep the
        // newest 100.
        if (guild.log.Count > MostLog) guild.log.RemoveAt(MostLog);
        // Who has left himself isn't told: to a client, that means that he was removed.
        IEnumerable<int> members = guild.members.Select(member => member.user_id);
        // When somebody else caused the leaving, the player is already off the member list, and
        // has to be added again to hear of it.
        Tell(call, change == Change.Left && player != call.Player.Id ? members.Append(player) : members,
            change, [player], purview);
    }

    static void Tell(Call call, IEnumerable<int> players, Change change, int[] about, int purview)
    {
        string payload = System.Text.Json.JsonSerializer.Serialize(new
        {
            sender = call.Player.Id,
            receiver_list = about,
            op = (int)change,
            purview,
        });
        // The receivers are fixed in an array now, since the query reads the live member list,
        // which may have changed by the time the pushed action runs.
        int[] told = [.. players];
        call.Push(gate => { foreach (int id in told) gate.Notify(id, Protocol.NOTIFY_TYPE.GuildNotify, payload); });
    }

    public static object Ranking(Call call)
    {
        // His own guild is described without a rank, which leaves it 0; places from 1 to 100 are
        // given in the top list alone.
        Guild? mine = Of(call.Database, call.Player.Id);
        return new
        {
            DATA = new
            {
                tops = All(call).OrderByDescending(guild => guild.score).Take(100)
                    .Select(static (guild, i) => Describe(guild, i + 1)),
                guildInfo = new
                {
                    guildInfo = mine == null ? null : Describe(mine),
                    guildUserInfo = mine == null ? null : DescribeMe(call, Me(call, mine)),
                },
            },
        };
    }

    public static object Info(Call call)
    {
        Guild guild = Get(call, call.Number("guildId"));
        // If there is no master or his account is missing, the summary holds an empty name and
        // zeros.
        Player? master = call.Database.FindPlayer(guild.Admin);
        return new
        {
            DATA = new
            {
                userSummary = new
                {
                    user_name = master?.Profile.name ?? "",
                    portrait = master?.Profile.portrait ?? 0,
                    box = master?.Profile.box ?? 0,
                },
                guildInfo = new
                {
                    guild.id,
                    admin = guild.Admin,
                    guild.name,
                    guild.lvl,
                    guild.score,
                    guild.exp,
                    guild.icon,
                    guild.note,
                    mcount = guild.members.Count,
                    created_at = guild.created_at.ToString()
                },
            },
        };
    }

    public static object Members(Call call)
    {
        // Members whose account can't be found stay in memberlist with a week's score of 0 but
        // drop out of userSummaryList, so the two lists can't be matched by position.
        Guild guild = Get(call, call.Number("guildId"));
        return new
        {
            DATA = new
            {
                memberlist = guild.members.Select(member => new
                {
                    member.user_id,
                    member.purview,
                    member.score_total,
                    wage_count = 0,
                    donated_count = 0,
                    score = call.Database.FindPlayer(member.user_id)?.Part<Tally>().Get(call.World, WeekScore, Period.Week) ?? 0,
                }),
                userSummaryList = guild.members.Select(member => call.Database.FindPlayer(member.user_id))
                    .OfType<Player>().Select(Profiles.Brief),
            },
        };
    }

    public static object LogLines(Call call)
    {
        Guild guild = Get(call, call.Number("guildId"));
        // Outsiders get an empty log, not a refusal. The comparison is by reference, as both
        // lookups return the object in the book.
        return new { DATA = guild == Of(call.Database, call.Player.Id) ? guild.log : [] };
    }

    public static object? Quit(Call call)
    {
        Guild guild = Mine(call);
        // A master who is the last member may go, and Remove then dissolves the guild.
        if (Me(call, guild).purview == Master && guild.members.Count > 1)
            throw new Refusal(Code.NotAllowed, "a master hands over first");
        Remove(call, guild, call.Player, EveryGuild);
        return null;
    }

    /// <summary>The player's account goes. Where he was master, the highest in rank of the others follows him.</summary>
    public static void Forget(Call call)
    {
        if (Of(call.Database, call.Player.Id) is not { } guild) return;
        // Must be read before Remove: Admin is found among the members, and he is no longer one
        // afterwards.
        bool led = guild.Admin == call.Player.Id;
        Remove(call, guild, call.Player, EveryGuild);
        // For an emptied guild MaxBy gives null, and nobody needs to follow. Among equals the one
        // who stands first in the list is taken.
        if (!led || guild.members.MaxBy(member => member.purview) is not { } next) return;
        next.purview = Master;
        Log(call, guild, Change.Rank, next.user_id, Master);
    }

    /// <summary>
    /// The reason is what he is barred from for a time: the guild's id after a removal, or
    /// EveryGuild when he went himself.
    /// </summary>
    static void Remove(Call call, Guild guild, Player player, int reason)
    {
        guild.members.RemoveAll(member => member.user_id == player.Id);
        if (guild.members.Count == 0) All(call).Remove(guild);
        Leaver leaver = player.Part<Leaver>();
        // Replaces an earlier bar instead of adding to it, as there is one waiting time for the
        // whole list.
        leaver.left = [reason];
        leaver.until = call.World.Seconds + call.Tables.Config("GLOBAL_CONFIG_JOIN_GUID_TIME");
        // Comes after the removal, because Log reads the remaining members to decide whom to tell.
        Log(call, guild, Change.Left, player.Id, Member);
    }

    public static object? Kick(Call call)
    {
        Guild guild = Mine(call);
        GuildMember victim = MemberOf(guild, call.Number("victimId"));
        // The rank must be strictly higher: a vice master can remove ordinary members but no other
        // vice master, and nobody can remove himself.
        if (Me(call, guild, Vice).purview <= victim.purview) throw new Refusal(Code.RankTooLow, "the member's rank is too high");
        Remove(call, guild, call.Database.Player(victim.user_id), guild.id);
        return null;
    }

    static GuildMember MemberOf(Guild guild, int id) =>
        guild.members.Find(member => member.user_id == id) ?? throw new Refusal(Code.NotInGuild, $"{id} is no member any more");

    public static object Applications(Call call)
    {
        // No guild or too low a rank gives an empty list, where the requests that change
        // applications refuse.
        Guild? guild = Of(call.Database, call.Player.Id);
        return new
        {
            DATA = guild == null || Me(call, guild).purview < Vice
            ? []
            : guild.applications.Select(call.Database.FindPlayer).OfType<Player>().Select(Profiles.Brief)
        };
    }

    /// <summary>Answers those who have another guild by now. Whom there is no room for goes on waiting.</summary>
    public static object Accept(Call call)
    {
        Guild guild = Led(call);
        if (!HasRoom(call.World, guild)) throw new Refusal(Code.GuildFull, "the guild has no room");
        List<int> gone = [];
        // Three cases: an id without an application is reported as gone; one whom Join turned away
        // but whose application remains is waiting for room and isn't reported; one whose
        // application Join removed without taking him in is gone too. With one place left for 11
        // and 12, 11 joins, 12 waits and the answer is empty.
        foreach (int id in call.Numbers("list"))
            if (!guild.applications.Contains(id) || !Join(call, guild, id) && !guild.applications.Contains(id)) gone.Add(id);
        return new { DATA = gone };
    }

    public static object? Reject(Call call)
    {
        // Ids that have not applied are ignored, and the applicants get no notice.
        Led(call).applications.RemoveAll(call.Numbers("list").Contains);
        return null;
    }

    public static object? RejectAll(Call call)
    {
        Led(call).applications.Clear();
        return null;
    }

    public static object? SetIcon(Call call)
    {
        Led(call).icon = CheckText(call.Text("icon"), 60);
        return null;
    }

    public static object? SetNote(Call call)
    {
        Led(call).note = CheckText(call.Text("note"), MostText);
        return null;
    }

    public static object Rename(Call call)
    {
        // Led runs before NewName, so rank is judged first, and a bad or taken name throws before
        // the price is taken.
        Led(call).name = NewName(call);
        return new { DATA = Items.Take(call, Reward.Parse(call.Tables.ConfigText("GLOBAL_CONFIG_GUILD_CHANGE_NAME"))) };
    }

    /// <summary>A master who makes another one master becomes an ordinary member.</summary>
    public static object? Appoint(Call call)
    {
        Guild guild = Mine(call);
        GuildMember me = Me(call, guild, Master), other = MemberOf(guild, call.Number("receiver"));
        int purview = call.Number("purview");
        // The master can't choose himself, so he can give up his rank only by passing it on, and
        // the guild keeps a master.
        if (purview is < Member or > Master || other == me) throw new Refusal(Code.BadRequest, "no rank to give");
        if (!call.World.Pace.Allows(call.Player.Id, "rank", MostRanks))
            throw new Refusal(Code.LimitReached, "too many ranks given in a minute");
        // The chosen member is left out of the count, so naming a vice master again doesn't use a
        // second place. With max_v at 2, two others in that rank refuse a third; a level without a
        // row sets no limit.
        if (purview == Vice
            && guild.members.Count(member => member != other && member.purview == Vice) >= LevelOf(call.World, guild)?.max_v)
        {
            throw new Refusal(Code.TooManyVices, "the guild's level allows no further vice master");
        }
        other.purview = purview;
        // Keeps to one master. The log line names the new one; the old one's step down gets no
        // line of its own.
        if (purview == Master) me.purview = Member;
        Log(call, guild, Change.Rank, other.user_id, purview);
        return null;
    }

    /// <summary>Replaces the master, when all who rank above the player have been away for long.</summary>
    public static object? Impeach(Call call)
    {
        Guild guild = Mine(call);
        GuildMember me = Me(call, guild), master = MemberOf(guild, call.Number("receiver"));
        // A vice master needs just the master to be long away, an ordinary member needs the vice
        // masters to be away as well. The receiver must be the present master and not the player.
        if (master.purview != Master || master == me
            || guild.members.Exists(member => member.purview > me.purview && !IsLongAway(call, member)))
        {
            throw new Refusal(Code.RankTooLow, "somebody of a higher rank is not away");
        }
        // Both ranks change together, so that there is one master before and after; the old one
        // stays as an ordinary member.
        me.purview = Master;
        master.purview = Member;
        Log(call, guild, Change.Rank, me.user_id, Master);
        return null;
    }

    /// <summary>
    /// A logout later than the last login means that he is offline now; without that test a long
    /// session would look like absence. With 7 configured days, he must have been gone for more
    /// than 604800 seconds.
    /// </summary>
    static bool IsLongAway(Call call, GuildMember member) =>
        call.Database.Player(member.user_id).Profile is var profile && profile.offTime > profile.loginTime
        && call.World.Seconds - profile.offTime > TimeSpan.SecondsPerDay * call.Tables.Config("GLOBAL_CONFIG_GUILD_IMPEACH_DAY");
}

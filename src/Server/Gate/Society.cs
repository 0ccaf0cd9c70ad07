using System.Globalization;
using Kazro.Protocol;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// What simulated players do beside walking: they run the guilds of "CitizenGuild", apply to the players' own, donate, have a
/// word for guild and team, and now and then ask for friendship. Their time is the seconds in which somebody plays.
/// </summary>
public sealed class Society
{
    /// <summary>Of each guild's folk, so many are there to talk to; the others have been away for some hours each.</summary>
    const int Present = 2, HoursAway = 7;

    const int SecondsToAnswer = 2, SecondsBetweenWords = 240, SecondsBetweenApplications = 180, SecondsBetweenTips = 600;
    const int SecondsBetweenCommissions = 5;
    const int SecondsToFirstRequest = 300, SecondsBetweenRequests = 1500, MostWaitingRequests = 3;
    const int DonationsADay = 4;

    /// <summary>How a guild's invitation begins in a chat line.</summary>
    const string Invitation = "[#3|";

    /// <summary>The accounts of the guilds' folk by their names, and the last day on which all have donated.</summary>
    public sealed class Folk : IRecord
    {
        static string IRecord.Name => "Folk";

        public Dictionary<string, int> accounts = [];
        public int day;
    }

    readonly World _world;
    readonly Gate _gate;
    readonly Chat _chat;
    readonly List<(long Second, Action Deed)> _plans = [];
    readonly HashSet<int> _folk = [];
    /// <summary>Simulated players who have greeted the room that they are in.</summary>
    readonly HashSet<int> _inRooms = [];
    long _second;
    string _lastWords = "";

    public Society(World world, Gate gate, Chat chat)
    {
        (_world, _gate, _chat) = (world, gate, chat);
        chat.Spoken += Listen;
    }

    Database Database => _world.Database;
    List<Guilds.Guild> AllGuilds => Database.Common.Part<Guilds.Book>().guilds;

    /// <summary>Founds the guilds that aren't there yet, and lets their folk sign in.</summary>
    /// <param name="settle">Makes the account of somebody with a name, after the citizen of a number.</param>
    public void MoveIn(Func<string, int, int> settle)
    {
        Folk register = Database.Common.Part<Folk>();
        foreach (ServerData_CitizenGuild row in _world.Tables.Rows<ServerData_CitizenGuild>())
        {
            string[] names = row.members.Split('|');
            if (!register.accounts.ContainsKey(names[0]))
            {
                foreach ((string name, string portrait) in names.Zip(row.portraits.Split('|')))
                {
                    int id = register.accounts[name] = settle(name, register.accounts.Count);
                    Database.Player(id).Profile.portrait = int.Parse(portrait, CultureInfo.InvariantCulture);
                }
                Guilds.FoundAfter(_world, row, [.. names.Select(name => register.accounts[name])]);
                register.day = _world.Day;
            }
            foreach ((int place, string name) in names.Index())
                if (register.accounts.TryGetValue(name, out int id)) SignIn(Database.Player(id), place);
        }
    }

    void SignIn(Player player, int place)
    {
        Profile profile = player.Profile;
        long away = Math.Max(0, place + 1 - Present) * HoursAway * TimeSpan.SecondsPerHour;
        (profile.loginTime, profile.offTime) = place < Present
            ? (_world.Seconds, 0)
            : (_world.Seconds - away - 1, _world.Seconds - away);
        if (place >= Present) return;
        _gate.Add(new Visitor(player.Id, null) { Line = 0 });
        _folk.Add(player.Id);
    }

    /// <summary>A second passes.</summary>
    public void Tick()
    {
        List<Visitor> players = [.. _gate.Visitors.Where(visitor => visitor.Connection != null)];
        if (players.Count == 0) return;
        _second++;
        List<(long Second, Action Deed)> due = _plans.FindAll(plan => plan.Second <= _second);
        _plans.RemoveAll(plan => plan.Second <= _second);
        due.ForEach(plan => plan.Deed());
        AnswerApplications();
        GuildWork.PayUpkeep(_world);
        Donate();
        GreetRooms();
        if (_second % SecondsBetweenTips == 0) Broadcasts.Send(_world, "tip");
        if (_second % SecondsBetweenCommissions == 0) Delegations.Tick(_world);
        foreach (Visitor player in players)
        {
            if (_second % SecondsBetweenWords == 0) SayInGuild(player.Id, Words("guild"));
            if (_second % SecondsBetweenApplications == 0) ApplyTo(player.Id);
            if (_second % SecondsBetweenRequests == SecondsToFirstRequest) AskForFriendship(player.Id);
        }
    }

    /// <summary>A new guild doesn't wait long for its first applicant.</summary>
    public void NoticeGuildOf(int master) => Plan(() => ApplyTo(master), 3 * SecondsToAnswer);

    void Plan(Action deed, int seconds = SecondsToAnswer) => _plans.Add((_second + seconds, deed));

    void Listen(Visitor speaker, CHAT_TYPE type, int target, string text)
    {
        if (speaker.Connection == null) return;
        switch (type)
        {
            case CHAT_TYPE.Line when text.Contains(Invitation): Plan(() => ApplyTo(speaker.Id)); break;
            case CHAT_TYPE.Line when Hearing(text).Any():
                IEnumerable<int> listeners = _gate.Visitors.Where(visitor => visitor.Line == speaker.Line)
                    .Select(visitor => visitor.Id);
                Plan(() => Say(OneOf(listeners), type, 0, Answer(text)));
                break;
            case CHAT_TYPE.Guild: Plan(() => SayInGuild(speaker.Id, Answer(text))); break;
            case CHAT_TYPE.Team: Plan(() => Say(OneOf(_gate.Rooms.Of(speaker.Id)?.Members.Keys), type, 0, Answer(text))); break;
            case CHAT_TYPE.Person when _folk.Contains(target):
                Plan(() => Say(_gate.Find(target), type, speaker.Id, Answer(text)));
                break;
        }
    }

    /// <summary>A guild that a simulated player leads takes everybody.</summary>
    void AnswerApplications()
    {
        foreach (Guilds.Guild guild in AllGuilds.FindAll(guild => guild.applications.Count > 0 && IsSimulated(guild.Admin)))
            foreach (int applicant in guild.applications.ToList())
                if (Guilds.Join(new Call(_world, guild.Admin), guild, applicant))
                    Plan(() => SayInGuild(applicant, Words("welcome")));
    }

    void Donate()
    {
        Folk register = Database.Common.Part<Folk>();
        if (register.day == _world.Day) return;
        register.day = _world.Day;
        foreach (int member in AllGuilds.SelectMany(guild => guild.members).Select(member => member.user_id)
            .Where(IsSimulated).ToList())
        {
            GuildWork.TakeDonations(new Call(_world, member), 1 + (member + _world.Day) % DonationsADay * 2);
        }
    }

    void GreetRooms()
    {
        foreach (Visitor visitor in _gate.Visitors.Where(visitor => visitor.Connection == null))
        {
            if (_gate.Rooms.Of(visitor.Id) == null) _inRooms.Remove(visitor.Id);
            else if (_inRooms.Add(visitor.Id)) Say(visitor, CHAT_TYPE.Team, 0, Words("team"));
        }
    }

    void ApplyTo(int member)
    {
        if (Guilds.Of(Database, member) is not { } guild || IsSimulated(guild.Admin) || !Guilds.HasRoom(_world, guild)) return;
        IEnumerable<int> free = _gate.Visitors.Select(visitor => visitor.Id).Where(id => Guilds.Of(Database, id) == null)
            .Except(guild.applications);
        if (OneOf(free) is { } applicant) Guilds.Apply(new Call(_world, applicant.Id), guild);
    }

    void AskForFriendship(int player)
    {
        Friends.Circle circle = Database.Player(player).Part<Friends.Circle>();
        IEnumerable<int> known = circle.friends.Select(friend => friend.id)
            .Concat(circle.requests.Select(request => request.user_id));
        if (circle.requests.Count < MostWaitingRequests
            && OneOf(_gate.Visitors.Select(visitor => visitor.Id).Except(known)) is { } stranger)
        {
            Friends.Ask(new Call(_world, stranger.Id), Database.Player(player), Words("friend"));
        }
    }

    void SayInGuild(int member, string text)
    {
        if (Guilds.Of(Database, member) is { } guild)
            Say(OneOf(guild.members.Select(other => other.user_id)), CHAT_TYPE.Guild, guild.id, text);
    }

    void Say(Visitor? speaker, CHAT_TYPE type, int target, string text)
    {
        if (speaker != null) _chat.Say(speaker, type, target, text);
    }

    /// <summary>What somebody says to a line: something that fits if he knows any.</summary>
    public string Answer(string heard) => Hearing(heard).ToList() is { Count: > 0 } fitting ? OneOf(fitting) : Words("answer");

    string Words(string occasion) =>
        OneOf(_world.Tables.Rows<ServerData_CitizenLine>().Where(row => row.occasion == occasion && row.hears == ""));

    /// <summary>The lines for which a player has given the cue. The longest says most about what he means.</summary>
    IEnumerable<ServerData_CitizenLine> Hearing(string text) => _world.Tables.Rows<ServerData_CitizenLine>()
        .GroupBy(row => row.hears.Split('|').Where(text.Contains).Select(static cue => cue.Length).DefaultIfEmpty().Max())
        .MaxBy(static group => group.Key) is { Key: > 0 } fitting ? fitting : [];

    /// <summary>Nobody repeats what was said just now, unless there is nothing else to say.</summary>
    string OneOf(IEnumerable<ServerData_CitizenLine> lines) =>
        _lastWords = lines.Select(row => row.text).Shuffle().MinBy(text => text == _lastWords) ?? "";

    /// <summary>Any of them who is simulated and there.</summary>
    Visitor? OneOf(IEnumerable<int>? players) =>
        players?.Select(_gate.Find).Where(visitor => visitor is { Connection: null }).Shuffle().FirstOrDefault();

    bool IsSimulated(int player) => Database.FindPlayer(player)?.Profile.simulated == true;
}

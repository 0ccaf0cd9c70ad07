using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The player rank: challenges that are met, the experience claimed for them, and the rewards of each rank.</summary>
static partial class Clearance
{
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string Salaries = "salary";

    enum Group { Ability = 1, Skill = 2, Experience = 3 }

    enum Status { Processing = 2, Finished = 3 }

    public sealed class Rank : IRecord
    {
        static string IRecord.Name => "Rank";

        public int level = 1, ability, skill, experience;
        public Dictionary<int, Challenge> challenges = [];
        public List<int> levelRewards = [], clearRewards = [];
    }

    public sealed class Challenge
    {
        public int s = (int)Status.Processing, c, f;
    }

    public sealed record State(object DATA, object LIST);

    public static State List(Call call)
    {
        Rank rank = call.Player.Part<Rank>();
        int salaries = call.Player.Part<Tally>().Get(call.World, Salaries, Period.Week);
        Dictionary<int, GameData_ClearanceChallenge> rows = call.Tables.All<GameData_ClearanceChallenge>();
        return new State(
            new { rank.level, rank.ability, rank.skill, rank.experience, weekRewardTime = salaries > 0 ? call.World.Seconds : 0 },
            call.Tables.All<GameData_ClearanceLevel>().Keys.Select(level => new
            {
                level,
                rwd = rank.levelRewards.Contains(level) ? 1 : 0,
                allRwd = rank.clearRewards.Contains(level) ? 1 : 0,
                arr = rank.challenges.Where(challenge => rows.TryGetValue(challenge.Key, out GameData_ClearanceChallenge? row)
                    && row.openLevel == level)
                    .Select(challenge => new { id = challenge.Key, challenge.Value.s, challenge.Value.c, challenge.Value.f }),
            }));
    }

    /// <summary>An ability or skill challenge that the client has judged; reporting it again changes nothing.</summary>
    public static object Finish(Call call)
    {
        GameData_ClearanceChallenge row = call.Tables.Get<GameData_ClearanceChallenge>(call.Number("id"));
        if (row.openLevel > call.Player.Part<Rank>().level)
            throw new Refusal(Code.NotAllowed, $"challenge {row.ID} opens at rank {row.openLevel}");
        bool isMet = (Group)row.mainType switch
        {
            Group.Skill => Passes(call, row, call.Number("param2")),
            Group.Ability => !(Seen(call, row) < row.challengeParam2),
            _ => (Kind)row.challengeType is Kind.DaysSignedIn or Kind.DaysSinceArrival,
        };
        Challenge challenge = Get(call, row.ID);
        if (!isMet && challenge.s != (int)Status.Finished) throw new Refusal(Code.NotAllowed, $"challenge {row.ID} is not met");
        challenge.s = (int)Status.Finished;
        return List(call);
    }

    public static object AddExperience(Call call)
    {
        int add = call.Count("param2"), count = 0;
        foreach (int id in call.Numbers("ids"))
        {
            GameData_ClearanceChallenge row = call.Tables.Get<GameData_ClearanceChallenge>(id);
            if ((Group)row.mainType != Group.Experience) throw new Refusal(Code.BadRequest, $"challenge {id} is not counted");
            Challenge challenge = Get(call, id);
            count = challenge.c = Math.Min(row.challengeParam2, Seen(call, row) ?? challenge.c + add);
            if (challenge.c >= row.challengeParam2) challenge.s = (int)Status.Finished;
        }
        State state = List(call);
        return new { COUNT = count, state.DATA, state.LIST };
    }

    static Challenge Get(Call call, int id)
    {
        Dictionary<int, Challenge> challenges = call.Player.Part<Rank>().challenges;
        if (!challenges.TryGetValue(id, out Challenge? challenge)) challenges[id] = challenge = new Challenge();
        return challenge;
    }

    /// <summary>Claims the experience of a met challenge; enough of it raises the rank.</summary>
    public static object ClaimScore(Call call)
    {
        GameData_ClearanceChallenge row = call.Tables.Get<GameData_ClearanceChallenge>(call.Number("id"));
        Rank rank = call.Player.Part<Rank>();
        Challenge challenge = Get(call, row.ID);
        if (row.openLevel > rank.level || challenge.s != (int)Status.Finished || challenge.f == 1)
            throw new Refusal(Code.NotAllowed, $"challenge {row.ID} has nothing to claim");
        challenge.f = 1;
        switch ((Group)row.mainType)
        {
            case Group.Skill: rank.skill += row.rewardExp; break;
            case Group.Experience: rank.experience += row.rewardExp; break;
            default: rank.ability += row.rewardExp; break;
        }
        int exp = rank.ability + rank.skill + rank.experience;
        while (call.Tables.Find<GameData_ClearanceLevel>(rank.level) is { levelExp: > 0 } level && exp >= level.levelExp
            && call.Tables.Find<GameData_ClearanceLevel>(rank.level + 1) != null)
        {
            rank.level++;
        }
        return List(call);
    }

    public static object ClaimLevelReward(Call call) =>
        Claim(call, call.Player.Part<Rank>().levelRewards, row => row.rewardShow1);

    /// <summary>For a rank whose challenges are all met and claimed.</summary>
    public static object ClaimClearReward(Call call)
    {
        int level = call.Number("level");
        Rank rank = call.Player.Part<Rank>();
        if (call.Tables.All<GameData_ClearanceChallenge>().Values.Any(
            row => row.openLevel == level && rank.challenges.GetValueOrDefault(row.ID)?.f != 1))
        {
            throw new Refusal(Code.NotAllowed, $"rank {level} has challenges left");
        }
        return Claim(call, rank.clearRewards, row => row.rewardShow3);
    }

    static object Claim(Call call, List<int> claimed, Func<GameData_ClearanceLevel, string> reward)
    {
        GameData_ClearanceLevel row = call.Tables.Get<GameData_ClearanceLevel>(call.Number("level"));
        if (row.ID > call.Player.Part<Rank>().level || claimed.Contains(row.ID))
            throw new Refusal(Code.NotAllowed, $"rank {row.ID} has nothing to claim");
        claimed.Add(row.ID);
        return new { GET_ITEMLIST = Items.Give(call, Reward.Parse(reward(row))) };
    }

    public static object ClaimSalary(Call call)
    {
        if (call.Player.Part<Tally>().Add(call.World, Salaries, Period.Week) > 1)
            throw new Refusal(Code.LimitReached, "this week's salary is taken");
        Tasks.Count(call, TaskGoal.Salary);
        return new
        {
            GET_ITEMLIST = Items.Give(call,
            Reward.Parse(call.Tables.Get<GameData_ClearanceLevel>(call.Player.Part<Rank>().level).rewardShow2))
        };
    }
}

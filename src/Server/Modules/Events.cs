using System.Globalization;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Announcements and events with goals and rewards.</summary>
static class Events
{
    const int ClosedByTime = 0;

    /// <summary>What an event counts, as far as this server knows it; any other kind stays at 0.</summary>
    enum Goal { LoginDays = 1, Level = 2, Crystals = 3, Stamina = 4, Item = 101 }

    public sealed class Claims
    {
        public Dictionary<int, List<int>> claimed = [];
        /// <summary>What he has spent while an event counted it.</summary>
        public Dictionary<int, int> spent = [];
    }

    static int Value(Call call, ServerRow row) => (Goal)row.Int("cond_type") switch
    {
        Goal.LoginDays => call.Player.Part<Programmes.Progress>().loginDays,
        Goal.Level => call.Player.Buddies.list.Max(buddy => (int?)buddy.lvl) ?? 0,
        _ => call.Player.Part<Claims>().spent.GetValueOrDefault(row.Int("id")),
    };

    /// <summary>The player has spent something; the events that are running count it.</summary>
    public static void Spent(Call call, int item, int count)
    {
        foreach (ServerRow row in call.Tables.Server("Business").Rows.Where(row => CountedItem(row) == item && IsRunning(call, row)))
        {
            Dictionary<int, int> spent = call.Player.Part<Claims>().spent;
            spent[row.Int("id")] = (int)Math.Min(int.MaxValue, (long)spent.GetValueOrDefault(row.Int("id")) + count);
        }
    }

    static int CountedItem(ServerRow row) => (Goal)row.Int("cond_type") switch
    {
        Goal.Stamina => ItemType.Stamina,
        Goal.Crystals or Goal.Item => row.Int("cond_id"),
        _ => 0,
    };

    static bool IsRunning(Call call, ServerRow row) =>
        row.Int("closed") != ClosedByTime || row.Long("start_date") <= call.World.Milliseconds && call.World.Milliseconds <= row.Long("end_date");

    /// <summary>Argument: the version of the event table that the client holds.</summary>
    public static object List(Call call)
    {
        ServerTable table = call.Tables.Server("Business");
        Dictionary<int, List<int>> claimed = call.Player.Part<Claims>().claimed;
        var state = table.Rows.Select(row =>
            new { buss_id = row.Int("id"), cond_val = Value(call, row), reward_flag = claimed.GetValueOrDefault(row.Int("id")) ?? [] });
        if (call.Number(0) == table.Version) return new { DATA = new { bussInfoList = state } };
        return new { DATA = new { bussInfoList = state, gameData = new { version = table.Version, config = table.Rows } } };
    }

    /// <summary>Arguments: the event and the reward level, from 1.</summary>
    public static object Claim(Call call)
    {
        int id = call.Number(0), level = call.Number(1);
        ServerRow row = call.Tables.Server("Business").Rows.Find(row => row.Int("id") == id) ?? throw new Refusal(Code.BadRequest, $"there is no event {id}");
        string[] goals = row.Text("cond_val").Split('|');
        if (level < 1 || level > goals.Length || level > 16 || !int.TryParse(goals[level - 1], CultureInfo.InvariantCulture, out int goal)
            || Value(call, row) < goal)
            throw new Refusal(Code.NotAllowed, $"goal {level} of event {id} is not reached");
        Dictionary<int, List<int>> all = call.Player.Part<Claims>().claimed;
        if (!all.TryGetValue(id, out List<int>? claimed)) all[id] = claimed = [];
        if (claimed.Contains(level)) throw new Refusal(Code.NotAllowed, $"reward {level} of event {id} is taken");
        claimed.Add(level);
        return new { DATA = new { getItemList = Items.Give(call, Reward.Parse(row.Text("reward_" + level))) } };
    }
}

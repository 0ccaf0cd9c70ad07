using System.Globalization;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Announcements and events with goals and rewards.</summary>
static class Events
{
    const int ClosedByTime = 0;

    /// <summary>What an event counts, as far as this server knows it; any other kind stays at 0.</summary>
    enum Goal { LoginDays = 1, Level = 2, Crystals = 3, Stamina = 4, Item = 101 }

    public sealed class Claims : IRecord
    {
        static string IRecord.Name => "Claims";

        public Dictionary<int, List<int>> claimed = [];
        /// <summary>What he has spent while an event counted it.</summary>
        public Dictionary<int, int> spent = [];
    }

    static int Value(Call call, ServerData_Business row) => (Goal)row.cond_type switch
    {
        Goal.LoginDays => call.Player.Part<Programmes.Progress>().loginDays,
        Goal.Level => call.Player.Buddies.list.Max(buddy => (int?)buddy.lvl) ?? 0,
        _ => call.Player.Part<Claims>().spent.GetValueOrDefault(row.id),
    };

    /// <summary>The player has spent something; the events that are running count it.</summary>
    public static void Spent(Call call, int item, int count)
    {
        foreach (ServerData_Business row in call.Tables.Rows<ServerData_Business>()
            .Where(row => CountedItem(row) == item && IsRunning(call, row)))
        {
            Dictionary<int, int> spent = call.Player.Part<Claims>().spent;
            spent[row.id] = (int)Math.Min(int.MaxValue, (long)spent.GetValueOrDefault(row.id) + count);
        }
    }

    static int CountedItem(ServerData_Business row) => (Goal)row.cond_type switch
    {
        Goal.Stamina => ItemType.Stamina,
        Goal.Crystals or Goal.Item => row.cond_id,
        _ => 0,
    };

    static bool IsRunning(Call call, ServerData_Business row) =>
        row.closed != ClosedByTime || row.start_date <= call.World.Milliseconds && call.World.Milliseconds <= row.end_date;

    /// <summary>Argument: the version of the event table that the client holds.</summary>
    public static object List(Call call)
    {
        ServerTable table = call.Tables.Server("Business");
        Dictionary<int, List<int>> claimed = call.Player.Part<Claims>().claimed;
        var state = call.Tables.Rows<ServerData_Business>().Select(row =>
            new { buss_id = row.id, cond_val = Value(call, row), reward_flag = claimed.GetValueOrDefault(row.id) ?? [] });
        if (call.Number(0) == table.Version) return new { DATA = new { bussInfoList = state } };
        return new { DATA = new { bussInfoList = state, gameData = new { version = table.Version, config = table.Rows } } };
    }

    /// <summary>Arguments: the event and the reward level, from 1.</summary>
    public static object Claim(Call call)
    {
        int id = call.Number(0), level = call.Number(1);
        ServerData_Business row = call.Tables.Rows<ServerData_Business>().Find(row => row.id == id)
            ?? throw new Refusal(Code.BadRequest, $"there is no event {id}");
        string[] goals = row.cond_val.Split('|');
        if (level < 1 || level > goals.Length || level > 16
            || !int.TryParse(goals[level - 1], CultureInfo.InvariantCulture, out int goal) || Value(call, row) < goal)
        {
            throw new Refusal(Code.NotAllowed, $"goal {level} of event {id} is not reached");
        }
        Dictionary<int, List<int>> all = call.Player.Part<Claims>().claimed;
        if (!all.TryGetValue(id, out List<int>? claimed)) all[id] = claimed = [];
        if (claimed.Contains(level)) throw new Refusal(Code.NotAllowed, $"reward {level} of event {id} is taken");
        claimed.Add(level);
        return new { DATA = new { getItemList = Items.Give(call, Reward.Parse(row.reward_(level))) } };
    }
}

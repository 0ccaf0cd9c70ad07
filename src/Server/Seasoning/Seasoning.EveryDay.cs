namespace Kazro.Server;

// The programmes of every day.
static partial class Seasoning
{
    /// <summary>
    /// He has a week card and the fund, and has checked in today, so that nothing opens by itself before tomorrow.
    /// </summary>
    static void JoinProgrammes(Call call)
    {
        const int Week = 7;
        Tasks.Journal journal = call.Player.Part<Tasks.Journal>();
        journal.parameters[call.Tables.ConfigText("GLOBAL_CONFIG_CHECKIN_LEVEL")] = 1;
        Tasks.Refresh(call);
        foreach (Levels.Record level in call.Player.Part<Levels.History>().levels) Tasks.Count(call, TaskGoal.Level, level.id);
        Programmes.SignIn(call);
        Cards.Grant(call, "week", Week);
        Cards.Grant(call, "fund", 0);
    }
}

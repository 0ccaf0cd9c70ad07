namespace Kazro.Client.World;

/// <summary>The goals of one sort that a run has, in the order in which they were made.</summary>
public abstract class LevelGoalModule : IDisposable
{
    readonly List<LevelGoal> _goals = [];

    /// <summary>Each goal's id with what was reached.</summary>
    public List<VecInt2> GetLevelChallengeNeedReport() =>
        _goals.ConvertAll(static goal => new VecInt2(goal.Id, goal.GetResult()));

    public void UpdateMe()
    {
        foreach (LevelGoal goal in _goals) goal.UpdateMe();
    }

    public virtual void Dispose()
    {
        foreach (LevelGoal goal in _goals) goal.Dispose();
    }

    protected void Add(LevelGoal? goal, LevelContext run, int id, int type, int param1, int param2)
    {
        if (goal is null) return;
        goal.LC = run;
        goal.Init(id, type, param1, param2);
        _goals.Add(goal);
    }
}

namespace Kazro.Engine;

/// <summary>Resumes all waiting tasks, in the order in which they began.</summary>
static class TaskRunner
{
    static readonly List<TaskHandle> Tasks = [];
    static int _pass;

    public static void Begin(TaskHandle task)
    {
        Tasks.Add(task);
        task.Resume(_pass);
    }

    /// <summary>One pass over the tasks that wait for the end of the frame, or over all others.</summary>
    public static void Run(bool frameEnd)
    {
        int pass = ++_pass, count = Tasks.Count;
        for (int i = 0; i < count; i++)
        {
            TaskHandle task = Tasks[i];
            if (task.IsDone || task.WaitsForFrameEnd != frameEnd) continue;
            bool due;
            try { due = task.IsDue(pass); }
            catch (Exception e) { Log.Exception($"condition of task {task.Method}", e); task.Stop(); continue; }
            if (due) task.Resume(pass);
        }
        Tasks.RemoveAll(static t => t.IsDone);
        // What begins between two passes waits for the next one, whichever that is.
        _pass++;
    }
}

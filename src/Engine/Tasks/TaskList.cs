/*
 * Keeps the handles of one component's tasks so that they can be stopped by enumerator, by method
 * name or all together, while TaskRunner does the resuming.
 */
using System.Collections;

namespace Kazro.Engine;

/// <summary>The tasks of one component.</summary>
sealed class TaskList(Component owner)
{
    readonly List<TaskHandle> _tasks = [];

    public TaskHandle Begin(IEnumerator task)
    {
        var handle = new TaskHandle(owner, task);
        if (!owner.Object.IsActiveInTree)
        {
            Log.Warning($"{owner}: the object is inactive, task {handle.Method} doesn't run");
            handle.Stop();
            return handle;
        }
        _tasks.RemoveAll(static t => t.IsDone);
        // Listed before TaskRunner gets it, because Begin runs the first segment at once and a
        // stop called from there must already find the task.
        _tasks.Add(handle);
        TaskRunner.Begin(handle);
        return handle;
    }

    public void Stop(IEnumerator task)
    {
        for (int i = 0; i < _tasks.Count; i++) if (ReferenceEquals(_tasks[i].Root, task)) _tasks[i].Stop();
    }

    public void Stop(string method)
    {
        for (int i = 0; i < _tasks.Count; i++) if (_tasks[i].Method == method) _tasks[i].Stop();
    }

    // A finally block may begin a new task; that one stays.
    public void StopAll()
    {
        int count = _tasks.Count;
        // Such a Begin also drops ended handles, so the list can shrink below the count taken
        // before.
        for (int i = 0; i < count && i < _tasks.Count; i++) _tasks[i].Stop();
    }
}

using System.Collections;

namespace Kazro.Client.App;

/// <summary>
/// Host of every task that goes on over frames: requests, reconnects, loads, the boot. Without an application object in
/// the scenes, nothing is started or stopped.
/// </summary>
public abstract class GameMain : Component
{
    public abstract Camera? MainCamera { get; }
    public abstract Camera? LastCamera { get; }
    public abstract Camera[]? Cameras { get; }

    /// <summary>Runs the task's first segment inside this call; the handle is none without an application object.</summary>
    public static TaskHandle? RunTask(IEnumerator task) => SceneSingleton<GameMain>.Get()?.BeginTask(task);

    /// <summary>Stops the tasks that the method of that name made.</summary>
    public static void StopTask(string taskName) => SceneSingleton<GameMain>.Get()?.EndTask(taskName);

    public static void StopTask(IEnumerator task) => SceneSingleton<GameMain>.Get()?.EndTask(task);

    public static void StopTask(TaskHandle? handle) => SceneSingleton<GameMain>.Get()?.EndTask(handle);

    public static void StopTasks() => SceneSingleton<GameMain>.Get()?.EndTasks();
}

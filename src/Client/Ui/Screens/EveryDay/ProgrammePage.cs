namespace Kazro.Client.Ui;

/// <summary>A page of one of the two hubs. Answers can arrive when its hub is hidden or gone.</summary>
public abstract class ProgrammePage(string hub) : Component
{
    protected readonly SingleRequest _claim = new();

    protected static EveryDayTaskManager Programmes => Singleton<EveryDayTaskManager>.Get();
    protected static TaskManager Tasks => Singleton<TaskManager>.Get();

    protected bool IsHubOpen => this.IsAlive() && UIMgr.IsUIOpenedOrPrepareOpen(hub);
    protected bool IsHubShown => this.IsAlive() && UIMgr.GetUI<UIBase>(hub) != null;

    protected static void PlayEffect(string name, Transform parent, Vector3 place)
    {
        if (GLMisc.PlayUIEffect(name, parent, false) is not { } effect) return;
        Misc.SetLayer(effect.Object, parent.Object.Layer);
        effect.Transform.LocalPosition = place;
    }
}

namespace Kazro.Client.Combat;

/// <summary>
/// The timelines of one battle: hands them out to the fighters' states, and keeps those given back for their next use.
/// </summary>
public sealed class DCombatActionManager : ActionManager, IFrameUpdator
{
    readonly Dictionary<string, List<ActionData>> _cache = [];
    readonly HashSet<string> _missing = [];
    int _axisAskedIn = -1;

    public DCombatActionManager() => Init();

    public FightAssets Ahead { get; } = new();

    /// <summary>None when there is no such timeline, which is said once.</summary>
    public ActionData? GetActionData(uint rs, string actionData)
    {
        ActionData? data;
        if (_cache.TryGetValue(actionData, out List<ActionData>? idle) && idle.Count > 0)
        {
            data = idle[^1];
            idle.RemoveAt(idle.Count - 1);
            data.Reset();
        }
        else if ((data = CreateActionData(actionData)) is not null) data.Name = actionData;
        else if (_missing.Add(actionData)) Debug.LogError($"there is no timeline {actionData}");
        AttachActionData(data, rs);
        return data;
    }

    public void RecycleActionData(ActionData? ad)
    {
        if (ad == null) return;
        DetachActionData(ad);
        if (!_cache.TryGetValue(ad!.Name, out List<ActionData>? idle)) _cache[ad.Name] = idle = [];
        idle.Add(ad);
    }

    /// <summary>Has a held stick told of again at the end of this frame; once, however many actions end in it.</summary>
    public void RefreshAxisLater()
    {
#pragma warning disable RS0030 // Input belongs to frames.
        if (_axisAskedIn == Clock.Frame) return;
        _axisAskedIn = Clock.Frame;
#pragma warning restore RS0030
        Signals.RaiseAsync<Signal_Input__RefreshAxis>(static raise => raise());
    }

    public void Dispose()
    {
        Term();
        Ahead.Dispose();
        foreach (List<ActionData> idle in _cache.Values) idle.ForEach(DestroyActionData);
        _cache.Clear();
    }

    public int GetTimeScale() => 0;
    public void Update(FrameWatch time) { }
    public void Play() { }
    public void Stop() { }
}

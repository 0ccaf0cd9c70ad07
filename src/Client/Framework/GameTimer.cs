namespace Kazro.Client.Framework;

/// <summary>One-shot timers on unscaled time: one unnamed list, which a battle steps itself, and groups by name.</summary>
public sealed class GameTimer
{
    public const string TIMER_GATE = "GateConnectInfo";
    public const string TIMER_STAMINIA = "MasterPlayer";
    public const string TIMER_LEVEL_RESULT = "UI_LevelResult";
    public const string TIMER_FRIEND = "FriendManager";
    public const string TIMER_MAIL = "MailManager";
    public const string TIMER_SURVIVAL = "SurvivalMainMgr";
    public const string TIMER_SETTING = "SETTING";
    public const string TIMER_GACHA = "UISceneMgr_gacha";

    static readonly string[] _TIME_NAME =
    [
        TIMER_GATE, TIMER_STAMINIA, TIMER_LEVEL_RESULT, TIMER_FRIEND,
        TIMER_MAIL, TIMER_SURVIVAL, TIMER_SETTING, TIMER_GACHA,
    ];

    static readonly List<GameTimer> _defaultTimerPool = [];
    static readonly Dictionary<string, List<GameTimer>> _namedTimerPool = [];
    static readonly List<List<GameTimer>> _walk = [];
    static bool _outerUpdate;

    readonly float _setTime;
    readonly Action<float, float>? _updateAction;
    readonly Action? _finishAction;
    float _time;

    GameTimer(float time, Action<float, float>? updateAction, Action? finishAction)
    {
        _setTime = time;
        _updateAction = updateAction;
        _finishAction = finishAction;
    }

    /// <summary>
    /// Runs <paramref name="finishAction"/> after <paramref name="time"/> seconds, at once when that is 0 or less.
    /// Before that, <paramref name="updateAction"/> gets the elapsed time and the step on every tick.
    /// </summary>
    public static void Create(float time, Action<float, float>? updateAction, Action? finishAction)
    {
        if (time <= 0) finishAction?.Invoke();
        else _defaultTimerPool.Add(new GameTimer(time, updateAction, finishAction));
    }

    /// <summary>The same in a group, which can be cleared as a whole.</summary>
    public static void Create(string name, float time, Action<float, float>? updateAction, Action? finishAction)
    {
        if (time <= 0)
        {
            finishAction?.Invoke();
            return;
        }
        if (!_namedTimerPool.TryGetValue(name, out List<GameTimer>? group)) _namedTimerPool.Add(name, group = []);
        group.Add(new GameTimer(time, updateAction, finishAction));
    }

    public static void Update(float deltaTime)
    {
        if (!_outerUpdate) Tick(_defaultTimerPool, deltaTime);
        _walk.Clear();
        foreach (List<GameTimer> group in _namedTimerPool.Values) _walk.Add(group);  // actions may add and clear groups
        foreach (List<GameTimer> group in _walk) Tick(group, deltaTime);
    }

    /// <summary>From now on the caller ticks the unnamed list, by the function returned.</summary>
    public static Action<float> EnterOuterUpdate()
    {
        _outerUpdate = true;
        return static deltaTime => Tick(_defaultTimerPool, deltaTime);
    }

    public static void ExitOuterUpdate() => _outerUpdate = false;

    /// <summary>Removes every unnamed timer; unless <paramref name="ignoreAction"/>, their finish actions run first.</summary>
    public static void Clear(bool ignoreAction) => Clear(_defaultTimerPool, ignoreAction);

    public static void Clear(string name, bool ignoreAction)
    {
        if (!_namedTimerPool.TryGetValue(name, out List<GameTimer>? group)) return;
        Clear(group, ignoreAction);
        _namedTimerPool.Remove(name);
    }

    /// <summary>Clears the groups of the constants above, without their finish actions.</summary>
    public static void ClearAllNameTimer()
    {
        foreach (string name in _TIME_NAME) Clear(name, true);
    }

    static void Clear(List<GameTimer> timers, bool ignoreAction)
    {
        try
        {
            for (int i = timers.Count - 1; i >= 0 && !ignoreAction; i--)
                if (i < timers.Count) timers[i]._finishAction?.Invoke();
        }
        finally
        {
            timers.Clear();
        }
    }

    // Newest first: a finish action may append its successor, which must not tick in the same pass.
    static void Tick(List<GameTimer> timers, float deltaTime)
    {
        for (int i = timers.Count - 1; i >= 0; i--)
        {
            if (i >= timers.Count) continue;  // an action has cleared the list
            GameTimer timer = timers[i];
            timer._time += deltaTime;
            if (timer._time < timer._setTime)
            {
                timer._updateAction?.Invoke(timer._time, deltaTime);
                continue;
            }
            timers.RemoveAt(i);  // before the action: one that throws must not run again next frame
            timer._finishAction?.Invoke();
        }
    }
}

namespace Kazro.Client.Presentation;

/// <summary>Takes a value softly from one number to another. Some follow a battle's steps while one drives them.</summary>
public sealed class SmoothUpdator : IDisposable
{
    static readonly List<SmoothUpdator> _updatorPool = [];
    static bool _outerUpdate;

    readonly float _to, _time;
    readonly Action<float>? _updateAction;
    readonly Action? _finishAction;
    readonly bool _canOuterUpdate;
    float _value, _speed, _epsilon = 0.0001f;

    SmoothUpdator(float from, float to, float time, Action<float>? updateAction, Action? finishAction, bool canOuterUpdate) =>
        (_value, _to, _time, _updateAction, _finishAction, _canOuterUpdate) = (from, to, time, updateAction, finishAction, canOuterUpdate);

    /// <param name="time">About as long as it takes to come near; the last bit takes longer.</param>
    /// <param name="canOuterUpdate">Follows a battle's steps while there is one.</param>
    public static SmoothUpdator Create(float from, float to, float time, Action<float>? updateAction, Action? finishAction, bool canOuterUpdate)
    {
        SmoothUpdator made = new(from, to, time, updateAction, finishAction, canOuterUpdate);
        _updatorPool.Add(made);
        return made;
    }

    public static void Update() => UpdateExec(true, !_outerUpdate);

    /// <summary>From now on the caller steps those that follow the battle, by the function returned.</summary>
    public static Action EnterOuterUpdate()
    {
        _outerUpdate = true;
        return static () => UpdateExec(false, true);
    }

    public static void ExitOuterUpdate() => _outerUpdate = false;

    public static void Clear() => _updatorPool.Clear();

    public void SetEpsilon(float epsilon) => _epsilon = epsilon;
    public bool IsFinished() => MathF.Abs(_value - _to) < _epsilon;
    public void Dispose() { }

    // Newest first: actions may add others, which must not be stepped in the same pass.
    static void UpdateExec(bool innerUpdate, bool outerUpdate)
    {
        for (int i = _updatorPool.Count - 1; i >= 0; i--)
        {
            if (i >= _updatorPool.Count) continue;  // an action has cleared the list
            SmoothUpdator updator = _updatorPool[i];
            if (!(updator._canOuterUpdate ? outerUpdate : innerUpdate)) continue;
            updator._value = Damping.Step(updator._value, updator._to, ref updator._speed, updator._time, Clock.Delta);
            bool isOver = updator.IsFinished();
            if (isOver) _updatorPool.RemoveAt(i);  // before its actions: one that throws must not run again next frame
            updator._updateAction?.Invoke(updator._value);
            if (isOver) updator._finishAction?.Invoke();
        }
    }
}

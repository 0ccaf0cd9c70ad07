namespace Kazro.Client.Presentation;

/// <summary>
/// A value that goes smoothly from one to another and tells each step. A battle steps those that allow it itself.
/// </summary>
public sealed class SmoothUpdator : IDisposable
{
    static readonly List<SmoothUpdator> _updatorPool = [];
    static bool _outerUpdate;

    readonly float _to, _time;
    readonly Action<float>? _updateAction;
    readonly Action? _finishAction;
    readonly bool _canOuterUpdate;
    float _value, _speed, _epsilon = 0.0001f;

    SmoothUpdator(float from, float to, float time, Action<float>? updateAction, Action? finishAction, bool canOuterUpdate)
    {
        _value = from;
        _to = to;
        _time = time;
        _updateAction = updateAction;
        _finishAction = finishAction;
        _canOuterUpdate = canOuterUpdate;
    }

    public static SmoothUpdator Create(float from, float to, float time, Action<float>? updateAction,
        Action? finishAction, bool canOuterUpdate)
    {
        var made = new SmoothUpdator(from, to, time, updateAction, finishAction, canOuterUpdate);
        _updatorPool.Add(made);
        return made;
    }

    /// <summary>Once in each frame.</summary>
    public static void Update() => UpdateExec(true, !_outerUpdate);

    /// <summary>From now on, those that allow it move only when the given step is called.</summary>
    public static Action EnterOuterUpdate()
    {
        _outerUpdate = true;
        return OuterUpdateExec;
    }

    static void OuterUpdateExec() => UpdateExec(false, true);

    public static void ExitOuterUpdate() => _outerUpdate = false;

    public static void Clear() => _updatorPool.Clear();

    static void UpdateExec(bool innerUpdate, bool outerUpdate)
    {
        for (int i = _updatorPool.Count - 1; i >= 0; i--)
        {
            // An action may have cleared the list.
            if (i >= _updatorPool.Count) continue;
            SmoothUpdator updator = _updatorPool[i];
            if (!(updator._canOuterUpdate ? outerUpdate : innerUpdate) || !updator.Tick()) continue;
            _updatorPool.Remove(updator);
        }
    }

    bool Tick()
    {
        try
        {
            _value = SmoothDamp.Step(_value, _to, ref _speed, _time);
            _updateAction?.Invoke(_value);
            if (!IsFinished()) return false;
            _finishAction?.Invoke();
        }
        catch (Exception e)
        {
            // One that fails must not fail in every frame, nor keep the others from moving.
            Debug.LogException(e);
        }
        return true;
    }

    public void SetEpsilon(float epsilon) => _epsilon = epsilon;
    public bool IsFinished() => MathF.Abs(_value - _to) < _epsilon;
    public void Dispose() { }
}

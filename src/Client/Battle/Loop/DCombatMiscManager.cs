namespace Kazro.Client.Battle;

/// <summary>Lets unnamed timers and smooth values follow the battle's time.</summary>
public sealed class DCombatMiscManager : IFrameUpdator
{
    readonly Action<float> _timerUpdator = GameTimer.EnterOuterUpdate();
    readonly Action _smoothUpdator = SmoothUpdator.EnterOuterUpdate();

    /// <summary>Timers that still run finish now.</summary>
    public void Dispose()
    {
        GameTimer.ExitOuterUpdate();
        SmoothUpdator.ExitOuterUpdate();
        GameTimer.Clear(false);
    }

    public int GetTimeScale() => 1;

    public void Update(FrameWatch time)
    {
        _timerUpdator(time.deltaTime);
        _smoothUpdator();
    }

    public void Play() { }
    public void Stop() { }
}

namespace Kazro.Client.Battle;

/// <summary>Lets things touch each other once in every step of a battle that is played, and at no other time.</summary>
public sealed class DCombatPhysicsManager : IFrameUpdator
{
    public DCombatPhysicsManager() => Physics.StepsItself = false;

    public void Dispose() => Physics.StepsItself = true;
    public int GetTimeScale() => 1;

    public void Update(FrameWatch time)
    {
        if (time.played) Physics.Step();
    }

    public void Play() { }
    public void Stop() { }
}

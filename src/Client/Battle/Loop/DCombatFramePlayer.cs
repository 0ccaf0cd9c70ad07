namespace Kazro.Client.Battle;

/// <summary>Steps the battle; exists while one is loaded.</summary>
public sealed class DCombatFramePlayer : Component
{
    public bool Paused { get; private set; }
    /// <summary>Seconds since the battle began.</summary>
    public float FrameTime => 0;

    public void Pause(bool enable) => Paused = enable;
}

namespace Kazro.Client.Battle;

/// <summary>A part of the battle that its frame loop steps; disposing it ends it.</summary>
public interface IFrameUpdator : IDisposable
{
    /// <summary>What a step's seconds are multiplied by; it isn't stepped for 0 or less.</summary>
    int GetTimeScale();
    void Update(FrameWatch time);
    void Play();
    void Stop();
}

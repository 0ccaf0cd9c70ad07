namespace Kazro.Engine;

/// <summary>Plays one clip from an object. <see cref="ListenerVolume"/> turns all sources, and no event of a bank.</summary>
public sealed class SoundSource : Component
{
    public static float ListenerVolume { get; set; } = 1;

    public SoundClip? Clip;
    public bool Loops;
    /// <summary>0 matters most, 255 least.</summary>
    public int Priority = 128;
    public float Volume = 1;

    Voice? _voice;

    /// <summary>From the beginning, also while it plays.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null) _voice = Sounds.Start(Clip!, Loops, Volume * ListenerVolume);
    }

    public void Stop()
    {
        _voice?.Stop(0);
        _voice = null;
    }

    protected override void LateUpdate()
    {
        if (_voice is null) return;
        _voice.Left = _voice.Right = Volume * ListenerVolume;
    }

    protected override void OnDisabled() => Stop();
}

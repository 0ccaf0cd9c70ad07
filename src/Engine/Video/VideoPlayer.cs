namespace Kazro.Engine;

/// <summary>Plays a clip into a texture. One that can't be read fails at once, and whoever wanted it goes on without.</summary>
public sealed class VideoPlayer : Component
{
    public string Clip = "";
    /// <summary>Begins anew at the end.</summary>
    public bool Loops;

    VideoDecoder? _decoder;
    double _began;

    public event Action? Started;
    /// <summary>The clip has come to its end, whether it loops or not.</summary>
    public event Action? LoopPointReached;
    public event Action? Failed;

    public bool IsRolling => _decoder is not null;
    public float Seconds => IsRolling ? (float)(Clock.RealTime - _began) : 0;
    public Texture? Texture => _decoder?.Texture;

    public void Roll()
    {
        Halt();
        _decoder = VideoDecoder.Open?.Invoke(Clip);
        _began = Clock.RealTime;
        _decoder?.Show(0);
        (IsRolling ? Started : Failed)?.Invoke();
    }

    public void Halt()
    {
        _decoder?.Dispose();
        _decoder = null;
    }

    protected override void Update()
    {
        if (_decoder is null) return;
        if (Seconds >= _decoder.Length)
        {
            _began = Clock.RealTime;
            if (!Loops) Halt();
            LoopPointReached?.Invoke();
        }
        _decoder?.Show(Seconds);
    }

    protected override void OnDestroyed() => Halt();
}

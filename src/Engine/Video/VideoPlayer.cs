namespace Kazro.Engine;

/// <summary>
/// Plays a clip into a texture, with its sound. One that can't be had fails at once, and whoever wanted it goes on without.
/// </summary>
public sealed class VideoPlayer : Component
{
    [Optional] public VideoClip? Clip;
    /// <summary>Where a clip is fetched from, in place of <see cref="Clip"/>.</summary>
    public string Address = "";
    /// <summary>Begins anew at the end.</summary>
    public bool Loops;
    /// <summary>Of its sound, from its next beginning on.</summary>
    public float Volume = 1;

    VideoDecoder? _decoder;
    WebRequest? _fetch;
    SoundSource? _sound;
    double _began;

    /// <summary>The first picture is there.</summary>
    public event Action? Started;
    /// <summary>The clip has come to its end, whether it loops or not.</summary>
    public event Action? LoopPointReached;
    public event Action? Failed;

    /// <summary>Plays, or will as soon as its clip has come.</summary>
    public bool IsRolling { get; private set; }
    public float Seconds => IsRolling && _decoder is not null ? (float)(Clock.RealTime - _began) : 0;
    /// <summary>None before the first picture; the same one from then on.</summary>
    public Texture? Texture => _decoder?.Texture;

    /// <summary>Plays from the beginning.</summary>
    public void Roll()
    {
        IsRolling = true;
        if (_decoder is not null || Clip != null) Begin();
        else if (Address.Length > 0) _fetch ??= WebRequest.Get(Address);
        else Fail("there is no clip");
    }

    /// <summary>Ends; its texture keeps the last picture.</summary>
    public void Halt()
    {
        IsRolling = false;
        _sound.OrNull()?.Stop();
    }

    protected override void Update()
    {
        if (_fetch is { IsDone: true } fetched)
        {
            _fetch = null;
            if (fetched.Error is { } error) Fail(error);
            else Take(fetched.Bytes);
        }
        if (!IsRolling || _decoder is null) return;
        if (Seconds >= _decoder.Length)
        {
            if (Loops) Restart();
            else Halt();
            LoopPointReached?.Invoke();
        }
        if (IsRolling) _decoder?.Show(Seconds);
    }

    protected override void OnDestroyed()
    {
        Halt();
        _fetch?.Dispose();
        _decoder?.Dispose();
        _decoder = null;
    }

    void Take(byte[] file)
    {
        try
        {
            Clip = VideoClip.Read(file);
            if (IsRolling) Begin();
        }
        catch (Exception e) when (e is InvalidDataException or IOException or OverflowException)
        {
            Fail(e.Message);
        }
    }

    void Begin()
    {
        try
        {
            _decoder ??= new VideoDecoder(Clip!);
        }
        catch (Exception e) when (e is InvalidDataException or IOException or ObjectDisposedException)
        {
            Fail(e.Message);
            return;
        }
        Restart();
        Started?.Invoke();
    }

    void Restart()
    {
        _began = Clock.RealTime;
        if (Clip!.Sound is not { } sound) return;
        if (_sound == null) _sound = Object.AddComponent<SoundSource>();
        _sound!.Clip = sound;
        _sound.Volume = Volume;
        _sound.Play();
    }

    void Fail(string reason)
    {
        IsRolling = false;
        Log.Warning($"video {(Clip != null ? Clip!.Name : Address)}: {reason}");
        Failed?.Invoke();
    }
}

namespace Kazro.Client.Presentation;

/// <summary>One sound object of <see cref="AudioMgr"/>: its delay, repetitions, fades and its own end.</summary>
public sealed class AudioControl : Component
{
    const float SecondsAfterClip = 0.5f;

    public bool repeatable;
    public float repeatInterval;
    public bool fadeEffect;
    /// <summary>Share of the volume after so many seconds.</summary>
    public Curve fadeIn = new(), fadeOut = new();

    SoundSource _source = null!;
    // Real times; 0 is no fade.
    double _startTime, _stopTime;
    float _maxVol = 1;

    public AudioMgr.Channel Channel { get; set; }
    public float BaseVolume { get; set; } = 1;
    public SoundSource Source => _source;

    public void Play(float delay)
    {
        EndTasks();
        if (delay == 0)
        {
            Play();
            return;
        }
        _source.Stop();
        CallLater(delay, Play);
    }

    public void Play()
    {
        if (_source.Clip is { } clip)
        {
            if (!repeatable) CallLater(clip.Seconds + SecondsAfterClip, Invoke_Terminate);
            else if (repeatInterval != 0) CallLater(clip.Seconds + repeatInterval, Play);
            else _source.Loops = true;
        }
        _source.Play();
        StartFadeIn();
    }

    /// <summary>Fades out when it can, and is gone after that.</summary>
    public void Stop()
    {
        float seconds = fadeEffect && fadeOut.Keys.Length > 0 ? 2 * fadeOut.Keys[^1].Time : 0;
        Objects.Destroy(Object, seconds);
        StartFadeOut();
    }

    public void StartFadeIn()
    {
        if (_startTime == 0)
        {
            _startTime = Clock.RealTime;
            _stopTime = 0;
        }
    }

    public void StartFadeOut()
    {
        if (_stopTime == 0)
        {
            _startTime = 0;
            _stopTime = Clock.RealTime;
        }
    }

    public void ApplyVol(float factor) => _maxVol = BaseVolume * factor;

    public void Invoke_Terminate() => SceneSingleton<AudioMgr>.Get()?.Terminate(this);

    protected override void OnCreated() => _source = GetComponent<SoundSource>()!;

    protected override void Update()
    {
        float volume = _maxVol;
        if (fadeEffect && _startTime != 0) volume *= fadeIn.Evaluate((float)(Clock.RealTime - _startTime));
        else if (fadeEffect && _stopTime != 0) volume *= fadeOut.Evaluate((float)(Clock.RealTime - _stopTime));
        _source.Volume = volume;
    }
}

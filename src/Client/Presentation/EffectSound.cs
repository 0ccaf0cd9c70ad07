namespace Kazro.Client.Presentation;

/// <summary>Plays the effect's sound, once.</summary>
public sealed class EffectSound : EffectSegment
{
    CommonEffect _param = null!;
    AudioControl? _audioControl;
    float _delayTime;
    bool _played;

    public override void Init(CommonEffect effect)
    {
        _param = effect;
        _played = false;
        _delayTime = effect.delayForAudio;
    }

    public override void Tick(float deltaTime)
    {
        if (_played) return;
        _delayTime -= deltaTime;
        if (_delayTime > 0) return;
        // One that was off screen at its moment stays silent.
        _played = true;
        if (_param.audioCheckVisible && !IsVisible()) return;
        if (!_param.useInternalAudio) Signals.Find<Signal_EffectAudioPlay>()?.Invoke(Object);
        else if (_param.audioSoundEffect is { Path.Length: > 0 } sound)
        {
            _audioControl = SceneSingleton<AudioMgr>.Get()
                ?.PlayEffectAsset(sound.Path, _param.audioChannel, 0, _param.audioLoop, _param.audioVolume);
            if (_audioControl != null) FollowTransform.Follow(_audioControl!.Transform, Transform, 0, 0);
        }
    }

    // A short sound may outlast its effect.
    public override void Park()
    {
        if (_param.audioLoop) Stop();
    }

    protected override void Stop()
    {
        if (!_played || !_param.audioLifeDependent) return;
        _played = false;
        if (_audioControl != null) SceneSingleton<AudioMgr>.Get()?.Terminate(_audioControl!);
        else Signals.Find<Signal_EffectAudioStop>()?.Invoke(Object);
        _audioControl = null;
    }
}

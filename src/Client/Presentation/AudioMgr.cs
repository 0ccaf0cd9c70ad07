namespace Kazro.Client.Presentation;

/// <summary>
/// Sounds made of templates: one music, and effects on three channels. Effects with a sound of their own use it.
/// </summary>
public sealed class AudioMgr : Component
{
    public enum Channel { Normal, Voice, UI }

    const int LeastPriority = 255;

    [Optional] public SceneObject? audioHostPrefab;
    public string musicPrefix = "Prefab/SoundAsset/";
    /// <summary>The normal channel gets no louder than so many sounds of full volume; 0 for no limit.</summary>
    public float maxNormalEffectVol = 3;

    readonly List<AudioControl> _effectList = [];
    float _mainVol = 1, _bgmVol = 1, _normalEffectTotalVol;
    /// <summary>A byte for each channel.</summary>
    uint _effectVol = uint.MaxValue;
    AudioControl? _music;

    /// <summary>A place of its own; what events are heard from is <see cref="BankAudioMgr.listener"/>.</summary>
    public Transform? Listener { get; private set; }

    public AudioControl? PlayEffectAsset(string assetPath, Channel channel, float delay, bool loop, float volume)
    {
        AudioControl? sound = PlayAsset(Singleton<AssetsManager>.Get().Load<SceneObject>(assetPath));
        if (sound == null) return null;
        _effectList.Add(sound!);
        sound!.BaseVolume = volume;
        sound.repeatable = loop;
        sound.Channel = channel;
        sound.Source.Priority = LeastPriority;
        sound.ApplyVol(GetChannelVol(channel));
        sound.Play(delay);
        if (channel == Channel.Normal)
        {
            _normalEffectTotalVol += volume;
            ApplyEffectVol();
        }
        return sound;
    }

    public void PlayBGMAsset(string assetName, float delay, float volume)
    {
        TerminateBGM();
        _music = PlayAsset(Singleton<AssetsManager>.Get().Load<SceneObject>(musicPrefix + assetName));
        if (_music == null) return;
        _music!.repeatable = _music.fadeEffect = true;
        _music.BaseVolume = volume;
        _music.Source.Priority = 0;
        _music.ApplyVol(_bgmVol);
        _music.Play(delay);
    }

    /// <summary>Makes the sound object; none when the template is no sound.</summary>
    public AudioControl? PlayAsset(SceneObject? asset)
    {
        if (asset == null) return null;
        SceneObject made = Objects.Copy(asset!, Transform);
        if (made.GetComponent<AudioControl>() is not { } control || made.GetComponent<SoundSource>() is null)
        {
            Objects.Destroy(made);
            return null;
        }
        made.Name = asset!.Name;
        return control;
    }

    public void Terminate(AudioControl? sound)
    {
        if (sound == null) return;
        if (sound == _music)
        {
            _music = null;
            sound!.Stop();
            return;
        }
        if (!_effectList.Remove(sound!)) return;
        if (sound!.Channel == Channel.Normal) _normalEffectTotalVol -= sound.BaseVolume;
        sound.Stop();
        ApplyEffectVol();
    }

    public void TerminateBGM() => Terminate(_music);

    public void TerminateEffects()
    {
        while (_effectList.Count > 0) Terminate(_effectList[0]);
    }

    public void TerminateChannelEffects(Channel channel)
    {
        for (int i = _effectList.Count - 1; i >= 0; i--)
            if (_effectList[i].Channel == channel) Terminate(_effectList[i]);
    }

    public void TerminateAll()
    {
        TerminateBGM();
        TerminateEffects();
    }

    public void SetMainVolume(float vol) => SoundSource.ListenerVolume = _mainVol = vol;

    public void SetBGMVolume(float vol)
    {
        _bgmVol = vol;
        _music.OrNull()?.ApplyVol(vol);
    }

    public void MuteBGM(bool value)
    {
        if (_music == null) return;
        if (value) _music!.StartFadeOut();
        else _music!.StartFadeIn();
    }

    public void SetEffectChannelVolume(Channel channel, float vol)
    {
        SetChannelVol(channel, vol);
        ApplyEffectVol();
    }

    public void SetChannelVol(Channel channel, float vol)
    {
        int shift = ShiftOf(channel);
        _effectVol = _effectVol & ~(255u << shift) | ((uint)(int)(vol * 255) & 255) << shift;
    }

    public float GetChannelVol(Channel channel)
    {
        float vol = (_effectVol >> ShiftOf(channel) & 255) / 255f;
        return channel == Channel.Normal && _normalEffectTotalVol > maxNormalEffectVol
            ? vol * maxNormalEffectVol / _normalEffectTotalVol
            : vol;
    }

    public void ApplyEffectVol()
    {
        foreach (AudioControl sound in _effectList) sound.ApplyVol(GetChannelVol(sound.Channel));
    }

    public void ApplyVolByChannel(Channel channel)
    {
        foreach (AudioControl sound in _effectList)
            if (sound.Channel == channel) sound.ApplyVol(GetChannelVol(channel));
    }

    public bool IsPlayingBGM(string music) => _music != null && _music!.Object.Name == music;

    protected override void OnCreated()
    {
        Listener = new SceneObject("Listener", Transform).Transform;
        if (maxNormalEffectVol <= 0) maxNormalEffectVol = float.MaxValue;
    }

    static int ShiftOf(Channel channel) => (int)channel % 4 * 8;
}

namespace Kazro.Client.Presentation;

/// <summary>
/// Every sound of the game goes through this: banks loaded when they are needed, effects by bus, one background music.
/// A sound is named by its bank and its event: "ui/Open".
/// </summary>
public sealed class BankAudioMgr : Component
{
    /// <summary>What a sound belongs to; in lower case also the names of the volumes.</summary>
    public enum Bus { SFX_Normal, SFX_Voice, SFX_UI, BGM, Main, Func }

    /// <summary>A loaded bank and how many sounds need it.</summary>
    public sealed class BankInfo
    {
        public string bankName = "";
        public uint bankId;
        /// <summary>Real seconds without use.</summary>
        public float unloadTime;
        public int refCount;
    }

    /// <summary>One posted event.</summary>
    public sealed class Playing
    {
        public string bankName = "";
        /// <summary>None once it was stopped.</summary>
        public string? eventName;
        public SceneObject go = null!;
        public Bus bus;
        /// <summary>0 when it couldn't be played.</summary>
        public uint id;

        public void Post(Action<Playing> success, Action<uint>? finish)
        {
            id = Sounds.Post(eventName!, go, finish);
            success(this);
        }

        /// <summary>Ends every instance of the event on the object, fading over some milliseconds.</summary>
        public void Stop(int duration)
        {
            if (string.IsNullOrEmpty(eventName)) return;
            Sounds.Stop(eventName, go, duration / 1000f);
            eventName = null;
        }
    }

    const float IdleSeconds = 10;
    const int MusicFade = 500;

    /// <summary>Carries the ears: follows the character that the player steers.</summary>
    [Optional] public Transform? listener;

    readonly Dictionary<string, BankInfo> _bankUsePool = [], _bankRecyclePool = [];
    readonly List<BankInfo> _bankUnloadPool = [];
    readonly Dictionary<uint, Playing> _sfxPlayingPool = [];
    Playing? _bgmPlaying;
    Action<Playing>? _sfxBegan;
    Action<uint>? _sfxEnded;

    /// <summary>Plays "bank/event"; the callback gets its playing id, 0 when it failed.</summary>
    public void PlaySFX(Bus bus, string path, Action<uint>? cb = null)
    {
        if (Split(path) is not (string bank, string name))
        {
            Debug.LogError("Play SFX Error: Invalid sfx path");
            return;
        }
        PlaySFX(new Playing { bankName = bank, eventName = name, go = Object, bus = bus }, cb);
    }

    public void PlaySFX(Playing playing, Action<uint>? cb = null)
    {
        if (!TakeBank(playing.bankName)) return;
        playing.Post(_sfxBegan ??= AddSFXPlaying, _sfxEnded ??= RemoveSFXPlaying);
        cb?.Invoke(playing.id);
    }

    /// <summary>Plays "bank/event" for what it does, such as muting.</summary>
    public void PlayFunc(string path, Action<uint>? cb = null) => PlaySFX(Bus.Func, path, cb);

    /// <summary>Its record stays until the end notice comes, which frees the bank.</summary>
    public void StopSFX(uint id)
    {
        if (_sfxPlayingPool.TryGetValue(id, out Playing? playing)) playing.Stop(0);
    }

    public void StopSFXByBus(Bus bus)
    {
        foreach (Playing playing in _sfxPlayingPool.Values)
            if (playing.bus == bus) playing.Stop(0);
    }

    public void StopAllSFX()
    {
        foreach (Playing playing in _sfxPlayingPool.Values)
        {
            playing.Stop(0);
            UnloadSoundBank(playing.bankName, false);
        }
        _sfxPlayingPool.Clear();
    }

    public void StopAll()
    {
        StopBGM();
        StopAllSFX();
    }

    public void PlayBGM(string path)
    {
        if (Split(path) is not (string bank, string name))
        {
            Debug.LogError("Play BGM Error: Invalid bgm path");
            return;
        }
        StopBGM();
        if (TakeBank(bank))
            new Playing { bankName = bank, eventName = name, go = Object, bus = Bus.BGM }.Post(AddBGMPlaying, null);
    }

    public void StopBGM()
    {
        if (_bgmPlaying is null) return;
        _bgmPlaying.Stop(MusicFade);
        UnloadSoundBank(_bgmPlaying.bankName, false);
        _bgmPlaying = null;
    }

    /// <param name="bgm">The event alone, without its bank.</param>
    public bool IsPlayingBGM(string bgm) => _bgmPlaying is not null && _bgmPlaying.eventName == bgm;

    public void SetMainVolume(float vol) => SetSFXVolume(Bus.Main, vol);
    public void SetBGMVolume(float vol) => SetSFXVolume(Bus.BGM, vol);
    public void SetSFXVolume(Bus bus, float vol) => SetSoundParam(bus.ToString().ToLowerInvariant(), vol);
    public void SetSoundParam(string soundParam, float value) => Sounds.SetParameter(soundParam, value);

    /// <summary>Takes one use of a bank. The callback comes before this returns, with false when there is no such bank.</summary>
    public void LoadSoundBank(string bankName, Action<bool>? cb)
    {
        bool loaded = TakeBank(bankName);
        cb?.Invoke(loaded);
    }

    bool TakeBank(string bankName)
    {
        if (_bankUsePool.TryGetValue(bankName, out BankInfo? info)) info.refCount++;
        else if (_bankRecyclePool.Remove(bankName, out info))
        {
            info.refCount = 1;
            info.unloadTime = 0;
            _bankUsePool.Add(bankName, info);
        }
        else if (Sounds.LoadBank(bankName) is not 0 and uint id)
            _bankUsePool.Add(bankName, new BankInfo { bankName = bankName, bankId = id, refCount = 1 });
        else
        {
            Log.Missing("sound bank", bankName);
            return false;
        }
        return true;
    }

    /// <summary>Gives one use back. Without any the bank stays loaded for a while, unless it shall go at once.</summary>
    public void UnloadSoundBank(string bankName, bool immediate)
    {
        if (!_bankUsePool.TryGetValue(bankName, out BankInfo? info) || --info.refCount > 0) return;
        _bankUsePool.Remove(bankName);
        if (immediate) Sounds.UnloadBank(info.bankId);
        else _bankRecyclePool.Add(bankName, info);
    }

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_EffectAudioPlay>(Callback_EffectAudioPlay);
        Signals.Subscribe<Signal_EffectAudioStop>(Callback_EffectAudioStop);
        Signals.Subscribe<Signal_Combat__HarmConfirm>(Callback_HarmConfirm);
        InterfaceSounds.Wanted += PlayInterfaceSound;
        // Downloaded banks come before those that came with the program.
        Sounds.AddFolder(AssetsManager.GetPackageBundlePath() + "/Audio");
        Sounds.AddFolder(AssetsManager.GetLocalBundlePath() + "/Audio");
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_EffectAudioPlay>(Callback_EffectAudioPlay);
        Signals.Unsubscribe<Signal_EffectAudioStop>(Callback_EffectAudioStop);
        Signals.Unsubscribe<Signal_Combat__HarmConfirm>(Callback_HarmConfirm);
        InterfaceSounds.Wanted -= PlayInterfaceSound;
    }

    protected override void Update()
    {
        _bankUnloadPool.Clear();
        foreach (BankInfo info in _bankRecyclePool.Values)
        {
            info.unloadTime += Clock.UnscaledDelta;
            if (info.unloadTime >= IdleSeconds) _bankUnloadPool.Add(info);
        }
        foreach (BankInfo info in _bankUnloadPool)
        {
            _bankRecyclePool.Remove(info.bankName);
            Sounds.UnloadBank(info.bankId);
        }
    }

    void AddSFXPlaying(Playing playing)
    {
        if (playing.id == 0) UnloadSoundBank(playing.bankName, true);
        else _sfxPlayingPool.TryAdd(playing.id, playing);
    }

    void RemoveSFXPlaying(uint id)
    {
        if (_sfxPlayingPool.Remove(id, out Playing? playing)) UnloadSoundBank(playing.bankName, false);
    }

    void AddBGMPlaying(Playing playing)
    {
        if (playing.id == 0) UnloadSoundBank(playing.bankName, true);
        else _bgmPlaying = playing;
    }

    void PlayInterfaceSound(InterfaceSound sound) => PlaySFX(Bus.SFX_UI, "ui/" + sound);

    void Callback_EffectAudioPlay(SceneObject go)
    {
        if (IsCatchingUp) return;
        if (go.GetComponent<KZAudioEvent>() is { } audio) audio.Play();
        else Debug.LogError("Found invalid audio event object " + go.Name);
    }

    void Callback_EffectAudioStop(SceneObject go) => go.GetComponent<KZAudioEvent>()?.Stop();

    /// <summary>Whole minutes of a battle pass in a moment: all their sounds at once would be a bang.</summary>
    static bool IsCatchingUp => DCombatFramePlayer.Current is { InRelink: true };

    /// <summary>
    /// Effects of hits are seen also when a dodge lets nothing through, and on partners: this is for the player's own harm. What
    /// heals him or makes him stronger is confirmed as a hit too.
    /// </summary>
    void Callback_HarmConfirm(GameData_Bullet bullet, DCombater? attacker, DCombater victim)
    {
        bool isHurt = victim.InManual && DCombatBulletSkill.InTrait(bullet.result, DCombatDefine.BulletResult.Harm);
        if (isHurt && !IsCatchingUp) PlaySFX(Bus.SFX_Normal, "fight/hurt");
    }

    static (string Bank, string Event)? Split(string path) =>
        path.IndexOf('/') is >= 0 and int at ? (path[..at], path[(at + 1)..]) : null;
}

using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Banks of sounds, and events posted on objects. What an event plays, which parameters turn its volume and where it is heard
/// is authored in its bank. Without a sound device all goes on as if it were heard.
/// </summary>
public static class Sounds
{
    sealed record LoadedBank(uint Id, string Name, Bundle File, SoundBank Bank);

    static readonly List<string> Folders = [];
    static readonly List<LoadedBank> Banks = [];
    static readonly Dictionary<string, (SoundEvent Event, LoadedBank Bank)> Events = [];
    static readonly Dictionary<string, float> Parameters = [];
    static readonly Dictionary<SceneObject, List<(string Group, string State)>> Switches = [];
    static readonly List<PlayingSound> Playing = [];
    static readonly Stack<Voice> FreeVoices = [];
    static readonly Stack<PlayingSound> FreeSounds = [];
    static readonly Random Dice = new();

    static Mixer _mixer = new();
    static uint _lastId;
    static bool _isOpen, _isHeard;

    internal static Mixer Mixer => _mixer;

    /// <summary>The events that are being heard, for tests.</summary>
    internal static IEnumerable<string> Heard => Playing.Select(static playing => playing.Event.Name);

    /// <summary>Banks are looked for in these folders, the last added first.</summary>
    public static void AddFolder(string folder)
    {
        if (!Folders.Contains(folder)) Folders.Insert(0, folder);
    }

    /// <summary>The bank's id, also when it is loaded already; 0 when there is none of that name or it can't be read.</summary>
    public static uint LoadBank(string name)
    {
        if (Banks.Find(bank => bank.Name == name) is { } known) return known.Id;
        // Names come out of downloaded tables: they stay inside the folders.
        if (name.Length == 0 || Path.GetFileName(name) != name) return 0;
        string? path = Folders.Select(folder => Path.Combine(folder, name + ".bundle")).FirstOrDefault(File.Exists);
        if (path is null || Bundle.Open(path) is not { } file) return 0;
        if (file.Load<SoundBank>(SoundBank.Index) is not { } bank)
        {
            file.Close(destroyTaken: true);
            return 0;
        }
        LoadedBank loaded = new(++_lastId, name, file, bank);
        Banks.Add(loaded);
        foreach (SoundEvent one in bank.Events) Events.TryAdd(one.Name, (one, loaded));
        return loaded.Id;
    }

    /// <summary>Unpacks the clips of an event of a loaded bank now, rather than when it is first heard.</summary>
    public static void LoadClips(string eventName)
    {
        if (!Events.TryGetValue(eventName, out var found)) return;
        foreach (SoundPart part in found.Event.Parts) found.Bank.File.Load<SoundClip>(part.Clip);
    }

    /// <summary>Sounds of the bank that are being heard go on.</summary>
    public static void UnloadBank(uint id)
    {
        if (Banks.Find(bank => bank.Id == id) is not { } loaded) return;
        Banks.Remove(loaded);
        foreach (SoundEvent one in loaded.Bank.Events)
            if (Events.TryGetValue(one.Name, out var known) && known.Bank == loaded) Events.Remove(one.Name);
        loaded.File.Close(destroyTaken: false);
    }

    /// <summary>
    /// Makes the event happen on the object. Gives a number for it, or 0 when no loaded bank has the event.
    /// <paramref name="ended"/> is told that number once, after this call: when the event has ended by itself or was stopped.
    /// </summary>
    public static uint Post(string name, SceneObject on, Action<uint>? ended = null)
    {
        if (!Events.TryGetValue(name, out var found))
        {
            Log.Missing("sound", name);
            return 0;
        }
        SoundEvent what = found.Event;
        foreach ((string parameter, float value) in what.Sets) SetParameter(parameter, value);
        foreach (string stopped in what.Stops) StopWhere(stopped, null, 0);
        if (what.Most > 0) MakeRoom(what);

        PlayingSound playing = FreeSounds.TryPop(out PlayingSound? free) ? free : new PlayingSound();
        playing.Id = ++_lastId;
        playing.Event = what;
        playing.On = on;
        playing.Ended = ended;
        playing.IsEnding = false;
        bool switched = HasSwitchedPart(what, on);
        int left = what.PicksOne ? Dice.Next(Math.Max(1, CountFitting(what, on, switched))) : -1;
        foreach (SoundPart part in what.Parts)
        {
            if (!Fits(part, on, switched)) continue;
            if (!what.PicksOne || left-- == 0) AddVoice(playing, part, found.Bank);
        }
        bool isHushed = IsHushed(playing);
        playing.Begin(isHushed);
        playing.Update(0, FindEars(), isHushed);
        foreach ((Voice voice, _, _) in playing.Voices) _mixer.Start(voice);
        Playing.Add(playing);
        return playing.Id;
    }

    /// <summary>Ends every instance of the event on the object, with a linear fade.</summary>
    public static void Stop(string name, SceneObject on, float fadeSeconds = 0) => StopWhere(name, on, fadeSeconds);

    /// <summary>Parameters turn volumes, which are 1 until set, and layers of music.</summary>
    public static void SetParameter(string name, float value) => Parameters[name] = value;
    public static float GetParameter(string name, float untilSet = 1) => Parameters.GetValueOrDefault(name, untilSet);

    /// <summary>
    /// Chooses the variants that events posted on the object from now on play: group "material", state "metal".
    /// </summary>
    public static void SetSwitch(string group, string state, SceneObject on)
    {
        if (!Switches.TryGetValue(on, out var states)) Switches[on] = states = [];
        for (int i = states.Count - 1; i >= 0; i--)
            if (states[i].Group == group) states.RemoveAt(i);
        states.Add((group, state));
    }

    /// <summary>Tells ends, and takes places and volumes over; once a frame.</summary>
    internal static void Step(float seconds)
    {
        if (!_isHeard) _mixer.Skip((int)(Math.Min(seconds, 1) * Mixer.Rate));
        while (_mixer.TakeEnded(out Voice voice)) Forget(voice);
        Ears ears = FindEars();
        for (int i = Playing.Count - 1; i >= 0; i--)
        {
            PlayingSound playing = Playing[i];
            if (playing.Voices.Count > 0) { playing.Update(seconds, ears, IsHushed(playing)); continue; }
            Playing.RemoveAt(i);
            uint id = playing.Id;
            Action<uint>? ended = playing.Ended;
            playing.On = null!;
            playing.Event = null!;
            playing.Ended = null;
            FreeSounds.Push(playing);
            Notify.All("sound ended", ended, id);
        }
        if (Switches.Count > 0 && Clock.Frame % 600 == 0)
            foreach (SceneObject gone in Switches.Keys.Where(static o => !o.IsAlive()).ToList()) Switches.Remove(gone);
    }

    internal static void Forget()
    {
        _mixer = new Mixer();
        _isOpen = _isHeard = false;
        Folders.Clear();
        Banks.Clear();
        Events.Clear();
        Parameters.Clear();
        Switches.Clear();
        Playing.Clear();
        SoundSource.ListenerVolume = 1;
    }

    /// <summary>Starts a clip by itself, for <see cref="SoundSource"/>.</summary>
    internal static Voice Start(SoundClip clip, bool loops, float volume)
    {
        Voice voice = TakeVoice(clip);
        voice.Loops = loops;
        voice.Left = volume;
        voice.Right = volume;
        _mixer.Start(voice);
        return voice;
    }

    static void AddVoice(PlayingSound playing, SoundPart part, LoadedBank bank)
    {
        if (bank.File.Load<SoundClip>(part.Clip) is not { } clip) return;
        Voice voice = TakeVoice(clip);
        voice.Owner = playing;
        voice.Loops = part.Loops;
        voice.Pitch = voice.OwnPitch = part.LowPitch + (part.HighPitch - part.LowPitch) * Dice.NextSingle();
        voice.FadeIn = playing.Event.FadeIn;
        voice.Delay = part.Delay;
        playing.Voices.Add((voice, part, PlayingSound.LevelOf(part)));
    }

    static Voice TakeVoice(SoundClip clip)
    {
        Open();
        Voice voice = FreeVoices.TryPop(out Voice? free) ? free : new Voice();
        voice.Clip = clip;
        voice.Owner = null;
        voice.Pitch = 1;
        voice.FadeIn = 0;
        voice.Delay = 0;
        return voice;
    }

    static void Forget(Voice voice)
    {
        if (voice.Owner is { } owner)
        {
            for (int i = owner.Voices.Count - 1; i >= 0; i--)
                if (owner.Voices[i].Voice == voice) owner.Voices.RemoveAt(i);
            FreeVoices.Push(voice);
        }
        voice.Forget();
    }

    static void MakeRoom(SoundEvent what)
    {
        int count = 0;
        for (int i = Playing.Count - 1; i >= 0; i--)
        {
            if (Playing[i].Event != what || ++count < what.Most) continue;
            foreach ((Voice voice, _, _) in Playing[i].Voices) voice.Stop(0);
        }
    }

    static bool IsHushed(PlayingSound sound)
    {
        if (sound.Event.Bus.Length == 0 || sound.Event.IsAlone) return false;
        foreach (PlayingSound other in Playing)
        {
            if (other.Event.IsAlone && !other.IsEnding && other.Voices.Count > 0 && other.Event.Bus == sound.Event.Bus)
                return true;
        }
        return false;
    }

    static void StopWhere(string name, SceneObject? on, float fadeSeconds)
    {
        foreach (PlayingSound playing in Playing)
        {
            if (playing.Event.Name != name || on is not null && !ReferenceEquals(playing.On, on)) continue;
            // Music that fades in isn't cut off either; what it had silenced comes back meanwhile.
            playing.IsEnding = true;
            foreach ((Voice voice, _, _) in playing.Voices) voice.Stop(fadeSeconds > 0 ? fadeSeconds : playing.Event.FadeIn);
        }
    }

    static bool HasSwitchedPart(SoundEvent what, SceneObject on)
    {
        foreach (SoundPart part in what.Parts)
            if (part.Switch.Length > 0 && IsSwitched(on, part.Switch)) return true;
        return false;
    }

    static int CountFitting(SoundEvent what, SceneObject on, bool switched)
    {
        int count = 0;
        foreach (SoundPart part in what.Parts)
            if (Fits(part, on, switched)) count++;
        return count;
    }

    // The variants of the object's switch, or those without a switch when it has none of them.
    static bool Fits(SoundPart part, SceneObject on, bool switched) =>
        switched ? part.Switch.Length > 0 && IsSwitched(on, part.Switch) : part.Switch.Length == 0;

    static bool IsSwitched(SceneObject on, string wanted)
    {
        if (!Switches.TryGetValue(on, out var states)) return false;
        foreach ((string group, string state) in states)
            if (wanted.Length == group.Length + state.Length + 1 && wanted.StartsWith(group, StringComparison.Ordinal)
                && wanted.EndsWith(state, StringComparison.Ordinal))
            {
                return true;
            }
        return false;
    }

    // Heard where the listener is, but right is what the picture shows there: he who carries it may look anywhere.
    static Ears FindEars() => Objects.FindFirst<SoundListener>() is { } listener
        ? new Ears(listener.Transform.Position, (Camera.Main ?? (Component)listener).Transform.Right)
        : new Ears(default, Vector3.UnitX);

    // Opened by the first sound: a window that shows nothing yet needn't wait for it.
    static void Open()
    {
        if (_isOpen) return;
        _isOpen = true;
        _isHeard = GameLoop.Platform.OpenSound(_mixer);
    }
}

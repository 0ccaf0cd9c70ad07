/*
 * Turns a recipe element into a finished stereo clip. Make sizes the buffers _left and _right,
 * then goes through the children in order: instruments and phrases are stored by name, while
 * tones, tracks and beats are mixed in at once, so a name must be defined before the part that
 * uses it. AddTone places its notes in seconds, AddTrack and AddBeat in beats; all of them end in
 * Play, which hands each note to Synth. Echo, reverberation and Master then work on the whole mix.
 * An instance serves for one clip, because it keeps the buffers and the seed.
 */
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Makes a clip from its recipe: single tones, or instruments that play a score.</summary>
sealed class ClipRecipe
{
    // Room for the longest reverberation; silence at the end is cut off again.
    const float TailSeconds = 3;

    readonly Element _recipe;
    readonly Dictionary<string, Patch> _instruments;
    readonly Dictionary<string, string> _phrases = [];
    readonly bool _loops;
    readonly float _tempo, _beats;
    float[] _left = [], _right = [];
    int _seed = 1;

    /// <summary>The clip as the engine reads it. Music is long and never quiet: it can do without its lowest bits.</summary>
    public static byte[] Make(Element recipe, IReadOnlyDictionary<string, Patch> instruments)
    {
        ClipRecipe clip = new(recipe, instruments);
        return clip.Make().Write(clip._loops ? 5 : 0);
    }

    ClipRecipe(Element recipe, IReadOnlyDictionary<string, Patch> instruments)
    {
        // A copy, because the recipe's own instruments are added to it and replace those of the
        // same name.
        _instruments = new(instruments);
        _recipe = recipe;
        _tempo = recipe.Take("tempo", 120);
        _beats = recipe.Take("beats", 0);
        _loops = _beats > 0;
    }

    SoundClip Make()
    {
        float gain = _recipe.Take("gain", 0.5f), reverb = _recipe.Take("reverb", 0), size = _recipe.Take("room", 0.5f);
        float[] echo = Numbers(_recipe, "echo", 3);
        // A loop lasts exactly its beats, 16 at tempo 120 being 8 seconds; other clips get spare
        // room that Master trims.
        _left = new float[(int)((_loops ? _beats * 60 / _tempo : Length() + TailSeconds) * Synth.Rate)];
        _right = new float[_left.Length];
        foreach (Element part in _recipe.Children)
        {
            switch (part.Name)
            {
                case "Instrument":
                    _instruments[part.Take("name") ?? throw part.Fault("an instrument needs a name")] = Patch.Take(part);
                    break;
                case "Phrase":
                    _phrases[part.Take("name") ?? throw part.Fault("a phrase needs a name")] = part.Take("notes") ?? "";
                    break;
                case "Tone": AddTone(part); break;
                case "Track": AddTrack(part); break;
                case "Beat": AddBeat(part); break;
                default: throw part.Fault($"<{part.Name}> is no part of a sound: Tone, Instrument, Phrase, Track, Beat");
            }
            Finish(part);
        }
        // Echoes come before the reverberation so that they sound in the room too. Master comes
        // last, since it needs the peak and the tails of the whole mix.
        if (echo.Length == 3) Room.AddEcho(_left, _right, echo[0], echo[1], echo[2], _loops);
        if (reverb > 0) Room.AddReverb(_left, _right, reverb, size, _loops);
        return Master(gain);
    }

    // Seconds until the last tone ends; only clips that loop are measured in beats.
    float Length()
    {
        // Reads the attributes without Take, because AddTone still has to take them. The defaults
        // must equal those in AddTone and Patch, or the buffer won't fit the tones. Three pitches
        // at step 0.06 last 2 * 0.06 + 0.1 + 0.08 = 0.3 seconds.
        float length = 0.02f;
        foreach (Element tone in _recipe.Children.Where(static part => part.Name == "Tone"))
        {
            int notes = tone["pitch"]?.Split(' ').Length ?? 1;
            float Of(string name, float otherwise) => tone[name] is { } text ? Sweep.Number(text) ?? otherwise : otherwise;
            length = Math.Max(length, Of("at", 0) + (notes - 1) * Of("step", 0.08f) + Of("time", 0.1f) + Of("release", 0.08f));
        }
        return length;
    }

    /// <summary>One tone, or one after the other at even steps: pitch="C5 E5 G5" step="0.06".</summary>
    void AddTone(Element tone)
    {
        float at = tone.Take("at", 0), step = tone.Take("step", 0.08f), time = tone.Take("time", 0.1f);
        string pitch = tone.Take("pitch") ?? "440";
        Patch patch = Patch.Take(tone);
        foreach (string one in pitch.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Sweep frequency = Sweep.Parse(one, Pitch.ReadFrequency)
                ?? throw tone.Fault($"\"{one}\" is no pitch like 440, C5 or 880>440");
            Play(patch, frequency, at, time, 1);
            at += step;
        }
    }

    /// <summary>An instrument that plays notes from the first beat on, again and again until the clip ends.</summary>
    void AddTrack(Element track)
    {
        Patch patch = Instrument(track);
        float gain = track.Take("gain", 1);
        float start = track.Take("at", 0);
        float until = track.Take("until", _beats);
        float length = track.Take("length", 0.95f);
        int octave = (int)track.Take("octave", 4);
        int[] walk = [.. Numbers(track, "walk", -1).Select(static step => (int)step)];
        float step = track.Take("step", 0.5f);
        List<Score.Note> notes = new Score(track, _phrases, track.Take("beat", 1)).Read(track.Take("notes") ?? "");
        // Without any beats the loop below would never move on.
        if (notes.Sum(static note => note.Beats) <= 0) throw track.Fault("a track needs notes");
        // The last chord's voicing, kept across pauses, single notes and repeats of the score.
        int[]? before = null;
        for (float at = start; at < until - 0.001f;)
            foreach (Score.Note note in notes)
            {
                // Only the start is tested: a note begun before the end keeps its full length. The
                // slack of 0.001 stops rounding errors from letting in one more note at the very
                // end.
                if (at >= until - 0.001f) break;
                float volume = gain * (note.IsLoud ? 1.3f : 1);
                int[] tones = note.IsChord ? before = Voicing(note.Tones, octave, before) : note.Tones;
                // Without a walk the tones sound together, each divided by the root of their
                // number, so four play at half volume and the chord stays about as loud as a
                // single note.
                if (walk.Length == 0 || tones.Length == 0)
                    foreach (int tone in tones)
                        PlayBeats(patch, tone, at, note.Beats * length, volume / MathF.Sqrt(tones.Length));
                else
                    for (int i = 0; i * step < note.Beats - 0.001f; i++)
                        if (walk[i % walk.Length] is >= 0 and int place)
                        {
                            // Places count up through the tones and go on an octave higher: place
                            // 4 of three tones is the second tone plus 12. A negative place is a
                            // rest, odd steps are softer, and the walk begins anew with each note.
                            PlayBeats(patch, tones[place % tones.Length] + 12 * (place / tones.Length), at + i * step,
                                step * length, volume * (i % 2 == 0 ? 1 : 0.8f));
                        }
                at += note.Beats;
            }
    }

    /// <summary>A drum: pattern="X..x..x." with a step for each sign, "X" loud, "x" plain, "o" soft.</summary>
    void AddBeat(Element beat)
    {
        Patch patch = Instrument(beat);
        string pattern = (beat.Take("pattern") ?? throw beat.Fault("a beat needs a pattern")).Replace(" ", "").Replace("|", "");
        float gain = beat.Take("gain", 1);
        float step = beat.Take("step", 0.25f);
        float time = beat.Take("time", 0.15f);
        float start = beat.Take("at", 0);
        float until = beat.Take("until", _beats);
        Sweep frequency = Sweep.Parse(beat.Take("pitch") ?? "200", Pitch.ReadFrequency)
            ?? throw beat.Fault("pitch is no value like 160>45");
        // Multiplying instead of adding up keeps rounding errors from growing. The pattern
        // repeats: 16 signs at step 0.25 fill four beats. Unlike at, step and until, time is in
        // seconds.
        for (int i = 0; start + i * step < until - 0.001f; i++)
        {
            float volume = pattern[i % pattern.Length] switch
            {
                'X' => 1.25f,
                'x' => 0.9f,
                'o' => 0.45f,
                '.' => 0,
                char other => throw beat.Fault($"'{other}' is no sign of a beat: X x o .")
            };
            if (volume > 0) Play(patch, frequency, (start + i * step) * 60 / _tempo, time, volume * gain);
        }
    }

    /// <summary>The chord's tones near its last ones, so that the voices walk instead of jumping.</summary>
    static int[] Voicing(int[] chord, int octave, int[]? before)
    {
        int middle = 12 * (octave + 1) + 5;
        // Follows the last chord by 70 percent and the middle, 65 for octave 4, by 30, so that the
        // voices can't drift away over a long track.
        float aim = before is null ? middle : (float)before.Average() * 0.7f + middle * 0.3f;
        int[] best = chord;
        float nearest = float.MaxValue;
        // Tries each inversion, with the first "turn" tones raised an octave, at nine heights and
        // keeps the one whose mean is nearest the aim. At octave 4 a first C chord (12, 16, 19)
        // becomes 60, 64, 67. A G chord after it aims at about 64.1 and becomes 59, 62, 67.
        for (int turn = 0; turn < chord.Length; turn++)
            for (int lift = 0; lift < 9; lift++)
            {
                int[] tones = [.. chord.Select((tone, i) => tone + 12 * (lift + (i < turn ? 1 : 0))).Order()];
                float distance = Math.Abs((float)tones.Average() - aim);
                if (distance >= nearest) continue;
                best = tones;
                nearest = distance;
            }
        return best;
    }

    void PlayBeats(Patch patch, int tone, float at, float beats, float volume) =>
        Play(patch, Pitch.Frequency(tone), at * 60 / _tempo, beats * 60 / _tempo, volume);

    /// <summary>
    /// The seed counts up with each note, so a recipe gives the same variations every time, but a
    /// note added in front changes those of all later ones. Only loops are varied: up to 6 ms late
    /// and 7 percent louder or softer. The remainder brings a start pushed past the end back to the
    /// beginning.
    /// </summary>
    void Play(Patch patch, Sweep frequency, float at, float seconds, float volume)
    {
        // No hand plays twice alike.
        Random hand = new(++_seed);
        if (_loops) { at += hand.NextSingle() * 0.006f; volume *= 0.93f + hand.NextSingle() * 0.14f; }
        Synth.Add(_left, _right, (int)(at * Synth.Rate) % _left.Length, patch, frequency,
            Math.Max(0.005f, seconds), volume, _seed);
    }

    SoundClip Master(float gain)
    {
        RemoveOffset(_left);
        RemoveOffset(_right);
        float peak = 0;
        // One peak for both ears, so that the balance between them stays.
        for (int i = 0; i < _left.Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(_left[i]), Math.Abs(_right[i])));
        if (peak < 1e-4f) throw _recipe.Fault("this sound is silent");
        int frames = _left.Length;
        // A loop is neither trimmed nor faded, since its end must meet its beginning on the beat.
        if (!_loops)
        {
            while (frames > 1 && Math.Abs(_left[frames - 1]) < peak * 0.0008f && Math.Abs(_right[frames - 1]) < peak * 0.0008f)
                frames--;
            // What little is left fades out.
            int fade = Math.Min(frames, Synth.Rate / 100);
            for (int i = 0; i < fade; i++)
            {
                _left[frames - 1 - i] *= i / (float)fade;
                _right[frames - 1 - i] *= i / (float)fade;
            }
        }
        // A gentle bend near the top keeps single peaks from making everything else quiet.
        float factor = 1.5f / peak, top = MathF.Tanh(1.5f);
        short[] samples = new short[frames * 2];
        for (int i = 0; i < frames; i++)
        {
            // The peak comes out at gain, a sample at half the peak at about 0.7 of it. The gains
            // of single parts therefore matter only relative to each other, and a clip gain of up
            // to 1 fits into a short.
            samples[2 * i] = (short)(MathF.Tanh(_left[i] * factor) / top * gain * short.MaxValue);
            samples[2 * i + 1] = (short)(MathF.Tanh(_right[i] * factor) / top * gain * short.MaxValue);
        }
        return new SoundClip(Synth.Rate, 2, samples);
    }

    // A wave that doesn't swing around zero wastes room and clicks where it stops.
    static void RemoveOffset(float[] ear)
    {
        float slow = 0;
        // The first round only lets the slow average settle; the second subtracts it. It thus
        // enters the beginning with its value from the end, which leaves no step where a loop
        // closes.
        for (int round = 0; round < 2; round++)
            for (int i = 0; i < ear.Length; i++)
            {
                slow += (ear[i] - slow) * 0.0026f;
                if (round == 1) ear[i] -= slow;
            }
    }

    Patch Instrument(Element of)
    {
        string name = of.Take("use") ?? throw of.Fault("it doesn't say which instrument it uses");
        return _instruments.GetValueOrDefault(name) ?? throw of.Fault($"there is no instrument {name} above");
    }

    /// <summary>Numbers with commas between them; a count of -1 takes any.</summary>
    static float[] Numbers(Element from, string name, int count)
    {
        // A missing attribute gives an empty list, which callers read as "not wanted"; a wrong
        // count is a fault.
        if (from.Take(name) is not { } text) return [];
        float?[] numbers = [.. text.Split(',').Select(Sweep.Number)];
        return !numbers.Contains(null) && (count < 0 || numbers.Length == count)
            ? [.. numbers.Select(number => number!.Value)]
            : throw from.Fault($"{name}=\"{text}\" is no list of {(count < 0 ? "" : count + " ")}numbers");
    }

    /// <summary>
    /// Must run after a part has been read: Take removes what it reads, so whatever is left is
    /// misspelled or out of place.
    /// </summary>
    static void Finish(Element part)
    {
        if (part.Attributes.Keys.FirstOrDefault() is { } unknown) throw part.Fault($"<{part.Name}> has no attribute {unknown}");
    }
}

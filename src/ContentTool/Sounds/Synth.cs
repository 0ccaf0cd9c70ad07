namespace Kazro.ContentTool;

/// <summary>Makes the samples of one tone.</summary>
static class Synth
{
    public const int Rate = 48000;

    // What moves slowly is reckoned anew only so often.
    const int ControlFrames = 16;

    /// <summary>
    /// Adds a tone to both ears, from a frame on. Frames past the end begin again at the front, so that loops close.
    /// </summary>
    public static void Add(float[] left, float[] right, int at, Patch patch, Sweep frequency,
        float seconds, float volume, int seed)
    {
        int length = (int)((seconds + patch.Release) * Rate);
        float[] tone = new float[length];
        if (patch.Voices == 1)
        {
            Sound(tone, patch, frequency, seconds, seed);
            Finish(tone, patch, seconds);
            Place(tone, left, at, volume * patch.Gain * MathF.Sqrt((1 - patch.Pan) / 2));
            Place(tone, right, at, volume * patch.Gain * MathF.Sqrt((1 + patch.Pan) / 2));
            return;
        }
        // The voices are spread over both ears first: then two ears are filtered instead of many voices.
        float[] toLeft = new float[length], toRight = new float[length];
        for (int voice = 0; voice < patch.Voices; voice++)
        {
            float side = 2f * voice / (patch.Voices - 1) - 1, detune = MathF.Pow(2, side * patch.Spread / 1200);
            Sound(tone, patch, new Sweep(frequency.From * detune, frequency.To * detune), seconds, seed + voice);
            float pan = Math.Clamp(patch.Pan + side * 0.7f, -1, 1);
            Place(tone, toLeft, 0, MathF.Sqrt((1 - pan) / 2));
            Place(tone, toRight, 0, MathF.Sqrt((1 + pan) / 2));
        }
        float gain = volume * patch.Gain / MathF.Sqrt(patch.Voices);
        Finish(toLeft, patch, seconds);
        Finish(toRight, patch, seconds);
        Place(toLeft, left, at, gain);
        Place(toRight, right, at, gain);
    }

    static void Sound(float[] tone, Patch patch, Sweep frequency, float seconds, int seed)
    {
        if (patch.Wave == Wave.Pluck) Pluck(tone, frequency.From, seed);
        else Oscillate(tone, patch, frequency, seconds, seed);
    }

    static void Finish(float[] tone, Patch patch, float seconds)
    {
        if (patch.High is { } high) Filter(tone, high, patch.Ring, seconds, passesLow: false);
        if (patch.Low is { } low) Filter(tone, low, patch.Ring, seconds, passesLow: true);
        Shape(tone, patch, seconds);
    }

    static void Place(float[] tone, float[] into, int at, float gain)
    {
        for (int from = 0; from < tone.Length;)
        {
            int count = Math.Min(tone.Length - from, into.Length - at);
            for (int i = 0; i < count; i++) into[at + i] += tone[from + i] * gain;
            from += count;
            at = 0;
        }
    }

    static void Oscillate(float[] tone, Patch patch, Sweep frequency, float seconds, int seed)
    {
        Random dice = new(seed);
        double phase = patch.Voices == 1 ? 0 : dice.NextDouble(), bending = 0;
        float bend = 0;
        double step = 0;
        for (int i = 0; i < tone.Length; i++)
        {
            if (i % ControlFrames == 0)
            {
                float time = (float)i / Rate, part = time / seconds, hertz = frequency.At(part);
                if (patch.Vibrato > 0)
                {
                    hertz *= MathF.Pow(2,
                        patch.Vibrato / 1200 * MathF.Sin(MathF.Tau * patch.VibratoRate * time) * Math.Min(1, time * 3));
                }
                step = hertz / Rate;
                bend = patch.Bend.At(part);
            }
            double place = phase;
            if (bend > 0)
            {
                place += bend / Math.Tau * Sine(bending);
                bending = (bending + step * patch.BendRatio) % 1;
                place -= Math.Floor(place);
            }
            tone[i] = patch.Wave switch
            {
                Wave.Sine => Sine(place),
                Wave.Triangle => (float)(4 * Math.Abs(place - 0.5) - 1),
                Wave.Saw => (float)(2 * place - 1) - Corner(place, step),
                Wave.Square => (place < 0.5 ? 1 : -1) + Corner(place, step) - Corner((place + 0.5) % 1, step),
                _ => dice.NextSingle() * 2 - 1,
            };
            phase = (phase + step) % 1;
        }
    }

    // Of a part of a turn, 0 to 1; near enough for every ear and much faster than the exact one.
    static float Sine(double turn)
    {
        float x = (float)(turn < 0.5 ? turn : turn - 1) * 2;
        float rough = 4 * x * (1 - Math.Abs(x));
        return rough * (0.7752f + 0.2248f * Math.Abs(rough));
    }

    // Rounds the jump of a wave just enough that it brings no tones that aren't there.
    static float Corner(double place, double step)
    {
        if (place < step) { double t = place / step; return (float)(t + t - t * t - 1); }
        if (place > 1 - step) { double t = (place - 1) / step; return (float)(t * t + t + t + 1); }
        return 0;
    }

    // A string: a burst of noise that runs round and loses its sharpness.
    static void Pluck(float[] tone, float hertz, int seed)
    {
        Random dice = new(seed);
        float period = Rate / hertz - 0.5f;
        int length = Math.Max(2, (int)period);
        float part = period - length, before = 0;
        float loss = MathF.Pow(0.001f, 1 / (hertz * 3));
        for (int i = 0; i < tone.Length; i++)
        {
            if (i <= length)
            {
                before += (dice.NextSingle() * 2 - 1 - before) * 0.6f;
                tone[i] = before * 1.5f;
                continue;
            }
            float value = tone[i - length] * (1 - part) + tone[i - length - 1] * part;
            tone[i] = loss * 0.5f * (value + before);
            before = value;
        }
    }

    static void Filter(float[] tone, Sweep edge, float ring, float seconds, bool passesLow)
    {
        float damping = 1.42f / (1 + ring * 4), first = 0, second = 0, g = 0, share = 0;
        for (int i = 0; i < tone.Length; i++)
        {
            if (i % ControlFrames == 0)
            {
                g = MathF.Tan(MathF.PI * Math.Clamp(edge.At(i / (seconds * Rate)), 10, Rate * 0.45f) / Rate);
                share = 1 / (1 + g * (g + damping));
            }
            float high = (tone[i] - (damping + g) * first - second) * share, band = g * high + first, low = g * band + second;
            first = g * high + band;
            second = g * band + low;
            tone[i] = passesLow ? low : high;
        }
    }

    static void Shape(float[] tone, Patch patch, float seconds)
    {
        float rise = 1 / Math.Max(0.0005f, patch.Attack), level = 0;
        int held = (int)(seconds * Rate), release = tone.Length - held;
        float fall = patch.Decay > 0 ? MathF.Exp(-4.6f / (patch.Decay * Rate)) : 0;
        bool isUp = false;
        for (int i = 0; i < tone.Length; i++)
        {
            if (!isUp)
            {
                level += rise / Rate;
                if (level >= 1) { level = 1; isUp = true; }
            }
            else level = patch.Sustain + (level - patch.Sustain) * fall;
            // The last step is to true silence.
            float end = i < held ? 1 : 1 - (i - held) / (float)release;
            float value = tone[i] * level * end * end;
            tone[i] = patch.Drive > 0 ? MathF.Tanh(value * (1 + patch.Drive * 4)) / (1 + patch.Drive) : value;
        }
    }
}

namespace Kazro.ContentTool;

enum Wave { Sine, Triangle, Saw, Square, Noise, Pluck }

/// <summary>What a tone sounds like, whatever its pitch. The attributes of a recipe, with what they mean when left out.</summary>
sealed record Patch
{
    public Wave Wave { get; init; }
    /// <summary>
    /// Seconds: to full volume, from there to the share of <see cref="Sustain"/>, and to silence after the note's end.
    /// </summary>
    public float Attack { get; init; } = 0.003f;
    public float Decay { get; init; } = 0.3f;
    public float Sustain { get; init; }
    public float Release { get; init; } = 0.08f;
    public float Gain { get; init; } = 1;
    /// <summary>-1 left to 1 right.</summary>
    public float Pan { get; init; }
    /// <summary>Hertz above, or below, which the tone gets thinner, over the note's time.</summary>
    public Sweep? Low { get; init; }
    public Sweep? High { get; init; }
    /// <summary>How much the filter rings at its edge, from 0.</summary>
    public float Ring { get; init; }
    /// <summary>So many copies, spread over so many cents and over both ears.</summary>
    public int Voices { get; init; } = 1;
    public float Spread { get; init; } = 12;
    /// <summary>A second wave that bends the first: its pitch as a multiple, and how strongly.</summary>
    public float BendRatio { get; init; } = 1;
    public Sweep Bend { get; init; } = 0;
    /// <summary>Waves a second, and cents to either side.</summary>
    public float VibratoRate { get; init; } = 5;
    public float Vibrato { get; init; }
    /// <summary>Presses the loud parts together: warmer, then rough.</summary>
    public float Drive { get; init; }

    /// <summary>Takes the attributes that describe a patch out of an element.</summary>
    public static Patch Take(Element from)
    {
        Patch standard = new();
        Sweep? Moving(string name) =>
            from.Take(name) is { } text ? Sweep.Parse(text, Pitch.ReadFrequency)
                ?? throw from.Fault($"{name}=\"{text}\" is no value like 800 or 800>200") : null;
        Wave wave = Wave.Sine;
        if (from.Take("wave") is { } given && !Enum.TryParse(given, ignoreCase: true, out wave))
            throw from.Fault($"there is no wave {given}: {string.Join(", ", Enum.GetNames<Wave>()).ToLowerInvariant()}");
        return new Patch
        {
            Wave = wave,
            Attack = from.Take("attack", standard.Attack),
            Decay = from.Take("decay", standard.Decay),
            Sustain = from.Take("sustain", standard.Sustain),
            Release = from.Take("release", standard.Release),
            Gain = from.Take("gain", standard.Gain),
            Pan = from.Take("pan", standard.Pan),
            Low = Moving("low"),
            High = Moving("high"),
            Ring = from.Take("ring", standard.Ring),
            Voices = (int)from.Take("voices", standard.Voices),
            Spread = from.Take("spread", standard.Spread),
            BendRatio = from.Take("bendRatio", standard.BendRatio),
            Bend = Moving("bend") ?? standard.Bend,
            VibratoRate = from.Take("vibratoRate", standard.VibratoRate),
            Vibrato = from.Take("vibrato", standard.Vibrato),
            Drive = from.Take("drive", standard.Drive),
        };
    }
}

namespace Kazro.Engine;

/// <summary>One clip of an event, and when it is heard.</summary>
public sealed record SoundPart
{
    public string Clip { get; init; } = "";
    public float Gain { get; init; } = 1;
    /// <summary>A random speed between these, so that the same sound isn't the same each time.</summary>
    public float LowPitch { get; init; } = 1;
    public float HighPitch { get; init; } = 1;
    /// <summary>A parameter that the speed is multiplied by.</summary>
    public string Speed { get; init; } = "";
    public float Delay { get; init; }
    public bool Loops { get; init; }
    /// <summary>
    /// Heard only while the object's switch stands so, like "material/metal"; parts without one are for all other cases.
    /// </summary>
    public string Switch { get; init; } = "";
    /// <summary>
    /// A parameter that lets the part be heard: not at all at <see cref="Silent"/>, in full at <see cref="Full"/>.
    /// </summary>
    public string Parameter { get; init; } = "";
    public float Silent { get; init; }
    public float Full { get; init; } = 1;
}

/// <summary>What happens when an event is posted: it plays its parts, sets parameters and stops other events.</summary>
public sealed record SoundEvent
{
    public string Name { get; init; } = "";
    /// <summary>The parameter that is its volume, beside "main".</summary>
    public string Bus { get; init; } = "";
    /// <summary>Metres from the listener at which it is no longer heard; 0 is the same everywhere.</summary>
    public float Range { get; init; }
    /// <summary>So many at once at most; the oldest makes room. 0 for any number.</summary>
    public int Most { get; init; }
    /// <summary>Plays one of its fitting parts instead of all.</summary>
    public bool PicksOne { get; init; }
    public float FadeIn { get; init; }
    public SoundPart[] Parts { get; init; } = [];
    public (string Parameter, float Value)[] Sets { get; init; } = [];
    /// <summary>While it plays, whatever else is on its bus is silent, and comes back afterwards.</summary>
    public bool IsAlone { get; init; }
    /// <summary>Events that end when this one is posted.</summary>
    public string[] Stops { get; init; } = [];

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write(Bus);
        writer.Write(Range);
        writer.Write(Most);
        writer.Write(PicksOne);
        writer.Write(FadeIn);
        writer.Write(IsAlone);
        writer.Write(Parts.Length);
        foreach (SoundPart part in Parts)
        {
            writer.Write(part.Clip);
            writer.Write(part.Gain);
            writer.Write(part.LowPitch);
            writer.Write(part.HighPitch);
            writer.Write(part.Speed);
            writer.Write(part.Delay);
            writer.Write(part.Loops);
            writer.Write(part.Switch);
            writer.Write(part.Parameter);
            writer.Write(part.Silent);
            writer.Write(part.Full);
        }
        writer.Write(Sets.Length);
        foreach ((string parameter, float value) in Sets)
        {
            writer.Write(parameter);
            writer.Write(value);
        }
        writer.Write(Stops.Length);
        foreach (string name in Stops) writer.Write(name);
    }

    internal static SoundEvent Read(BinaryReader reader) => new()
    {
        Name = reader.ReadString(),
        Bus = reader.ReadString(),
        Range = reader.ReadSingle(),
        Most = reader.ReadInt32(),
        PicksOne = reader.ReadBoolean(),
        FadeIn = reader.ReadSingle(),
        IsAlone = reader.ReadBoolean(),
        Parts = ReadMany(reader, static r => new SoundPart
        {
            Clip = r.ReadString(),
            Gain = r.ReadSingle(),
            LowPitch = r.ReadSingle(),
            HighPitch = r.ReadSingle(),
            Speed = r.ReadString(),
            Delay = r.ReadSingle(),
            Loops = r.ReadBoolean(),
            Switch = r.ReadString(),
            Parameter = r.ReadString(),
            Silent = r.ReadSingle(),
            Full = r.ReadSingle(),
        }),
        Sets = ReadMany(reader, static r => (r.ReadString(), r.ReadSingle())),
        Stops = ReadMany(reader, static r => r.ReadString()),
    };

    internal static T[] ReadMany<T>(BinaryReader reader, Func<BinaryReader, T> one)
    {
        List<T> many = [];
        for (int left = reader.ReadInt32(); left > 0; left--) many.Add(one(reader));
        return [.. many];
    }
}

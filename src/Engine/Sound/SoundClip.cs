namespace Kazro.Engine;

/// <summary>Samples of a sound, one or two channels. A looping one goes on from <see cref="LoopStart"/>.</summary>
public sealed class SoundClip(int rate, int channels, short[] samples, int loopStart = 0) : Asset
{
    public int Rate => rate;
    public int Channels => channels;
    /// <summary>Channels take turns.</summary>
    public short[] Samples => samples;
    public int Frames { get; } = samples.Length / channels;
    public int LoopStart => loopStart;
    public float Seconds => Frames / (float)rate;

    // A beginning that is long enough to unpack the rest while it is heard.
    const int FirstSeconds = 2;
    const int LongestSeconds = 3600;

    /// <param name="bitsLeftOut">Of 16, the lowest that needn't be kept.</param>
    public byte[] Write(int bitsLeftOut = 0)
    {
        using MemoryStream stream = new();
        using (BinaryWriter writer = new(stream))
        {
            writer.Write(rate);
            writer.Write((byte)channels);
            writer.Write(Frames);
            writer.Write(loopStart);
            writer.Write((byte)bitsLeftOut);
            for (int channel = 0; channel < channels; channel++) SampleCoder.Write(writer, samples, channel, channels, bitsLeftOut);
        }
        return stream.ToArray();
    }

    internal static SoundClip Read(byte[] data)
    {
        using BinaryReader reader = new(new MemoryStream(data));
        int rate = reader.ReadInt32(), channels = reader.ReadByte(), frames = reader.ReadInt32(), loopStart = reader.ReadInt32(), bitsLeftOut = reader.ReadByte();
        if (rate <= 0 || channels is not (1 or 2) || frames <= 0 || frames / rate > LongestSeconds || loopStart < 0 || loopStart >= frames || bitsLeftOut > 15) throw new InvalidDataException("this is no sound");
        short[] samples = new short[checked(frames * channels)];
        SampleReader[] packed = new SampleReader[channels];
        for (int channel = 0; channel < channels; channel++)
        {
            packed[channel] = new SampleReader(reader.ReadBytes(reader.ReadInt32()), samples, channel, channels, bitsLeftOut);
            packed[channel].ReadTo(FirstSeconds * rate * channels);
        }
        if (frames > FirstSeconds * rate)
            Task.Run(() => { foreach (SampleReader one in packed) one.ReadTo(samples.Length); });
        return new SoundClip(rate, channels, samples, loopStart);
    }
}

namespace Kazro.Engine;

/// <summary>
/// A sound of one or two channels. A looping one goes on from <see cref="LoopStart"/>. Long ones stay in their file; others are
/// unpacked beside the game.
/// </summary>
public sealed class SoundClip : Asset
{
    const int MostHeldSeconds = 10, LongestSeconds = 3600;
    /// <summary>Up to so many samples, it takes less time than to ask another thread for it.</summary>
    const int FewSamples = 5000;

    readonly StoredData[] _packed = [];
    readonly int _bitsLeftOut;
    readonly Task<short[]>? _samples;

    public SoundClip(int rate, int channels, short[] samples, int loopStart = 0) =>
        (Rate, Channels, _samples, Frames, LoopStart) =
            (rate, channels, Task.FromResult(samples), samples.Length / channels, loopStart);

    SoundClip(int rate, int frames, int loopStart, StoredData[] packed, int bitsLeftOut)
    {
        Rate = rate;
        Channels = packed.Length;
        Frames = frames;
        LoopStart = loopStart;
        _packed = packed;
        _bitsLeftOut = bitsLeftOut;
        if (frames <= MostHeldSeconds * rate)
            _samples = frames * Channels <= FewSamples ? Task.FromResult(Unpack()) : Task.Run(Unpack);
    }

    public int Rate { get; }
    public int Channels { get; }
    public int Frames { get; }
    public int LoopStart { get; }
    public float Seconds => Frames / (float)Rate;
    /// <summary>
    /// Channels take turns. None of a long clip, which goes by <see cref="Open"/>. Waits until <see cref="IsReady"/>.
    /// </summary>
    public short[]? Samples => _samples?.GetAwaiter().GetResult();
    internal bool IsReady => _samples is null or { IsCompleted: true };
    internal bool IsLong => _samples is null;

    /// <param name="bitsLeftOut">Of 16, the lowest that needn't be kept.</param>
    public byte[] Write(int bitsLeftOut = 0)
    {
        using MemoryStream stream = new();
        using (BinaryWriter writer = new(stream))
        {
            writer.Write(Rate);
            writer.Write((byte)Channels);
            writer.Write(Frames);
            writer.Write(LoopStart);
            writer.Write((byte)bitsLeftOut);
            for (int channel = 0; channel < Channels; channel++)
                SampleCoder.Write(writer, Samples!, channel, Channels, bitsLeftOut);
        }
        return stream.ToArray();
    }

    internal static SoundClip Read(StoredData data)
    {
        const int HeadLength = 14, LengthLength = 4;
        int rate = data.Read<int>(0), channels = data.Read<byte>(4), frames = data.Read<int>(5), loopStart = data.Read<int>(9),
            bitsLeftOut = data.Read<byte>(13);
        if (rate <= 0 || channels is not (1 or 2) || frames <= 0 || frames / rate > LongestSeconds || loopStart < 0
            || loopStart >= frames || bitsLeftOut > 15)
        {
            throw new InvalidDataException("this is no sound");
        }
        StoredData[] packed = new StoredData[channels];
        for (int channel = 0, at = HeadLength; channel < channels; channel++)
        {
            int length = data.Read<int>(at);
            packed[channel] = data.Part(at + LengthLength, length);
            at += LengthLength + length;
        }
        return new SoundClip(rate, frames, loopStart, packed, bitsLeftOut);
    }

    short[] Unpack()
    {
        short[] samples = new short[Frames * Channels];
        SampleReader.Read(OpenChannels(), samples);
        return samples;
    }

    /// <summary>A long clip for one listener, from its beginning.</summary>
    internal SoundStream Open(bool loops) => new(this, OpenChannels(), loops);

    SampleReader[] OpenChannels() => Array.ConvertAll(_packed, one => new SampleReader(one, _bitsLeftOut));
}

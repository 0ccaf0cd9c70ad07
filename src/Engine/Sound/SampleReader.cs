using System.Numerics;

namespace Kazro.Engine;

/// <summary>Unpacks one channel of what <see cref="SampleCoder"/> wrote, as far as it is asked to.</summary>
sealed class SampleReader(StoredData packed, int bitsLeftOut)
{
    const int ChunkLength = 8192;

    struct Place
    {
        public int Left, Way, Low, A, B, C, Count, Next;
        public ulong Held;
    }

    readonly byte[] _chunk = new byte[Math.Min(packed.Length, ChunkLength)];
    int _chunkFrom, _chunkLength;
    Place _at, _marked;

    /// <summary>Keeps the place, for <see cref="Return"/>.</summary>
    public void Mark() => _marked = _at;
    public void Return() => _at = _marked;

    /// <summary>The next samples of all channels, which take turns; silence when their file is gone.</summary>
    public static void Read(SampleReader[] channels, Span<short> samples)
    {
        try
        {
            for (int i = 0; i < channels.Length; i++) channels[i].Read(samples[i..], channels.Length);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
            samples.Clear();
        }
    }

    /// <summary>Gives the next samples to each <paramref name="step"/>th place.</summary>
    public void Read(Span<short> samples, int step)
    {
        for (int i = 0; i < samples.Length; i += step)
        {
            if (_at.Left == 0)
            {
                _at.Way = (int)Read(2);
                _at.Low = (int)Read(5);
                _at.Left = SampleCoder.BlockLength;
            }
            _at.Left--;
            int high = ReadZeros(SampleCoder.LongestRun);
            uint folded = high == SampleCoder.LongestRun ? Read(20) : (uint)high << _at.Low | Read(_at.Low);
            int value = (int)(folded >> 1) ^ -(int)(folded & 1);
            value += _at.Way switch { 0 => 0, 1 => _at.A, 2 => 2 * _at.A - _at.B, _ => 3 * (_at.A - _at.B) + _at.C };
            _at.C = _at.B;
            _at.B = _at.A;
            _at.A = value;
            samples[i] = (short)(value << bitsLeftOut);
        }
    }

    uint Read(int bits)
    {
        Fill();
        _at.Count -= bits;
        return (uint)(_at.Held >> _at.Count & (1ul << bits) - 1);
    }

    /// <summary>
    /// How many zeros come before the next one, which is taken too; at most <paramref name="most"/>, and then no one.
    /// </summary>
    int ReadZeros(int most)
    {
        Fill();
        int zeros = BitOperations.LeadingZeroCount(_at.Held << 64 - _at.Count);
        if (zeros >= most) { _at.Count -= most; return most; }
        _at.Count -= zeros + 1;
        return zeros;
    }

    void Fill()
    {
        for (; _at.Count <= 56; _at.Count += 8, _at.Next++)
        {
            if ((uint)(_at.Next - _chunkFrom) >= (uint)_chunkLength) ReadChunk();
            _at.Held = _at.Held << 8 | (_chunkLength > 0 ? _chunk[_at.Next - _chunkFrom] : 0u);
        }
    }

    /// <summary>None behind the end.</summary>
    void ReadChunk()
    {
        _chunkFrom = _at.Next;
        _chunkLength = Math.Clamp(packed.Length - _chunkFrom, 0, _chunk.Length);
        packed.Read(Math.Min(_chunkFrom, packed.Length), _chunk.AsSpan(0, _chunkLength));
    }
}

using System.Numerics;

namespace Kazro.Engine;

/// <summary>Unpacks one channel of what <see cref="SampleCoder"/> wrote, as far as it is asked to.</summary>
sealed class SampleReader(byte[] packed, short[] samples, int first, int step, int bitsLeftOut)
{
    int _at = first, _left, _way, _low;
    int _a, _b, _c;
    ulong _held;
    int _count, _next;

    /// <summary>Goes on until that many samples are there, counted over all channels.</summary>
    public void ReadTo(int length)
    {
        length = Math.Min(length, samples.Length);
        for (; _at < length; _at += step)
        {
            if (_left == 0)
            {
                (_way, _low) = ((int)Read(2), (int)Read(5));
                _left = SampleCoder.BlockLength;
            }
            _left--;
            int high = ReadZeros(SampleCoder.LongestRun);
            uint folded = high == SampleCoder.LongestRun ? Read(20) : (uint)high << _low | Read(_low);
            int value = (int)(folded >> 1) ^ -(int)(folded & 1);
            value += _way switch { 0 => 0, 1 => _a, 2 => 2 * _a - _b, _ => 3 * (_a - _b) + _c };
            (_a, _b, _c) = (value, _a, _b);
            samples[_at] = (short)(value << bitsLeftOut);
        }
    }

    uint Read(int bits)
    {
        Fill();
        _count -= bits;
        return (uint)(_held >> _count & (1ul << bits) - 1);
    }

    /// <summary>How many zeros come before the next one, which is taken too; at most <paramref name="most"/>, and then no one.</summary>
    int ReadZeros(int most)
    {
        Fill();
        int zeros = BitOperations.LeadingZeroCount(_held << 64 - _count);
        if (zeros >= most) { _count -= most; return most; }
        _count -= zeros + 1;
        return zeros;
    }

    void Fill()
    {
        for (; _count <= 56; _count += 8) _held = _held << 8 | (_next < packed.Length ? packed[_next++] : 0u);
    }
}

using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Packs samples: each is guessed from those before it, and only the error is kept, in as many bits as the errors of its
/// block need. The lowest bits may be left out: 5 of 16 are a hiss that no ear finds under music.
/// </summary>
static class SampleCoder
{
    public const int BlockLength = 1024, LongestRun = 24;
    const int MostBefore = 3;

    public static void Write(BinaryWriter writer, short[] samples, int first, int step, int bitsLeftOut)
    {
        int[] values = new int[(samples.Length - first + step - 1) / step + MostBefore];
        int half = 1 << bitsLeftOut >> 1, highest = short.MaxValue >> bitsLeftOut;
        for (int i = MostBefore, at = first; at < samples.Length; i++, at += step)
            values[i] = Math.Min(highest, samples[at] + half >> bitsLeftOut);

        BitWriter bits = new();
        for (int from = MostBefore; from < values.Length; from += BlockLength)
        {
            int to = Math.Min(values.Length, from + BlockLength), way = 0;
            long least = long.MaxValue;
            for (int tried = 0; tried <= MostBefore; tried++)
            {
                long sum = 0;
                for (int i = from; i < to; i++) sum += Fold(values[i] - Guess(values, i, tried));
                if (sum < least)
                {
                    least = sum;
                    way = tried;
                }
            }
            int low = BitOperations.Log2((uint)Math.Max(1, least / (to - from)));
            bits.Write((uint)way, 2);
            bits.Write((uint)low, 5);
            for (int i = from; i < to; i++)
            {
                uint error = Fold(values[i] - Guess(values, i, way)), high = error >> low;
                if (high >= LongestRun)
                {
                    bits.Write(0, LongestRun);
                    bits.Write(error, 20);
                    continue;
                }
                bits.Write(1, (int)high + 1);
                bits.Write(error & (1u << low) - 1, low);
            }
        }
        byte[] packed = bits.Finish();
        writer.Write(packed.Length);
        writer.Write(packed);
    }

    static int Guess(int[] values, int i, int way) => way switch
    {
        0 => 0,
        1 => values[i - 1],
        2 => 2 * values[i - 1] - values[i - 2],
        _ => 3 * (values[i - 1] - values[i - 2]) + values[i - 3],
    };

    // Signs go into the lowest bit, so that small errors of either sign are small numbers.
    static uint Fold(int error) => (uint)(error << 1 ^ error >> 31);

    sealed class BitWriter
    {
        readonly List<byte> _bytes = [];
        ulong _held;
        int _count;

        /// <summary>Up to 32 bits, the highest first.</summary>
        public void Write(uint value, int bits)
        {
            _held = _held << bits | value;
            for (_count += bits; _count >= 8; _count -= 8) _bytes.Add((byte)(_held >> _count - 8));
        }

        public byte[] Finish()
        {
            if (_count > 0) _bytes.Add((byte)(_held << 8 - _count));
            return [.. _bytes];
        }
    }
}

/*
 * Adds echoes and reverberation to a pair of buffers in place. AddEcho mixes in shifted copies of
 * the dry sound, while AddReverb sends a mono mix through delay lines, once for each ear. For
 * loops both carry what runs past the end over to the beginning; otherwise it is cut off.
 */
namespace Kazro.ContentTool;

/// <summary>The room that a sound stands in: reverberation and echoes.</summary>
static class Room
{
    static readonly int[] Combs = [1687, 1601, 2053, 2251, 1933, 1777, 2399, 2131], Diffusers = [241, 556, 441, 341];

    /// <summary>Adds the room's answer. A loop goes round twice, so that its beginning carries the tail of its end.</summary>
    public static void AddReverb(float[] left, float[] right, float amount, float size, bool loops)
    {
        float[] sent = new float[left.Length];
        // Mixed beforehand, because the first call below already changes left. The offset of 37
        // frames makes the ears differ.
        for (int i = 0; i < sent.Length; i++) sent[i] = (left[i] + right[i]) * 0.5f;
        Reverberate(sent, left, amount, size, 0, loops);
        Reverberate(sent, right, amount, size, 37, loops);
    }

    /// <summary>Echoes that change sides, each quieter by <paramref name="feedback"/>.</summary>
    public static void AddEcho(float[] left, float[] right, float seconds, float feedback, float amount, bool loops)
    {
        int delay = Math.Max(1, (int)(seconds * Synth.Rate));
        // Copies, so that echoes aren't echoed again. Odd turns take the other ear, even ones the
        // same.
        float[][] ears = [left, right], dry = [[.. left], [.. right]];
        float level = amount;
        // With amount 0.4 and feedback 0.5 the levels are 0.4, 0.2, 0.1, 0.05, 0.025 and 0.0125;
        // the next falls below 0.01 and ends it.
        for (int turn = 1; level > 0.01f && turn < 24; turn++, level *= feedback)
            for (int ear = 0; ear < 2; ear++)
            {
                float[] from = dry[(ear + turn) % 2], to = ears[ear];
                long shift = (long)delay * turn;
                for (long i = 0; i < from.Length; i++)
                {
                    long at = i + shift;
                    if (at >= to.Length)
                    {
                        if (!loops) break;
                        at %= to.Length;
                    }
                    to[at] += from[i] * level;
                }
            }
    }

    static void Reverberate(float[] sent, float[] to, float amount, float size, int offset, bool loops)
    {
        Line[] combs = [.. Combs.Select(length => new Line(length + offset))];
        Line[] diffusers = [.. Diffusers.Select(length => new Line(length + offset))];
        // Feedback stays between 0.7 and 0.97, below 1, so the sound dies away.
        float feedback = 0.7f + 0.27f * Math.Clamp(size, 0, 1), share = amount * 2 / combs.Length;
        // For a loop, round 0 only fills the lines and adds nothing to the output.
        for (int round = loops ? 0 : 1; round < 2; round++)
            for (int i = 0; i < sent.Length; i++)
            {
                float sum = 0;
                foreach (Line comb in combs)
                {
                    float value = comb.Now;
                    // Smooths what goes round again, so high tones fade sooner than low ones.
                    comb.Soft += (value - comb.Soft) * 0.65f;
                    comb.Put(sent[i] + comb.Soft * feedback);
                    sum += value;
                }
                foreach (Line diffuser in diffusers)
                {
                    float value = diffuser.Now;
                    // Put needs the old sum, so it comes first. A single 1 leaves as -0.5, then 1,
                    // 0.5, 0.25, one delay apart.
                    diffuser.Put(sum + value * 0.5f);
                    sum = value - sum * 0.5f;
                }
                if (round == 1) to[i] += sum * share;
            }
    }

    /// <summary>Gives back what was put in, that many frames later.</summary>
    sealed class Line(int length)
    {
        readonly float[] _held = new float[length];
        int _at;
        public float Soft;

        /// <summary>
        /// The oldest value, which the next Put overwrites: read it first.
        /// </summary>
        public float Now => _held[_at];

        public void Put(float value)
        {
            _held[_at] = value;
            if (++_at == _held.Length) _at = 0;
        }
    }
}

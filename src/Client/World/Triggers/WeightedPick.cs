namespace Kazro.Client.World;

/// <summary>Chance in scene logic. It never draws from a battle's generator.</summary>
static class WeightedPick
{
    /// <summary>Above 0, so that what weighs nothing is never drawn.</summary>
    const float Least = 0.00001f;

    /// <summary>Places in <paramref name="weights"/>, each drawn by itself. Where nothing has weight all are alike.</summary>
    public static int[] Draw(float[] weights, int count)
    {
        if (weights.Length == 0 || count <= 0) return [];
        bool weighed = weights.Sum() > 0;
        var sums = new float[weights.Length];
        float total = 0;
        for (int i = 0; i < sums.Length; i++) sums[i] = total += weighed ? weights[i] : 1;
        var drawn = new int[count];
        for (int i = 0; i < count; i++)
        {
            float share = float.Lerp(Least, 1, Random.Shared.NextSingle());
            drawn[i] = Math.Max(0, Array.FindIndex(sums, sum => sum / total >= share));
        }
        return drawn;
    }
}

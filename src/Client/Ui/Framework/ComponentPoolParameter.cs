namespace Kazro.Client.Ui;

/// <summary>How many copies of a row there may be (below 0: any number), and how many are made in advance.</summary>
public sealed class ComponentPoolParameter(int max, int preload)
{
    public int MaxNumbers { get; } = max;
    public int PreloadNumbers { get; } = max > 0 ? Math.Min(max, preload) : preload;
}

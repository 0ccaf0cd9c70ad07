namespace Kazro.Engine;

/// <summary>Graphics cards as their makers sell them.</summary>
public static class GraphicsCard
{
    static readonly string[] Makers = ["Mesa ", "NVIDIA ", "AMD ", "ATI ", "Intel "];
    static readonly string[] Marks = ["(R)", "(TM)", "(tm)", "(r)"];

    /// <summary>
    /// The bare model of the name that a driver gives: "GeForce RTX 3060" of "NVIDIA GeForce RTX 3060/PCIe/SSE2". Drivers
    /// add their maker, their version and how the card is connected, each in its own way.
    /// </summary>
    public static string Model(string renderer)
    {
        // A layer over another interface puts the card's own name in brackets.
        string model = renderer.StartsWith("zink ", StringComparison.Ordinal)
            ? renderer[(renderer.IndexOf('(') + 1)..]
            : renderer;
        foreach (string mark in Marks) model = model.Replace(mark, "");
        int end = model.AsSpan().IndexOfAny('/', '(');
        if (end > 0) model = model[..end];
        foreach (string maker in Makers)
            if (model.StartsWith(maker, StringComparison.Ordinal)) model = model[maker.Length..];
        model = model.Trim();
        return model.EndsWith(" Series", StringComparison.Ordinal) ? model[..^" Series".Length] : model;
    }
}

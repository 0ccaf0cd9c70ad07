namespace Kazro.Engine;

/// <summary>The pads that are plugged in.</summary>
public static class Pads
{
    /// <summary>Stands for no pad at all: never attached, nothing ever down.</summary>
    public static readonly Pad None = new("None");

    static readonly List<Pad> List = [];

    /// <summary>In the order in which they came.</summary>
    public static IReadOnlyList<Pad> Attached => List;

    /// <summary>The one used last; <see cref="None"/> when it is gone.</summary>
    public static Pad Active { get; private set; } = None;

    /// <summary>The same, but none while the screen's own controls were used last.</summary>
    public static Pad InHand => Active.Name == TouchControls.DeviceName ? None : Active;

    public static void Attach(Pad pad)
    {
        if (pad.IsAttached) return;
        pad.IsAttached = true;
        List.Add(pad);
    }

    public static void Detach(Pad pad)
    {
        if (!List.Remove(pad)) return;
        pad.Release();
        pad.IsAttached = false;
        if (Active == pad) Active = None;
    }

    internal static void MarkUsed(Pad pad)
    {
        if (!pad.IsAttached) return;
        pad.WasUsed = true;
        Active = pad;
    }

    internal static void Forget()
    {
        while (List.Count > 0) Detach(List[^1]);
    }
}

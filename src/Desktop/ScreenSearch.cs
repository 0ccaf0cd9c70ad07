namespace Kazro.Desktop;

/// <summary>Tells where things of the interface are in the window.</summary>
static class ScreenSearch
{
    public sealed record Seen(string Name, string Path, string Text, float X, float Y, float Width, float Height, bool Reachable);

    /// <summary>What bears the name or shows the text, reachable ones first.</summary>
    public static List<Seen> Find(string nameOrText) => [];

    /// <summary>All that a touch can land on.</summary>
    public static List<Seen> Reachable() => [];
}

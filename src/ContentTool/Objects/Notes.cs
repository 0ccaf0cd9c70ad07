namespace Kazro.ContentTool;

/// <summary>
/// What a file gives to others and wants from them: names of texts, sprites, sounds … Compared when all files are read.
/// </summary>
sealed class Notes
{
    public readonly record struct Name(string Kind, string Text);
    public readonly record struct Wish(string Kind, string Text, string File, int Line);

    public List<Name> Given { get; } = [];
    public List<Wish> Wanted { get; } = [];
    public List<string> Faults { get; } = [];
    /// <summary>Assets that are loaded together with what is built here.</summary>
    public List<string> Uses { get; } = [];

    /// <summary>Does a step and goes on after a fault in it, so that one build tells of all.</summary>
    public void Try(Action step)
    {
        try { step(); }
        catch (ContentFault fault) { Faults.Add(fault.Message); }
    }

    /// <summary>The content has a thing of this kind and name from now on.</summary>
    public void Give(string kind, string name) => Given.Add(new Name(kind, name));

    /// <summary>The build fails unless some file gives this.</summary>
    public void Want(string kind, string name, Element at) =>
        Wanted.Add(new Wish(kind, name, (at.User ?? at).File, (at.User ?? at).Line));
    public void Use(string asset, Element at)
    {
        Uses.Add(asset);
        Want("asset", asset, at);
    }

    public void Want(string kind, string name, string file, int line = 0) => Wanted.Add(new Wish(kind, name, file, line));
}

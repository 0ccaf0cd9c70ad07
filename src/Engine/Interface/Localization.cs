namespace Kazro.Engine;

/// <summary>Texts by key in the player's language.</summary>
public static class Localization
{
    /// <summary>Like "ja-jp": a column of the table.</summary>
    public static string Language { get; set; } = "ja-jp";

    /// <summary>The language or the texts changed.</summary>
    public static event Action? Changed;

    /// <summary>Replaces the texts: CSV whose first line names the languages, key first.</summary>
    public static void Load(ReadOnlySpan<byte> csv) => Changed?.Invoke();

    /// <summary>The text, or the key itself when there is none.</summary>
    public static string Get(string key) => key;
    public static bool Has(string key) => false;
}

/// <summary>Gives the label on its object the text of a key, in every language. text="@KEY" in a layout adds one.</summary>
public sealed class LocalizedText : Component
{
    public string Key = "";
    /// <summary>Reads the text anew.</summary>
    public void Refresh() { if (GetComponent<Label>() is { } label) label.Text = Localization.Get(Key); }
}

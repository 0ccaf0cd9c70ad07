namespace Kazro.Engine;

/// <summary>What the program calls itself.</summary>
/// <param name="Id">Like "com.example.game".</param>
/// <param name="Name">Shown on the window; in lower case it names the folders.</param>
public sealed record ApplicationFacts(string Id, string Name, string Version);

namespace Kazro.Engine;

/// <summary>Where the game keeps its files.</summary>
/// <param name="Data">Kept: settings, database, downloaded content.</param>
/// <param name="Cache">May be emptied at any time.</param>
/// <param name="Package">Read only: what came with the program.</param>
public sealed record Folders(string Data, string Cache, string Package);

namespace Kazro.Client.App;

/// <summary>The fog of each scene.</summary>
public sealed class SceneFogProfile : DataAsset;

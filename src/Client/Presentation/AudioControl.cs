namespace Kazro.Client.Presentation;

/// <summary>One playing sound object.</summary>
public sealed class AudioControl : Component;

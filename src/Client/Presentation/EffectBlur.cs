namespace Kazro.Client.Presentation;

/// <summary>Blurs the screen radially while its effect lives.</summary>
public sealed class EffectBlur : EffectSegment;

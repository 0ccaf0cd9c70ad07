namespace Kazro.Client.Presentation;

/// <summary>Shakes the camera while its effect lives.</summary>
public sealed class EffectShake : EffectSegment;

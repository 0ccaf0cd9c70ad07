namespace Kazro.Client.Presentation;

/// <summary>Something beside its picture that an effect does while it lives.</summary>
public abstract class EffectSegment : Component;

namespace Kazro.Tour;

/// <summary>The road can't go on; the message says why.</summary>
public sealed class TourException(string message) : Exception(message);

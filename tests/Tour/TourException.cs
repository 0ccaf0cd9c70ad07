namespace Kazro.Tour;

/// <summary>The road can't go on; the message says why.</summary>
public sealed class TourException(string message) : Exception(message)
{
    /// <summary>The message names the step.</summary>
    public bool IsPlaced { get; init; }
}

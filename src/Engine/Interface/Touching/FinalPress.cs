using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// A press that has done what can't be undone, such as paying: the next one at its place counts once the player has seen what he
/// did, so a double click does it once. Whoever turns to something else needn't wait.
/// </summary>
public static class FinalPress
{
    const double ToBeSeen = 1.2;
    /// <summary>Pixels by which a hand strays between two clicks.</summary>
    const float Stray = 24;

    /// <summary>Of the last press that counted; none for one by a key or a pad.</summary>
    static Vector2? _place;
    /// <summary>What one press has set going may be paid for again and again, and yet be stopped at the same place.</summary>
    static bool _isMarked = true;
    /// <summary>Real time.</summary>
    static double _until;

    /// <summary>What the last press asked for is done.</summary>
    public static void Mark()
    {
        if (_isMarked) return;
        _isMarked = true;
        _until = Clock.RealTime + ToBeSeen;
    }

    /// <summary>Whether a press there would only repeat the one that did it.</summary>
    public static bool Covers(Vector2? place) => Clock.RealTime < _until
        && (place is { } here && _place is { } there ? Vector2.Distance(here, there) < Stray : place == _place);

    /// <summary>There is something new to press.</summary>
    public static void Forget() => _until = 0;

    /// <summary>The same for a press that is made. One that counts is the last from now on.</summary>
    internal static bool IsRepeatedBy(Vector2? place)
    {
        if (Covers(place)) return true;
        _place = place;
        _isMarked = false;
        _until = 0;
        return false;
    }
}

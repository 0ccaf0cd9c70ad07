using System.Diagnostics;

namespace Kazro.Tour;

/// <summary>What the road prints of the game's speed and size, each beside what is promised.</summary>
/// <param name="isSparing">The game draws seldom: nothing is printed, since it would flatter.</param>
sealed class Figures(Game game, bool isSparing)
{
    readonly Dictionary<string, double> _spent = [];
    long _lastPress, _firstFrameAt;
    int _firstFrame;

    public void Pressed() => _lastPress = Stopwatch.GetTimestamp();

    /// <summary>
    /// Adds the time since the program's start or the last click, without <paramref name="waits"/>, those that belong to the
    /// game's design. The last part tells the <paramref name="promise"/>.
    /// </summary>
    public void Spend(string name, double waits, double? promise)
    {
        double spent = _spent[name] = _spent.GetValueOrDefault(name)
            + Stopwatch.GetElapsedTime(Math.Max(_lastPress, game.Begun)).TotalSeconds - waits;
        if (promise is null) return;
        _spent.Remove(name);
        Print($"{name}: {spent:0.00} s of our own, at most {promise}");
    }

    /// <summary>
    /// Tells the longest frame since the last call without a promise, and with a promised <paramref name="rate"/> the frames a
    /// second.
    /// </summary>
    public void Frames(double? promise, double rate)
    {
        int frame = game.State().Frame;
        if (promise is null)
        {
            _firstFrame = frame;
            _firstFrameAt = Stopwatch.GetTimestamp();
        }
        else Print($"longest frame: {game.LongestSince(_firstFrame):0} ms, at most {promise}");
        if (rate > 0)
        {
            Print($"frames a second: {(frame - _firstFrame) / Stopwatch.GetElapsedTime(_firstFrameAt).TotalSeconds:0.0}, at "
                + $"least {rate}");
        }
    }

    /// <summary>Without a promise it is told of with the minutes since the start, for long walks.</summary>
    public void Memory(double? promise)
    {
        if (promise is null)
            Console.WriteLine($"minute {Stopwatch.GetElapsedTime(game.Begun).TotalMinutes:0.0}: {game.Megabytes:0} MB");
        else Print($"memory: {game.Megabytes:0} MB, at most {promise}");
    }

    void Print(string figure)
    {
        if (!isSparing) Console.WriteLine(figure);
    }
}

namespace Kazro.Client.Combat;

/// <summary>A subtractive generator of our own: the same seed gives the same numbers on every machine and runtime.</summary>
public sealed class SeededRandom
{
    const int Modulus = int.MaxValue, Base = 161803398, Size = 55, Tap = 21;

    readonly int[] _state = new int[Size + 1];
    int _next, _tapped = Tap;

    public SeededRandom(int seed)
    {
        int last = Base - (seed == int.MinValue ? Modulus : Math.Abs(seed)), value = 1;
        _state[Size] = last;
        for (int i = 1; i < Size; i++)
        {
            int at = Tap * i % Size;
            _state[at] = value;
            value = Wrapped(last - value);
            last = _state[at];
        }
        for (int round = 0; round < 4; round++)
            for (int i = 1; i <= Size; i++) _state[i] = Wrapped(_state[i] - _state[1 + (i + 30) % Size]);
    }

    /// <summary>How many numbers it has given.</summary>
    public int Draws { get; private set; }

    public int Next(int min, int maxNotInclude)
    {
        Draws++;
        _next = _next % Size + 1;
        _tapped = _tapped % Size + 1;
        int value = _state[_next] - _state[_tapped];
        _state[_next] = value = Wrapped(value == Modulus ? value - 1 : value);
        return (int)(min + (long)(value * (1.0 / Modulus) * ((long)maxNotInclude - min)));
    }

    static int Wrapped(int value) => value < 0 ? value + Modulus : value;
}

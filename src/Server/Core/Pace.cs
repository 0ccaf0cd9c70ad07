namespace Kazro.Server;

/// <summary>
/// Keeps a player from pestering others: how often a minute he may do what they are told of. Touched only inside
/// <see cref="Database.Run{T}"/>.
/// </summary>
public sealed class Pace
{
    readonly Dictionary<(int Player, string Deed), int> _done = [];
    long _minute;

    public bool Allows(int player, string deed, int most)
    {
        long minute = Environment.TickCount64 / 60_000;
        if (minute != _minute) _done.Clear();
        _minute = minute;
        return (_done[(player, deed)] = _done.GetValueOrDefault((player, deed)) + 1) <= most;
    }
}

namespace Kazro.Client.Net;

// What the game asks for because the server has sent a notice. The player didn't ask, and so he isn't made to wait.
public sealed partial class GameOnlineManager
{
    const float SecondsBetweenFetches = 2;

    /// <summary>What was fetched just now, and what to do when it is asked for again meanwhile.</summary>
    readonly Dictionary<string, Action?> _fetched = [];
    bool _isQuiet;

    /// <summary>The requests that are issued in it cover no screen.</summary>
    public void Quietly(Action requests)
    {
        bool wasQuiet = _isQuiet;
        _isQuiet = true;
        try { requests(); }
        finally { _isQuiet = wasQuiet; }
    }

    /// <summary>
    /// Fetches what a notice is about, quietly. Of many that come close together, only the first and the last are followed.
    /// </summary>
    /// <param name="what">Notices with the same one are of a kind.</param>
    public void FollowNotice(string what, Action fetch)
    {
        if (_fetched.ContainsKey(what))
        {
            _fetched[what] = fetch;
            return;
        }
        _fetched[what] = null;
        GameTimer.Create(nameof(FollowNotice), SecondsBetweenFetches, null, () =>
        {
            if (_fetched.Remove(what, out Action? again) && again is not null) FollowNotice(what, again);
        });
        Quietly(fetch);
    }

    void DropNotices()
    {
        _fetched.Clear();
        GameTimer.Clear(nameof(FollowNotice), true);
    }
}

namespace Kazro.Client.App;

/// <summary>Refreshes what depends on the day, once a day, driven by the server's clock.</summary>
public sealed class CrossDayUpdateManager : IDisposable
{
    /// <summary>Takes the time in Unix milliseconds that an answer carried.</summary>
    public void UpdateTime(long in_srvTimeStampMs) { }

    public void Dispose() { }
}

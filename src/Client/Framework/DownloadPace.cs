namespace Kazro.Client.Framework;

/// <summary>Tells whoever shows a download whether it has come to a standstill.</summary>
public struct DownloadPace
{
    const double Patience = 6;

    long _processed;
    double _since;

    /// <summary>No byte has come for a while. Asked with each report.</summary>
    public bool Stalls(long processed)
    {
        if (processed != _processed || _since == 0) (_processed, _since) = (processed, Clock.RealTime);
        return Clock.RealTime - _since > Patience;
    }
}

using System.Globalization;

namespace Kazro.Client.Framework;

/// <summary>For whoever shows a download: whether it has come to a standstill, and how to write its size.</summary>
public struct DownloadPace
{
    const double Patience = 6;
    const float BytesOfMB = 1_048_576;

    long _processed;
    double _since;

    /// <summary>A size as the player reads it, without the unit.</summary>
    public static string InMB(long bytes) => (bytes / BytesOfMB).ToString("F2", CultureInfo.InvariantCulture);

    /// <summary>No byte has come for a while. Asked with each report.</summary>
    public bool Stalls(long processed)
    {
        if (processed != _processed || _since == 0)
        {
            _processed = processed;
            _since = Clock.RealTime;
        }
        return Clock.RealTime - _since > Patience;
    }
}

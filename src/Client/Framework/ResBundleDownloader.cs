namespace Kazro.Client.Framework;

/// <summary>
/// Fetches bundles beside the installed ones, a few at a time. One that stalls, fails or arrives damaged is fetched again,
/// before those that haven't begun; the installed set stays as it is until the caller replaces it.
/// </summary>
public sealed class ResBundleDownloader
{
    /// <summary>Behind the names of files that aren't installed yet.</summary>
    public const string Suffix = ".download";
    const double LongestSilence = 5;
    /// <summary>After a failure: a server that refuses is not asked without a break.</summary>
    const double RetryDelay = 1;

    /// <summary>One transfer.</summary>
    sealed class DownloadThread
    {
        public WebRequest? WC;
        public ResBundle? Bundle;
        public long Length;
        public double TimeNotReceived;
    }

    readonly string _localUri, _remoteUri;
    readonly List<ResBundle> _notDownloadBundles;
    readonly List<DownloadThread> _downloadThreads = [];
    readonly long _totalLength;
    Action<ResBundle>? _callback;
    long _downloadedLength;
    double _lastUpdateTime, _notBefore;

    public ResBundleDownloader(IEnumerable<ResBundle> task, string localUri, string remoteUri)
    {
        _notDownloadBundles = [.. task];
        _localUri = localUri;
        _remoteUri = remoteUri;
        _totalLength = _notDownloadBundles.Sum(bundle => bundle.length);
    }

    /// <summary>The length of the bundles that have arrived.</summary>
    public long FinishedLength { get; private set; }

    /// <param name="callback">Gets each bundle that has arrived whole.</param>
    public void Start(int downloaderCount, Action<ResBundle> callback)
    {
        _lastUpdateTime = Clock.RealTime;
        _callback = callback;
        for (int i = 0; i < downloaderCount; i++) _downloadThreads.Add(new DownloadThread());
    }

    /// <summary>Looks after the transfers; true when all bundles are there.</summary>
    public bool Update()
    {
        double elapsed = Clock.RealTime - _lastUpdateTime;
        _lastUpdateTime = Clock.RealTime;
        long received = 0;
        string name = "";
        foreach (DownloadThread thread in _downloadThreads)
        {
            if (thread.WC is null) continue;
            name = thread.Bundle!.path;
            if (thread.WC.IsDone) Complete(thread);
            else Watch(thread, elapsed);
            received += thread.Length;
        }
        _downloadedLength = Math.Max(_downloadedLength, FinishedLength + received);
        if (name.Length > 0) Signals.Find<Signal_AssetBundleDownload>()?.Invoke(name, _downloadedLength, _totalLength);
        foreach (DownloadThread thread in _downloadThreads)
            if (thread.WC is null && _notDownloadBundles.Count > 0 && Clock.RealTime >= _notBefore) Begin(thread);
        return _notDownloadBundles.Count == 0 && _downloadThreads.TrueForAll(thread => thread.WC is null);
    }

    /// <summary>Gives up all transfers.</summary>
    public void Cancel()
    {
        foreach (DownloadThread thread in _downloadThreads) thread.WC?.Dispose();
    }

    /// <summary>Where a bundle lies until it is installed.</summary>
    public static string FreshFile(string folder, ResBundle bundle) => folder + "/" + bundle.path + Suffix;

    /// <summary>As far as its length tells.</summary>
    public static bool IsFetched(string folder, ResBundle bundle) =>
        bundle.crc != 0 && new FileInfo(FreshFile(folder, bundle)) is { Exists: true } file && file.Length == bundle.length;

    void Begin(DownloadThread thread)
    {
        ResBundle bundle = _notDownloadBundles[0];
        _notDownloadBundles.RemoveAt(0);
        string file = FreshFile(_localUri, bundle);
        if (bundle.crc != 0 && File.Exists(file) && IsWhole(bundle, file))
        {
            Accept(bundle);  // left from an interrupted update
            return;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Debug.LogFormat("Bundle download begin: {0}, length = {1}", _remoteUri + "/" + bundle.path, bundle.length);
        thread.Bundle = bundle;
        thread.WC = WebRequest.Download(_remoteUri + "/" + bundle.path, file, bundle.length > 0 ? bundle.length : long.MaxValue);
    }

    void Watch(DownloadThread thread, double elapsed)
    {
        long received = thread.WC!.Received;
        thread.TimeNotReceived = received > thread.Length ? 0 : thread.TimeNotReceived + elapsed;
        thread.Length = received;
        if (thread.TimeNotReceived <= LongestSilence) return;
        Debug.LogWarning("Bundle " + thread.Bundle!.path + " download overtime ... dispose");
        Retry(thread);
    }

    void Complete(DownloadThread thread)
    {
        ResBundle bundle = thread.Bundle!;
        if (thread.WC!.Error is { } error) Debug.LogWarningFormat("Bundle {0} download error: {1} ... Retry", bundle.path, error);
        else if (!IsWhole(bundle, FreshFile(_localUri, bundle)))
            Debug.LogWarning("Bundle crc error: " + bundle.path + " ... Retry");
        else
        {
            Free(thread);
            Accept(bundle);
            return;
        }
        _notBefore = Clock.RealTime + RetryDelay;
        Retry(thread);
    }

    void Accept(ResBundle bundle)
    {
        FinishedLength += bundle.length;
        _callback?.Invoke(bundle);
        Debug.Log("Bundle download end: " + bundle.path);
    }

    void Retry(DownloadThread thread)
    {
        _notDownloadBundles.Insert(0, thread.Bundle!);
        Free(thread);
    }

    static void Free(DownloadThread thread)
    {
        thread.WC!.Dispose();
        thread.WC = null;
        thread.Bundle = null;
        thread.Length = 0;
        thread.TimeNotReceived = 0;
    }

    static bool IsWhole(ResBundle bundle, string file)
    {
        if (bundle.crc == 0) return true;
        if (Bundle.Open(file, bundle.crc) is not { } opened) return false;
        opened.Close(false);
        return true;
    }
}

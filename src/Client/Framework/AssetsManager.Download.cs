using System.Collections;

namespace Kazro.Client.Framework;

public enum CheckBundleResult { None, NeedExtract, Extracted, NeedDownload, StartDownload, Downloaded }

// Brings the installed bundles up to what a server publishes.
public sealed partial class AssetsManager
{
    const int Transfers = 2;
    const float PollInterval = 0.2f;

    /// <summary>Whether the chosen server has another version than the installed one.</summary>
    public CheckBundleResult CheckRemoteBundleInfo(string? resVer) =>
        !string.IsNullOrEmpty(resVer) && resVer != GetBundleVersion() ? CheckBundleResult.NeedDownload : CheckBundleResult.None;

    /// <summary>Whether the installed set came with the program, so that the server may have more of the same version.</summary>
    public CheckBundleResult CheckDLCRemoteBundleInfo(string? resVer) =>
        GetBundleVersion() == resVer + "!" ? CheckBundleResult.NeedDownload : CheckBundleResult.None;

    /// <summary>Gives the manifest at an address, or none.</summary>
    public static IEnumerator DownloadRemoteBundleInfo(string resUri, Action<ResBundleInfo?> cb)
    {
        using WebRequest request = WebRequest.Get(resUri + "/" + ResBundleInfo.FileName);
        yield return request;
        cb(ReadRemoteInfo(request, resUri));
    }

    public CheckBundleResult CheckRemoteBundle(ResBundleInfo remoteInfo)
    {
        int newer = CompareVersionString(remoteInfo.gameVer, _info!.gameVer);
        return newer > 0 || (newer == 0 && remoteInfo.version != _info.version)
            ? CheckBundleResult.NeedDownload
            : CheckBundleResult.None;
    }

    /// <summary>Sorts a manifest's bundles into those that go, those to fetch and those that stay.</summary>
    public static void CheckBundlesDiff(
        ResBundle[] local, ResBundle[] remote, List<ResBundle> deletePool, List<ResBundle> downloadPool,
        List<ResBundle> stillPool)
    {
        deletePool.AddRange(local);
        foreach (ResBundle bundle in remote)
        {
            ResBundle? installed = Array.Find(local, other => other.name == bundle.name);
            if (installed is not null) deletePool.Remove(installed);
            if (installed?.hash == bundle.hash) stillPool.Add(installed);
            else downloadPool.Add(bundle);
        }
    }

    /// <summary>
    /// How many bytes there are to fetch, without those left from an interrupted update. When nothing differs, the new version
    /// counts as installed.
    /// </summary>
    public long GetDownloadBundleLength(ResBundleInfo remoteInfo)
    {
        List<ResBundle> download = Compare(remoteInfo).Download;
        if (download.Count > 0)
        {
            return Math.Max(1,
                download.Where(bundle => !ResBundleDownloader.IsFetched(_info!.Uri, bundle)).Sum(static bundle => bundle.length));
        }
        if (remoteInfo.version != _info!.version) TakeVersion(remoteInfo);
        return 0;
    }

    /// <summary>Fetches what differs and installs it when all of it is there.</summary>
    public IEnumerator DownloadBundle(ResBundleInfo remoteInfo, Action<CheckBundleResult>? finish)
    {
        (List<ResBundle> delete, List<ResBundle> download) = Compare(remoteInfo);
        finish?.Invoke(CheckBundleResult.StartDownload);
        if (download.Count > 0)
        {
            ResBundleDownloader downloader = new(download, _info!.Uri, remoteInfo.Uri);
            downloader.Start(Math.Min(download.Count, Transfers), static _ => { });
            try
            {
                while (!downloader.Update()) yield return Wait.RealSeconds(PollInterval);
            }
            finally
            {
                downloader.Cancel();
            }
        }
        Install(delete, download);
        TakeVersion(remoteInfo);
        UpdateResBundles();
        finish?.Invoke(CheckBundleResult.Downloaded);
    }

    /// <summary>Fetches into a file and reports how much has come; tells at the end whether all has.</summary>
    public static IEnumerator Task_DownloadFileFromWeb(string uri, string destPath, Action<long>? update, Action<bool> result)
    {
        using WebRequest request = WebRequest.Download(uri, destPath);
        while (!request.IsDone)
        {
            update?.Invoke(request.Received);
            yield return Wait.RealSeconds(0.1f);
        }
        update?.Invoke(request.Received);
        result(request.Error is null);
    }

    (List<ResBundle> Delete, List<ResBundle> Download) Compare(ResBundleInfo remote)
    {
        List<ResBundle> delete = [], download = [], still = [];
        CheckBundlesDiff(_info!.main, remote.main, delete, download, still);
        CheckBundlesDiff(_info.video, remote.video, delete, download, still);
        CheckBundlesDiff(_info.audio, remote.audio, delete, download, still);
        CheckBundlesDiff(_info.data, remote.data, delete, download, still);
        return (delete, download);
    }

    // Until here the old set was whole and in use: an update that was cut off has changed nothing.
    void Install(List<ResBundle> delete, List<ResBundle> download)
    {
        foreach (ResBundle bundle in Bundles) bundle.DisposeAll(false);
        foreach (ResBundle bundle in download)
        {
            File.Move(ResBundleDownloader.FreshFile(_info!.Uri, bundle), _info.Uri + "/" + bundle.path, overwrite: true);
            Record(bundle);
        }
        foreach (ResBundle bundle in delete) Remove(bundle);
    }

    void Record(ResBundle fresh)
    {
        ref ResBundle[] list = ref _info!.ListOf(fresh.path);
        if (System.Runtime.CompilerServices.Unsafe.IsNullRef(ref list)) return;
        int at = Array.FindIndex(list, bundle => bundle.name == fresh.name);
        if (at >= 0) list[at] = fresh;
        else list = [.. list, fresh];
    }

    void Remove(ResBundle old)
    {
        ref ResBundle[] list = ref _info!.ListOf(old.path);
        if (!System.Runtime.CompilerServices.Unsafe.IsNullRef(ref list)) list = [.. list.Where(bundle => bundle != old)];
        if (old.inPackage) return;
        try
        {
            File.Delete(_info.Uri + "/" + old.path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogError("Delete bundle " + old.path + " failed: " + e.Message);
        }
    }

    void TakeVersion(ResBundleInfo remote)
    {
        _info!.version = remote.version;
        _info.gameVer = remote.gameVer;
        _dirtyInfo = true;
        SaveInfo();
    }

    /// <summary>
    /// None when there is no manifest to be had: the log then says why, and the caller asks the player what to do.
    /// </summary>
    static ResBundleInfo? ReadRemoteInfo(WebRequest request, string resUri)
    {
        string fault = request.Error ?? "Empty answer";
        if (request.Error is null && request.Text.Length > 0)
        {
            try
            {
                ResBundleInfo info = ResBundleInfo.FromJson(request.Text);
                info.Uri = resUri;
                return info;
            }
            catch (System.Text.Json.JsonException e)
            {
                fault = e.Message;
            }
        }
        Debug.LogErrorFormat("Request Error: {0} : {1}/{2}", fault, resUri, ResBundleInfo.FileName);
        return null;
    }
}

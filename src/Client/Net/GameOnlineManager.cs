using System.Collections;
using System.Security.Cryptography;
using System.Text.Json;

namespace Kazro.Client.Net;

/// <summary>
/// Talks to the servers. HTTP requests leave one at a time, in the order in which they were issued; batches of them and
/// the socket connections are in the other files of this class.
/// </summary>
public sealed partial class GameOnlineManager : IDisposable
{
    /// <summary>Market of this edition.</summary>
    const int Market = 2;
    /// <summary>The status with which a server says that it can't save anything.</summary>
    const int DiskFull = 507;
    /// <summary>Seconds after which a server that hasn't answered counts as out of reach.</summary>
    const float LongestSilence = 15;
    /// <summary>Seconds that a frame can spare to await answers, and milliseconds that one of them is worth.</summary>
    const double SpareInFrame = 0.015;
    const int NearAnswer = 6;

    long _apiServerTimeOffset;
    WebRequest? _uwr;
    int _httpRequestSN;
    readonly Queue<(Proto_Base Proto, IEnumerator Task)> _waiting = [];
    TaskHandle? _sender;
    bool _isChain;
    int _awaitedIn;
    double _awaited;
    int _resets;
    /// <summary>Under way, or the player is asked about it.</summary>
    Proto_Base? _current;

    /// <summary>Whether a failed transfer is sent again, with the player's consent from the second time on.</summary>
    public bool RetryHttpRequest { get; set; } = true;

    /// <summary>A server owes an answer. Whoever lets the game's time fly holds it meanwhile.</summary>
    public bool AwaitsAnswer =>
        _uwr is { IsDone: false } || GetSocket(SocketType.Gate) is { Awaits: true }
        || GetSocket(SocketType.Battle) is { Awaits: true };

    /// <summary>A request hasn't come to its end: it is under way, waits for its turn, or the player is asked about it.</summary>
    public bool HasRequests => _sender is { IsDone: false };

    /// <summary>The server's clock in Unix seconds, as far as its answers tell.</summary>
    public long ApiServerTimeSec => Misc.GetTimestamp(_apiServerTimeOffset);
    /// <summary>The same seconds in milliseconds.</summary>
    public long ApiServerTimeMs => ApiServerTimeSec * 1000;

    /// <summary>Sends a request to the chosen game server, or adds it to the current batch.</summary>
    public void ApiRequest<T>(string url, HttpResponse<T> response, params object[] formArgs) where T : Proto_Base, new()
    {
        T proto = NewRequest<T>(url, SceneSingleton<KZMain>.Get()!.Ip + url, formArgs);
        if (_currentBatchHttpReq is { IsOpen: true }) _currentBatchHttpReq.Request(proto, response);
        else Issue(proto, response, ApiServerErrorHandler.HandleResultError);
    }

    /// <summary>Sends a request to the directory service.</summary>
    public void DirRequest<T>(string url, HttpResponse<T> response, params object[] formArgs) where T : Proto_Base, new() =>
        Issue(NewRequest<T>(url, SceneSingleton<KZMain>.Get()!.Env.dirDomain + url, formArgs), response, null);

    /// <summary>Sends a request to a full address.</summary>
    public void UniRequest<T>(string fullUrl, HttpResponse<T> response, params object[] formArgs) where T : Proto_Base, new() =>
        Issue(NewRequest<T>(fullUrl, fullUrl, formArgs), response, null);

    /// <summary>The player is asked about a request that has failed, and must be able to answer.</summary>
    public bool Asks { get; private set; }

    /// <summary>A request that isn't quiet, to an address that counts, hasn't come to its end.</summary>
    public bool Owes(Predicate<string> counts)
    {
        if (IsOwed(_current)) return true;
        foreach ((Proto_Base proto, _) in _waiting)
            if (IsOwed(proto)) return true;
        return false;

        bool IsOwed(Proto_Base? proto) => proto is { IsQuiet: false } && counts(proto.Param_FullUrl);
    }

    /// <summary>Ends the session: what was sent or waits is given up without an answer, and the connections close.</summary>
    public void Reset()
    {
        _resets++;
        _httpRequestSN = 0;
        _waiting.Clear();
        _sender = null;
        DestorySocket(SocketType.Gate);
        DestorySocket(SocketType.Battle);
        _uwr?.Dispose();
        Forget();
        DropBatches();
        DropNotices();
        SessionVarify.Reset();
    }

    public void Dispose() => Reset();

    T NewRequest<T>(string url, string fullUrl, object[] formArgs) where T : Proto_Base, new() =>
        new() { Param_FormFuncArgs = formArgs, Param_Url = url, Param_FullUrl = fullUrl, IsQuiet = _isQuiet };

    void Issue<T>(T proto, HttpResponse<T> response, Action<Proto_Base>? errorHandler) where T : Proto_Base
    {
        proto.SeqNumberIndex = ++_httpRequestSN;
        _waiting.Enqueue((proto, Task_Request(proto, response, errorHandler)));
        if (_sender is not { IsDone: false }) _sender = GameMain.RunTask(SendWaiting());
    }

    // Each leaves in the frame in which the one before is done: a login sends dozens, one after the other.
    IEnumerator SendWaiting()
    {
        int resets = _resets;
        _isChain = false;
        while (resets == _resets && _waiting.TryDequeue(out (Proto_Base, IEnumerator Task) request))
        {
            yield return request.Task;
            _isChain = true;
        }
    }

    // In a chain, an answer from nearby isn't worth a whole frame. The first is never awaited: its callback would run
    // inside the call that issued it.
    bool IsAnsweredSoon(WebRequest uwr)
    {
        if (_awaitedIn != Clock.Frame)
        {
            _awaitedIn = Clock.Frame;
            _awaited = 0;
        }
        if (!_isChain || _awaited > SpareInFrame) return false;
        double began = Clock.RealTime;
        bool answered = uwr.IsDoneWithin(NearAnswer);
        _awaited += answered ? Clock.RealTime - began : SpareInFrame;
        return answered;
    }

    IEnumerator Task_Request<T>(T proto, HttpResponse<T> response, Action<Proto_Base>? errorHandler) where T : Proto_Base
    {
        int resets = _resets;
        bool announced = false;
        _current = proto;
        // When only the answer was lost, the server knows the request again by this, and nothing is paid twice.
        string mark = RandomNumberGenerator.GetHexString(32, lowercase: true);
        try
        {
            string text;
            for (int tried = 0; ; tried++)
            {
                WebRequest? uwr = CreateUWR(proto, mark);
                if (uwr is null)
                {
                    yield return null;  // never inside the call that issued it
                    if (resets == _resets) Guard(() => response(proto, "The form can't be made"));
                    yield break;
                }
                _uwr = uwr;
                announced = true;
                Announce(proto);
                if (!IsAnsweredSoon(uwr)) yield return uwr;
                if (resets != _resets) yield break;

                string? error = uwr.Error;
                text = uwr.Text;
                bool isFull = uwr.Status == DiskFull;
                uwr.Dispose();  // not before: it would be what ended a request whose time is up
                error ??= Read(proto, text);
                if (error is null) break;

                proto.RESULT = 0;  // half an answer may have set it
                announced = false;
                AnnounceEnd(proto);
                Debug.LogErrorFormat("Request Error ({0}): {1} : {2} | {3}", tried, error, proto.UrlForLog, proto.FormJsonString);
                // Without screens nobody can be asked, and the caller must find a way on.
                if (!RetryHttpRequest || (tried > 0 && !SceneSingleton<UIMgr>.Valid()))
                {
                    Guard(() => response(proto, error));  // or the requests behind it would wait for ever
                    yield break;
                }
                if (tried == 0) continue;
                yield return Ask(isFull
                    ? ApiServerErrorHandler.HandleNetworkError("FloatText__diskFull", "UI_PopConfirm__again")
                    : ApiServerErrorHandler.HandleNetworkError("FloatText__server0"));
            }

            if (proto.RESULT != 1 && errorHandler is not null) Guard(() => errorHandler(proto));
            if (proto.CURRENT_TIME != 0) Guard(() => TakeServerTime(proto.CURRENT_TIME));
            bool done = Guard(() => response(proto, text));
            announced = false;
            AnnounceEnd(proto);
            if (!done) yield return Ask(ApiServerErrorHandler.HandleApiRuntimeError(Name_FloatText.ApiRuntimeError));
        }
        finally
        {
            if (resets == _resets) Forget();
            if (announced) AnnounceEnd(proto);  // given up: whoever shows that the game waits must hear of it
        }
    }

    void Forget()
    {
        _uwr = null;
        _current = null;
        Asks = false;
    }

    IEnumerator Ask(IEnumerator question)
    {
        Asks = true;
        yield return question;
        Asks = false;
    }

    /// <summary>Signs and posts the request; none when its form can't be made.</summary>
    WebRequest? CreateUWR(Proto_Base proto, string mark)
    {
        try
        {
            GameVersion version = SceneSingleton<KZMain>.Get()!.Version;
            string ts = ApiServerTimeSec.ToString(System.Globalization.CultureInfo.InvariantCulture);
            HttpForm form = proto.GetFrom();
            form.AddField("ts", ts);
            form.AddField("cs", Misc.Md5Sum(proto.Param_Url + ts + version.requestKey)[..5]);
            form.AddField("ver", $"{version.httpProtoVer}");
            form.AddField("bver", Singleton<AssetsManager>.Get().GetBundleVersion());
            form.AddField("mkt", $"{Market}");
            return WebRequest.Post(proto.Param_FullUrl, form.ToBytes(), LongestSilence, mark);
        }
        catch (Exception e)
        {
            Debug.LogError($"{proto.GetType().Name} can't be sent: {e.GetBaseException()}");
            return null;
        }
    }

    /// <summary>Writes the answer onto the request; says what is wrong with one that can't be read.</summary>
    static string? Read(Proto_Base proto, string text)
    {
        if (text.Length == 0) return "Empty answer";
        try
        {
            Parser.FillObject(proto, text);
            return null;
        }
        catch (JsonException)
        {
            return "Unreadable answer";
        }
    }

    void TakeServerTime(long time)
    {
        _apiServerTimeOffset = Misc.GetTimeOffset(time);
        Singleton<CrossDayUpdateManager>.Get().UpdateTime(time);
    }

    /// <summary>Runs what others do with an answer; false when it failed. The queue must go on either way.</summary>
    static bool Guard(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e)
        {
            Debug.LogError("API Runtime exception: " + e.Message + "\n" + e.StackTrace);
            return false;
        }
    }

    static void Announce(Proto_Base proto)
    {
        if (!proto.IsQuiet) Guard(() => Signals.Find<Signal_Net__HttpRequest>()?.Invoke(proto.Param_FullUrl));
    }

    static void AnnounceEnd(Proto_Base proto)
    {
        if (!proto.IsQuiet) Guard(() => Signals.Find<Signal_Net__HttpResponse>()?.Invoke(proto.RESULT == 1, proto.Param_FullUrl));
    }
}

using System.Net;

namespace Kazro.Engine;

/// <summary>
/// One HTTP exchange that a task can wait for. It never throws: whatever goes wrong, no answer in time included, is in
/// <see cref="Error"/>.
/// </summary>
public sealed class WebRequest : EngineOperation, IDisposable
{
    const long LongestAnswer = 64 << 20;

    static HttpClient _client = NewClient(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new SystemProxy(),
        UseCookies = false,
    });

    static Task? _latest;

    readonly CancellationTokenSource _cancel = new();
    readonly string? _file;
    readonly long _longest;
    readonly Task<byte[]> _answer;
    readonly double _deadline;
    string? _error;
    long _received;

    WebRequest(HttpMethod method, string address, HttpContent? body, float timeout, string? file = null,
        long longest = long.MaxValue)
    {
        (_file, _longest) = (file, longest);
        _deadline = Clock.RealTime + timeout;
        _latest = _answer = Send(method, address, body);
    }

    /// <summary>The request that was begun last has no answer yet.</summary>
    public static bool IsUnderWay => _latest is { IsCompleted: false };

    /// <summary>What carries all exchanges from now on; tests answer through one of their own.</summary>
    public static HttpMessageHandler Transport { set => _client = NewClient(value); }

    /// <summary>Posts a form that is encoded already.</summary>
    /// <param name="mark">The same for every sending of one request, and for no other: a server may then carry it out only
    /// once.</param>
    public static WebRequest Post(string address, byte[] form, float timeout = 30, string? mark = null)
    {
        ByteArrayContent body = new(form);
        if (mark is not null) body.Headers.Add("Idempotency-Key", mark);
        body.Headers.ContentType = new("application/x-www-form-urlencoded");
        return new WebRequest(HttpMethod.Post, address, body, timeout);
    }

    public static WebRequest Get(string address, float timeout = 30) => new(HttpMethod.Get, address, null, timeout);

    /// <summary>
    /// Fetches into a file, which is replaced; whoever waits must watch <see cref="Received"/>, since this never gives up by
    /// itself.
    /// </summary>
    /// <param name="longest">With more bytes than these it fails.</param>
    public static WebRequest Download(string address, string file, long longest = long.MaxValue) =>
        new(HttpMethod.Get, address, null, float.PositiveInfinity, file, longest);

    /// <summary>How many bytes a download has got so far.</summary>
    public long Received => Interlocked.Read(ref _received);

    public override bool IsDone => _answer.IsCompleted || _cancel.IsCancellationRequested || Clock.RealTime > _deadline;

    /// <summary>Holds the frame up for some milliseconds at most.</summary>
    public bool IsDoneWithin(int milliseconds) => _answer.Wait(milliseconds);

    /// <summary>Why there is no answer, or the status when it is 400 or above; none when all went well.</summary>
    public string? Error => _answer.IsCompleted ? _error : _cancel.IsCancellationRequested ? "Given up" : "No answer in time";

    /// <summary>The answer's status; 0 without an answer.</summary>
    public int Status { get; private set; }

    /// <summary>The answer's bytes; empty when there is none.</summary>
    public byte[] Bytes => _answer.IsCompleted ? _answer.Result : [];

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    /// <summary>Gives up an exchange that is still under way.</summary>
    public void Dispose() => _cancel.Cancel();

    async Task<byte[]> Send(HttpMethod method, string address, HttpContent? body)
    {
        if (!Links.IsWeb(address))
        {
            _error = "Not a web address";
            return [];
        }
        try
        {
            using HttpRequestMessage request = new(method, address) { Content = body };
            HttpCompletionOption end = _file is null
                ? HttpCompletionOption.ResponseContentRead
                : HttpCompletionOption.ResponseHeadersRead;
            using HttpResponseMessage answer = await _client.SendAsync(request, end, _cancel.Token).ConfigureAwait(false);
            Status = (int)answer.StatusCode;
            if (Status >= 400) _error = $"HTTP status {Status}";
            else if (_file is not null)
            {
                await Save(answer, _file).ConfigureAwait(false);
                return [];
            }
            return await answer.Content.ReadAsByteArrayAsync(_cancel.Token).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            _error = e.GetBaseException().Message;
            return [];
        }
    }

    async Task Save(HttpResponseMessage answer, string path)
    {
        byte[] part = new byte[1 << 16];
        using Stream content = await answer.Content.ReadAsStreamAsync(_cancel.Token).ConfigureAwait(false);
        using FileStream file = new(path, FileMode.Create, FileAccess.Write, FileShare.None, 0);
        while (await content.ReadAsync(part, _cancel.Token).ConfigureAwait(false) is > 0 and int count)
        {
            if (_received + count > _longest) throw new IOException($"More than {_longest} bytes");
            file.Write(part, 0, count);  // this is no thread of the game's: another one to wait on gains nothing
            Interlocked.Add(ref _received, count);
        }
    }

    static HttpClient NewClient(HttpMessageHandler transport) => new(transport)
    {
        MaxResponseContentBufferSize = LongestAnswer,
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>The system's, but for servers on this machine, which no proxy can reach.</summary>
    sealed class SystemProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }
        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}

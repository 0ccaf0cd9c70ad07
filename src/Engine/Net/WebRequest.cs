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
        UseCookies = false,
    });

    readonly CancellationTokenSource _cancel = new();
    readonly Task<byte[]> _answer;
    readonly double _deadline;
    string? _error;

    WebRequest(HttpMethod method, string address, HttpContent? body, float timeout)
    {
        _deadline = Clock.RealTime + timeout;
        _answer = Send(method, address, body);
    }

    /// <summary>What carries all exchanges from now on; tests answer through one of their own.</summary>
    public static HttpMessageHandler Transport { set => _client = NewClient(value); }

    /// <summary>Posts a form that is encoded already.</summary>
    public static WebRequest Post(string address, byte[] form, float timeout = 30)
    {
        ByteArrayContent body = new(form);
        body.Headers.ContentType = new("application/x-www-form-urlencoded");
        return new WebRequest(HttpMethod.Post, address, body, timeout);
    }

    public static WebRequest Get(string address, float timeout = 30) => new(HttpMethod.Get, address, null, timeout);

    public override bool IsDone => _answer.IsCompleted || Clock.RealTime > _deadline;

    /// <summary>Why there is no answer, or the status when it is 400 or above; none when all went well.</summary>
    public string? Error => _answer.IsCompleted ? _error : "No answer in time";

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
            using HttpResponseMessage answer = await _client.SendAsync(request, _cancel.Token).ConfigureAwait(false);
            if ((int)answer.StatusCode >= 400) _error = $"HTTP status {(int)answer.StatusCode}";
            return await answer.Content.ReadAsByteArrayAsync(_cancel.Token).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            _error = e.GetBaseException().Message;
            return [];
        }
    }

    static HttpClient NewClient(HttpMessageHandler transport) => new(transport)
    {
        MaxResponseContentBufferSize = LongestAnswer,
        Timeout = Timeout.InfiniteTimeSpan,
    };
}

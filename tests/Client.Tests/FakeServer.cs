/*
 * Stands in for the network beneath the game's HTTP client. SendAsync records a request as an
 * Exchange and then waits until the test calls Answer or Fail on it, or the client cancels.
 * Nothing is answered by itself, so a test decides the moment and the order of the answers.
 */
using System.Net;
using System.Web;

namespace Kazro.Client.Tests;

/// <summary>Takes the game's HTTP requests; the test answers them by hand.</summary>
public sealed class FakeServer : HttpMessageHandler
{
    public sealed class Exchange(string address, string form)
    {
        /// <summary>
        /// Made without asynchronous continuations, so code waiting for the answer may run on the
        /// thread that sets it.
        /// </summary>
        readonly TaskCompletionSource<HttpResponseMessage> _answer = new();

        internal Task<HttpResponseMessage> Answered => _answer.Task;
        public string Address => address;
        public string this[string field] => HttpUtility.ParseQueryString(form)[field] ?? "";
        public IEnumerable<string?> Fields => HttpUtility.ParseQueryString(form).AllKeys;

        public void Answer(string text, int status = 200) => Answer(new StringContent(text), status);
        public void Answer(byte[] bytes) => Answer(new ByteArrayContent(bytes));
        /// <summary>
        /// TrySetResult ignores a second answer, and one that comes after the client gave up.
        /// </summary>
        public void Answer(HttpContent content, int status = 200) =>
            AtOnce(() => _answer.TrySetResult(new HttpResponseMessage((HttpStatusCode)status) { Content = content }));
        public void Fail() => AtOnce(() => _answer.TrySetException(new HttpRequestException("no route")));
        internal void GiveUp() => _answer.TrySetCanceled();

        // On a thread of its own, whoever waits for the answer goes on inside the call.
        static void AtOnce(ThreadStart answer)
        {
            Thread thread = new(answer);
            thread.Start();
            // The join holds the test until the client's code that ran on from the answer has
            // returned, so its effects are visible right after Answer.
            thread.Join();
        }
    }

    /// <summary>Every request that came in, the first one first.</summary>
    public List<Exchange> Requests { get; } = [];

    public Exchange Last => Requests[^1];

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        string form = request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellation).ConfigureAwait(false);
        Exchange exchange = new(request.RequestUri!.OriginalString, form);
        // Recorded before the wait, so the test can find the request and answer it.
        Requests.Add(exchange);
        // Without this a cancelled request would wait for ever for an answer that nobody gives.
        using (cancellation.Register(exchange.GiveUp)) return await exchange.Answered.ConfigureAwait(false);
    }
}

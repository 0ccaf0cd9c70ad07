namespace Kazro.Game.Tests;

/// <summary>A network that carries requests to the server, and loses the answers that it is told to.</summary>
public sealed class LosingLink : DelegatingHandler
{
    string? _loses;

    public LosingLink() : base(new SocketsHttpHandler()) => WebRequest.Transport = this;

    public int Lost { get; private set; }

    public void LoseNext(string route) => _loses = route;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        HttpResponseMessage answer = await base.SendAsync(request, cancellation).ConfigureAwait(false);
        if (_loses is null || !request.RequestUri!.AbsolutePath.Contains(_loses)) return answer;
        (_loses, Lost) = (null, Lost + 1);
        throw new HttpRequestException("the answer is lost");
    }

    protected override void Dispose(bool disposing)
    {
        WebRequest.Transport = new SocketsHttpHandler();
        base.Dispose(disposing);
    }
}

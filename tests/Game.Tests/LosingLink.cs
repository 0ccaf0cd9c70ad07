namespace Kazro.Game.Tests;

/// <summary>A network that carries requests to the server, and loses or keeps back the answers that it is told to.</summary>
public sealed class LosingLink : DelegatingHandler
{
    string? _loses;

    public LosingLink() : base(new SocketsHttpHandler()) => WebRequest.Transport = this;

    public int Lost { get; private set; }

    /// <summary>While this is on, no answer comes.</summary>
    public bool Holds { get; set; }

    /// <summary>An answer is kept back.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Of which requests the answers are kept back; of all when it is empty.</summary>
    public string HeldRoute { get; set; } = "";

    /// <summary>Such requests so far.</summary>
    public int Count { get; private set; }

    /// <summary>While this is on, no request gets through.</summary>
    public bool IsCut { get; set; }

    public void LoseNext(string route) => _loses = route;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        if (IsMeant(request)) Count++;
        if (IsCut) throw new HttpRequestException("the line is cut");
        HttpResponseMessage answer = await base.SendAsync(request, cancellation).ConfigureAwait(false);
        while (IsHeld = Holds && IsMeant(request))
            await Task.Delay(1, cancellation).ConfigureAwait(false);
        if (_loses is null || !request.RequestUri!.AbsolutePath.Contains(_loses)) return answer;
        _loses = null;
        Lost++;
        throw new HttpRequestException("the answer is lost");
    }

    bool IsMeant(HttpRequestMessage request) => request.RequestUri!.AbsolutePath.Contains(HeldRoute);

    protected override void Dispose(bool disposing)
    {
        WebRequest.Transport = new SocketsHttpHandler();
        base.Dispose(disposing);
    }
}

namespace Kazro.Game.Tests;

/// <summary>
/// A network on which some answers come late, some are failures, and some get lost after the server has done its work.
/// </summary>
sealed class MoodyLink : DelegatingHandler
{
    const double Failed = 0.015, Lost = 0.03, Late = 0.15, LongestDelay = 4;

    readonly Random _random;
    int _held, _failed, _lost, _late;

    public MoodyLink(int seed) : base(new SocketsHttpHandler()) => (_random, WebRequest.Transport) = (new Random(seed), this);

    /// <summary>Off, all is carried at once.</summary>
    public bool IsMoody { get; set; }

    /// <summary>An answer is kept back until some of the game's time has passed.</summary>
    public bool Holds => IsMoody && _held > 0;

    public override string ToString() => $"{_late} answers late, {_failed} failed, {_lost} lost";

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        double mood, delay;
        lock (_random)
        {
            mood = IsMoody ? _random.NextDouble() : 1;
            delay = _random.NextDouble() * LongestDelay;
        }
        if (mood < Late) Interlocked.Increment(ref mood < Failed ? ref _failed : ref mood < Lost ? ref _lost : ref _late);
        if (mood < Failed) return new HttpResponseMessage(System.Net.HttpStatusCode.ServiceUnavailable);
        HttpResponseMessage answer = await base.SendAsync(request, cancellation).ConfigureAwait(false);
        if (mood < Lost) throw new HttpRequestException("the answer is lost");
        if (mood >= Late) return answer;
        Interlocked.Increment(ref _held);
        for (double until = GameLoop.Platform.Seconds + delay; IsMoody && GameLoop.Platform.Seconds < until;)
            await Task.Delay(1, CancellationToken.None).ConfigureAwait(false);
        Interlocked.Decrement(ref _held);
        return answer;
    }

    protected override void Dispose(bool disposing)
    {
        IsMoody = false;
        WebRequest.Transport = new SocketsHttpHandler();
        base.Dispose(disposing);
    }
}

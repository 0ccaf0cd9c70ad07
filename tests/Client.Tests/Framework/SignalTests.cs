/*
 * Exercises SignalManager on a bus that belongs to the test. The handlers write their names to
 * _heard, and Raise returns what one raise produced as a single string, so an expected order reads
 * as "ABC". A direct raise covers the handlers present when it starts, while an asynchronous one
 * looks them up at the end of the frame.
 */
namespace Kazro.Client.Tests.Framework;

public class SignalTests
{
    readonly SignalManager _bus = new();
    readonly List<string> _heard = [];

    void A() => _heard.Add("A");
    void B() => _heard.Add("B");
    void C() => _heard.Add("C");
    void Fails() => throw new InvalidOperationException("handler");

    /// <summary>
    /// Changes the subscriptions from inside a raise: removes itself and C, and adds B.
    /// </summary>
    void Leaves()
    {
        _heard.Add("leaves");
        _bus.Unsubscribe<Signal_Login__Success>(Leaves);
        _bus.Unsubscribe<Signal_Login__Success>(C);
        _bus.Subscribe<Signal_Login__Success>(B);
    }

    string Raise()
    {
        _heard.Clear();
        // Find gives null when nobody is subscribed, hence the conditional call.
        _bus.Find<Signal_Login__Success>()?.Invoke();
        return string.Concat(_heard);
    }

    [Fact]
    public void Handlers_run_once_each_in_order_of_subscription()
    {
        Assert.Equal("", Raise());
        _bus.Subscribe<Signal_Login__Success>(A);
        _bus.Subscribe<Signal_Login__Success>(B);
        // The second subscription of A is ignored and A keeps its first place.
        _bus.Subscribe<Signal_Login__Success>(A);
        _bus.Subscribe<Signal_Login__Success>(C);
        Assert.Equal("ABC", Raise());
        _bus.Unsubscribe<Signal_Login__Success>(B);
        // Leaving and coming back puts B at the end, which turns ABC into ACB.
        _bus.Subscribe<Signal_Login__Success>(B);
        Assert.Equal("ACB", Raise());
        Assert.Null(_bus.Find<Signal_Player__PortraitChange>());
    }

    [Fact]
    public void Changes_during_a_raise_count_from_the_next_one()
    {
        _bus.Subscribe<Signal_Login__Success>(Leaves);
        _bus.Subscribe<Signal_Login__Success>(C);
        // C is still heard although Leaves, which ran before it, has unsubscribed it; B has to
        // wait for the next raise.
        Assert.Equal("leavesC", Raise());
        Assert.Equal("B", Raise());
    }

    [Fact]
    public void A_failing_handler_stops_the_raise_and_reaches_the_raiser()
    {
        _bus.Subscribe<Signal_Login__Success>(A);
        _bus.Subscribe<Signal_Login__Success>(Fails);
        _bus.Subscribe<Signal_Login__Success>(C);
        Assert.Equal("handler", Assert.Throws<InvalidOperationException>(() => Raise()).Message);
        // This raise goes round the Raise helper, so _heard is not cleared and holds one A from
        // each attempt. C is missing because the exception stops the handlers after it.
        Assert.Equal("handler", Assert.Throws<InvalidOperationException>(() => _bus.Find<Signal_Login__Success>()!()).Message);
        Assert.Equal(["A", "A"], _heard);
    }

    [Fact]
    public void An_asynchronous_raise_reaches_who_is_subscribed_at_the_end_of_the_frame()
    {
        using TestGame game = new();
        _bus.Subscribe<Signal_Login__Success>(A);
        _bus.RaiseAsync<Signal_Login__Success>(raise => raise());
        _bus.Unsubscribe<Signal_Login__Success>(A);
        _bus.Subscribe<Signal_Login__Success>(B);
        Assert.Empty(_heard);
        game.Frames();
        Assert.Equal(["B"], _heard);
    }
}

using Kazro.Server;
using static Kazro.Game.Tests.EveryDay.Daily;

namespace Kazro.Game.Tests.EveryDay;

public sealed class CommissionTests : IDisposable
{
    const int Gold = 2, Coins = 521, Errand = 40004;

    readonly RealGame _game = new("chapter1");

    public void Dispose() => _game.Dispose();

    void Page(string tab)
    {
        _game.Seconds(0.6);
        _game.Click(tab);
        _game.Settle();
    }

    void Confirm(string button)
    {
        _game.Click(button);
        _game.Click("Yes");
        _game.Settle();
    }

    [Fact]
    public void What_is_posted_can_be_withdrawn_for_half_its_cost_or_is_done_by_somebody_and_pays()
    {
        _game.Follow("委托");
        int gold = GLMisc.GetMyItemNumber(Gold);
        Confirm("Post");
        int cost = gold - GLMisc.GetMyItemNumber(Gold);
        Page("Posted");
        Confirm("Withdraw");
        _game.Click("Do");
        Assert.Equal(gold - cost / 2, GLMisc.GetMyItemNumber(Gold));

        Page("WaitPost");
        Confirm("Post");
        Assert.EndsWith("1", _game.Text("Allowance"));
        Page("Posted");
        _game.UntilGate();
        _game.Days(0.01);
        _game.Live(5);
        _game.Until(static () => Dot("menu/taskDele/rewardPosted"));
        _game.Claim("ClaimPay");
        Assert.False(Dot("menu/taskDele/rewardPosted") || _game.Shows("ClaimPay"));
    }

    [Fact, Logs("Response error")]
    public void A_refusal_says_what_is_wrong()
    {
        _game.OnServer(static call =>
        {
            List<Delegations.Commission> list = call.Database.Common.Part<Delegations.Board>().list;
            for (int i = 0; i < 5; i++)
            {
                list.Add(new Delegations.Commission
                {
                    id = i,
                    task = Errand,
                    owner = call.Player.Id,
                    changed = long.MaxValue / 2,
                });
            }
        });
        _game.Follow("委托");
        Confirm("Post");
        _game.UntilToast("UI_TaskDelegate__tooManyPosted", 5);

        Page("WaitAccept");
        Change(static list => list.ForEach(static offer => offer.status = 10));
        Confirm("Accept");
        _game.UntilToast("FloatText__server10810");
        Change(static list => list.Clear());
        Confirm("Accept");
        _game.UntilToast("FloatText__server10803");

        void Change(Action<List<Delegations.Commission>> change) =>
            _game.OnServer(call => change(call.Database.Common.Part<Delegations.Board>().list));
    }

    [Fact]
    public void An_accepted_one_completes_by_its_deed_and_credit_follows_what_becomes_of_each()
    {
        _game.OnServer(call =>
        {
            Delegations.Offers(call);
            foreach (Delegations.Commission offer in call.Database.Common.Part<Delegations.Board>().list) offer.task = Errand;
        });
        _game.Follow("委托");
        Page("WaitAccept");
        Confirm("Accept");
        Page("Accepted");
        Assert.Equal(("0", "100"), (_game.Text("Progress"), _game.Text("Credit")));
        _game.Refuses(Delegations.Finish, LastAcquired());

        _game.OnServer(static call => Tasks.Count(call, TaskGoal.Purchase));
        Signals.Find<Signal_Shop__buy>()!.Invoke(false);
        _game.Until(() => Dot("menu/taskDele/rewardAccepted"));
        Page("WaitAccept");
        Confirm("Accept");
        Confirm("Accept");
        Page("Accepted");
        int coins = GLMisc.GetMyItemNumber(Coins);
        _game.Claim("ClaimPay");
        Assert.Equal((coins + 10, "105"), (GLMisc.GetMyItemNumber(Coins), _game.Text("Credit")));

        Confirm("GiveUp");
        Assert.Equal("95", _game.Text("Credit"));
        Page("WaitPost");
        _game.Days(1.1);
        Page("Accepted");
        Assert.Equal(("85", false), (_game.Text("Credit"), _game.Shows("GiveUp")));

        int LastAcquired()
        {
            int last = 0;
            _game.OnServer(call => last = call.Player.Part<Tasks.Journal>().lastAcquired);
            return last;
        }
    }
}

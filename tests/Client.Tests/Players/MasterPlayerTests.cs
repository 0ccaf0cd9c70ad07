/*
 * Checks the counters of the signed-in player: when a change of gold is signalled, and when the
 * server is asked for stamina again. PlayerGame supplies the fake server and a clock that the test
 * moves by itself. Each answer sets the time of the next stamina request, so the steps depend on
 * their order.
 */
namespace Kazro.Client.Tests.Players;

public sealed class MasterPlayerTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Begin();

    public void Dispose() => _game.Dispose();

    [Fact, Logs("error gold num")]
    public void Counters_tell_of_changes_before_they_change_and_refuse_what_is_below_nothing()
    {
        List<int> seen = [];
        Signals.Subscribe<Signal_Player__MasterDataChangeGold>(now => seen.AddRange([_game.Master.Gold, now]));
        _game.Master.Gold = 5;
        _game.Master.Gold = 5;
        _game.Master.Gold = -1;
        // The handler still reads the old 0 while it is handed 5; setting 5 again and the refused
        // -1 raise nothing.
        Assert.Equal([0, 5], seen);
        Assert.Equal(5, _game.Master.Gold);
        Assert.Contains("error gold num: -1", _game.Game.LogText);
    }

    [Fact]
    public void Stamina_is_looked_at_again_when_it_has_grown()
    {
        List<string> heard = PlayerGame.Hear<Signal_Player__MasterDataChangeStamina>();
        _game.Master.StartStaminiaLoopCheck(0);
        _game.Answer("/buddy/checkstamina", """{"STAMINA_DATA":{"curStamina":120,"maxStamina":120,"nextTime":0}}""");
        // Stamina is at its maximum, so there is nothing to wait for.
        _game.ExpectSilence();

        _game.Master.Stamina = 110;  // spent: the next point is on its way
        Assert.Equal("110 120", heard[^1]);
        long now = Misc.GetServerTime_tsSec();
        _game.Answer("/buddy/checkstamina",
            $$$"""{"CURRENT_TIME":{{{now * 1000}}},"STAMINA_DATA":{"curStamina":110,"maxStamina":120,"nextTime":{{{now + 30}}}}}""");
        // The next point is due 30 seconds after now: nothing is asked after 25, but after 25 + 7
        // = 32 it is.
        _game.Game.Seconds(25);
        _game.ExpectSilence();
        _game.Game.Seconds(7);
        _game.Answer("/buddy/checkstamina",
            $$$"""{"CURRENT_TIME":{{{now * 1000}}},"STAMINA_DATA":{"curStamina":111,"maxStamina":120,"nextTime":{{{now + 300}}}}}""");

        _game.Game.Platform.Utc += TimeSpan.FromHours(9);  // the computer has slept
        // A jump of the clock past the due time is noticed within frames, without waiting out the
        // 300 seconds.
        _game.Game.Frames(2);
        _game.Answer("/buddy/checkstamina", """{"STAMINA_DATA":null}""");
        _game.ExpectSilence();
    }
}

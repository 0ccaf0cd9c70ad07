using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>
/// Whatever is pressed, and whatever the network does, nothing fails and there is a way back to the city.
/// For a long run: KAZRO_MONKEY="SEED PRESSES" ./test Monkey
/// </summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const int UsualSeed = 1, UsualPresses = 600, Outing = 80, MostRetreats = 1000, OutingsAGame = 12;
    const double LongestBlock = 20;

    /// <summary>What the moody network brings about.</summary>
    const string Lost = "the answer is lost", Failed = "HTTP status 503", Late = "No answer in time", Cut = "] connect failed";

    /// <summary>
    /// Each refusal of the server is logged. These are the only ones that no screen can foresee: they answer what was typed, or a
    /// guild has just taken in who asks for another.
    /// </summary>
    const string NameTaken = "\"RESULT\":-10201", GuildNameTaken = "\"RESULT\":-10271", WrongTransferCode = "\"RESULT\":-16001",
        InGuildAlready = "\"RESULT\":-10265";

    /// <summary>
    /// Samples that begin so are stage sets: a screen without the story, login, loading or battle that would end it, or the
    /// developers' preview, which has no way out. The monkey meets these screens where the game shows them.
    /// </summary>
    static readonly string[] StageSets = ["UI_Activity_Survival_result", "UI_Agreement", "UI_BossHp", "UI_BossShow",
        "UI_ChooseServer", "UI_ClearanceDialog", "UI_ColliderBlock", "UI_Curtain", "UI_DeleTip", "UI_Dialog", "UI_Downloading",
        "UI_GVETeam_Loading", "UI_Loading", "UI_Login", "UI_Player", "UI_QuorantLogin", "UI_SdkBlur", "UI_SkipPv",
        "UI_StandalonePK", "UI_TaleDialogChoose", "UI_WatchBattle",];

    readonly MonkeyTally _tally = new();
    /// <summary>Each with the way that first led to it.</summary>
    readonly Dictionary<string, string> _faults = [];

    RealGame _game = null!;
    Monkey _monkey = null!;
    Random _random = null!;
    /// <summary>The samples are taken in turn.</summary>
    int _sample;
    double _freeAt;
    string _beginning = "";

    [Theory, Logs("Request Error", Lost, Failed, Late, Cut, "RequstFrameList", NameTaken, GuildNameTaken,
        WrongTransferCode, InGuildAlready)]
    [InlineData("newcomer")]
    [InlineData("veteran")]
    public void A_monkey_breaks_nothing(string account)
    {
        (int seed, int presses) = Environment.GetEnvironmentVariable("KAZRO_MONKEY")?.Split(' ') is [var first, var second]
            ? (int.Parse(first), int.Parse(second)) : (UsualSeed, UsualPresses);
        _random = new Random(seed);
        _sample = (int)((long)seed * presses / Outing / 2 % 100_000);
        using MoodyLink link = new(seed);
        for (int games = 1; _tally.Presses < presses; games++)
            Live(account == "newcomer" && games % 2 == 0 ? null : account, link, presses);
        output.WriteLine($"seed {seed}: {link}; {_tally}");
        if (_faults.Count > 0)
            Assert.Fail($"seed {seed}:\n{string.Join('\n', _faults.Select(static fault => $"{fault.Key}\n    {fault.Value}"))}");
    }

    /// <summary>One run of the game, which the monkey may end. Without an account it begins at the very first start.</summary>
    void Live(string? account, MoodyLink link, int presses)
    {
        using RealGame game = new(account, prologue: account is null && _random.Next(2) == 0,
            server: static options => options with { BattlePace = 4, StartPartner = null })
        {
            TimePasses = () => link.Holds,
        };
        _game = game;
        _monkey = new Monkey(game, _random, _tally);
        for (int outing = 0; outing < OutingsAGame && _tally.Presses < presses; outing++)
        {
            _beginning = account is null ? "the first start" : BeginSomewhere(account == "veteran");
            _freeAt = game.Platform.Seconds;
            link.IsMoody = true;
            int end = _tally.Presses + (account is null && outing == 0 ? _random.Next(10 * Outing) : Outing);
            for (int tries = 0; tries < 20 * Outing && _tally.Presses < end && !GameLoop.IsQuitting; tries++) Do(_monkey.Press);
            link.IsMoody = false;
            if (!GoHome()) return;
        }
    }

    bool GoHome()
    {
        for (int tries = 0; tries < MostRetreats && !GameLoop.IsQuitting; tries++)
        {
            if (_monkey.IsHome && _monkey.CanWalk()) return true;
            Do(_monkey.Retreat);
        }
        if (!GameLoop.IsQuitting)
            Note($"no way back from {Place()}", _game.Explain(_monkey.IsHome ? "a step in the city" : "the city"));
        return false;
    }

    /// <summary>
    /// By itself it would seldom get to what lies deep. What goes wrong on the way there is no fault of the game: the way isn't a
    /// player's.
    /// </summary>
    string BeginSomewhere(bool fitsSamples)
    {
        string beginning = _random.Next(8) switch
        {
            < 4 when fitsSamples => AtSample(),
            4 or 5 or 6 => InFight(),
            _ => "the city",
        };
        Errors.Take();
        return beginning;
    }

    string AtSample()
    {
        const int Stride = 37;
        string[] samples = [.. Gallery.Names];
        string sample = samples[_sample++ * Stride % samples.Length];
        if (IsOutOfPlace(sample)) return InFight();
        Gallery.Show(sample);
        Allow(static () => !Gallery.IsBusy);
        Gallery.Stop();
        return sample;
    }

    /// <summary>
    /// A stage set, or what no player gets to: a guild's pages without one, or the search for a guild with one.
    /// </summary>
    static bool IsOutOfPlace(string sample) =>
        StageSets.Any(sample.StartsWith)
        || sample.StartsWith(Name_UI.UI_Guild)
            && (UI_Guild.MyGuild is null) != (sample is "UI_Guild__search" or "UI_Guild__create");

    /// <summary>An activity's, or a level of the map.</summary>
    string InFight()
    {
        int[] activities = [701, 811, 801, 802, Modes.Tower, Modes.Season, Modes.LongRun, Modes.Defence];
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Level> levels);
        levels.RemoveAll(static level => level.chapterId == 0);
        string place = _random.Next(2) == 0
            ? $"活动/{activities[_random.Next(activities.Length)]}"
            : LinkTo(levels[_random.Next(levels.Count)]);
        HelperGotoUI.Go(place, false);
        Allow(() =>
        {
            if (Array.Find(["Ready", "Join", "Buttons/Start", "Facts/Start"],
                static name => ScreenSearch.Find(name) is [{ Reachable: true }, ..]) is { } next)
            {
                _monkey.Touch(ScreenSearch.Find(next)[0]);
            }
            _game.Seconds(0.5);
            return !GLMisc.InCity() && GLMisc.GetFrameTime() > 0;
        });
        return place;

        static string LinkTo(GameData_Level level) => $"挑战/{level.difficulty}/{level.ID}";
    }

    /// <summary>The monkey may have spent what it takes to get there.</summary>
    void Allow(Func<bool> arrived)
    {
        const double MostSeconds = 20;
        double end = _game.Platform.Seconds + MostSeconds;
        _game.Until(() => arrived() || _game.Platform.Seconds > end);
    }

    void Do(Action deed)
    {
        string place = Place();
        deed();
        foreach (string error in Errors.Take())
            if (!IsCommissionTooDear(error)) Note(error, $"in {place}\n{_game.LastLogged(4)}");
        if (Arrival.Waits || !UIMgr.IsProhibit() && !WaitNetShowMgr.BlocksInput) _freeAt = _game.Platform.Seconds;
        else if (_game.Platform.Seconds > _freeAt + LongestBlock) Note($"input stays blocked in {place}", "");
    }

    /// <summary>The tip of a commission leaves it to the server whether the player can pay.</summary>
    bool IsCommissionTooDear(string error) =>
        error.Contains("\"RESULT\":-10063") && _game.LastLogged(12).Contains("/delegation/publish:");

    static string Place() => string.Join(' ', UIMgr.GetUIOpenedOrPrepareOpen());

    void Note(string fault, string where) => _faults.TryAdd(fault, $"{where}\n    from {_beginning}, after {_monkey.Trail}");
}

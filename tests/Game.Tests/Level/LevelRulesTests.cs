using System.Text.Json;

namespace Kazro.Game.Tests;

/// <summary>The record of a run over a real fight: its clock, figures, goals and verdicts.</summary>
public sealed class LevelRulesTests : IDisposable
{
    /// <summary>The preview's team.</summary>
    const int Me = 1;

    readonly Fight _fight = new("ren,aoi", "noise_brute");
    readonly List<string> _verdicts = [], _notices = [];
    LevelContext? _run;
    int _warnings;

    public LevelRulesTests()
    {
        _fight.Calm();
        Singleton<PlayerManager>.Get().Master.UserID = Me;
        Signals.Subscribe<Signal_Level__EndConditionResult>((win, flags) => _verdicts.Add($"{(win ? "won" : "lost")} {flags:X}"));
        UIMgr.CommandSent += Note;
    }

    public void Dispose()
    {
        UIMgr.CommandSent -= Note;
        _run?.Dispose();
        _fight.Dispose();
    }

    [Theory]
    [InlineData("1 0 0", "", "", "boss", "won 1|won 1")]
    [InlineData("2 0 last", "", "", "purge:first purge:last", "won 2|won 2")]
    [InlineData("3 0 0", "1", "", "drama", "won 4")]
    [InlineData("1 0 0", "5 0 30", "", "combo:29 combo:31 combo:40", "won 10")]
    [InlineData("1 0 0", "5 0 30", "", "boss", "lost 1")]
    [InlineData("1 0 0", "1|5 0 30", "", "combo:30 boss", "won 11")]
    [InlineData("1 0 0", "1|5 0 30", "", "boss", "lost 1")]
    [InlineData("1 0 0", "1", "4 0 2", "parry:2 boss", "won 9")]
    [InlineData("1 0 0", "1", "11 0 2", "othersHit:5 hit:1 hit:2", "lost 400")]
    [InlineData("1 0 0", "6 0 2|8 5 2|17 0 1", "", "lift kill answer lift kill", "won 100A0")]
    [InlineData("1 0 0", "1", "10 0 2|12 0 2|13 0 3", "death thrown trap:2 thrown", "lost 800")]
    [InlineData("1 0 0", "1", "10 0 2", "kill death death", "lost 200")]
    [InlineData("1 0 0", "1", "19 0 0", "base:3 base:1 base:0 base:0", "lost 40000")]
    [InlineData("1 0 0", "1", "20 0 0", "red", "lost 80000")]
    [InlineData("1 0 0", "1", "14 10 1", "wait sp:5 sp:20 wait sp:5 wait sp:20", "lost 2000")]
    [InlineData("1 0 0", "1", "", "fall revive fall revive boss", "lost 4000|lost 4000|won 1")]
    [InlineData("1 0 0", "1", "", "fall boss revive", "lost 4000|lost 4001|won 1")]
    [InlineData("2 0 last", "", "", "fall revive fall purge:last revive", "lost 4000|lost 4000|lost 4002|lost 4002|won 2")]
    [InlineData("", "1", "99 0 0|nonsense", "boss drama cancel", "lost 20000")]
    public void Conditions_decide_the_level(string end, string win, string lose, string events, string verdicts)
    {
        Begin(new GameData_Level { endCondition = end, winCondition = win, loseCondition = lose });
        foreach (string one in events.Split(' ')) Happen(one);
        Assert.Equal(verdicts, string.Join('|', _verdicts));
    }

    [Fact]
    public void The_clock_leaves_out_stories_warns_once_and_runs_out()
    {
        LevelContext run = Begin(new GameData_Level
        {
            loseCondition = "16 0 6",
            endNotifySec = 2,
            timeStandard = 10,
            rankScore = "5000|1500|x",
        });
        Play(2.1f);
        run.BtPause(true);
        Play(3);
        run.BtPause(false);
        Assert.Equal((2, 0), (run.LevelPassTime, _warnings));
        Play(5);
        Assert.Equal((1, "lost 8000"), (_warnings, _verdicts.Single()));

        run.StopRecord(false);
        Play(2);
        Assert.Equal((7, 3 * 400, (int)EnumLevelRank.S), (run.LevelPassTime, run.GetTotalScore(), run.GetLevelRank()));
    }

    [Fact]
    public void Blows_make_a_chain_that_a_pause_breaks_and_the_report_tells_of_them()
    {
        LevelContext run = Begin(new GameData_Level());
        Signals.Find<Signal_Player__TeamActivate>()!(_fight.Team.BindTeam, _fight.Team.BindTeam.Active);
        Fight.Place(_fight.Player, 0, 0, 0);
        Fight.Place(_fight.Target, 0, 1.5f, 180);
        while (run.MasterCombo < 3 && GLMisc.GetFrameTime() < 20)
        {
            _fight.Press(ControlButton.X);
            _fight.Steps(5);
        }
        Play(5);
        int chain = run.MasterCombo;
        Signals.Find<Signal_Combat__HarmConfirm>()!(new GameData_Bullet(), _fight.Player, _fight.Target);
        Signals.Find<Signal_Combat__HarmConfirm>()!(new GameData_Bullet(), _fight.Target, _fight.Player);
        Assert.Equal((true, chain, 1), (chain >= 3, run.MasterCombo, run.MasterBeHit));

        JsonElement report = JsonDocument.Parse(run.GetLevelReportJsonStr()).RootElement;
        Assert.Equal(["team", "mpd", "med", "pac", "phc", "a"], report.EnumerateObject().Select(member => member.Name));
        Assert.Equal((chain + 1, 1), (report.GetProperty("pac").GetInt32(), report.GetProperty("phc").GetInt32()));
        JsonElement ren = report.GetProperty("team")[0];
        Assert.Equal((1001, 8000, 30),
            (ren.GetProperty("char").GetInt32(), ren.GetProperty("s10010_cd").GetInt32(),
                ren.GetProperty("s10010_sp").GetInt32()));
    }

    [Fact]
    public void Damage_within_a_window_forgets_the_old_and_never_wraps()
    {
        List<int> told = [];
        Signals.Subscribe<Signal_BattleStatistic__damageInSec>(told.Add);
        Begin(new GameData_Level { winCondition = "9 1 2147483647" });
        Deal(100);
        Deal(50);
        Play(1.5f);
        Deal(120);
        Deal(2_000_000_000);
        Deal(2_000_000_000);
        Assert.Equal([100, 150, 2_000_000_120, int.MaxValue], told);

        void Deal(long damage) => Signals.Find<Signal_Combat__DamageInfo>()!(_fight.Player, _fight.Target, damage, false);
    }

    [Theory]
    [InlineData(EnumLevelStarType.PlayerParry, 5, 2, "parry:1 parry:2 parry:3 parry:6 parry:8", "受け流し 2/5|【達成】受け流し 6/5", 8)]
    [InlineData(EnumLevelStarType.PlayerBeHit, 2, 1, "othersHit:9 hit:1 hit:2 hit:3 hit:4", "被弾 1/2|被弾 2/2|【失敗】被弾 3/2", 4)]
    [InlineData(EnumLevelStarType.PlayerBeHitByTrap, 2, 0, "trap:1 trap:2 trap:3", "【失敗】罠の被害 2/2", 3)]
    [InlineData(EnumLevelStarType.PlayerHitWithFly, 2, 0, "lift lift lift", "【達成】打ち上げ 2/2", 3)]
    [InlineData(EnumLevelStarType.TeamHasCharacter, 1003, 0, "wait", "", 0)]
    [InlineData(EnumLevelStarType.LevelClearTime, 1, 0, "wait wait", "【失敗】経過時間 2/1秒", 4)]
    public void A_star_tells_of_its_progress_and_reports_what_was_reached(
        EnumLevelStarType type, int goal, int span, string events, string notices, int reported)
    {
        GameData_LevelStar star = Singleton<DataHub>.Get().GetData<GameData_LevelStar>(1)!;
        star.type = (int)type;
        star.parameter = goal;
        star.showNotifySpan = span;
        Singleton<LevelDataManager>.Get().UpdateLevelHistory(0, LevelHistory.Won, 1, 1, 0, [2]);
        LevelContext run = Begin(new GameData_Level { starCondition = "2|999|1|3" });
        foreach (string one in events.Split(' ')) Happen(one);
        Assert.Equal(notices, string.Join('|', _notices));
        Assert.Equal([(1, reported)], run.GetLevelStarNeedReport().Select(pair => (pair.x, pair.y)));
    }

    [Theory]
    [InlineData("1|4 0 3", "", "parry:1 parry:4", "必須：受け流し 1/3|【達成】必須：受け流し 4/3")]
    [InlineData("1", "16 0 300|11 0 20", "hit:1 hit:2 hit:19 hit:20", "限度：被弾 2/20|限度：被弾 19/20|【失敗】限度：被弾 20/20")]
    [InlineData("1", "10 0 2", "death death", "限度：倒れた仲間 1/2|【失敗】限度：倒れた仲間 2/2")]
    public void What_decides_a_level_is_told_on_the_way_without_a_star(string win, string lose, string events, string notices)
    {
        Begin(new GameData_Level { endCondition = "1 0 0", winCondition = win, loseCondition = lose });
        foreach (string one in events.Split(' ')) Happen(one);
        Assert.Equal(notices, string.Join('|', _notices));
    }

    [Theory]
    [InlineData(7, 40, "93")]
    [InlineData(2, 300, "99.3")]
    [InlineData(1, 300, "100")]
    [InlineData(400, 300, "0")]
    public void A_place_is_told_as_the_share_behind_it(int place, int players, string share) =>
        Assert.Equal(share, UI_LevelResult_pageWin.Standing(place, players));

    LevelContext Begin(GameData_Level level)
    {
        _fight.Steps(1);
        (_run = new LevelContext(level, ActivityType.End, null)).BeginTimeCount();
        return _run;
    }

    void Play(float seconds)
    {
        for (float end = GLMisc.GetFrameTime() + seconds; GLMisc.GetFrameTime() < end; _run!.UpdateMe()) _fight.Steps(1);
    }

    void Happen(string what)
    {
        string[] parts = what.Split(':');
        int number = GLMisc.ToInt(parts[^1]);
        switch (parts[0])
        {
            case "wait": Play(2.05f); break;
            case "boss": Signals.Find<Signal_Level__EndEvent>()!(LevelEndEvent.BossDead); break;
            case "drama": Signals.Find<Signal_Level__EndEvent>()!(LevelEndEvent.DramaEnd); break;
            case "fall": Signals.Find<Signal_Level__EndEvent>()!(LevelEndEvent.PlayerDead); break;
            case "revive": Signals.Find<Signal_Combat__RespawnTeam>()!(true); break;
            case "cancel": Signals.Find<Signal_Level__PlayerCancel>()!(); break;
            case "red": Signals.Find<Signal_Level__RedDie>()!(); break;
            case "purge": Signals.Find<Signal_Level__GroupPurge>()!(parts[1]); break;
            case "base": Signals.Find<Signal_Level__BaseAttacked>()!(number); break;
            case "sp": Signals.Find<Signal_Combat__SpChange>()!(_fight.Player, number); break;
            case "combo": Signals.Find<Signal_BattleStatistic__combo>()!(Me, number, number); break;
            case "parry": Signals.Find<Signal_BattleStatistic__parry>()!(number); break;
            case "trap": Signals.Find<Signal_BattleStatistic__beHitByTrap>()!(number); break;
            case "lift": Signals.Find<Signal_Combat__HitByFloat>()!(_fight.Player, _fight.Target); break;
            case "thrown": Signals.Find<Signal_Combat__HitByLaunch>()!(_fight.Target, _fight.Player); break;
            case "answer": Signals.Find<Signal_Combat__UseQte>()!(_fight.Player); break;
            case "kill" or "death":
                Signals.Find<Signal_Combat__CombaterDying>()!(parts[0] == "kill" ? _fight.Target : _fight.Player);
                break;
            default: Signals.Find<Signal_BattleStatistic__beHit>()!(parts[0] == "hit" ? Me : Me + 1, number); break;
        }
    }

    void Note(string command, object?[] arguments)
    {
        if (command == nameof(UICmd_UI_LevelTime__SetTime)) _warnings++;
        if (command == nameof(UICmd_UI_LevelChallengeStarNotify__SetContent)) _notices.Add((string)arguments[1]!);
    }
}

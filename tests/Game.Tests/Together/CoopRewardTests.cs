using Kazro.Server;
using static Kazro.Game.Tests.People;
using SocketType = Kazro.Client.Net.SocketType;

namespace Kazro.Game.Tests;

/// <summary>A co-op battle is won on a bad line: whatever is cut, and when, the player gets his reward once.</summary>
public sealed class CoopRewardTests : IDisposable
{
    public enum Line { Gate, Battle, Web }
    public enum Moment { LastBlow, AfterIt, Result }

    const int Dungeon = 801, Prize = 142, PrizeCount = 2;

    readonly LosingLink _web = new();
    readonly RealGame _game;
    /// <summary>Until the client gives it up, this line is open but silent.</summary>
    SocketType? _silent;
    bool _isTold;

    public CoopRewardTests() => _game = new("veteran",
        server: static options => options with { BattlePace = 30, StartPartner = null })
    {
        TimePasses = () => TimePasses,
    };

    /// <summary>What has fallen silent isn't waited for, but what still speaks is.</summary>
    bool TimePasses
    {
        get
        {
            if (_silent == SocketType.Battle) return !WebRequest.IsUnderWay;
            bool awaitsFrame = Loop is { } loop && loop.ServerFrame == loop.ServerFrameReceived;
            return !awaitsFrame && (_web.Holds || _silent is not null && !WebRequest.IsUnderWay);
        }
    }

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();
    static DCombatFramePlayer? Loop => DCombatFramePlayer.Current;
    static UI_PopConfirm? Question => Arrived<UI_PopConfirm>(Name_UI.UI_PopConfirm);
    static UI_LevelResult? Result => Arrived<UI_LevelResult>(Name_UI.UI_LevelResult);

    static T? Arrived<T>(string name) where T : UIBase =>
        UIMgr.GetUI<T>(name) is { InAnimation: false } screen ? screen : null;

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Fact, Logs("Socket [", "Request Error", "RequstFrameList")]
    public void A_victory_pays_once_whatever_line_is_lost_and_when()
    {
        List<string> faults = [];
        foreach (Line line in Enum.GetValues<Line>())
            foreach (bool silently in (bool[])[false, true])
                foreach (Moment moment in Enum.GetValues<Moment>())
                {
                    string what = $"{line} {(silently ? "silent" : "cut")} at {moment}";
                    int before = Had();
                    Win(() => Lose(line, silently, moment), moment, what);
                    if (line == Line.Battle && moment == Moment.LastBlow && !_isTold)
                        faults.Add($"{what}: the player isn't told");
                    if (Had() - before != PrizeCount) faults.Add($"{what}: {Had() - before}");
                }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact, Logs("Socket [")]
    public void A_victory_pays_once_when_the_server_dies_before_it_was_told()
    {
        int before = Had();
        Win(() =>
        {
            _game.Server.Stop();
            _game.StartServer();
        }, Moment.AfterIt, "the server anew");
        Assert.Equal(PrizeCount, Had() - before);
    }

    void Win(Action lose, Moment moment, string what)
    {
        UntilGate();
        _game.Server.Run(world => world.Database.Player(_game.Master.UserID).Part<Tally>().Reset($"activityDay:{Dungeon}"));
        UI_GVETeam.Open(Dungeon);
        _game.Click("Join");
        _game.Click("Ready");
        _game.Until(static () => Loop is { ClientFrame: > 0 }, "the battle", seconds: 120);
        _game.UntilNoScreen(Name_UI.UI_GVETeam_Loading);
        bool isLost = false;
        _isTold = false;
        _game.Until(() =>
        {
            if (!isLost && HasCome(moment))
            {
                isLost = true;
                lose();
            }
            if (_silent is { } type && !Online.IsSocketConnected(type)) _silent = null;
            _isTold |= Toast == Localization.Get("UI_GVE_reconnecting");
            if (Question is { } question) Answer(question);
            else if (_game.Shows("Quit")) _game.PressAtOnce(Key.Enter);
            else if (Result is not null) _game.Touch(_game.Platform.Size * 0.6f);  // on through its pages
            else if (Loop is { ClientFrame: > 0 }) FellBoss();
            return isLost && Arrival.IsOver && !Online.HasRequests && !_game.IsOpen(Name_UI.UI_PopConfirm)
                && _game.Worlds is { CurrentWorldType: WorldType.City } worlds && !worlds.IsLoadingWorld();
        }, "home, " + what, seconds: 900);
        _web.Holds = _web.IsCut = false;
        _game.Settle();
    }

    static bool HasCome(Moment moment) => moment switch
    {
        Moment.LastBlow => true,
        Moment.AfterIt => LevelSwitchMgr.GetLevelContext() is { IsWin: true },
        _ => Result is not null,
    };

    void Lose(Line line, bool silently, Moment moment)
    {
        // Of the last request, the server does what it says, and the answer is lost.
        _web.HeldRoute = moment == Moment.AfterIt ? "dungeon/end" : "";
        if (line == Line.Web)
        {
            _web.Holds = silently;
            _web.IsCut = !silently;
        }
        else
        {
            _game.Server.Run(
                world => (line == Line.Gate ? (SocketServer)world.Gate : world.Battles).Cut(_game.Master.UserID, silently));
        }
        if (line != Line.Web && silently) _silent = line == Line.Gate ? SocketType.Gate : SocketType.Battle;
    }

    /// <summary>
    /// Where the server can't be reached he goes back to the title, and signs in when it can; and he goes back into a battle.
    /// </summary>
    void Answer(UI_PopConfirm question)
    {
        if (!_web.Holds && !_web.IsCut)
        {
            question.CB_OnButtonClick_yes();
            _game.Until(static () => DCombatFramePlayer.InLockstep, "back in the battle");
            return;
        }
        _web.Holds = _web.IsCut = false;
        question.CB_OnButtonClick_no();
        _game.Frames(3);
        Arrival.Begin();
    }

    static void FellBoss()
    {
        foreach (DCombater fighter in Singleton<DCombatManager>.Get().GetCombaterPool())
            if (fighter.Hp > 0 && fighter.BindChar!.Trait.Check(TagEnum.BOSS)) fighter.Core.SetHp(0);
    }

    void UntilGate() => _game.Until(() =>
    {
        bool isThere = false;
        _game.Server.Run(world => isThere = world.Gate.Find(_game.Master.UserID)?.Connection is { Closed: false, Muted: false });
        if (_silent is { } type && !Online.IsSocketConnected(type)) _silent = null;
        return isThere;
    }, "the gate", seconds: 200);

    /// <summary>In the bag and in letters.</summary>
    int Had()
    {
        int count = 0;
        _game.Server.Run(world =>
        {
            Server.Player player = world.Database.Player(_game.Master.UserID);
            IEnumerable<Mails.MailItem> mailed = player.Part<Mails.Mailbox>().list.SelectMany(static mail => mail.itemlist);
            count = player.Inventory.Count(Prize)
                + mailed.Where(static item => item.item_id == Prize).Sum(static item => item.item_num);
        });
        return count;
    }
}

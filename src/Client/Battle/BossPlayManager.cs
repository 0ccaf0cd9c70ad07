using System.Collections;
using System.Globalization;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Client.Battle;

/// <summary>
/// A player's side of a boss that many fight at once, each in his own world. It knows no fighters: it turns the battle server's
/// messages into state and signals, and reports damage and defeats. What it holds outlasts the room, for the result screens.
/// </summary>
public abstract class BossPlayManager : IDisposable
{
    public enum BossStatus { Closed, Ready, Battle, Over }

    /// <summary>So long may the room take to let the player in, or in again after a lost connection.</summary>
    const float EntrySeconds = 20;
    /// <summary>
    /// The room speaks each second: after so many without a word the player is told, and the line is made anew.
    /// </summary>
    const float ShortSilence = 3, LongSilence = 8;
    const float SecondsOfNotice = 2.5f;
    const string ConnectError = "Code_worldBoss_socketError";

    long _serverTimeOffset;
    string _salt = "";
    Action<bool>? _enterSuccess;
    IReadOnlyList<RankInfo> _rankList = [];
    SocketListener? _messages;
    /// <summary>By now another battle may have one in its place.</summary>
    GameOnlineManager.Socket? _connection;
    TaskHandle? _watch;
    bool _isIn;
    float _lastWord;
    /// <summary>All damage that he has dealt in this fight; none before the server has told where he begins.</summary>
    long? _dealt;
    /// <summary>He was let in, and what the server knows of his damage is to be compared.</summary>
    bool _compares;

    public bool Started { get; private set; }
    public bool Finished { get; private set; }
    public BossStatus Status { get; private set; }
    public int BossMaxHp { get; private set; }
    public long BossHp { get; private set; }
    /// <summary>On the clock of real time.</summary>
    public float StartTime { get; private set; }
    /// <summary>On the clock of real time; 0 without a wait.</summary>
    public float ReviveTime { get; private set; }
    public int MasterRank { get; private set; }
    /// <summary>"-" before his first blow.</summary>
    public string MasterRankText => MasterRank > 0 ? $"{MasterRank}" : "-";
    public int MasterHarm { get; private set; }
    public int FailCount { get; private set; }
    public long ServerTimestamp => Misc.GetTimestamp(_serverTimeOffset);
    /// <summary>The room has said nothing for so long that the line will soon count as silent.</summary>
    public bool AwaitsWord => _isIn && !Finished && Now - _lastWord > LongSilence - 1;
    public float SecondsToRevival => ReviveTime - Now;

    /// <summary>That of the level being played; none in a level of another kind.</summary>
    public static BossPlayManager? OfLevel => LevelSwitchMgr.GetLevelContext()?.LevelGameData.Kind switch
    {
        EnumLevelType.Activity_boss => Singleton<WorldBossPlayManager>.Get(),
        EnumLevelType.GuildBoss => Singleton<GuildBossPlayManager>.Get(),
        _ => null,
    };

    protected string RoomId { get; private set; } = "";
    bool IsConnectionOwn =>
        _connection is not null && Singleton<GameOnlineManager>.Valid() && Online.GetSocket(SocketType.Battle) == _connection;
    protected static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    static float Now => (float)Clock.RealTime;
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>A text that names no status counts as closed.</summary>
    public static BossStatus ParseStatus(string text) =>
        Enum.TryParse(text, true, out BossStatus status) ? status : BossStatus.Closed;

    public void SetRoomId(string roomId)
    {
        if (roomId != RoomId) Finished = false;
        RoomId = roomId;
    }

    public void ExitRoom()
    {
        if (IsConnectionOwn) Online.DestorySocket(SocketType.Battle);
        Dispose();
    }

    /// <summary>Without a line the damage is reported when there is one again.</summary>
    public void SendHpChange(int damage)
    {
        _dealt += damage;
        if (!_compares) Report(damage);
    }

    public void SendFail() => Online.SendMsg(Cmd.BattleCsFailure, new BATTLE_CS_Failure { UserId = Master.UserID });

    public string CalcChecksum(long value) =>
        Misc.Md5Sum(string.Create(CultureInfo.InvariantCulture, $"{_salt}{Master.UserID}{value}{ServerTimestamp}"));

    public int GetRankListCount() => _rankList.Count;

    public RankInfo? GetRankAtIndex(int index) => _rankList.ElementAtOrDefault(index);

    public void Dispose()
    {
        GameMain.StopTask(_watch);
        _messages?.Dispose();
        _watch = null;
        _messages = null;
        _enterSuccess = null;
        _isIn = false;
    }

    protected void TakeBossInfo(int maxHp, long secondsToStart, string status)
    {
        BossMaxHp = maxHp;
        StartTime = Now + secondsToStart;
        Status = ParseStatus(status);
        // A screen's late answer must not take back the start of the room that the player is in by now.
        if (_messages is null) Started = false;
    }

    /// <param name="noAddressError">The key of what is said when there is no address.</param>
    protected void Connect(Action<bool> success, string address, string noAddressError)
    {
        if (address.Split(':') is not [var host, var portText] || !ushort.TryParse(portText, out ushort port))
        {
            success(false);
            UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get(noAddressError) + "0");
            return;
        }
        ExitRoom();  // an entry that led into no level has left its connection open
        _enterSuccess = success;
        Started = false;
        _isIn = false;
        _dealt = null;
        _watch = GameMain.RunTask(WatchConnection());
        Online.ConnectSocket(SocketType.Battle, host, port, result =>
        {
            if (result == NetworkConnectResult.Succeed) Subscribe();
            else GiveUp();
        });
        _connection = Online.GetSocket(SocketType.Battle);
    }

    protected virtual void Network_WorldBossOver(BATTLE_SC_WorldBossOver body)
    {
        bool isNews = !Finished;  // one who comes back is told again
        _rankList = body.RankInfos;
        MasterRank = body.RankPos;
        MasterHarm = body.AccumulateHarmHp;
        Finished = true;
        if (isNews)
            Signals.Find<Signal_Level__EndEvent>()?.Invoke(body.Ret != 0 ? LevelEndEvent.BossDead : LevelEndEvent.TimeOut);
    }

    IEnumerator WatchConnection()
    {
        float lastNotice = 0;
        bool fights = false;
        for (float lastIn = Now; Now - lastIn < EntrySeconds;)
        {
            yield return null;
            fights |= Started && OfLevel == this && DCombatFramePlayer.Current is { Played: true };
            if (!fights) _lastWord = Now;
            if (_isIn && !Finished && Now - _lastWord > LongSilence && IsConnectionOwn) _connection!.Disconnect();
            _isIn &= IsConnectionOwn && _connection!.Connected;
            if (_isIn) lastIn = Now;
            if (_isIn && Now - _lastWord < ShortSilence || !fights || Finished || Now - lastNotice < SecondsOfNotice) continue;
            lastNotice = Now;
            UI_FloatText.Tell("UI_GVE_reconnecting");
        }
        GiveUp();
    }

    /// <summary>An entry fails; from a fight the player is sent back to the city.</summary>
    void GiveUp()
    {
        Action<bool>? success = _enterSuccess;
        ExitRoom();
        if (success is not null)
        {
            Debug.LogError("Connect WB room failed!");
            success(false);
            UI_FloatText.Tell(Name_FloatText.CommonUse, Localization.Get(ConnectError));
        }
        else if (OfLevel == this && !Finished)
            UI_PopConfirm.Tell(Localization.Get(ConnectError), static () => LevelSwitchMgr.QuitLevel(true));
    }

    void Subscribe()
    {
        _messages = new SocketListener();
        _messages.Listen<BATTLE_SC_EnterWorldBoss>(Cmd.BattleScEnterWorldBoss, Network_EnterWorldBoss);
        _messages.Listen<BATTLE_SC_SyncStart>(Cmd.BattleScSyncstart, Network_SyncStart);
        _messages.Listen<BATTLE_SC_HpChange>(Cmd.BattleScHpChange, Network_HPChange);
        _messages.Listen<BATTLE_SC_RankList>(Cmd.BattleScRankList, Network_RankList);
        _messages.Listen<BATTLE_SC_RankPos>(Cmd.BattleScRankPos, Network_RankPos);
        _messages.Listen<BATTLE_SC_Revive>(Cmd.BattleScRevive, Network_Revive);
        _messages.Listen<BATTLE_SC_QueryHp>(Cmd.BattleScQueryHp, Network_QueryHp);
        _messages.Listen<BATTLE_SC_WorldBossOver>(Cmd.BattleScWorldBossOver, Network_WorldBossOver);
        _messages.Listen<BATTLE_SC_Failure>(Cmd.BattleScFailure, Network_Failure);
        _messages.Listen<BATTLE_SC_PayRevive>(Cmd.BattleScPayRevive, Network_PayRevive);
    }

    void Network_EnterWorldBoss(BATTLE_SC_EnterWorldBoss body)
    {
        Action<bool>? success = _enterSuccess;
        _enterSuccess = null;
        _isIn = true;
        _compares = true;
        _lastWord = Now;
        success?.Invoke(true);
        BossHp = body.BossHp;
    }

    void Network_SyncStart(BATTLE_SC_SyncStart body)
    {
        if (Finished) return;
        Started = true;
        _salt = body.Salt;
        FailCount = body.ReviveCount;
        _serverTimeOffset = Misc.GetTimeOffset(body.FrameTime / 1_000_000);
        ReviveTime = body.CountStart == 0 ? 0 : Now + body.CountStart;
        Signals.Find<Signal_Play_WorldBoss__Start>()?.Invoke();
    }

    void Network_HPChange(BATTLE_SC_HpChange body)
    {
        BossHp = body.BossHp;
        Signals.Find<Signal_Play_WorldBoss__HpChange>()?.Invoke();
    }

    void Network_RankList(BATTLE_SC_RankList body) => _rankList = body.RankInfos;

    void Network_RankPos(BATTLE_SC_RankPos body)
    {
        _lastWord = Now;
        MasterRank = body.RankPos;
        MasterHarm = body.HarmHp;
        _serverTimeOffset = Misc.GetTimeOffset(body.ServerTime * 1000);
        if (!_compares) return;
        _compares = false;
        _dealt ??= MasterHarm;
        if (_dealt > MasterHarm) Report((int)Math.Min(_dealt.Value - MasterHarm, int.MaxValue));
    }

    void Report(int damage) =>
        Online.SendMsg(Cmd.BattleCsHpChange, new BATTLE_CS_HpChange { HarmHp = damage, Checksum = CalcChecksum(damage) });

    void Network_Revive(BATTLE_SC_Revive body)
    {
        if (Finished) return;
        ReviveTime = 0;
        Signals.Find<Signal_Play_WorldBoss__PlayerRevive>()?.Invoke();
    }

    static void Network_QueryHp(BATTLE_SC_QueryHp body) => Signals.Find<Signal_Play_WorldBoss__QueryHp>()?.Invoke();

    void Network_Failure(BATTLE_SC_Failure body)
    {
        FailCount = body.FailureCount;
        ReviveTime = Now + body.WaitSecond;
        Signals.Find<Signal_Play_WorldBoss__PlayerFail>()?.Invoke();
    }

    static void Network_PayRevive(BATTLE_SC_PayRevive body)
    {
        if (body.Ret != 1) return;
        foreach (UseItemData item in body.ItemList) Master.PackageSubSystem.UpdateData_numDecrease(item.ItemId, item.Count);
    }
}

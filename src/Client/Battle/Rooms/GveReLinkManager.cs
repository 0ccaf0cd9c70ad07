using System.Collections;
using Kazro.Protocol;

namespace Kazro.Client.Battle;

/// <summary>
/// Fetches the server frames that this client lacks: those of a gap in the stream, or all since the beginning for a player who
/// comes back into a running battle. Live frames that arrive meanwhile are held back.
/// </summary>
public sealed class GveReLinkManager : IDisposable
{
    /// <summary>Nanoseconds of a server frame.</summary>
    public const long SERVER_FRAME_STEP_TIMESTAMP = 66_666_000;

    const string RepeatTimer = nameof(GveReLinkManager);
    const float RepeatSeconds = 2;
    /// <summary>Server frames that are run between two pictures of the loading screen.</summary>
    const int Slice = 90;

    readonly Dictionary<uint, FrameInfo> _serverFrameInfoPool = [];
    readonly SocketListener _messages = new();
    /// <summary>The newest frame that is held back.</summary>
    uint _serverFrame;
    /// <summary>
    /// Up to where the past is fetched; up to where live frames are held without a gap; the newest that was seen.
    /// </summary>
    uint _ferstFrame, _curCacheFrame, _maxCacheFrame;
    bool _pursue_log, _pursue_bat;
    TaskHandle? _racing;

    public GveReLinkManager() => _messages.Listen<BATTLE_SC_Rspframe>(Cmd.BattleScRspFrame, network_reqFrame);

    /// <summary>The player is coming back: every live frame goes through here.</summary>
    public bool InRelink { get; private set; }

    static DCombatFramePlayer? Loop => DCombatFramePlayer.Current;

    public void Init()
    {
        _serverFrame = 0;
        InRelink = _pursue_log = _pursue_bat = false;
        _serverFrameInfoPool.Clear();
        GameTimer.Clear(RepeatTimer, true);
        _racing?.Stop();
        _racing = null;
    }

    public void Relink()
    {
        Init();
        InRelink = true;
    }

    public void Dispose()
    {
        Init();
        _messages.Dispose();
    }

    /// <summary>Takes a live frame that can't be run next.</summary>
    public void CacheServerFrameInfo(FrameInfo frame)
    {
        if (Loop is not { } loop || frame.FrameId == 0) return;
        if (InRelink) Relink_login(loop, frame);
        else Relink_combat(loop, frame);
    }

    /// <summary>Asks again and again until an answer comes: the connection may be down.</summary>
    public void SendReq_frameList(uint curFrame, uint targetFrame)
    {
        Debug.LogErrorFormat("RequstFrameList   {0} - {1}", curFrame, targetFrame);
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.BattleCsReqFrame,
            new BATTLE_CS_Reqframe { Begin = curFrame, End = targetFrame });
        GameTimer.Clear(RepeatTimer, true);
        GameTimer.Create(RepeatTimer, RepeatSeconds, null, () => SendReq_frameList(curFrame, targetFrame));
    }

    public void network_reqFrame(BATTLE_SC_Rspframe? body)
    {
        if (body is null || Loop is not { } loop || !(InRelink ? _pursue_log : _pursue_bat) || _racing is not null) return;
        // The late answer to a request that was repeated.
        if ((uint)body.End <= loop.ServerFrameReceived) return;
        GameTimer.Clear(RepeatTimer, true);
        List<FrameInfo> frames = GetFrameInfos(body.Frames, (uint)body.Begin, (uint)body.End, SERVER_FRAME_STEP_TIMESTAMP);
        if (InRelink) _racing = GameMain.RunTask(Pursue_login(loop, frames));
        else Pursue_combat(loop, frames);
    }

    /// <summary>A frame for each id of the range; those that the chunks leave out are empty.</summary>
    public static List<FrameInfo> GetFrameInfos(IEnumerable<FrameChunk> frameChunks, uint begin, uint end, long stepTimestamp)
    {
        Queue<FrameInfo> given = new(frameChunks.SelectMany(static chunk => chunk.Chunks));
        List<FrameInfo> frames = [];
        for (long id = begin; id <= end; id++)
        {
            FrameInfo frame = given.TryPeek(out FrameInfo? next) && next.FrameId == id
                ? given.Dequeue()
                : new FrameInfo { FrameId = (uint)id };
            frame.FrameTime = stepTimestamp * (id - 1);
            frames.Add(frame);
        }
        return frames;
    }

    public void RelinkEnd()
    {
        if (Loop is not { } loop) return;
        loop.SetStepID(Singleton<MultiGroupPlayManager>.Get().StepId);
        _pursue_log = InRelink = false;
        loop.ReLinkEnd();
    }

    void Relink_combat(DCombatFramePlayer loop, FrameInfo frame)
    {
        if (frame.FrameId <= loop.ServerFrameReceived) return;
        _serverFrameInfoPool[_serverFrame = frame.FrameId] = frame;
        if (_pursue_bat) return;
        _pursue_bat = true;
        SendReq_frameList(loop.ServerFrameReceived + 1, frame.FrameId - 1);
    }

    void Pursue_combat(DCombatFramePlayer loop, List<FrameInfo> frames)
    {
        foreach (FrameInfo frame in frames)
            if (frame.FrameId == loop.ServerFrameReceived + 1) loop.SubmitServerFrameInfo(frame);
        while (_serverFrameInfoPool.Remove(loop.ServerFrameReceived + 1, out FrameInfo? held)) loop.SubmitServerFrameInfo(held);
        if (loop.ServerFrameReceived < _serverFrame) Debug.LogError("又丢帧啦！！！");  // the next live frame asks for the rest
        _pursue_bat = false;
    }

    void Relink_login(DCombatFramePlayer loop, FrameInfo frame)
    {
        uint id = frame.FrameId;
        if (!_pursue_log)
        {
            _pursue_log = true;
            _ferstFrame = _curCacheFrame = _maxCacheFrame = id;
            SendReq_frameList(Math.Max(1, loop.ServerFrameReceived), id);
            return;
        }
        if (id == _curCacheFrame + 1) _serverFrameInfoPool[++_curCacheFrame] = frame;
        _maxCacheFrame = Math.Max(_maxCacheFrame, id);
    }

    // In slices, so that the loading screen goes on moving.
    IEnumerator Pursue_login(DCombatFramePlayer loop, List<FrameInfo> frames)
    {
        yield return null;
        foreach (FrameInfo frame in frames)
        {
            if (frame.FrameId != loop.ServerFrameReceived + 1) continue;
            loop.SubmitRelinkFrameInfo(frame);
            if (frame.FrameId % Slice == 0) yield return null;
        }
        _racing = null;
        if (loop.ServerFrameReceived < _ferstFrame)
        {
            SendReq_frameList(loop.ServerFrameReceived + 1, _ferstFrame);
            yield break;
        }
        while (_serverFrameInfoPool.Remove(loop.ServerFrameReceived + 1, out FrameInfo? held)) loop.SubmitRelinkFrameInfo(held);
        if (_curCacheFrame == _maxCacheFrame)
        {
            RelinkEnd();
            yield break;
        }
        SendReq_frameList(_curCacheFrame, _maxCacheFrame);
        _ferstFrame = _curCacheFrame = _maxCacheFrame;
    }
}

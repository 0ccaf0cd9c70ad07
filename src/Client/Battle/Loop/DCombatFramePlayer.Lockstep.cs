using Kazro.Protocol;

namespace Kazro.Client.Battle;

// A battle that is shared. Players' commands go to the server, which hands them to all in numbered frames; a frame spans two
// steps, and every client runs its commands in the second.
public sealed partial class DCombatFramePlayer
{
    const int StepsPerServerFrame = (int)(GlobalConfig.COMBAT_SERVER_FRAME_INTERVAL / GlobalConfig.COMBAT_CLIENT_FRAME_INTERVAL);

    /// <summary>Received and not yet run.</summary>
    readonly Dictionary<uint, FrameInfo> _serverFrameInfoPool = [];
    readonly BATTLE_CS_Actions _actionsBody = new();
    bool _lockstep, _serverFrameControl;
    long _stepId;

    /// <summary>The battle under way is one that other clients run too.</summary>
    public static bool InLockstep => Current is { _lockstep: true };

    /// <summary>The last one that was run.</summary>
    public uint ServerFrame { get; private set; }
    public uint ServerFrameReceived { get; private set; }
    /// <summary>It runs through what the others have fought already.</summary>
    public bool InRelink { get; private set; }

    long Backlog => (long)ServerFrameReceived * StepsPerServerFrame - ClientFrame;

    /// <summary>No step is made until the server's first frame: each client would make another number of them.</summary>
    public void EnterLockstep() => _lockstep = true;

    /// <summary>The number of the next batch of commands that is sent.</summary>
    public void SetStepID(long stepId) => _stepId = stepId;

    public void RePlay() => GveRePlayManager.Init().PlayBack();
    public void ReLink() => Singleton<GveReLinkManager>.Get().Relink();

    public void ReLinkEnd()
    {
        InRelink = false;
        _serverFrameControl = _enableInput = true;
        Signals.Find<Signal_UI__SuccessReconnect>()?.Invoke();
    }

    /// <summary>Frames come in order, without gaps. The first begins the battle.</summary>
    public void SubmitServerFrameInfo(FrameInfo frame)
    {
        frame.FrameTime = frame.FrameTime / 1000 - _watch.startTime;
        ServerFrameReceived = frame.FrameId;
        _serverFrameInfoPool[frame.FrameId] = frame;
        if (frame.FrameId != 1) return;
        Play();
        _lockstep = _serverFrameControl = true;
        _watch.phase = 0;
        _watch.time = 0;
        _watch.deltaTime = 0;
        Singleton<DCombatManager>.Get().RewindRandom();
    }

    /// <summary>
    /// Runs a frame of the past at once. Nothing else steps the battle, and nothing is sent, until <see cref="ReLinkEnd"/>.
    /// </summary>
    public void SubmitRelinkFrameInfo(FrameInfo frame)
    {
        SubmitServerFrameInfo(frame);
        InRelink = true;
        _enableInput = false;
        // Both of its steps: with one, half of the battle would be left to run in front of the player.
        while (Backlog > 0 && _updators.Count > 0) UpdateFrame(StepSeconds);
    }

    // Half of what waits, so that a client that has fallen behind catches up without a jump.
    protected override void FixedUpdate()
    {
        if (!_serverFrameControl || InRelink) return;
        for (long steps = Backlog > 1 ? Backlog >> 1 : Backlog; steps > 0 && !Paused; steps--) UpdateFrame(StepSeconds);
        if (_lateStick is var (index, circle, dir) && CanInput()) Callback_LStickMove(index, circle, dir);
    }

    void DispatchServerFrame()
    {
        uint id = ServerFrame + 1;
        if (ClientFrame < (long)id * StepsPerServerFrame || !_serverFrameInfoPool.Remove(id, out FrameInfo? frame)) return;
        ServerFrame = id;
        Logger.RecordFrameTime(frame.FrameTime, id);
        for (int i = 0; i < frame.CombatActions.Count; i++)
        {
            CombatAction action = frame.CombatActions[i];
            if (!DCombatCmd.IsSound(action)) continue;
            Logger.ExecCmd(action);
            if (Singleton<DCombatManager>.Get().CreateRemoteCmd(action.RemoteSerial,
                (DCombatDefine.Cmd)action.CmdType) is { } cmd)
            {
                Run(cmd, action);
            }
        }
    }

    bool IsSent(DCombatCmd cmd) => _serverFrameControl && cmd.CanSync;

    void SortSubmitted()
    {
        foreach (DCombatCmd cmd in _submitCmds)
        {
            if (!IsSent(cmd))
            {
                _localExecCmds.Add(cmd);
                continue;
            }
            // In a relink the frames hold what was sent back then.
            if (!InRelink)
            {
                cmd.FrameNumber = ServerFrame;
                cmd.State = CmdState.Sync;
                _actionsBody.CombatActions.Add(cmd.Produce());
            }
            cmd.Dispose();
        }
        _submitCmds.Clear();
        if (_actionsBody.CombatActions.Count == 0) return;
        _actionsBody.StepId = _stepId++;
        Singleton<GameOnlineManager>.Get().SendMsg(Cmd.BattleCsActions, _actionsBody);
        _actionsBody.CombatActions.Clear();
    }
}

namespace Kazro.Client.World;

// The character runs along the way by itself, until it is there or the player takes over.
public sealed partial class TaskCompassPathShow
{
    const float _AUTO_MOVE_POINT_CLOSE_DISTANCE = 0.2f, _AUTO_MOVE_CONSIDER_CLOSE_DISTANCE = 1.5f;
    const float _AUTO_MOVE_BLOCK_STOP_DISTANCE = 0.05f, _AUTO_MOVE_BLOCK_STOP_CHECK_INTERVAL = 0.05f;
    /// <summary>Nearer points are turned to at once, the others at that many degrees a second.</summary>
    const float TurnAtOnce = 0.5f;
    const int TurnSpeed = 720;
    /// <summary>Seconds in which a character that has only just begun to run can't count as blocked.</summary>
    const float TimeToStart = 1;

    Vector3 _autoMoveLastPosition, _runsTo;
    bool _isRunning;
    double _runsSince;

    void StepAutoMove()
    {
        if (!UI_AutoMove.AutoMove || UI_AutoMove.TempNotAutoMove || Target is not { } character)
        {
            _isRunning = false;
            return;
        }
        int next = 0;
        while (next < _pathPoint.Count && character.Distance(_pathPoint[next]) <= _AUTO_MOVE_POINT_CLOSE_DISTANCE) next++;
        if (next == _pathPoint.Count || IsBlockedNearGoal(character))
        {
            StopRunning();
            if (IsNowAtTaskDestWorld()) UI_AutoMove.DeactiveAuto(false);
            return;
        }
        Run(character, _pathPoint[next]);
    }

    void StopRunning()
    {
        if (_isRunning && Target is { } character) character.Stop();
        _isRunning = false;
    }

    // Each call tells the others in the city: only when there is news.
    void Run(Character character, Vector3 to)
    {
        bool goesOn = _isRunning && Vector3.Distance(_runsTo, to) < _AUTO_MOVE_POINT_CLOSE_DISTANCE
            && character.ActiveModel?.IsStopped() == false;
        if (!_isRunning) _runsSince = Clock.GameTime;
        _isRunning = true;
        _runsTo = goesOn ? _runsTo : to;
        if (!goesOn) character.RunTo(to, character.Distance(to) > TurnAtOnce ? TurnSpeed : int.MaxValue);
    }

    /// <summary>Somebody stands at the goal, as a rule the one to be talked to.</summary>
    bool IsBlockedNearGoal(Character character)
    {
        if (!_isRunning || Clock.GameTime - _runsSince < TimeToStart)
        {
            _autoMoveLastPosition = Vector3.Zero;
            return false;
        }
        if (!GLMisc.IsTimeIntervalOk_careAboutKey("autoMoveStop", _AUTO_MOVE_BLOCK_STOP_CHECK_INTERVAL)) return false;
        bool isBlocked = Vector3.Distance(character.Position, _autoMoveLastPosition) < _AUTO_MOVE_BLOCK_STOP_DISTANCE;
        _autoMoveLastPosition = character.Position;
        return isBlocked && character.Distance(_pathPoint[^1]) < _AUTO_MOVE_CONSIDER_CLOSE_DISTANCE && IsNowAtTaskDestWorld();
    }

    /// <summary>Not at a gate that leads on to another world.</summary>
    static bool IsNowAtTaskDestWorld() =>
        GLMisc.GetTaskDataByUniID(UI_TaskCompass.NowTraceUniId)?.Port is { } port
        && SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldID is { } world
        && (world == port.portWorldId || port.portWorldId == 1 && world == LoginProcess.FIRST_SCENE);
}

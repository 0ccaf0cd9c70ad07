namespace Kazro.Client.World;

/// <summary>Lets lights run ahead on the way to where the task compass leads.</summary>
public sealed partial class TaskCompassPathShow : Component
{
    /// <summary>Seconds between two trails; a light that is later than that doesn't come any more.</summary>
    const float _INTERVAL_EFFECT_CHECK_TIME = 1.3f;
    const float _INTERVAL_EFFECT_PLAY_TIME = 0.15f, _DISTANCE_BETWEEN_EFFECT = 1.8f, FirstAfter = 1;
    const int _MAX_EFFECT_PER_CHECK = 15;
    const string _NAME_EFFECT = "Prefab/Effect/effect_guide_yinlu";

    record struct EffectRequest(Vector3 Position, Vector3 Way, double Due);

    readonly List<Vector3> _pathPoint = [];
    readonly Queue<EffectRequest> _listEffectPlayRequest = [];
    double _lastEffectPlayTime;
    WorldMarker? _nowTraceMarker;

    static Character? Target => Singleton<CharacterManager>.Get().Target.OrNull();

    protected override void Update()
    {
        if (!SceneSingleton<UIMgr>.Valid()) return;
        bool hasWay = ShowWay();
        if (UIMgr.GetUI<UI_AutoMove>(Name_UI.UI_AutoMove) is not { } guide) return;
        GLMisc.SetActive(guide.uiObj_content2, hasWay);
        if (hasWay && guide.IsUIContentShow()) StepAutoMove();
        else StopRunning();
    }

    /// <summary>False when there is nowhere to go, or no way.</summary>
    bool ShowWay()
    {
        WorldMarker? marker = UIMgr.GetUI<UI_TaskCompass>(Name_UI.UI_TaskCompass) is { } compass
            && compass.IsUIContentShow()
            ? compass.NowTraceMarker
            : null;
        if (marker != _nowTraceMarker && marker is not null)
            _lastEffectPlayTime = Clock.RealTime - _INTERVAL_EFFECT_CHECK_TIME + FirstAfter;
        _nowTraceMarker = marker;
        if (marker is null || Target is not { } character)
        {
            _listEffectPlayRequest.Clear();
            return false;
        }
        bool isTime = Clock.RealTime - _lastEffectPlayTime >= _INTERVAL_EFFECT_CHECK_TIME;
        // Whoever runs along the way needs it from where he is.
        if ((isTime || UI_AutoMove.AutoMove) && !FindWay(character.Position, marker.CachedTrans.Position)) _pathPoint.Clear();
        if (isTime)
        {
            _lastEffectPlayTime = Clock.RealTime;
            LayTrail();
        }
        PlayNext();
        return _pathPoint.Count > 1;
    }

    bool FindWay(Vector3 from, Vector3 to)
    {
        if (NavMesh.Current is not { } ground) return false;
        if (ground.IsOnMesh(from) && !ground.IsBlocked(from, to, out _))
        {
            _pathPoint.Clear();
            _pathPoint.Add(from);
            _pathPoint.Add(to);
            return true;
        }
        // People stand close to things, and the player walks along them.
        return ground.FindNearest(from, 2, out from) && ground.FindNearest(to, 2, out to)
            && ground.FindPath(from, to, _pathPoint);
    }

    void LayTrail()
    {
        float next = _DISTANCE_BETWEEN_EFFECT / 4;
        int laid = 0;
        for (int i = 1; i < _pathPoint.Count; i++)
        {
            Vector3 from = _pathPoint[i - 1], way = _pathPoint[i] - from;
            float length = way.Length();
            if (length > 0) way /= length;
            for (; next <= length; next += _DISTANCE_BETWEEN_EFFECT)
            {
                Vector3 place = from + way * next;
                if (NavMesh.Current is { } ground && ground.IsOnMesh(place)) place.Y = ground.HeightAt(place.X, place.Z);
                _listEffectPlayRequest.Enqueue(new EffectRequest(place, way, Clock.RealTime + _INTERVAL_EFFECT_PLAY_TIME * laid));
                if (++laid == _MAX_EFFECT_PER_CHECK) return;
            }
            next -= length;
        }
    }

    /// <summary>One light a frame at most. Trails overlap, so the next one isn't always first.</summary>
    void PlayNext()
    {
        double now = Clock.RealTime;
        for (int i = _listEffectPlayRequest.Count; i > 0; i--)
        {
            EffectRequest request = _listEffectPlayRequest.Dequeue();
            if (request.Due > now)
            {
                _listEffectPlayRequest.Enqueue(request);
                continue;
            }
            if (now - request.Due > _INTERVAL_EFFECT_CHECK_TIME
                || SceneSingleton<EffectMgr>.Get()?.PlayEffect(_NAME_EFFECT, null, null) is not { } effect)
            {
                return;
            }
            effect.CanRecycle = true;
            effect.Body.SetPositionAndRotation(request.Position, Rotations.Look(request.Way));
            return;
        }
    }
}

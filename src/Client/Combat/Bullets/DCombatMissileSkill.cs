namespace Kazro.Client.Combat;

/// <summary>
/// A volley: makes further bullets at its markers, chosen by chance, each after its delay or when the volley ends.
/// </summary>
public sealed class DCombatMissileSkill : DCombatBulletSkill
{
    /// <summary>Its author's note; the delays say how many there are.</summary>
    public int count;
    public List<AssetPath> bulletPath = [];
    /// <summary>Seconds; one below 0 waits for the end.</summary>
    public List<float> delay = [];
    /// <summary>0 takes the volley's own row.</summary>
    public List<int> IDs = [];
    /// <summary>What is still to come comes at once when it ends, or when its object is destroyed before that.</summary>
    public bool makeOnTerm, makeOnDestroy;

    readonly List<WorldMarker> _markers = [];
    bool[] _subBullets = [];
    float[] initDelay = [];
    bool _terminated = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        initDelay = [.. delay];
        _subBullets = new bool[delay.Count];
    }

    protected override void OnDestroyed()
    {
        if (!_terminated && makeOnDestroy) MakeRest();
        _terminated = true;
    }

    public override void Init()
    {
        base.Init();
        _markers.Clear();
        Object.GetComponentsBelow(_markers, inactiveToo: true);
        Array.Clear(_subBullets);
        _terminated = false;
        for (int i = 0; i < delay.Count; i++)
        {
            if (delay[i] == 0) _subBullets[i] = MakeBullet(i);
            else if (delay[i] < 0) delay[i] = float.PositiveInfinity;
        }
    }

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!Object.Active || _terminated) return;
        for (int i = 0; i < delay.Count; i++)
        {
            if (delay[i] > 0) delay[i] -= deltaTime;
            else if (!_subBullets[i]) _subBullets[i] = MakeBullet(i);
        }
    }

    /// <summary>Its owner ends it, and then the effects' manager: only the first time counts.</summary>
    public override void Term()
    {
        base.Term();
        if (_terminated) return;
        _terminated = true;
        if (makeOnTerm) MakeRest();
        for (int i = 0; i < delay.Count; i++)
        {
            delay[i] = initDelay[i];
            _subBullets[i] = false;
        }
    }

    void MakeRest()
    {
        for (int i = 0; i < delay.Count; i++)
            if (!_subBullets[i]) MakeBullet(i);
    }

    /// <summary>Uses up a marker, even when no bullet comes of it.</summary>
    public bool MakeBullet(int index)
    {
        if (RandomMarker() is not { } marker) return false;
        int id = IDs[index] == 0 ? bulletID : IDs[index];
        return Attacker?.CreateBullet(bulletPath[index], null, marker.CachedTrans, false, false, EffectSource.Scene,
            id, _skill, 0) is not null;
    }

    public WorldMarker? RandomMarker()
    {
        // What is left of one battle draws nothing from the next one's generator.
        if (_markers.Count == 0 || !Enabled || !Singleton<DCombatManager>.Valid()) return null;
        int index = Singleton<DCombatManager>.Get().Random(_markers.Count);
        WorldMarker marker = _markers[index];
        _markers.RemoveAt(index);
        return marker;
    }
}

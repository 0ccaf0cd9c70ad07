namespace Kazro.Client.Combat;

// Whoever asks for a state fills its record in the fighter's core; the state reads it when it begins.

/// <summary>The script that a waiting fighter runs again and again.</summary>
public sealed class ThinkParams
{
    public string watchOnScript = "", watchOnFunc = "";
    public float watchOnTimeInterval;
}

/// <summary>The way to go.</summary>
public sealed class MoveParams
{
    public Vector3[] moveDest = [];
    public bool withRunAction;
    public float moveSpeed;
    public SmoothType smooth;
    /// <summary>A player steers.</summary>
    public bool manual;
}

/// <summary>The attack under way, the one to begin, and what it is aimed at.</summary>
public sealed class AttackParams
{
    public SkillAction? activeSkillAction, nextSkillAction;
    public DCombater? target;
    public Collider? targetHitBody;
    /// <summary>Where the stick pointed in the world when the attack was asked for.</summary>
    public Vector3 refDir;
}

/// <summary>How a hit is taken.</summary>
public sealed class HitParams
{
    public GameData_HitAction? hitAction;
    public Vector3 hitDir;
    public bool shiftWhenPause;
    public HitShiftScheme shiftScheme;
    public float shiftParam;
    public bool withRotate;
    public float pauseTime, pauseTimeScale;
    /// <summary>The timeline of dying.</summary>
    public string failAction = "";
}

/// <summary>How firmly a buff holds the fighter.</summary>
public sealed class StatusParam
{
    public byte priority;
}

namespace Kazro.Client.World;

/// <summary>One thing that wins or loses a level. When it comes true, it has all of them weighed.</summary>
public abstract class LevelContext_endCondition : StatisticFollower
{
    public EnumLevelEndConditionType ConditionType;
    protected int _paramY, _paramIntZ;

    public string ParamZ { get; private set; } = "";

    public abstract bool IsTrue();

    public virtual void Init(int in_paramY, string in_paramZ)
    {
        _paramY = in_paramY;
        ParamZ = in_paramZ;
        _paramIntZ = GLMisc.ToInt(in_paramZ);
    }

    protected static void Check() => Signals.Find<Signal_Level__EndConditionCheck>()?.Invoke();
}

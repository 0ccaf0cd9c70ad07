namespace Kazro.Client.World;

/// <summary>Counts one thing that happens in a battle, and tells when its count moves.</summary>
public abstract class LevelContext_battleStatisticListener : SignalListener
{
    public LevelContext? LC;
    public EnumBattleStatisticListenerType StatisticType;
    /// <summary>What it was asked for with: the team that it counts for, or a window in seconds.</summary>
    public int BaseData = -1;

    protected bool IsRecording => LC is { IsRecordStopped: false };

    public abstract int GetValue();
    public virtual void Init(int in_addedParam) => BaseData = in_addedParam;
    public virtual void UpdateMe() { }

    protected bool IsOwn(DCombater? fighter) => fighter?.Team?.ID == BaseData;

    /// <summary>A trap, a crate or the like.</summary>
    protected static bool IsObject(DCombater? fighter) => fighter?.BindChar.OrNull()?.Trait.Check(TagEnum.Object) == true;
}

using System.Reflection;

namespace Kazro.Client.Combat;

public enum ActionEventType
{
    Effect, Move, Bullet, Anim, InputRec, CanFinish, Buff, TimeScale, CheckState, JoystickCtrl,
    AttackPause, FindTarget, TurnScheme,
    Script, RemoveEffect, RemoveAllBuffType, ChangePriority, HitPause, ShiftSpeed, END,
}

/// <summary>
/// One thing that a timeline does. It only raises its signal: the combat manager takes that to the fighter, whose state acts on
/// it.
/// </summary>
[Authored]
public class ActionEvent
{
    public ActionEventType EventType;

    public ActionEvent() { }
    protected ActionEvent(ActionEventType type) => EventType = type;

    /// <summary>False for one of no kind, which raises nothing.</summary>
    public bool Exec(ActionData in_data)
    {
        Raise(in_data);
        return GetType() != typeof(ActionEvent);
    }

    protected virtual void Raise(ActionData data) { }

    /// <summary>Of another kind only the type is taken.</summary>
    public virtual void CopyFrom(ActionEvent? in_src)
    {
        if (in_src is null) return;
        EventType = in_src.EventType;
        if (in_src.GetType() != GetType()) return;
        foreach (FieldInfo field in GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(this, field.GetValue(in_src));
    }
}

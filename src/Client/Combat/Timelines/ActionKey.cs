/*
 * Holds the events of one timeline frame and turns an ActionEventType into an event object.
 * AddEvent and CopyFrom both build through CreateEvent, so a type missing from its switch can be
 * neither added nor copied.
 */
namespace Kazro.Client.Combat;

/// <summary>What happens at one frame of a timeline.</summary>
[Authored]
public class ActionKey
{
    public int BeginInFrame;
    [Authored] List<ActionEvent> _listEvent = [];

    /// <summary>
    /// Whole milliseconds, rounded down: at 30 frames a second, frame 10 begins at 333.
    /// </summary>
    public int BeginInMilliSec => ActionData.Frame2MS(BeginInFrame);
    public List<ActionEvent> ListEvent => _listEvent;

    /// <summary>None for what is no kind.</summary>
    public static ActionEvent? CreateEvent(ActionEventType in_type) => in_type switch
    {
        ActionEventType.Effect => new ActionEvent_effect(),
        ActionEventType.Move => new ActionEvent_move(),
        ActionEventType.Bullet => new ActionEvent_bullet(),
        ActionEventType.Anim => new ActionEvent_anim(),
        ActionEventType.InputRec => new ActionEvent_inputRecorder(),
        ActionEventType.CanFinish => new ActionEvent_actionCanFinish(),
        ActionEventType.Buff => new ActionEvent_buff(),
        ActionEventType.TimeScale => new ActionEvent_timeScale(),
        ActionEventType.CheckState => new ActionEvent_checkState(),
        ActionEventType.JoystickCtrl => new ActionEvent_joyStickControl(),
        ActionEventType.AttackPause => new ActionEvent_attackPause(),
        ActionEventType.FindTarget => new ActionEvent_findTarget(),
        ActionEventType.TurnScheme => new ActionEvent_turnScheme(),
        ActionEventType.Script => new ActionEvent_script(),
        ActionEventType.RemoveEffect => new ActionEvent_removeEffect(),
        ActionEventType.RemoveAllBuffType => new ActionEvent_removeAllBuffType(),
        ActionEventType.ChangePriority => new ActionEvent_changePriority(),
        ActionEventType.HitPause => new ActionEvent_hitPause(),
        ActionEventType.ShiftSpeed => new ActionEvent_shiftSpeed(),
        _ => null,
    };

    public void AddEvent(ActionEventType in_type)
    {
        if (CreateEvent(in_type) is { } made) _listEvent.Add(made);
    }

    public void DeleteEvent(int in_idx)
    {
        // The cast turns a negative index into a huge one (-1 becomes 4294967295), so one
        // comparison rejects both ends.
        if ((uint)in_idx < _listEvent.Count) _listEvent.RemoveAt(in_idx);
    }

    public virtual void CopyFrom(ActionKey? in_src)
    {
        if (in_src is null) return;
        // Filled apart and assigned last, so a key can copy itself, and a list already handed out
        // by ListEvent stays unchanged.
        var events = new List<ActionEvent>();
        foreach (ActionEvent source in in_src._listEvent)
        {
            // EventType picks the class, whatever the source's own class is. If the two differ,
            // the copy takes only the type and keeps default values; a type such as END is
            // dropped.
            if (CreateEvent(source.EventType) is not { } copy) continue;
            copy.CopyFrom(source);
            events.Add(copy);
        }
        BeginInFrame = in_src.BeginInFrame;
        _listEvent = events;
    }
}

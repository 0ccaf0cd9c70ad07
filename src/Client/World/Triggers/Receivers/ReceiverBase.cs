namespace Kazro.Client.World;

/// <summary>Hears the messages of triggers and of monster groups, as far as they are of its kind of event.</summary>
public abstract class ReceiverBase : Component
{
    /// <summary>Each names a class behind "ReceiverFunc".</summary>
    public enum Event { TriggerEnter, TriggerExit, GameObjectEnable, GameObjectDisable, CharacterGroupEmpty }

    public Event receiveEvent;
    /// <summary>Seconds between event and answer.</summary>
    public float delayResponse;

    readonly SignalListener _signals = new();

    protected abstract void OnTrigger();
    protected abstract void OnGroupEmpty(string code);

    public void Message_TriggerEnter()
    {
        if (receiveEvent == Event.TriggerEnter) OnTrigger();
    }

    public void Message_TriggerExit()
    {
        if (receiveEvent == Event.TriggerExit) OnTrigger();
    }

    protected override void OnEnabled()
    {
        if (receiveEvent == Event.CharacterGroupEmpty) _signals.Listen<Signal_Character__GroupEmpty>(OnGroupEmpty);
    }

    protected override void OnDisabled() => _signals.Dispose();

    protected ReceiverFunc? Take(WorldTrigger.Param eventParam, string responseName, WorldTrigger.Param responseParam)
    {
        ReceiverFunc? func = ObjectCache<ReceiverFunc>.Get(receiveEvent.ToString());
        func?.Init(eventParam, delayResponse, responseName, responseParam);
        return func;
    }

    protected static void GiveBack(ReceiverFunc? func)
    {
        func?.Dispose();
        ObjectCache<ReceiverFunc>.Recycle(func);
    }
}

namespace Kazro.Client.World;

/// <summary>The waiting half of a receiver's link. Pooled.</summary>
public abstract class ReceiverFunc : IDisposable
{
    protected WorldTrigger.Param _eventParam;
    float _delay;
    ResponseFunc? _func;
    WorldTrigger.Param _responseParam;

    public void Init(WorldTrigger.Param ep, float delay, string responseName, WorldTrigger.Param rp)
    {
        _eventParam = ep;
        _delay = delay;
        _func = ObjectCache<ResponseFunc>.Get(responseName);
        _responseParam = rp;
        Begin();
    }

    public virtual void Begin() { }
    /// <summary>The event has come; a group's carries its code.</summary>
    public virtual void Response(string? param) => DoResponse();
    public virtual void Dispose() { }
    public virtual void Update() { }

    public void DoResponse()
    {
        // Taken now: when the delay is over this instance may serve another receiver.
        ResponseFunc? answer = _func;
        WorldTrigger.Param param = _responseParam;
        if (answer is not null) GameTimer.Create(_delay, null, () => answer.Exec(param));
    }
}

public sealed class ReceiverFuncTriggerEnter : ReceiverFunc;

public sealed class ReceiverFuncTriggerExit : ReceiverFunc;

/// <summary>Watches the own flag of object 0.</summary>
public abstract class ObservingReceiverFunc : ReceiverFunc
{
    protected bool _state;
    protected SceneObject? _observed;

    protected bool IsActive => _observed != null && _observed!.Active;

    public override void Begin()
    {
        _observed = _eventParam.GetGameObject(0);
        _state = IsActive;
    }

    public override void Dispose() => _observed = null;
}

/// <summary>Answers each time that the object is switched on.</summary>
public sealed class ReceiverFuncGameObjectEnable : ObservingReceiverFunc
{
    public override void Update()
    {
        bool was = _state;
        _state = IsActive;
        if (!was && _state) Response(null);
    }
}

/// <summary>Answers once, when the object that was on at the beginning is off or gone.</summary>
public sealed class ReceiverFuncGameObjectDisable : ObservingReceiverFunc
{
    public override void Update()
    {
        if (!_state || IsActive) return;
        _state = false;
        Response(null);
    }
}

/// <summary>Answers once, when the last of the groups of text 0 ("a;b") is wiped out.</summary>
public sealed class ReceiverFuncCharacterGroupEmpty : ReceiverFunc
{
    readonly List<string> _monsterGroups = [];

    public override void Begin()
    {
        _monsterGroups.Clear();
        _monsterGroups.AddRange(_eventParam.GetString(0).Split(';'));
    }

    public override void Response(string? param)
    {
        if (_monsterGroups.RemoveAll(code => code == param) > 0 && _monsterGroups.Count == 0) DoResponse();
    }
}

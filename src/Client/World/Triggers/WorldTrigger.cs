namespace Kazro.Client.World;

/// <summary>
/// A volume in a scene or on a bullet. Whoever enters it sets off the function that it names, and its observers are told.
/// </summary>
public sealed partial class WorldTrigger : TriggerVolume
{
    /// <summary>They get the messages of entries and exits.</summary>
    public SceneObject?[] observedObjects = [];
    /// <summary>Others may set it off by <see cref="InvokeTrigger"/>.</summary>
    public bool allowOutsideTrigger;
    /// <summary>What the tutorials of long levels know it by.</summary>
    public int triggerID;
    /// <summary>The class of its function, without "TriggerFunc".</summary>
    public string triggerEvent = "";
    public Param param = new();

    readonly Param _initParam = new();
    int _initTag;
    TriggerFunc? _func;
    /// <summary>
    /// It goes at the end of the frame, and how many steps a battle makes until then differs from machine to machine.
    /// </summary>
    bool _isSpent;

    protected override void OnCreated()
    {
        base.OnCreated();
        _initParam.CopyFrom(param);
        _initTag = triggerTag.Value;
    }

    protected override void OnEnabled()
    {
        _func = ObjectCache<TriggerFunc>.Get(triggerEvent);
        _func?.Init(this, param, _col!);
    }

    protected override void Update() => _func?.Update();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _func?.Dispose();
        ObjectCache<TriggerFunc>.Recycle(_func);
        _func = null;
    }

    /// <summary>Parameters and tags are again as they were authored.</summary>
    public void ResetParam()
    {
        // One that was never active has nothing to forget.
        if (_col is null) return;
        param.CopyFrom(_initParam);
        triggerTag.Value = _initTag;
    }

    public override void CharacterEnter(Character? incomer, Collider? other)
    {
        if (_isSpent || _func?.CharacterEnter(incomer, other) != true) return;
        _isSpent = destroyAfterEntered;
        Tell("Message_TriggerEnter", required: false, "Check trigger enter: null observer. index[{0}] name={1}");
        if (destroyAfterEntered) Objects.Destroy(Object);
        List(incomer);
    }

    public override void CharacterExit(Character incomer, Collider? other)
    {
        _func?.CharacterExit(incomer, other);
        Tell("Message_TriggerExit", required: true, "Check trigger exit: null observer. index[{0}] name={1}");
        _incomers.Remove(incomer);
    }

    public override void ColliderEnter(Collider other) => _func?.ColliderEnter(other);
    public override void ColliderExit(Collider other) => _func?.ColliderExit(other);

    /// <summary>An entry from outside the volume, whatever the tags and whoever is inside already.</summary>
    public void InvokeTrigger(Character? incomer, Collider? collider)
    {
        if (!allowOutsideTrigger) return;
        GameTimer.Create(delayTrigger, null, () =>
        {
            if (this == null || _func?.CharacterEnter(incomer.OrNull(), collider.OrNull()) != true) return;
            Tell("Message_TriggerInvoke", required: true, null);
            if (destroyAfterEntered) Objects.Destroy(Object);
            if (incomer != null && !_incomers.Contains(incomer!)) List(incomer);
        });
    }

    void Tell(string message, bool required, string? ifMissing)
    {
        for (int i = 0; i < observedObjects.Length; i++)
        {
            if (observedObjects[i] != null) observedObjects[i]!.SendMessage(message, null, required);
            // Not for one that was there and has gone with its world.
            else if (observedObjects[i] is null && ifMissing is not null) Debug.LogErrorFormat(ifMissing, i, Object.Name);
        }
    }
}

namespace Kazro.Engine;

/// <summary>On or off by click. Of a group, one is on: turning it on turns the others off.</summary>
[NodeKind("Toggle"), Needs(typeof(HitBox))]
public sealed class Toggle : Component, IClickHandler
{
    static readonly List<Toggle> Running = [];

    /// <summary>0 for none.</summary>
    public int Group;
    public bool CanAllBeOff;
    /// <summary>Shown while on, and while off.</summary>
    [Optional] public SceneObject? OnLook, OffLook;
    /// <summary>Shown while on: a row of tabs turns pages without any code.</summary>
    [Optional] public SceneObject? Page;
    public InterfaceSound Sound = InterfaceSound.Press;

    [Authored] bool _value;

    public bool Value { get => _value; set => Set(value); }

    public AuthoredEvent<bool> Change = new();

    /// <summary>Turns it on or off, telling the handlers or not.</summary>
    public void Set(bool value, bool notify = true)
    {
        if (_value == value) return;
        if (value && Group != 0)
            foreach (Toggle other in Running.ToArray())
                if (other.Group == Group && !ReferenceEquals(other, this)) other.Set(false, notify);
        _value = value;
        ShowLook();
        if (notify) Change.Invoke(value);
    }

    public void OnClick()
    {
        if (_value && Group != 0 && !CanAllBeOff) return;
        InterfaceSounds.Want(Sound);
        Set(!_value);
    }

    protected override void OnCreated() => ShowLook();
    protected override void OnEnabled() => Running.Add(this);
    protected override void OnDisabled() => Running.Remove(this);

    void ShowLook()
    {
        if (OnLook != null) OnLook!.Active = _value;
        if (OffLook != null) OffLook!.Active = !_value;
        if (Page != null) Page!.Active = _value;
    }
}

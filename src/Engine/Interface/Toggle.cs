namespace Kazro.Engine;

/// <summary>On or off by click. Of a group, one is on: turning it on turns the others off.</summary>
[NodeKind("Toggle"), Needs(typeof(HitBox))]
public sealed class Toggle : Component
{
    /// <summary>0 for none.</summary>
    public int Group;
    public bool CanAllBeOff;
    /// <summary>Shown while on, and while off.</summary>
    public SceneObject? OnLook, OffLook;
    public InterfaceSound Sound = InterfaceSound.Press;

    [Authored] public bool Value { get; set; }

    /// <summary>Turns it on or off, telling the handlers or not.</summary>
    public void Set(bool value, bool notify = true) => Value = value;

    public AuthoredEvent<bool> Change = new();

    /// <summary>The one of a group that is on, or none.</summary>
    public static Toggle? OnOf(int group)
    {
        foreach (Toggle toggle in Objects.FindAll<Toggle>())
            if (toggle.Group == group && toggle.Value) return toggle;
        return null;
    }
}

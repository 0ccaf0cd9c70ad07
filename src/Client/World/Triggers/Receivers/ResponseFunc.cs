namespace Kazro.Client.World;

/// <summary>The answering half of a receiver's link.</summary>
public abstract class ResponseFunc
{
    public abstract void Exec(WorldTrigger.Param param);

    /// <summary>Switches what lies directly below object 0.</summary>
    protected static void SwitchChildren(WorldTrigger.Param param, Func<bool, bool> to)
    {
        foreach (Transform child in param.GetGameObject(0)?.Transform.Children.ToArray() ?? [])
            child.Object.Active = to(child.Object.Active);
    }
}

public sealed class ResponseFuncEnableGameObject : ResponseFunc
{
    public override void Exec(WorldTrigger.Param param) => SwitchChildren(param, static _ => true);
}

public sealed class ResponseFuncDisableGameObject : ResponseFunc
{
    public override void Exec(WorldTrigger.Param param) => SwitchChildren(param, static _ => false);
}

public sealed class ResponseFuncToggleGameObject : ResponseFunc
{
    public override void Exec(WorldTrigger.Param param) => SwitchChildren(param, static active => !active);
}

/// <summary>Sets off the trigger of object 0, for the character of object 1 and the collider of object 2.</summary>
public sealed class ResponseFuncInvokeTrigger : ResponseFunc
{
    public override void Exec(WorldTrigger.Param param) => param.GetGameObject(0)?.GetComponent<WorldTrigger>()
        ?.InvokeTrigger(param.GetGameObject(1)?.GetComponent<Character>(), param.GetGameObject(2)?.GetComponent<Collider>());
}

namespace Kazro.Client.World;

/// <summary>Runs a function of a script. Texts: the script, the function. The point of contact is left in object 0.</summary>
public sealed class TriggerFuncScript : TriggerFunc
{
    public override bool CharacterEnter(Character? character, Collider? other)
    {
        string script = _param.GetString(0);
        string function = _param.GetString(1);
        if (script.Length == 0 || function.Length == 0) return true;
        if (other is not null)
        {
            object contact = _col.WorldBounds.Closest(other.WorldBounds.Center);
            if (_param.miscParams.Length == 0) _param.AddObject(contact);
            else _param.miscParams[0] = contact;
        }
        LuaConfig.ExecuteScript(_trigger, script, function, character);
        return true;
    }
}

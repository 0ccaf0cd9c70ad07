namespace Kazro.Client.World;

/// <summary>Takes the player to another world. Ints: the mode, the world; texts: the key, the marker.</summary>
public sealed class TriggerFuncWarp : KeyedTriggerFunc
{
    protected override void Act()
    {
        SceneSingleton<WorldSceneMgr>.Get()?.LoadWorld(_param.GetInt(1), _param.GetString(1));
        Listen(false);
    }
}

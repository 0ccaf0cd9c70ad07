namespace Kazro.Client.World;

/// <summary>Loads the world of int 0 in the background.</summary>
public sealed class TriggerFuncCacheWorld : TriggerFunc
{
    public override bool CharacterEnter(Character? character, Collider? other)
    {
        SceneSingleton<WorldSceneMgr>.Get()?.CacheWorld(_param.GetInt(0));
        return true;
    }
}

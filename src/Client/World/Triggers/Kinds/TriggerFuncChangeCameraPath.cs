namespace Kazro.Client.World;

/// <summary>Puts the camera on the path of int 0.</summary>
public sealed class TriggerFuncChangeCameraPath : TriggerFunc
{
    public override bool CharacterEnter(Character? character, Collider? other)
    {
        SceneSingleton<WorldCameraCradle>.Get()?.ChangePath(_param.GetInt(0));
        return true;
    }
}

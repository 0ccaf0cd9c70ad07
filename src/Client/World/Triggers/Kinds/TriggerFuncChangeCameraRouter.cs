namespace Kazro.Client.World;

/// <summary>Hands the camera to the router of int 0. Floats: how softly its position and its rotation follow.</summary>
public sealed class TriggerFuncChangeCameraRouter : TriggerFunc
{
    public override bool CharacterEnter(Character? character, Collider? other)
    {
        SceneSingleton<WorldCameraCradle>.Get()?.ChangeRouter(_param.GetInt(0), _param.GetFloat(0), _param.GetFloat(1));
        return true;
    }
}

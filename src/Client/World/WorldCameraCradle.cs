namespace Kazro.Client.World;

/// <summary>The rig on which a world's cameras hang: it follows the player's character as the active router says.</summary>
public sealed class WorldCameraCradle : Component
{
    public void InitMainCameras() { }
}

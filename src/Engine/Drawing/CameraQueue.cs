namespace Kazro.Engine;

/// <summary>Renders the enabled cameras by depth.</summary>
static class CameraQueue
{
    public static void RenderAll() { }
}

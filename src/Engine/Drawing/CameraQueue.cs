namespace Kazro.Engine;

/// <summary>Renders the running cameras by depth.</summary>
static class CameraQueue
{
    static readonly List<Camera> Queue = [];

    public static void RenderAll()
    {
        Queue.Clear();
        TypeIndex.For<Camera>.Index.CopyTo(Queue);
        // Stable for equal depths: an insertion sort over a dozen cameras.
        for (int i = 1; i < Queue.Count; i++)
        {
            Camera camera = Queue[i];
            int at = i;
            for (; at > 0 && Queue[at - 1].Depth > camera.Depth; at--) Queue[at] = Queue[at - 1];
            Queue[at] = camera;
        }
        for (int i = 0; i < Queue.Count; i++)
            if (Queue[i].IsRunning) Render(Queue[i]);
    }

    public static void Render(Camera camera)
    {
        try { Camera.RaiseBeforeRender(camera); }
        catch (Exception e) { Log.Exception($"before rendering {camera}", e); }
    }
}

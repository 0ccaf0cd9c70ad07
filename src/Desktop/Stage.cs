namespace Kazro.Desktop;

/// <summary>An interface root with a camera of its own, for what is shown without the game.</summary>
static class Stage
{
    public const int Layer = Layers.MiddleUI;

    static InterfaceRoot? _root;

    /// <summary>Puts an object of the interface in the middle of the screen.</summary>
    public static void Show(SceneObject shown)
    {
        if (_root == null) Build();
        shown.Transform.SetParent(_root!.Transform, keepWorld: false);
        shown.SetLayerOfTree(Layer);
    }

    static void Build()
    {
        _root = new SceneObject("Interface") { Layer = Layer }.AddComponent<InterfaceRoot>();
        Camera camera = new SceneObject("Interface camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.IsOrthographic = true;
        camera.OrthographicSize = 1;
        camera.Near = 0.1f;
        camera.Far = 20;
        camera.Depth = 50;
        camera.LayerMask = 1 << Layer;
        camera.Clear = ClearMode.Depth;
    }
}

namespace Kazro.Client.Ui;

/// <summary>The interface root, with a camera for each layer of screens.</summary>
public sealed class GUIRoot : Component
{
    /// <summary>Back, middle, front, frontmost.</summary>
    public Camera[] uiCameras = [];

    InterfaceRoot? _root;

    public InterfaceRoot? Root => _root.OrNull();
    public Camera BackUICamera => uiCameras[0];
    public Camera MiddleUICamera => uiCameras[1];
    public Camera FrontUICamera => uiCameras[2];
    public Camera FrontmostUICamera => uiCameras[3];

    protected override void OnCreated()
    {
        uiCameras = [.. uiCameras.OrderBy(static camera => (int)camera.Depth)];
        _root = GetComponent<InterfaceRoot>();
    }

    /// <summary>The first camera whose object is on that layer.</summary>
    public Camera? FindCamera(int layer) => Array.Find(uiCameras, camera => camera != null && camera.Object.Layer == layer);

    public T? Find<T>(int layer) where T : class => FindCamera(layer)?.GetComponent<T>();

    /// <summary>Where a widget is in the window, in pixels; y counts from the top.</summary>
    public Rect GetPixelRect(Widget widget)
    {
        if (FindCamera(widget.Object.Layer) is not { } camera) return default;
        Bounds bounds = WidgetBounds.Of(widget.Transform);
        Vector3 min = camera.WorldToScreen(bounds.Min), max = camera.WorldToScreen(bounds.Max);
        return new Rect(min.X, GameLoop.Platform.ScreenSize.Y - max.Y, max.X - min.X, max.Y - min.Y);
    }
}

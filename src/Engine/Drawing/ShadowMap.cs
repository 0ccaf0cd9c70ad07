using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// The sun's shadows of all that stands still around the camera. It is drawn anew only when the camera has gone some way or
/// something came, went or moved: most frames pay nothing for it.
/// </summary>
static class ShadowMap
{
    const float Radius = 45, Depth = 150;
    /// <summary>
    /// Metres from the camera to the map's middle, and how far that may go astray: turning around costs few maps.
    /// </summary>
    const float Ahead = 22, Step = 16;
    /// <summary>Frames from one map to the next, when only things came or went: many do so one after the other.</summary>
    const int Patience = 15;
    /// <summary>Frames that a map waits for one in which the world needn't be drawn too.</summary>
    const int MostWaits = 2;
    /// <summary>Frames without a move after which something counts as standing still.</summary>
    const int Rest = 20;

    static Camera? _camera;
    static RenderTexture? _map;
    static Vector3 _center;
    static Quaternion _sun;
    static int _stamp, _drawnFrame, _waits, _frame = -1;

    /// <summary>From the world to the map, 0 to 1.</summary>
    public static Matrix4x4 FromWorld { get; private set; }
    /// <summary>Metres of one of the map's pixels.</summary>
    public static float PixelSize { get; private set; }
    public static RenderTexture? Current => _frame >= Clock.Frame - 1 && _frame <= Clock.Frame ? _map.OrNull() : null;

    /// <summary>False for what lies beyond the map, all in the sun: it is drawn without a look at it.</summary>
    public static bool Reaches(in Bounds bounds)
    {
        Vector3 at = Vector3.Transform(bounds.Center, FromWorld);
        float reach = 0.5f + bounds.Size.Length() / (4 * Radius);
        return MathF.Abs(at.X - 0.5f) < reach && MathF.Abs(at.Y - 0.5f) < reach;
    }

    /// <summary>
    /// Fits the map to a camera; only the frame's first one that a shadow-casting sun shines for has a say. True when it has been
    /// drawn anew, which takes as long as drawing the world.
    /// </summary>
    public static bool FitTo(Camera camera, Light sun)
    {
        if (_frame == Clock.Frame || Quality.ShadowMapSize == 0) return false;
        _frame = Clock.Frame;
        Quaternion turn = sun.Transform.Rotation;
        Vector3 ahead = camera.Transform.Position + camera.Transform.Forward * Ahead;
        int stamp = Stamp(sun.LayerMask);
        bool isNew = _map == null || _map!.Width != Quality.ShadowMapSize || _map.Device?.Context != Gpu.Context;
        bool isFitting = !isNew && Vector3.DistanceSquared(ahead, _center) < Step * Step
            && MathF.Abs(Quaternion.Dot(turn, _sun)) > 0.999999f;
        if (isFitting && (stamp == _stamp || Clock.Frame - _drawnFrame < Patience))
        {
            _waits = 0;
            return false;
        }
        bool costsFrame = Gpu.IsSoftware && camera.MayRepeat && CameraQueue.MustDrawWorld;
        if (costsFrame && !isNew && _waits++ < MostWaits) return false;
        _waits = 0;
        if (isNew)
        {
            _map.OrNull()?.Kill();
            _map = new RenderTexture(Quality.ShadowMapSize, Quality.ShadowMapSize, TextureFormat.Depth24) { Name = "Shadow map" };
        }
        _stamp = stamp;
        _drawnFrame = Clock.Frame;
        _center = ahead;
        _sun = turn;
        DrawFrom(sun);
        return true;
    }

    static void DrawFrom(Light sun)
    {
        if (_camera == null)
        {
            _camera = SceneObject.Detached("Shadow map").AddComponent<Camera>();
            _camera.IsOrthographic = true;
            _camera.OrthographicSize = Radius;
            _camera.Aspect = 1;
            _camera.Near = 0;
            _camera.Far = Depth;
            _camera.Clear = ClearMode.Depth;
            _camera.DrawsShadows = true;
            _camera.Replacement = Shader.Get("World/ShadowMap");
        }
        PixelSize = Radius * 2 / _map!.Width;
        // Whole pixels of the map, else edges would creep with every step.
        Quaternion back = Quaternion.Inverse(_sun);
        Vector3 seen = Vector3.Transform(_center, back);
        seen.X = MathF.Round(seen.X / PixelSize) * PixelSize;
        seen.Y = MathF.Round(seen.Y / PixelSize) * PixelSize;
        seen.Z -= Depth / 2;
        _camera!.Transform.LocalPosition = Vector3.Transform(seen, _sun);
        _camera.Transform.LocalRotation = _sun;
        _camera.LayerMask = sun.LayerMask;
        _camera.Target = _map;
        CameraQueue.RenderPass(_camera);
        FromWorld = _camera.View * _camera.Projection * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f,
            0.5f, 0.5f - 0.0005f);
    }

    /// <summary>Changes with everything that the map shows.</summary>
    static int Stamp(int layers)
    {
        var stamp = new HashCode();
        TypeIndex renderers = TypeIndex.For<Renderer>.Index;
        for (int i = 0; i < renderers.Count; i++)
        {
            if (renderers[i] is not Renderer { CastsShadow: not ShadowMode.Off } renderer) continue;
            if ((layers & 1 << renderer.Object.Layer) != 0 && IsStill(renderer)) stamp.Add(renderer.InstanceId);
        }
        return stamp.ToHashCode();
    }

    public static bool IsStill(Renderer renderer)
    {
        if (!renderer.IsRunning || renderer is BlobShadow) return false;
        int version = renderer.Transform.Version;
        if (version != renderer.PlaceVersion)
        {
            // Things that are new count as standing: scenes appear with their shadows.
            if (renderer.PlaceVersion < 0) renderer.KnownSinceFrame = Clock.Frame;
            renderer.MovedInFrame = renderer.PlaceVersion < 0 ? -Rest : Clock.Frame;
            renderer.PlaceVersion = version;
        }
        return Clock.Frame - renderer.MovedInFrame >= Rest && renderer.CurrentMesh is { BoneWeights: null };
    }
}

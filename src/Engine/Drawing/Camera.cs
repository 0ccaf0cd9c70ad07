using System.Numerics;

namespace Kazro.Engine;

public enum ClearMode { Sky, Color, Depth, Nothing }

/// <summary>
/// Draws the layers of its mask. Those without a target draw into one screen texture, copied to the window last.
/// Screen points are pixels of the camera's own target from its bottom left; z is the distance in front of it.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Cameras draw in this order.</summary>
    public float Depth;
    public int LayerMask = -1;
    public ClearMode Clear = ClearMode.Sky;
    public Color ClearColor = Color.Black;
    public Material? Sky;
    public RenderTexture? Target;
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 60;
    public bool IsOrthographic;
    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float OrthographicSize = 5;
    public float Near = 0.3f;
    public float Far = 1000;
    /// <summary>Width by height; 0 takes the target's.</summary>
    public float Aspect;
    /// <summary>True draws back faces instead of front faces: for mirrored views.</summary>
    [NotAuthored] public bool FlipsFaces;

    /// <summary>Draws everything in place of the materials' own shaders, with their parameters.</summary>
    [NotAuthored] public Shader? Replacement;

    /// <summary>Never takes the plainer mesh of a figure: for previews, which show one thing to be looked at.</summary>
    public bool KeepsDetail;

    /// <summary>What is looked at: scenery that gives way does so between here and there.</summary>
    [NotAuthored] public Vector3? LooksAt;

    /// <summary>Draws what casts shadows and stands still, and tells nobody.</summary>
    internal bool DrawsShadows;

    /// <summary>Replace the matrices that the camera would make itself; none goes back to those.</summary>
    [NotAuthored] public Matrix4x4? ViewOverride, ProjectionOverride;

    /// <summary>Draws inserted at fixed points of this camera.</summary>
    [NotAuthored] public List<(DrawPoint Point, DrawList List)> Inserted = [];

    /// <summary>The camera that is drawing now, or none.</summary>
    public static Camera? Current { get; internal set; }

    /// <summary>The first running camera whose object is tagged "MainCamera", or none.</summary>
    public static Camera? Main
    {
        get
        {
            TypeIndex cameras = TypeIndex.For<Camera>.Index;
            for (int i = 0; i < cameras.Count; i++)
                if (cameras[i] is Camera { IsRunning: true, Object.Tag: "MainCamera" } camera) return camera;
            return null;
        }
    }

    /// <summary>Gets each camera before it draws, also one rendered by hand, and may change its target, mask and flags.</summary>
    public static event Action<Camera>? BeforeRender;

    /// <summary>The same for this camera alone, after the hook for all.</summary>
    public event Action<Camera>? BeforeOwnRender;

    internal void RaiseBeforeRender()
    {
        try
        {
            BeforeRender?.Invoke(this);
            BeforeOwnRender?.Invoke(this);
        }
        catch (Exception e) { LogFailure("before rendering", e); }
    }

    internal static void Forget() => BeforeRender = null;

    public Vector2 TargetSize => Target != null ? new Vector2(Target!.Width, Target.Height) : GameLoop.Platform.ScreenSize;
    public float CurrentAspect => Aspect > 0 ? Aspect : TargetSize.X / Math.Max(1, TargetSize.Y);

    /// <summary>World to camera; the camera looks along +z.</summary>
    public Matrix4x4 View
    {
        get
        {
            if (ViewOverride is { } given) return given;
            // Scale of the camera's parents must not stretch the picture.
            Matrix4x4 place = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            place.Translation = Transform.Position;
            Matrix4x4.Invert(place, out Matrix4x4 view);
            return view;
        }
    }

    /// <summary>Camera to clip space, left-handed, depth -1 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (ProjectionOverride is { } given) return given;
            float aspect = CurrentAspect, range = Far - Near;
            var m = new Matrix4x4();
            if (IsOrthographic)
            {
                m.M11 = 1 / (OrthographicSize * aspect);
                m.M22 = 1 / OrthographicSize;
                m.M33 = 2 / range;
                m.M43 = -(Far + Near) / range;
                m.M44 = 1;
                return m;
            }
            float scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            m.M11 = scale / aspect;
            m.M22 = scale;
            m.M33 = (Far + Near) / range;
            m.M34 = 1;
            m.M43 = -2 * Far * Near / range;
            return m;
        }
    }

    /// <summary>A projection whose near plane is this one (in the camera's space), so that nothing behind it is drawn.</summary>
    public static Matrix4x4 CutBehind(Matrix4x4 projection, Vector4 plane)
    {
        if (!Matrix4x4.Invert(projection, out Matrix4x4 back)) return projection;
        // The corner of the view that lies farthest along the plane; it stays where it is.
        Vector4 seen = new(Vector4.Dot(plane, new Vector4(back.M11, back.M12, back.M13, back.M14)),
            Vector4.Dot(plane, new Vector4(back.M21, back.M22, back.M23, back.M24)), 0, 0);
        Vector4 corner = Vector4.Transform(new Vector4(MathF.Sign(seen.X), MathF.Sign(seen.Y), 1, 1), back);
        plane *= 2 / Vector4.Dot(plane, corner);
        projection.M13 = plane.X - projection.M14;
        projection.M23 = plane.Y - projection.M24;
        projection.M33 = plane.Z - projection.M34;
        projection.M43 = plane.W - projection.M44;
        return projection;
    }

    /// <summary>0 to 1 from the bottom left of the target; z is the distance in front of the camera.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        Vector3 seen = Vector3.Transform(world, View);
        Vector4 clip = Vector4.Transform(seen, Projection);
        float w = clip.W == 0 ? 1e-6f : clip.W;
        return new Vector3(clip.X / w / 2 + 0.5f, clip.Y / w / 2 + 0.5f, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        Matrix4x4 projection = Projection;
        float w = projection.M34 * point.Z + projection.M44;
        var seen = new Vector3((point.X * 2 - 1) * w / projection.M11, (point.Y * 2 - 1) * w / projection.M22, point.Z);
        Matrix4x4.Invert(View, out Matrix4x4 place);
        return Vector3.Transform(seen, place);
    }

    public Vector3 WorldToScreen(Vector3 world) => WorldToViewport(world) * new Vector3(TargetSize, 1);
    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(TargetSize, 1));

    /// <summary>Leaves out its turn in this frame: its target keeps the last picture.</summary>
    public void RestThisFrame() => RestsIn = Clock.Frame;

    internal int RestsIn { get; private set; } = -1;

    /// <summary>
    /// Its target may show the last picture once more, in a frame that has taken long before anything was drawn. Only where the
    /// processor draws; set it for all cameras of that target.
    /// </summary>
    public bool MayRepeat { get; set; }

    /// <summary>
    /// Its target, while that holds what it drew last: a moment ago, or from where it still stands; else none. While it was off,
    /// that may be from long ago.
    /// </summary>
    public RenderTexture? LastPicture =>
        Target.OrNull() is { } target && target.LastDrawn.Camera == InstanceId
            && (target.LastDrawn.Frame >= Clock.Frame - 2 || IsAlike(target.LastDrawn.View, View)) ? target : null;

    /// <summary>A rig that places its camera anew in each frame never does so to the last digit.</summary>
    static bool IsAlike(in Matrix4x4 a, in Matrix4x4 b)
    {
        const float Closest = 1e-3f;
        Matrix4x4 away = a - b;
        return away.X.LengthSquared() + away.Y.LengthSquared() + away.Z.LengthSquared() + away.W.LengthSquared()
            < Closest * Closest;
    }

    /// <summary>Draws now, whether the camera is on or not. May be called while another camera draws.</summary>
    public void Render() => CameraQueue.Render(this);
}

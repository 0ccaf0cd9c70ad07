using System.Numerics;

namespace Kazro.Engine;

/// <summary>Throws a material onto the opaque things in the box ahead of it: shadows, marks on the ground.</summary>
public sealed class Projector : Component
{
    static readonly ShaderParameter X = "_ProjectedX", Y = "_ProjectedY", Z = "_ProjectedZ";

    public Material? Material;
    /// <summary>Half the box's height.</summary>
    public float OrthographicSize = 1;
    /// <summary>Width by height.</summary>
    public float Aspect = 1;
    public float Near = 0.1f;
    public float Far = 20;
    /// <summary>Layers that nothing is thrown on.</summary>
    public int IgnoredLayers;

    /// <summary>From the world to the box, 0 to 1 each way.</summary>
    public Matrix4x4 FromWorld
    {
        get
        {
            Matrix4x4 place = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            place.Translation = Transform.Position;
            Matrix4x4.Invert(place, out Matrix4x4 back);
            float height = 2 * OrthographicSize;
            return back * Matrix4x4.CreateScale(1 / (height * Aspect), 1 / height,
                1 / (Far - Near)) * Matrix4x4.CreateTranslation(0.5f, 0.5f, -Near / (Far - Near));
        }
    }

    internal void Aim(in Matrix4x4 fromWorld)
    {
        Material!.SetVector(X, new Vector4(fromWorld.M11, fromWorld.M21, fromWorld.M31, fromWorld.M41));
        Material.SetVector(Y, new Vector4(fromWorld.M12, fromWorld.M22, fromWorld.M32, fromWorld.M42));
        Material.SetVector(Z, new Vector4(fromWorld.M13, fromWorld.M23, fromWorld.M33, fromWorld.M43));
    }
}

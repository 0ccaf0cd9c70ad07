/*
 * Builds a material from bytes in one pass. No positions are stored, so the order of the reads is
 * the form itself, and each list is preceded by its count.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Materials: shader, queue (0 for the shader's own), switches, then vectors and textures by name.</summary>
static class MaterialKind
{
    public static Material Read(byte[] data)
    {
        using var reader = new BinaryReader(new MemoryStream(data));
        var material = new Material(reader.ReadString());
        // The number is consumed either way; zero or less leaves RenderQueue untouched.
        if (reader.ReadInt32() is > 0 and var queue) material.RenderQueue = queue;
        for (int left = reader.ReadInt32(); left > 0; left--) material.SetKeyword(reader.ReadString(), true);
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            material.SetVector(reader.ReadString(),
                new Vector4(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()));
        }
        // Each pair is the name in the shader, then the name of the asset, so reading a material
        // also loads its textures.
        for (int left = reader.ReadInt32(); left > 0; left--)
            material.SetTexture(reader.ReadString(), Assets.Load<Texture>(reader.ReadString()));
        return material;
    }
}

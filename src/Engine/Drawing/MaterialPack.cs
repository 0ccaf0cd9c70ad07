/*
 * Gathers what a draw takes from a material: vectors, pictures, switch bits and render state, each
 * laid out by the shader's text. Fill rebuilds all of it; ShowMain may then lay another picture
 * over the main texture, as Painter.Cover does before it shows the pack. The arrays get their
 * lengths from the text at construction, so a pack fits only that text.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>A material's parameters in the order in which one shader takes them.</summary>
sealed class MaterialPack(Shader shader)
{
    public readonly ShaderText Text = shader.Text;
    public readonly Vector4[] Values = new Vector4[shader.Text.Vectors.Count];
    public readonly Texture?[] Pictures = new Texture?[shader.Text.Pictures.Count];
    public uint Switches;
    public RenderState State;
    public int Version = -1;
    /// <summary>Grows with every change of the values.</summary>
    public int Revision;

    /// <summary>
    /// Shader.Register can give a known shader a new text; lengths and switch bits here still
    /// follow the old one.
    /// </summary>
    public bool IsStale => !ReferenceEquals(shader.Text, Text);

    public void Fill(Material material)
    {
        Version = material.Version;
        Revision++;
        for (int i = 0; i < Values.Length; i++)
        {
            (int id, Vector4 standard, _) = Text.Vectors[i];
            Values[i] = material.Own(id) ?? standard;
        }
        Switches = 0;
        for (int i = 0; i < Text.Switches.Count; i++)
            if (material.HasKeyword(Text.Switches[i])) Switches |= 1u << i;
        if (Text.Fades != 0 && material.Color.A < 0.999f) Switches |= Text.Fades;
        for (int i = 0; i < Pictures.Length; i++)
        {
            Pictures[i] = material.GetTexture(new ShaderParameter(Text.Pictures[i].Id));
            if (Pictures[i] != null && Text.Pictures[i].Switch is { } on) Switches |= 1u << Text.Switches.IndexOf(on);
        }
        // Must follow the loop over Values, which writes to these places too.
        foreach ((int vector, int texture) in Text.Sizes)
            Values[vector] = SizeOf(material.GetTexture(new ShaderParameter(texture)));
        // OpenGL writes no depth while the depth test is off, so a material that writes also
        // tests.
        State = material.WritesDepth is { } writes
            ? Text.State with { WritesDepth = writes, TestsDepth = Text.State.TestsDepth || writes }
            : Text.State;
    }

    /// <summary>Puts a picture in the place of the main texture until the material changes.</summary>
    public void ShowMain(Texture picture)
    {
        for (int i = 0; i < Pictures.Length; i++)
            if (Text.Pictures[i].Id == Material.MainTextureId.Id) Pictures[i] = picture;
        foreach ((int vector, int texture) in Text.Sizes)
        {
            Vector4 size = SizeOf(picture);
            if (texture != Material.MainTextureId.Id || Values[vector] == size) continue;
            Values[vector] = size;
            Revision++;
        }
    }

    /// <summary>
    /// A 256 by 128 texture gives (1/256, 1/128, 256, 128); none counts as 1 by 1.
    /// </summary>
    static Vector4 SizeOf(Texture? t) => t == null ? Vector4.One : new Vector4(1f / t!.Width, 1f / t.Height, t.Width, t.Height);
}

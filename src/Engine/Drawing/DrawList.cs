namespace Kazro.Engine;

public enum DrawPoint { BeforeOpaque, AfterOpaque, AfterTransparent, BeforeImageEffects, AfterEverything }

/// <summary>Draws that are inserted at a fixed point of a camera. Cleared and filled again by whoever owns it.</summary>
public sealed class DrawList
{
    internal readonly record struct Entry(Renderer? Renderer, Material? Material, Texture? From, RenderTexture? To);
    internal List<Entry> Entries { get; } = [];

    public void Clear() => Entries.Clear();
    /// <summary>A renderer as it is, wherever it is and whether it is on or not.</summary>
    public void Draw(Renderer renderer) => Entries.Add(new Entry(renderer, null, null, null));
    /// <summary>A renderer with another material than its own.</summary>
    public void Draw(Renderer renderer, Material material) => Entries.Add(new Entry(renderer, material, null, null));
    /// <summary>
    /// Draws a texture over the whole of a target, as it is or through a material; no target is the camera's own.
    /// </summary>
    public void Copy(Texture from, RenderTexture? to = null, Material? material = null) =>
        Entries.Add(new Entry(null, material, from, to));
}

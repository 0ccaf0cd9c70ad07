using System.Numerics;

namespace Kazro.Engine;

public enum SpriteKind
{
    /// <summary>Stretched over the box.</summary>
    Simple,
    /// <summary>Corners keep their size, edges and middle stretch. What a sprite with borders does unless told otherwise.</summary>
    Sliced,
    /// <summary>Repeated at its own size.</summary>
    Tiled,
}

/// <summary>Draws a picture of an atlas.</summary>
[LayoutNode]
public sealed class Sprite : Picture
{
    /// <summary>In layouts: "AtlasItem/gold"; without an atlas the common one is meant.</summary>
    [Authored] public string SpriteName { get; set; } = "";

    /// <summary>What is shown; none shows nothing.</summary>
    public AtlasSprite? Source { get; set; }

    [Authored] public SpriteKind Kind { get; set; } = SpriteKind.Sliced;

    /// <summary>Replaces the picture's own borders: left, bottom, right, top.</summary>
    [Authored] public Vector4? Border { get; set; }

    /// <summary>Takes the picture's own size.</summary>
    public void TakeOwnSize()
    {
        if (Source != null) Size = Source!.Size;
    }
}

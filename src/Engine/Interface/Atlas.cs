using System.Numerics;

namespace Kazro.Engine;

/// <summary>Many sprites on one texture.</summary>
public sealed class Atlas : Asset
{
    readonly Dictionary<string, AtlasSprite> _sprites = [];

    public Atlas(Texture texture) => Texture = texture;

    public Texture Texture { get; }
    public IReadOnlyCollection<AtlasSprite> Sprites => _sprites.Values;

    /// <summary>The sprite of that name, or none.</summary>
    public AtlasSprite? GetSprite(string name) => _sprites.GetValueOrDefault(name);

    public void Add(AtlasSprite sprite) => _sprites[sprite.Name] = sprite;

    /// <summary>Asked for an atlas that a layout names: the game loads it.</summary>
    public static Func<string, Atlas?>? Request { get; set; }
}

/// <summary>A picture on a texture, with the borders that stay unstretched.</summary>
public sealed class AtlasSprite : Asset
{
    public AtlasSprite(string name, Texture texture, Rect pixels, Vector4 border = default)
    {
        Name = name;
        Texture = texture;
        Pixels = pixels;
        Border = border;
    }

    public Texture Texture { get; }
    /// <summary>From the texture's bottom left.</summary>
    public Rect Pixels { get; }
    /// <summary>In units: left, bottom, right, top.</summary>
    public Vector4 Border { get; }
    /// <summary>Size in interface units.</summary>
    public Vector2 Size => Pixels.Size * UnitsPerPixel;
    public float UnitsPerPixel { get; init; } = 1;
}

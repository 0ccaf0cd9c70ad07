using System.Numerics;

namespace Kazro.Engine;

/// <summary>Many sprites on one texture.</summary>
public sealed class Atlas : Asset
{
    /// <summary>What sprite names without an atlas mean.</summary>
    public const string Common = "AtlasCommon";

    /// <summary>
    /// Pixels of the screen for an interface unit up to which half the size is fine enough, also for what is shown somewhat
    /// enlarged.
    /// </summary>
    const float HalfIsEnough = 0.75f;

    /// <summary>Those that show half the size.</summary>
    static readonly List<WeakReference<Atlas>> Halves = [];

    readonly Dictionary<string, AtlasSprite> _sprites = [];
    byte[] _whole = [];

    public Atlas(Texture texture) => Texture = texture;

    public Texture Texture { get; }

    /// <summary>The sprite of that name, or none.</summary>
    public AtlasSprite? GetSprite(string? name) => name is null ? null : _sprites.GetValueOrDefault(name);

    public void Add(AtlasSprite sprite) => _sprites[sprite.Name] = sprite;

    /// <summary>
    /// As the content tool writes it: the sprites with their places, then the picture whole and in half its size.
    /// </summary>
    internal static Atlas Read(byte[] data)
    {
        using var reader = new BinaryReader(new MemoryStream(data));
        bool isHalf = PixelsPerUnit <= HalfIsEnough;
        float scale = isHalf ? 0.5f : 1;
        var sprites = new (string Name, Rect Pixels, Vector4 Border, float UnitsPerPixel)[reader.ReadInt32()];
        for (int i = 0; i < sprites.Length; i++)
        {
            sprites[i] = (reader.ReadString(),
                new Rect(reader.ReadSingle() * scale, reader.ReadSingle() * scale, reader.ReadSingle() * scale,
                    reader.ReadSingle() * scale), new Vector4(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(),
                        reader.ReadSingle()), reader.ReadSingle() / scale);
        }
        byte[] whole = reader.ReadBytes(reader.ReadInt32());
        Texture texture = Texture.Begin(isHalf ? data.AsSpan((int)reader.BaseStream.Position) : whole);
        texture.Filter = TextureFilter.Mipmapped;
        texture.DropPixels();
        var atlas = new Atlas(texture);
        if (isHalf)
        {
            atlas._whole = whole;
            Halves.RemoveAll(static half => !half.TryGetTarget(out _));
            Halves.Add(new WeakReference<Atlas>(atlas));
        }
        foreach ((string name, Rect pixels, Vector4 border, float unitsPerPixel) in sprites)
            atlas.Add(new AtlasSprite(name, texture, pixels, border, unitsPerPixel));
        return atlas;
    }

    static float PixelsPerUnit => GameLoop.Platform.ScreenSize.Y / InterfaceRoot.UnitsOf(GameLoop.Platform.ScreenSize).Y;

    /// <summary>Brings the whole pictures where the window has become too large for halves.</summary>
    internal static void FitScreen()
    {
        if (PixelsPerUnit <= HalfIsEnough) return;
        foreach (WeakReference<Atlas> half in Halves)
            if (half.TryGetTarget(out Atlas? atlas) && atlas != null && atlas.Texture != null)
                atlas.Texture.TakeOver(Texture.Decode(atlas._whole));
        Halves.Clear();
    }

    /// <summary>Asked for an atlas that a layout names, since the game may keep it or load it in its own way.</summary>
    public static Func<string, Atlas?>? Request { get; set; }

    /// <summary>The sprite "Atlas/name", or "name" in the common atlas; none when there is no such thing.</summary>
    public static AtlasSprite? Find(string name)
    {
        int slash = name.IndexOf('/');
        string wanted = slash < 0 ? Common : name[..slash];
        Atlas? atlas = Request is null ? Assets.Load<Atlas>("UI/atlas/" + wanted) : Request(wanted);
        return atlas == null ? null : atlas!.GetSprite(slash < 0 ? name : name[(slash + 1)..]);
    }
}

/// <summary>A picture on a texture, with the borders that stay unstretched.</summary>
public sealed class AtlasSprite : Asset
{
    /// <param name="pixels">From the texture's bottom left.</param>
    /// <param name="border">In units: left, bottom, right, top.</param>
    /// <param name="unitsPerPixel">Below 1 for pictures that are finer than the interface's units.</param>
    public AtlasSprite(string name, Texture texture, Rect pixels, Vector4 border = default, float unitsPerPixel = 1)
    {
        Name = name;
        Texture = texture;
        Border = border;
        Size = pixels.Size * unitsPerPixel;
        Uv = new Rect(pixels.X / texture.Width, pixels.Y / texture.Height, pixels.Width / texture.Width,
            pixels.Height / texture.Height);
    }

    public Texture Texture { get; }
    public Vector4 Border { get; }
    /// <summary>In interface units.</summary>
    public Vector2 Size { get; }
    /// <summary>Its part of the texture, 0 to 1.</summary>
    public Rect Uv { get; }
}

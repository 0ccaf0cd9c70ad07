using System.Numerics;

namespace Kazro.Engine;

/// <summary>A shader with its parameters, by name: "_Color", "_MainTex" … One that isn't set has the shader's default.</summary>
public sealed class Material : Asset
{
    readonly List<(int Id, Vector4 Value)> _vectors = [];
    readonly List<(int Id, Texture? Value)> _textures = [];
    readonly HashSet<string> _keywords = [];
    int? _queue;

    public Material(Shader shader)
    {
        Shader = shader;
        Name = shader.Name;
    }

    /// <summary>A copy with parameters of its own.</summary>
    public Material(Material other) : this(other.Shader)
    {
        Name = other.Name;
        _queue = other._queue;
        _vectors.AddRange(other._vectors);
        _textures.AddRange(other._textures);
        _keywords.UnionWith(other._keywords);
    }

    public Shader Shader { get; set; }
    public int RenderQueue { get => _queue ?? Shader.RenderQueue; set => _queue = value; }

    /// <summary>Grows with every change, so that whoever keeps something made from the material sees it.</summary>
    public int Version { get; private set; }

    internal IReadOnlyList<(int Id, Vector4 Value)> Vectors => _vectors;
    internal IReadOnlyList<(int Id, Texture? Value)> Textures => _textures;
    internal IReadOnlySet<string> Keywords => _keywords;

    public Color Color { get => GetColor(ColorId); set => SetColor(ColorId, value); }
    public Texture? MainTexture { get => GetTexture(MainTextureId); set => SetTexture(MainTextureId, value); }
    static readonly ShaderParameter ColorId = "_Color", MainTextureId = "_MainTex";

    public void SetFloat(ShaderParameter p, float value) => SetVector(p, new Vector4(value, 0, 0, 0));
    public void SetColor(ShaderParameter p, Color value) => SetVector(p, new Vector4(value.R, value.G, value.B, value.A));

    public void SetVector(ShaderParameter p, Vector4 value)
    {
        Version++;
        for (int i = 0; i < _vectors.Count; i++)
            if (_vectors[i].Id == p.Id) { _vectors[i] = (p.Id, value); return; }
        _vectors.Add((p.Id, value));
    }

    public void SetTexture(ShaderParameter p, Texture? value)
    {
        Version++;
        for (int i = 0; i < _textures.Count; i++)
            if (_textures[i].Id == p.Id) { _textures[i] = (p.Id, value); return; }
        _textures.Add((p.Id, value));
    }

    public bool Has(ShaderParameter p)
    {
        foreach ((int id, _) in _vectors) if (id == p.Id) return true;
        return false;
    }

    public float GetFloat(ShaderParameter p) => GetVector(p).X;

    public Color GetColor(ShaderParameter p)
    {
        if (!Has(p)) return Color.White;
        Vector4 v = GetVector(p);
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    public Vector4 GetVector(ShaderParameter p)
    {
        foreach ((int id, Vector4 value) in _vectors) if (id == p.Id) return value;
        return default;
    }

    public Texture? GetTexture(ShaderParameter p)
    {
        foreach ((int id, Texture? value) in _textures) if (id == p.Id) return value;
        return null;
    }

    /// <summary>Switches a variant of the shader, like "AREA_ON".</summary>
    public void SetKeyword(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword)) Version++;
    }
}

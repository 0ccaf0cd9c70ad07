using System.Numerics;

namespace Kazro.Engine;

/// <summary>A shader with its parameters, by name: "_Color", "_MainTex" … One that isn't set has the shader's default.</summary>
public sealed class Material : Asset
{
    internal static readonly ShaderParameter MainTextureId = "_MainTex";
    static readonly ShaderParameter ColorId = "_Color", MainTilingId = "_MainTex_ST", ZWriteId = "_ZWrite";

    readonly List<(int Id, Vector4 Value)> _vectors = [];
    readonly List<(int Id, Texture? Value)> _textures = [];
    readonly HashSet<string> _keywords = [];
    readonly List<MaterialPack> _packs = [];
    Shader _shader;
    int? _queue;

    public Material(Shader shader)
    {
        _shader = shader;
        Name = shader.Name;
    }

    /// <summary>With the shader of that name, or the error colour where there is none.</summary>
    public Material(string shader) : this(Shader.Get(shader)) { }

    /// <summary>A copy with parameters of its own.</summary>
    public Material(Material other) : this(other.Shader)
    {
        Name = other.Name;
        _queue = other._queue;
        _vectors.AddRange(other._vectors);
        _textures.AddRange(other._textures);
        _keywords.UnionWith(other._keywords);
    }

    public Shader Shader
    {
        get => _shader;
        set { _shader = value; Version++; }
    }

    public int RenderQueue { get => _queue ?? Shader.RenderQueue; set => _queue = value; }

    /// <summary>Grows with every change, so that whoever keeps something made from the material sees it.</summary>
    public int Version { get; private set; }

    public Color Color { get => GetColor(ColorId); set => SetColor(ColorId, value); }
    public Texture? MainTexture { get => GetTexture(MainTextureId); set => SetTexture(MainTextureId, value); }
    /// <summary>How often the main texture repeats (x, y) and how far it is moved (z, w).</summary>
    public Vector4 MainTiling { get => GetVector(MainTilingId); set => SetVector(MainTilingId, value); }

    public void SetFloat(ShaderParameter p, float value) => SetVector(p, new Vector4(value, 0, 0, 0));
    public void SetColor(ShaderParameter p, Color value) => SetVector(p, new Vector4(value.R, value.G, value.B, value.A));

    public void SetVector(ShaderParameter p, Vector4 value)
    {
        for (int i = 0; i < _vectors.Count; i++)
        {
            if (_vectors[i].Id != p.Id) continue;
            if (_vectors[i].Value == value) return;
            _vectors[i] = (p.Id, value);
            Version++;
            return;
        }
        _vectors.Add((p.Id, value));
        Version++;
    }

    public void SetTexture(ShaderParameter p, Texture? value)
    {
        for (int i = 0; i < _textures.Count; i++)
        {
            if (_textures[i].Id != p.Id) continue;
            if (ReferenceEquals(_textures[i].Value, value)) return;
            _textures[i] = (p.Id, value);
            Version++;
            return;
        }
        _textures.Add((p.Id, value));
        Version++;
    }

    /// <summary>The shader or the material itself knows that parameter.</summary>
    public bool Has(ShaderParameter p)
    {
        foreach ((int id, _) in _vectors) if (id == p.Id) return true;
        foreach ((int id, _, _) in Shader.Text.Vectors) if (id == p.Id) return true;
        return false;
    }

    public float GetFloat(ShaderParameter p) => GetVector(p).X;

    public Color GetColor(ShaderParameter p)
    {
        if (!Has(p)) return Color.White;
        Vector4 v = GetVector(p);
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    public Vector4 GetVector(ShaderParameter p) => Own(p.Id) ?? Default(p.Id);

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

    public bool HasKeyword(string keyword) => _keywords.Contains(keyword);

    internal bool? WritesDepth => Own(ZWriteId.Id) is { } value ? value.X != 0 : null;

    internal Vector4? Own(int parameter)
    {
        foreach ((int id, Vector4 value) in _vectors) if (id == parameter) return value;
        return null;
    }

    Vector4 Default(int parameter)
    {
        foreach ((int id, Vector4 value, _) in Shader.Text.Vectors) if (id == parameter) return value;
        return default;
    }

    /// <summary>The parameters as a shader takes them: mostly the material's own, or one that replaces it for a while.</summary>
    internal MaterialPack PackFor(Shader shader)
    {
        foreach (MaterialPack pack in _packs)
        {
            if (!ReferenceEquals(pack.Text, shader.Text)) continue;
            if (pack.Version != Version) pack.Fill(this);
            return pack;
        }
        _packs.RemoveAll(static pack => pack.IsStale);
        var made = new MaterialPack(shader);
        made.Fill(this);
        _packs.Add(made);
        return made;
    }
}

using System.Numerics;

namespace Kazro.Engine;

/// <summary>What cameras draw of a panel: one mesh with a material for each texture and shader in turn.</summary>
sealed class PanelPart : Renderer
{
    static readonly ShaderParameter AreaId = "_Area", SoftId = "_AreaSoft";
    static SceneObject? _holder;

    readonly List<(Texture Texture, Shader Shader, Material Material)> _known = [];
    Matrix4x4 _place;

    public readonly Mesh Mesh = new() { Uvs = [], Colors = [], VertexCount = 0, IndexCount = 0 };
    /// <summary>The mesh's own indices, where its quads aren't drawn as they came.</summary>
    public int[] Indices = [];

    public override Mesh? CurrentMesh => Mesh.IndexCount > 0 ? Mesh : null;
    public override Matrix4x4 MeshToWorld => _place;

    public PanelPart()
    {
        CastsShadow = ShadowMode.Off;
        ReceivesShadow = false;
    }

    /// <summary>The objects of all parts hang together, apart from the screens: those count their children.</summary>
    public static PanelPart Make()
    {
        if (_holder == null)
        {
            _holder = new SceneObject("Panels");
            Scenes.KeepThroughLoads(_holder);
        }
        return new SceneObject("Panel", _holder!.Transform).AddComponent<PanelPart>();
    }

    public Material MaterialFor(Texture texture, Shader shader)
    {
        foreach ((Texture Texture, Shader Shader, Material Material) known in _known)
            if (ReferenceEquals(known.Texture, texture) && ReferenceEquals(known.Shader, shader)) return known.Material;
        if (_known.Count > 32) _known.Clear();
        var material = new Material(shader) { MainTexture = texture };
        _known.Add((texture, shader, material));
        return material;
    }

    public void Show(Panel panel, bool onPixels)
    {
        IsOn = true;
        Order = panel.Order;
        _place = panel.Transform.World;
        if (onPixels) _place.Translation = InterfaceRoot.Current!.OnPixel(_place.Translation);
        var color = new Color(1, 1, 1, panel.FinalAlpha);
        foreach (Material material in Materials)
        {
            material.Color = color;
            material.SetKeyword("AREA_ON", panel.VisibleArea is not null);
            if (panel.VisibleArea is not { } area) continue;
            material.SetVector(AreaId, area);
            material.SetVector(SoftId, new Vector4(panel.AreaSoftness, 0, 0));
        }
    }

    public void Hide() => IsOn = false;
}

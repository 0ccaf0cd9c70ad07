using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>The lights of one camera, a set for each group of layers that the same lights shine on.</summary>
sealed unsafe class LightSets
{
    const int Points = 4, Most = 16;

    /// <summary>Laid out as "_Lights" in the shaders' common text.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Block
    {
        public Vector4 SunDirection, SunColor, SkyLight, GroundLight;
        public fixed float PointPlaces[Points * 4], PointColors[Points * 4];
        // Ranges of a buffer begin at multiples of 256 bytes.
        fixed float _rest[16];
    }

    static uint _buffer;
    static int _context;

    readonly List<Light> _lights = [];
    readonly List<ulong> _sets = [];
    readonly sbyte[] _ofLayer = new sbyte[32];
    readonly Block[] _blocks = new Block[Most];
    readonly List<(float Distance, Light Light)> _near = [];
    int _uploaded;

    public void Begin()
    {
        _uploaded = 0;
        _lights.Clear();
        _sets.Clear();
        TypeIndex.For<Light>.Index.CopyTo(_lights);
        _lights.RemoveAll(static light => !light.IsRunning);
        Array.Fill(_ofLayer, (sbyte)-1);
    }

    public void Forget()
    {
        _lights.Clear();
        _near.Clear();
    }

    /// <summary>The set for things on a layer.</summary>
    public byte For(int layer)
    {
        if (_ofLayer[layer] >= 0) return (byte)_ofLayer[layer];
        ulong lights = 0;
        for (int i = 0; i < _lights.Count && i < 64; i++)
            if ((_lights[i].LayerMask & 1 << layer) != 0) lights |= 1ul << i;
        int set = _sets.IndexOf(lights);
        if (set < 0 && _sets.Count < Most) { set = _sets.Count; _sets.Add(lights); }
        return (byte)(_ofLayer[layer] = (sbyte)Math.Max(0, set));
    }

    /// <summary>
    /// The strongest directional light on any of these layers. One that casts shadows comes first: a lamp that only makes
    /// figures brighter is no sun.
    /// </summary>
    public Light? Sun(int layers)
    {
        Light? sun = null;
        foreach (Light light in _lights)
        {
            if (light.Kind != LightKind.Directional || (light.LayerMask & layers) == 0) continue;
            if (sun is null || (light.CastsShadow, light.Intensity).CompareTo((sun.CastsShadow, sun.Intensity)) > 0) sun = light;
        }
        return sun;
    }

    /// <summary>Takes sets that are new since the last call to the device.</summary>
    public void Upload(Vector3 eye)
    {
        if (_sets.Count == _uploaded) return;
        for (int i = 0; i < _sets.Count; i++) Fill(ref _blocks[i], _sets[i], eye);
        _uploaded = _sets.Count;
        if (_context != Gpu.Context)
        {
            _context = Gpu.Context;
            _buffer = Gpu.Gl.GenBuffer();
        }
        Gpu.Gl.BindBuffer(BufferTargetARB.UniformBuffer, _buffer);
        fixed (Block* first = _blocks)
            Gpu.Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)(_sets.Count * sizeof(Block)),
                first, BufferUsageARB.StreamDraw);
        Gpu.Calls += 2;
    }

    public void Use(int set)
    {
        Gpu.Gl.BindBufferRange(BufferTargetARB.UniformBuffer, GpuProgram.LightBlock, _buffer,
            set * sizeof(Block), (nuint)sizeof(Block));
        Gpu.Calls++;
    }

    void Fill(ref Block block, ulong lights, Vector3 eye)
    {
        AtmosphereSettings air = Atmosphere.Now;
        block = default;
        block.SkyLight = Of(air.SkyLight, 1);
        block.GroundLight = Of(air.GroundLight, 1);
        _near.Clear();
        float strongest = 0;
        for (int i = 0; i < _lights.Count; i++)
        {
            if ((lights & 1ul << i) == 0) continue;
            Light light = _lights[i];
            if (light.Kind == LightKind.Point) _near.Add((Vector3.Distance(eye, light.Transform.Position) - light.Range, light));
            else if (light.Intensity > strongest)
            {
                strongest = light.Intensity;
                block.SunDirection = new Vector4(-light.Transform.Forward, light.CastsShadow ? 1 : 0);
                block.SunColor = Of(light.Color, light.Intensity);
            }
        }
        if (_near.Count > Points) _near.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        for (int i = 0; i < Points && i < _near.Count; i++)
        {
            Light light = _near[i].Light;
            Vector3 place = light.Transform.Position;
            int at = i * 4;
            block.PointPlaces[at] = place.X;
            block.PointPlaces[at + 1] = place.Y;
            block.PointPlaces[at + 2] = place.Z;
            block.PointPlaces[at + 3] = 1 / Math.Max(0.01f, light.Range);
            block.PointColors[at] = light.Color.R * light.Intensity;
            block.PointColors[at + 1] = light.Color.G * light.Intensity;
            block.PointColors[at + 2] = light.Color.B * light.Intensity;
        }
    }

    static Vector4 Of(Color c, float strength) => new(c.R * strength, c.G * strength, c.B * strength, 1);
}
